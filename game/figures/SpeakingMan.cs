namespace VellowMere;

/// <summary>The man from the front, down to his chest: in his speeches and thoughts.</summary>
public class SpeakingMan : Sprite
{
    const float Shape = 1.1f;

    readonly Sprite blink;
    string somebodyElse = "";

    public SpeakingMan(float width = 5.4f) : base("man-speaks", width, width * Shape) =>
        blink = Add(new Sprite("man-speaks-blink", Width, Height) { IsHidden = true });

    public Mood Mood { get; set { field = value; Draw(); } }
    /// <summary>His lips are parted.</summary>
    public bool Open { get; set { field = value; Draw(); } }

    void Draw()
    {
        if (somebodyElse == "") Picture = $"man-speaks{(Mood == Mood.Neutral ? "" : $"-{Mood}".ToLowerInvariant())}{(Open ? "-open" : "")}";
    }

    /// <summary>At the very end others stand in his place; they have one face.</summary>
    public void Become(string picture) => Picture = somebodyElse = picture;

    /// <summary>He blinks, and opens his eyes in the new mood. Pain comes and goes without that, with a jolt.</summary>
    public Steps TurnTo(Mood mood)
    {
        if (mood == Mood || somebodyElse != "") yield break;
        if (Mood.Hurt == mood || Mood.Hurt == Mood)
        {
            Mood = mood;
            Y += 0.1f;
            yield return Seconds(0.1);
            Y -= 0.1f;
            yield break;
        }
        blink.IsHidden = false;
        yield return Seconds(0.08);
        Mood = mood;
        blink.IsHidden = true;
    }
}
