namespace VellowMere;

/// The man from the front, down to his chest: in his speeches and thoughts.
public class SpeakingMan : Sprite
{
    const float Shape = 1.1f;

    readonly Sprite blink;

    public SpeakingMan(float width = 5.4f) : base("man-speaks", width, width * Shape) =>
        blink = Add(new Sprite("man-speaks-blink", Width, Height) { Hidden = true });

    public Mood Mood { get; private set; }
    /// His lips are parted.
    public bool Open { get; set { field = value; Draw(); } }

    void Draw() => Picture = $"man-speaks{(Mood == Mood.Neutral ? "" : $"-{Mood}".ToLowerInvariant())}{(Open ? "-open" : "")}";

    /// He blinks, and opens his eyes in the new mood. Pain comes and goes without that, with a jolt.
    public Steps TurnTo(Mood mood)
    {
        if (mood == Mood) yield break;
        var hurts = Mood.Hurt == mood || Mood.Hurt == Mood;
        Mood = mood;
        if (hurts)
        {
            Draw();
            Y += 0.1f;
            yield return Seconds(0.1);
            Y -= 0.1f;
            yield break;
        }
        blink.Hidden = false;
        yield return Seconds(0.08);
        Draw();
        blink.Hidden = true;
    }
}
