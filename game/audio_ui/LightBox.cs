namespace VellowMere;

public static class LightBox
{
    /// One flash of the whole picture, before a question in the middle of things.
    public static Steps Lightning()
    {
        var flash = World.Current.Add(new FlashLight { Place = Picture.Middle, Alpha = 0 });
        flash.Start(Effects.ChangeAlphaElastic(flash, 0, 1, 0.6f));
        yield return Seconds(0.3);
        flash.Destroy();
        yield return Seconds(0.2);
    }
}
