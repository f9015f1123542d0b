namespace VellowMere;

/// <summary>The whole picture in the light of a flash, softly at its rim, as long as it is not Hidden.</summary>
public class LightBox : Sprite
{
    public LightBox() : base("flash", 32, 18) => Layer = Engine.Layer.Foreground;

    /// <summary>For a moment.</summary>
    public Coroutine PlayFlash(double seconds) => Start(PlayFlashSteps(seconds));

    Steps PlayFlashSteps(double seconds)
    {
        IsHidden = false;
        yield return Seconds(seconds);
        IsHidden = true;
    }

    /// <summary>A single one, before a question in the middle of things.</summary>
    public static Steps StartLight()
    {
        var flash = World.Current.Add(new LightBox { Position = Viewport.Centre, Alpha = 0 });
        flash.Start(VisualEffect.ChangeAlphaElastic(flash, 0, 1, 0.6f));
        yield return Seconds(0.3);
        flash.Destroy();
        yield return Seconds(0.2);
    }
}
