namespace VellowMere;

/// What lies over the whole picture while a question is brought up. It fades in and stays until it is destroyed.
public class LightBox : Sprite
{
    readonly float alpha, rate;

    LightBox(string picture, Colour tint, float alpha, float rate) : base(picture, Engine.Picture.Width, Engine.Picture.Height)
    {
        (this.alpha, this.rate) = (alpha, rate);
        Place = Engine.Picture.Middle;
        Layer = Engine.Layer.Foreground;
        Tint = tint with { A = 0 };
    }

    protected override void Created() => Start(Effects.ChangeAlphaElastic(this, 0, alpha, rate));

    /// Takes the picture behind a question a little back.
    public static LightBox Veil() => new("", Palette.Ink, 0.2f, 0.8f) { Order = -1 };

    /// One flash before a question in the middle of things.
    public static Steps Lightning()
    {
        var flash = World.Current.Add(new LightBox("flash", Colour.White, 1, 0.6f));
        yield return Seconds(0.3);
        flash.Destroy();
        yield return Seconds(0.2);
    }
}
