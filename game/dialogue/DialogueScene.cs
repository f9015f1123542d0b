namespace VellowMere;

/// <summary>Base class of scenes in which characters speak and think. Each text waits until the player has read it: <code>
///     yield return Say(lady, Texts.WhatNothing);
///     yield return Say(Texts.WhatTheWhoAre);
///     yield return Think(Texts.IWokeUpIn); </code></summary>
public abstract class DialogueScene : Node
{
    /// <summary>Whether the scene plays at the end of a lost run. Taps cannot make words appear sooner then.</summary>
    protected virtual bool InGameOver => false;
    protected virtual void OnPageShown() { }

    /// <summary>Lets a portrait speak. Ends when the portrait is back in its place.</summary>
    public Coroutine Say(PortraitFigure speaker, params string[] texts) =>
        Add(new SpeakingPort { InGameOver = InGameOver, PageShown = OnPageShown }).SpeakingModeOn(speaker, texts);

    /// <summary>Lets the hero speak until the player has read the last page.</summary>
    public Coroutine Say(params string[] texts) => Say(texts, null);

    /// <summary>Lets the hero speak. The last page closes `seconds` after its last word, or at a tap if null.</summary>
    public Coroutine Say(string[] texts, double? seconds) =>
        Add(new SpeakingHero { InGameOver = InGameOver, PageShown = OnPageShown }).SpeakingMode(texts, seconds);

    /// <summary>Shows a thought of the hero until the player has read it.</summary>
    public Coroutine Think(string text) => Add(new Monologue()).MonoModeOn(text);
}
