namespace VellowMere;

/// <summary>A node that can be pressed: with the mouse, or with Enter while it has the focus. It needs a hit area.</summary>
public interface IButton
{
    /// <summary>Whether a press would do something now.</summary>
    bool CanBePressed { get; }
    /// <summary>Shows whether Enter would press this button.</summary>
    bool IsFocused { set; }
    void Press();
}

/// <summary>The keyboard focus among the buttons below a node. It follows the mouse and the arrow keys; Enter and Space press the focused button.
/// While `isInFront` returns false, no button looks focused.</summary>
public class ButtonFocus(Node root, Func<bool> isInFront)
{
    readonly List<IButton> buttons = [];
    IButton? focused;

    /// <summary>The button that gets the focus by itself only if there is no other.</summary>
    public IButton? FallbackButton { get; set; }
    /// <summary>The button that the first key press focuses. Until then none is, so that a player who hammers on Enter sees what he would press. Null: a button is focused at once.</summary>
    public IButton? FirstKeyButton { get; set; }

    public IButton? FocusedButton
    {
        get => focused;
        set
        {
            if (focused == value) return;
            focused?.IsFocused = false;
            focused = value;
            focused?.IsFocused = isInFront();
        }
    }

    /// <summary>False also for a button that was removed but still says that it can be pressed.</summary>
    bool CanPressFocused => focused is Node { IsAlive: true } and IButton { CanBePressed: true };

    /// <summary>Moves the focus to the button below the mouse, and away from a button that cannot be pressed any more. While a window covers the buttons, the focus stays where it is.</summary>
    public Steps TrackMouse()
    {
        for (var at = World.Current.Input.PointerPosition; ; at = World.Current.Input.PointerPosition)
        {
            yield return Frame;
            focused?.IsFocused = isInFront();
            if (!isInFront()) continue;
            if (at != World.Current.Input.PointerPosition && FindPressableButtons().LastOrDefault(c => ((Node)c).HitTest(World.Current.Input.PointerPosition)) is { } hovered) FocusWithSound(hovered);
            else if (!CanPressFocused) FocusedButton = FirstKeyButton == null ? FindDefaultButton() : null;
        }
    }

    IButton? FindDefaultButton()
    {
        var found = FindPressableButtons();
        return found.Count == 0 ? null : found[0] == FallbackButton ? found.ElementAtOrDefault(1) ?? FallbackButton : found[0];
    }

    /// <summary>Moves the focus with the arrow keys. Presses the focused button with Enter or Space.</summary>
    public void HandleKey(Key key)
    {
        if (key == Key.Menu) return;
        if (focused == null && FirstKeyButton is { CanBePressed: true }) FocusWithSound(FirstKeyButton);
        else if (key is not (Key.Enter or Key.Space)) MoveByArrow(key);
        else if (CanPressFocused) focused!.Press();
    }

    /// <summary>Focuses the nearest button in that direction. Distance to the side counts twice.</summary>
    void MoveByArrow(Key key)
    {
        Vector2 direction = key switch { Key.Left => new(-1, 0), Key.Right => new(1, 0), Key.Up => new(0, 1), _ => new(0, -1) };
        var from = GetPosition(focused);
        if (FindPressableButtons().Where(c => c != focused && IsInDirection(GetPosition(c) - from, direction)).MinBy(c => GetWeightedDistance(GetPosition(c) - from, direction)) is { } next) FocusWithSound(next);
    }

    void FocusWithSound(IButton button)
    {
        if (focused != button) SoundManager.PlaySound(SfxId.Spin);
        FocusedButton = button;
    }

    /// <summary>Whether an offset points in a direction, within 75 degrees. Not 90: in a tilted window, the next button of a row is a little higher or lower.</summary>
    static bool IsInDirection(Vector2 offset, Vector2 direction) => Vector2.Dot(offset, direction) > MathF.Max(0.1f, 0.25f * offset.Length());

    static float GetWeightedDistance(Vector2 offset, Vector2 direction)
    {
        var distance = Vector2.Dot(offset, direction);
        return distance + 2 * (offset - direction * distance).Length();
    }

    /// <summary>Returns the world position of a button; for null, the centre of the view.</summary>
    static Vector2 GetPosition(IButton? button) => button is Node n ? new(n.WorldPosition.X, n.WorldPosition.Y) : new(Viewport.CentreX, Viewport.CentreY);

    /// <summary>Returns the buttons that can be pressed now, always in the same list, to allocate nothing.</summary>
    List<IButton> FindPressableButtons()
    {
        buttons.Clear();
        CollectButtons(root);
        return buttons;
    }

    void CollectButtons(Node node)
    {
        if (node.IsHidden) return;
        if (node is IButton { CanBePressed: true } button) buttons.Add(button);
        foreach (var child in node.Children) CollectButtons(child);
    }
}
