namespace VellowMere;

/// A scene between the battles. The pass shows it: adds it to the manor, plays it to its end, and destroys it with all that it has made.
/// So whatever a scene makes it adds to itself, and a routine that it starts on itself ends with it.
public abstract class StoryScene : SpeakingScene
{
    /// The order of what covers a scene, with wallets and clock; who speaks is before it.
    protected const int BeforeAll = 95;
    /// Of words on light that are no good news.
    protected static readonly Colour DarkRed = new(0.62f, 0, 0);

    /// 0, 0 is the middle of the picture.
    protected StoryScene() => Place = Picture.Middle;

    public abstract Steps Play();

    /// The whole picture in the light of a flash, softly at its rim, as in a battle; there as long as its Size is 1.
    protected static Sprite FlashLight() => new("flash", Picture.Width, Picture.Height) { Size = 0, Layer = Engine.Layer.Foreground };

    /// The wallet appears, and what the battle has brought is counted in.
    protected void BankFragments() => World.Find<Manor>()?.Red.StartUp(showMultiplier: false);

    /// So many beats, the first of them one interval from now.
    protected static Steps Heartbeats(int count, double interval, Action? atEach = null)
    {
        for (; count > 0; count--)
        {
            yield return Seconds(interval);
            Sound.Play(SfxId.HeartBeat);
            atEach?.Invoke();
        }
    }
}
