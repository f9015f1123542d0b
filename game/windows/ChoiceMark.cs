namespace VellowMere;

/// <summary>Something that can be pressed; a Node with an Area.</summary>
public interface IChoice
{
    /// <summary>A press would do something now.</summary>
    bool IsOffered { get; }
    /// <summary>Shows that Enter would press it.</summary>
    bool IsMarked { set; }
    void Press();
}

/// <summary>Which of the choices below an object has the mark: the one that the mouse was last over, or that the arrow keys have gone to.
/// Enter and Space press it. While something else covers them, none is seen to have it.</summary>
public class ChoiceMark(Node among, Func<bool> inFront)
{
    readonly List<IChoice> offers = [];
    IChoice? marked;

    /// <summary>Gets the mark by itself only where nothing else is offered.</summary>
    public IChoice? Last { get; set; }
    /// <summary>Gets the mark with the first key, and nobody before: who presses on and on shall see first what he would choose.</summary>
    public IChoice? Likely { get; set; }

    public IChoice? Marked
    {
        get => marked;
        set
        {
            if (marked == value) return;
            marked?.IsMarked = false;
            marked = value;
            marked?.IsMarked = inFront();
        }
    }

    /// <summary>What a window has taken away may still call itself offered.</summary>
    bool IsOnOffer => marked is Node { IsAlive: true } and IChoice { IsOffered: true };

    /// <summary>The mark follows the mouse, and leaves what is offered no more; but whoever comes back from a window finds it where it was.</summary>
    public Steps Follow()
    {
        for (var at = World.Current.Input.PointerPosition; ; at = World.Current.Input.PointerPosition)
        {
            yield return Frame;
            marked?.IsMarked = inFront();
            if (!inFront()) continue;
            if (at != World.Current.Input.PointerPosition && Offers().LastOrDefault(c => ((Node)c).HitTest(World.Current.Input.PointerPosition)) is { } under) Move(under);
            else if (!IsOnOffer) Marked = Likely == null ? First() : null;
        }
    }

    IChoice? First()
    {
        var offers = Offers();
        return offers.Count == 0 ? null : offers[0] == Last ? offers.ElementAtOrDefault(1) ?? Last : offers[0];
    }

    public void Take(Key key)
    {
        if (key == Key.Menu) return;
        if (marked == null && Likely is { IsOffered: true }) Move(Likely);
        else if (key is not (Key.Enter or Key.Space)) Go(key);
        else if (IsOnOffer) marked!.Press();
    }

    /// <summary>To the nearest choice on that side; what lies aside counts as twice as far.</summary>
    void Go(Key key)
    {
        Vector2 way = key switch { Key.Left => new(-1, 0), Key.Right => new(1, 0), Key.Up => new(0, 1), _ => new(0, -1) };
        var from = PlaceOf(marked);
        if (Offers().Where(c => c != marked && IsThatWay(PlaceOf(c) - from, way)).MinBy(c => Far(PlaceOf(c) - from, way)) is { } next) Move(next);
    }

    /// <summary>By the player, so that it is heard.</summary>
    void Move(IChoice to)
    {
        if (marked != to) Sound.Play(SfxId.Spin);
        Marked = to;
    }

    /// <summary>In a window that hangs askew, what stands beside a thing is not below it.</summary>
    static bool IsThatWay(Vector2 off, Vector2 way) => Vector2.Dot(off, way) > MathF.Max(0.1f, 0.25f * off.Length());

    static float Far(Vector2 off, Vector2 way)
    {
        var along = Vector2.Dot(off, way);
        return along + 2 * (off - way * along).Length();
    }

    static Vector2 PlaceOf(IChoice? choice) => choice is Node n ? new(n.WorldPosition.X, n.WorldPosition.Y) : new(Viewport.CentreX, Viewport.CentreY);

    /// <summary>The list is used again: nothing is allocated while nothing happens.</summary>
    List<IChoice> Offers()
    {
        offers.Clear();
        Collect(among);
        return offers;
    }

    void Collect(Node n)
    {
        if (n.IsHidden) return;
        if (n is IChoice { IsOffered: true } choice) offers.Add(choice);
        foreach (var child in n.Children) Collect(child);
    }
}
