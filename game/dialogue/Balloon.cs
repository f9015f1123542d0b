namespace VellowMere;

/// What the portrait says during a battle: ink on parchment over the board.
public class Balloon : Sprite
{
    public Balloon(string text) : base("balloon-battle", 14, 5)
    {
        Layer = Engine.Layer.Foreground;
        var words = Add(new Label(text) { Place = new(-0.7f, 0, 0), Ink = Palette.Ink, Order = 1 });
        words.Fit(0.95f, 11, 4.1f);
    }
}
