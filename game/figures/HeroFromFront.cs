namespace VellowMere;

/// <summary>The man from the front, down to his chest: in his speeches and thoughts.</summary>
public class HeroFromFront : Sprite
{
    const float HeightToWidth = 1.1f;

    readonly Sprite closedEyes;
    string otherPersonPicture = "";

    public HeroFromFront(float width = 5.4f) : base("man-speaks", width, width * HeightToWidth) =>
        closedEyes = Add(new Sprite("man-speaks-blink", Width, Height) { IsHidden = true });

    public Mood Mood { get; set { field = value; UpdateLook(); } }
    /// <summary>His lips are parted.</summary>
    public bool IsMouthOpen { get; set { field = value; UpdateLook(); } }

    void UpdateLook()
    {
        if (otherPersonPicture == "") Picture = $"man-speaks{(Mood == Mood.Neutral ? "" : $"-{Mood}".ToLowerInvariant())}{(IsMouthOpen ? "-open" : "")}";
    }

    /// <summary>At the very end others stand in his place; they have one face.</summary>
    public void ShowOtherPerson(string picture) => Picture = otherPersonPicture = picture;

    /// <summary>He blinks, and opens his eyes in the new mood. Pain comes and goes without that, with a jolt.</summary>
    public Steps ChangeMood(Mood mood)
    {
        if (mood == Mood || otherPersonPicture != "") yield break;
        if (Mood.Hurt == mood || Mood.Hurt == Mood)
        {
            Mood = mood;
            Y += 0.1f;
            yield return Seconds(0.1);
            Y -= 0.1f;
            yield break;
        }
        closedEyes.IsHidden = false;
        yield return Seconds(0.08);
        Mood = mood;
        closedEyes.IsHidden = true;
    }
}
