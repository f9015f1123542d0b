namespace VellowMere;

/// <summary>Lets the hero speak, with his face beside the text. <see cref="SpeakingMode"/> plays a whole speech, the other methods its parts.</summary>
public class SpeakingHero : SpeechBox
{
    const float BandWidth = 29.3f, BandHeight = 2.75f, LeftEdge = -14.65f;

    readonly Mask mask = new(0, 6) { Position = new(LeftEdge, -4.75f) };
    readonly Label nameLabel = new("", 0.55f) { Font = Font.Title, Align = Align.Left, TextColour = Palette.Gold, Position = new(-7.2f, -2.95f) };

    public SpeakingHero()
    {
        (LinesPerPage, MaxTextWidth) = (2, 20);
        TapHintPosition = new(13.2f, -5.78f);
        TextLabel = new("", 0.68f) { Align = Align.Left, TextColour = Palette.Parchment, LineHeight = 1.45f, Position = new(-7.2f - LeftEdge, 0) };
        mask.Add(new Sprite("band-man", BandWidth, BandHeight) { X = -LeftEdge });
        mask.Add(TextLabel);
        Add(mask);
        Add(Figure);
        Add(nameLabel);
    }

    protected override bool IsHeroSpeaking => true;

    /// <summary>The speaker's picture: the hero, or at the ending a portrait that has become human.</summary>
    public HeroFromFront Figure { get; } = new() { Position = new(-11.3f, -5.4f), Alpha = 0, DrawOrder = 1 };

    /// <summary>Plays the whole speech. The last page closes `seconds` after its last word, or at a tap if null.</summary>
    public Coroutine SpeakingMode(string[] texts, double? seconds = null) => Start(SpeakingModeSteps(texts, seconds));

    Steps SpeakingModeSteps(string[] texts, double? seconds)
    {
        yield return SpeakingModeOn();
        yield return HeroSpeak(texts);
        yield return seconds is { } wait ? Seconds(wait) : Start(WaitTap());
        yield return SpeakingModeOff();
    }

    /// <summary>Opens the speech box, still without text.</summary>
    public Coroutine SpeakingModeOn() => Start(Animate(0.35, AnimateOpening));

    /// <summary>Shows the texts in the open speech box. Ends when the last word appears.</summary>
    public Coroutine HeroSpeak(string[] texts) => Start(TypeTexts(texts));

    /// <summary>Closes the speech box and destroys this node.</summary>
    public Coroutine SpeakingModeOff() => Start(SpeakingModeOffSteps());

    Steps SpeakingModeOffSteps()
    {
        TextLabel.Text = nameLabel.Text = "";
        yield return Start(Animate(0.25, part => AnimateOpening(1 - part)));
        Destroy();
    }

    void AnimateOpening(float progress)
    {
        mask.Width = 2 * BandWidth * progress;
        Figure.Alpha = nameLabel.Alpha = progress;
    }

    /// <summary>Shows a portrait as a human instead of the hero, with its full name above the text.</summary>
    public void ChangeHumanSprite(PortraitId portraitId, string fullName)
    {
        Figure.ShowOtherPerson($"human-{PortraitFigure.GetPictureName(portraitId)}");
        nameLabel.Text = fullName.Replace('\n', ' ');
    }

    protected override Steps ChangeMood(Mood mood) => Figure.ChangeMood(mood);
    protected override void OnWordShown() => Figure.IsMouthOpen = !Figure.IsMouthOpen;
    protected override void OnPageComplete() => Figure.IsMouthOpen = false;
}
