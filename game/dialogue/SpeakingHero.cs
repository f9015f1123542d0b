namespace VellowMere;

/// <summary>The man speaks: he stands in front of a band of night, his words beside him. <code>
///     yield return scene.Add(new SpeakingHero()).SpeakingMode(Texts.WhatNothing); </code>
/// Or step by step, to let something happen while the last page stands: SpeakingModeOn, HeroSpeak, SpeakingModeOff.</summary>
public class SpeakingHero : SpeechBox
{
    const float BandWidth = 29.3f, BandHeight = 2.75f, LeftEdge = -14.65f;

    readonly Mask mask = new(0, 6) { Position = new(LeftEdge, -4.75f, 0) };
    readonly Label nameLabel = new("", 0.55f) { Font = Font.Title, Align = Align.Left, TextColour = Palette.Gold, Position = new(-7.2f, -2.95f, 0) };

    public SpeakingHero()
    {
        (LinesPerPage, MaxTextWidth) = (2, 20);
        TapHintPosition = new(13.2f, -5.78f, 0);
        TextLabel = new("", 0.68f) { Align = Align.Left, TextColour = Palette.Parchment, LineHeight = 1.45f, Position = new(-7.2f - LeftEdge, 0, 0) };
        mask.Add(new Sprite("band-man", BandWidth, BandHeight) { X = -LeftEdge });
        mask.Add(TextLabel);
        Add(mask);
        Add(Figure);
        Add(nameLabel);
    }

    protected override bool IsHeroSpeaking => true;

    /// <summary>Whoever speaks: the man, or at the very end somebody else.</summary>
    public HeroFromFront Figure { get; } = new() { Position = new(-11.3f, -5.4f, 0), Alpha = 0, DrawOrder = 1 };

    /// <summary>Speaks, waits for a tap or for so many seconds, and goes.</summary>
    public Coroutine SpeakingMode(string[] texts, double? seconds = null) => Start(SpeakingModeSteps(texts, seconds));

    Steps SpeakingModeSteps(string[] texts, double? seconds)
    {
        yield return SpeakingModeOn();
        yield return HeroSpeak(texts);
        yield return seconds is { } wait ? Seconds(wait) : Start(WaitTap());
        yield return SpeakingModeOff();
    }

    public Coroutine SpeakingModeOn() => Start(Animate(0.35, AnimateOpening));

    /// <summary>Over when the last word stands.</summary>
    public Coroutine HeroSpeak(string[] texts) => Start(TypeTexts(texts));

    public Coroutine SpeakingModeOff() => Start(SpeakingModeOffSteps());

    Steps SpeakingModeOffSteps()
    {
        TextLabel.Text = nameLabel.Text = "";
        yield return Start(Animate(0.25, part => AnimateOpening(1 - part)));
        Destroy();
    }

    /// <summary>The band opens from his side.</summary>
    void AnimateOpening(float progress)
    {
        mask.Width = 2 * BandWidth * progress;
        Figure.Alpha = nameLabel.Alpha = progress;
    }

    /// <summary>The portrait's living face; its full name stands above the words.</summary>
    public void ChangeHumanSprite(PortraitId portraitId, string fullName)
    {
        Figure.ShowOtherPerson($"human-{PortraitFigure.GetPictureName(portraitId)}");
        nameLabel.Text = fullName.Replace('\n', ' ');
    }

    protected override Steps ChangeMood(Mood mood) => Figure.ChangeMood(mood);
    protected override void OnWordShown() => Figure.IsMouthOpen = !Figure.IsMouthOpen;
    protected override void OnPageComplete() => Figure.IsMouthOpen = false;
}
