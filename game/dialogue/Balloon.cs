namespace VellowMere;

/// What the portrait says during a battle: ink on parchment over the board.
public class Balloon : Sprite
{
    readonly Label words;

    public Balloon(string text) : base("balloon-battle", 14, 5)
    {
        Layer = Engine.Layer.Foreground;
        Add(words = new(text) { Place = new(-0.7f, 0, 0), Ink = Palette.Ink, Order = 1 });
        words.Fit(0.95f, 11, 4.1f);
    }

    public Steps FadeIn()
    {
        Start(Effects.ChangeAlphaElastic(words, 0, 1, 0.1f));
        yield return Start(Effects.ChangeAlphaElastic(this, 0, 1, 0.1f));
    }

    public Steps FadeAway()
    {
        Start(Effects.ChangeAlphaElastic(words, 1, 0, 0.1f));
        yield return Start(Effects.ChangeAlphaElastic(this, 1, 0, 0.1f));
        Destroy();
    }
}
