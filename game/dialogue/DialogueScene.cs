namespace VellowMere;

/// <summary>Base class of scenes with speeches and thoughts, which end when the player has read them. <code>
///     yield return Say(lady, Texts.WhatNothing);
///     yield return Say(Texts.WhatTheWhoAre);
///     yield return Think(Texts.IWokeUpIn); </code></summary>
public abstract class DialogueScene : Node
{
    /// <summary>Whether the scene plays at the end of a lost run. Taps cannot skip ahead then.</summary>
    protected virtual bool InGameOver => false;
    protected virtual void OnPageShown() { }

    /// <summary>Lets a portrait speak. Ends when the portrait is back in its place.</summary>
    public Coroutine Say(PortraitFigure speaker, params string[] texts) => Add(new SpeakingPort { InGameOver = InGameOver, PageShown = OnPageShown }).SpeakingModeOn(speaker, texts);

    /// <summary>Lets the hero speak. Ends when the player has read the last page.</summary>
    public Coroutine Say(params string[] texts) => Say(texts, null);

    /// <summary>Lets the hero speak. The last page closes after this many seconds; if null, when the player taps.</summary>
    public Coroutine Say(string[] texts, double? seconds) => Add(new SpeakingHero { InGameOver = InGameOver, PageShown = OnPageShown }).SpeakingMode(texts, seconds);

    /// <summary>Shows a thought of the hero until the player has read it.</summary>
    public Coroutine Think(string text) => Add(new Monologue()).MonoModeOn(text);
}
