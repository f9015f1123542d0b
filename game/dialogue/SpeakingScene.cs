namespace VellowMere;

/// A scene in which people talk, a line a cue:
///     yield return Say(lady, Texts.WhatNothing);
///     yield return Say(Texts.WhatTheWhoAre);
///     yield return Think(Texts.IWokeUpIn);
/// Each line makes its own box, which ends with the scene.
public abstract class SpeakingScene : Node
{
    protected virtual bool InGameOver => false;
    /// Told of each new page that somebody says.
    protected virtual void PageTurned() { }

    /// A portrait, wherever it hangs in this scene.
    public Routine Say(PortraitFigure who, params string[] texts) => Add(new SpeakingPort { InGameOver = InGameOver, Turned = PageTurned }).SpeakingModeOn(who, texts);

    /// The man.
    public Routine Say(params string[] texts) => Say(texts, null);

    /// The man, and then it goes on by itself: his last page stands for so many seconds.
    public Routine Say(string[] texts, double? seconds) => Add(new SpeakingHero { InGameOver = InGameOver, Turned = PageTurned }).SpeakingMode(texts, seconds);

    /// The man, to himself.
    public Routine Think(string text) => Add(new Monologue()).MonoModeOn(text);
}
