namespace VellowMere;

/// <summary>A scene in which people talk, a line a cue: <code>
///     yield return Say(lady, Texts.WhatNothing);
///     yield return Say(Texts.WhatTheWhoAre);
///     yield return Think(Texts.IWokeUpIn); </code>
/// Each line makes its own box, which ends with the scene.</summary>
public abstract class DialogueScene : Node
{
    protected virtual bool InGameOver => false;
    /// <summary>Told of each new page that somebody says.</summary>
    protected virtual void OnPageShown() { }

    /// <summary>A portrait, wherever it hangs in this scene.</summary>
    public Coroutine Say(PortraitFigure speaker, params string[] texts) => Add(new SpeakingPort { InGameOver = InGameOver, PageShown = OnPageShown }).SpeakingModeOn(speaker, texts);

    /// <summary>The man.</summary>
    public Coroutine Say(params string[] texts) => Say(texts, null);

    /// <summary>The man, and then it goes on by itself: his last page stands for so many seconds.</summary>
    public Coroutine Say(string[] texts, double? seconds) => Add(new SpeakingHero { InGameOver = InGameOver, PageShown = OnPageShown }).SpeakingMode(texts, seconds);

    /// <summary>The man, to himself.</summary>
    public Coroutine Think(string text) => Add(new Monologue()).MonoModeOn(text);
}
