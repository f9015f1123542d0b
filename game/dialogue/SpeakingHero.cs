namespace VellowMere;

/// <summary>The man speaks: he stands in front of a band of night, his words beside him. <code>
///     yield return scene.Add(new SpeakingHero()).SpeakingMode(Texts.WhatNothing); </code>
/// Or step by step, to let something happen while the last page stands: SpeakingModeOn, HeroSpeak, SpeakingModeOff.</summary>
public class SpeakingHero : Speech
{
    const float BandWidth = 29.3f, BandHeight = 2.75f, Left = -14.65f;

    readonly Mask mask = new(0, 6) { Position = new(Left, -4.75f, 0) };
    readonly Label nameLabel = new("", 0.55f) { Font = Font.Title, Align = Align.Left, TextColour = Palette.Gold, Position = new(-7.2f, -2.95f, 0) };

    public SpeakingHero()
    {
        (LinesPerPage, MaxTextWidth) = (2, 20);
        Corner = new(13.2f, -5.78f, 0);
        TextLabel = new("", 0.68f) { Align = Align.Left, TextColour = Palette.Parchment, LineHeight = 1.45f, Position = new(-7.2f - Left, 0, 0) };
        mask.Add(new Sprite("band-man", BandWidth, BandHeight) { X = -Left });
        mask.Add(TextLabel);
        Add(mask);
        Add(Figure);
        Add(nameLabel);
    }

    protected override bool OfMan => true;

    /// <summary>Whoever speaks: the man, or at the very end somebody else.</summary>
    public SpeakingMan Figure { get; } = new() { Position = new(-11.3f, -5.4f, 0), Alpha = 0, DrawOrder = 1 };

    /// <summary>Speaks, waits for a tap or for so many seconds, and goes.</summary>
    public Coroutine SpeakingMode(string[] texts, double? seconds = null) => Start(Speak(texts, seconds));

    Steps Speak(string[] texts, double? seconds)
    {
        yield return SpeakingModeOn();
        yield return HeroSpeak(texts);
        yield return seconds is { } wait ? Seconds(wait) : Start(WaitTap());
        yield return SpeakingModeOff();
    }

    public Coroutine SpeakingModeOn() => Start(Glide(0.35, Come));

    /// <summary>Over when the last word stands.</summary>
    public Coroutine HeroSpeak(string[] texts) => Start(Write(texts));

    public Coroutine SpeakingModeOff() => Start(Go());

    Steps Go()
    {
        TextLabel.Text = nameLabel.Text = "";
        yield return Start(Glide(0.25, part => Come(1 - part)));
        Destroy();
    }

    /// <summary>The band opens from his side.</summary>
    void Come(float part)
    {
        mask.Width = 2 * BandWidth * part;
        Figure.Alpha = nameLabel.Alpha = part;
    }

    /// <summary>The portrait's living face; its full name stands above the words.</summary>
    public void ChangeHumanSprite(PortraitId portrait, string fullName)
    {
        Figure.Become($"human-{PortraitFigure.PictureOf(portrait)}");
        nameLabel.Text = fullName.Replace('\n', ' ');
    }

    protected override Steps TurnTo(Mood mood) => Figure.TurnTo(mood);
    protected override void WordSpoken() => Figure.Open = !Figure.Open;
    protected override void FellSilent() => Figure.Open = false;
}
