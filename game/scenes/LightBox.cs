namespace VellowMere;

/// <summary>A bright cover over the whole view. Show it briefly for a flash.</summary>
public class LightBox : Sprite
{
    public LightBox() : base("flash", 32, 18) => Layer = Engine.Layer.Foreground;

    public Coroutine PlayFlash(double seconds) => Start(PlayFlashSteps(seconds));

    Steps PlayFlashSteps(double seconds)
    {
        IsHidden = false;
        yield return Seconds(seconds);
        IsHidden = true;
    }

    /// <summary>Plays a single flash, before a question that interrupts the game.</summary>
    public static Steps StartLight()
    {
        var flash = World.Current.Add(new LightBox { Position = Viewport.Centre, Alpha = 0 });
        flash.Start(VisualEffect.ChangeAlphaElastic(flash, 0, 1, 0.6f));
        yield return Seconds(0.3);
        flash.Destroy();
        yield return Seconds(0.2);
    }
}
