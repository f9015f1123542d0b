namespace VellowMere;

/// The long wall on which the portraits hang, with the window's light and four candles on it. Its middle is 0, 0.
public class HallWall : Node
{
    readonly Sconce[] sconces;

    public HallWall()
    {
        Add(new Sprite("hall-wall", 32, 18));                   // larger than the view, for when the picture shakes
        Add(new Sprite("hall-moonlight", 17, 14.4f) { Place = new(5.2f, 0.6f, 0), Alpha = 0.35f });
        sconces = [.. new[] { -11.25f, -3.75f, 3.75f, 11.25f }.Select(x => Add(new Sconce { Place = new(x, 3.2f, 0) }))];
    }

    /// Of the candles: 0 out, 1 as ever.
    public float Light
    {
        set { foreach (var sconce in sconces) sconce.Light = value; }
    }
}
