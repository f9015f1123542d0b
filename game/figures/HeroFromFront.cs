namespace VellowMere;

/// <summary>The hero from his head to his chest, seen from the front.</summary>
public class HeroFromFront : Sprite
{
    const float HeightToWidth = 1.1f;

    readonly Sprite closedEyes;
    string otherPersonPicture = "";

    public HeroFromFront(float width = 5.4f) : base("man-speaks", width, width * HeightToWidth) =>
        closedEyes = Add(new Sprite("man-speaks-blink", Width, Height) { IsHidden = true });

    public Mood Mood { get; set { field = value; UpdateLook(); } }
    public bool IsMouthOpen { get; set { field = value; UpdateLook(); } }

    void UpdateLook()
    {
        if (otherPersonPicture != "") return;
        var mood = Mood == Mood.Neutral ? "" : $"-{Mood}".ToLowerInvariant();
        Picture = $"man-speaks{mood}{(IsMouthOpen ? "-open" : "")}";
    }

    /// <summary>Shows somebody else instead of the hero. Moods do not change that picture.</summary>
    public void ShowOtherPerson(string picture) => Picture = otherPersonPicture = picture;

    /// <summary>Lets the hero blink and open his eyes with the new face. To and from <see cref="Mood.Hurt"/>, he jolts instead.</summary>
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
