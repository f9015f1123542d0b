namespace VellowMere;

/// The whole picture in the light of a flash, softly at its rim, as long as it is not Hidden.
public class FlashLight : Sprite
{
    public FlashLight() : base("flash") => Layer = Engine.Layer.Foreground;
}
