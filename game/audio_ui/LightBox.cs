namespace VellowMere;

/// A light over the whole picture that fades in and stays until it is destroyed: a flash (1, 0.6) or the veil
/// behind a question (0.2, 0.8).
public class LightBox : Sprite
{
    readonly float alpha, rate;

    public LightBox(float alpha, float rate) : base("", 28.5f, 16)
    {
        (this.alpha, this.rate) = (alpha, rate);
        Place = new(7.5f, 6.5f, 0);
        Layer = Engine.Layer.Foreground;
        Order = -10;
        Tint = Colour.Hex("#d6f0f6") with { A = 0 };
    }

    protected override void Created() => Start(Effects.ChangeAlphaElastic(this, 0, alpha, rate));

    /// Lightning before a question in the middle of things.
    public static Steps Lightning()
    {
        var flash = World.Current.Add(new LightBox(1, 0.6f));
        yield return Seconds(0.3);
        flash.Destroy();
        yield return Seconds(0.2);
    }
}
