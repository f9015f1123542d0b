namespace VellowMere;

/// <summary>A node with a hit area that can be pressed with the mouse, or with Enter while focused.</summary>
public interface IButton
{
    bool CanBePressed { get; }
    /// <summary>Whether Enter would press this button. Set by <see cref="ButtonFocus"/>, shown by the button.</summary>
    bool IsFocused { set; }
    void Press();
}

/// <summary>The keyboard focus among the buttons below a node. Mouse and arrow keys move it; Enter and Space press the focused button. No button looks focused unless `isInFront` returns true.</summary>
public class ButtonFocus(Node root, Func<bool> isInFront)
{
    readonly List<IButton> buttons = [];
    IButton? focused;

    /// <summary>The button that is focused by default only if there is no other.</summary>
    public IButton? FallbackButton { get; set; }
    /// <summary>If set, no button is focused at first, and the first key press focuses this one without pressing it.</summary>
    public IButton? ButtonForFirstKey { get; set; }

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

    bool CanPressFocused => focused is Node { IsAlive: true } and IButton { CanBePressed: true };

    /// <summary>Moves the focus to the button below the mouse, and away from buttons that can no longer be pressed. Never ends.</summary>
    public Steps TrackMouse()
    {
        for (var at = World.Current.Input.PointerPosition; ; at = World.Current.Input.PointerPosition)
        {
            yield return Frame;
            focused?.IsFocused = isInFront();
            if (!isInFront()) continue;
            var pointer = World.Current.Input.PointerPosition;
            var hovered = at == pointer ? null : FindPressableButtons().LastOrDefault(b => ((Node)b).HitTest(pointer));
            if (hovered != null) FocusWithSound(hovered);
            else if (!CanPressFocused) FocusedButton = ButtonForFirstKey == null ? FindDefaultButton() : null;
        }
    }

    IButton? FindDefaultButton()
    {
        var found = FindPressableButtons();
        if (found.Count == 0) return null;
        return found[0] == FallbackButton ? found.ElementAtOrDefault(1) ?? FallbackButton : found[0];
    }

    public void HandleKey(Key key)
    {
        if (key == Key.Menu) return;
        if (focused == null && ButtonForFirstKey is { CanBePressed: true }) FocusWithSound(ButtonForFirstKey);
        else if (key is not (Key.Enter or Key.Space)) MoveByArrow(key);
        else if (CanPressFocused) focused!.Press();
    }

    void MoveByArrow(Key key)
    {
        Vector2 direction = key switch { Key.Left => new(-1, 0), Key.Right => new(1, 0), Key.Up => new(0, 1), _ => new(0, -1) };
        var from = GetPosition(focused);
        var next = FindPressableButtons()
            .Where(b => b != focused && IsInDirection(GetPosition(b) - from, direction))
            .MinBy(b => GetWeightedDistance(GetPosition(b) - from, direction));
        if (next != null) FocusWithSound(next);
    }

    void FocusWithSound(IButton button)
    {
        if (focused != button) SoundManager.PlaySound(SfxId.Spin);
        FocusedButton = button;
    }

    /// <summary>Whether an offset lies within 75 degrees of a direction. Not 90: in a tilted window, the buttons of a row differ in height.</summary>
    static bool IsInDirection(Vector2 offset, Vector2 direction) => Vector2.Dot(offset, direction) > MathF.Max(0.1f, 0.25f * offset.Length());

    static float GetWeightedDistance(Vector2 offset, Vector2 direction)
    {
        var distance = Vector2.Dot(offset, direction);
        return distance + 2 * (offset - direction * distance).Length();
    }

    static Vector2 GetPosition(IButton? button) => button is Node n ? n.WorldPosition : Viewport.Centre;

    /// <summary>The next call reuses the returned list.</summary>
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
