namespace VellowMere;

/// <summary>What is told on the sign, what stands on the stage, and what is played with it.</summary>
public class Page(string words) : Node
{
    /// <summary>In front of the whole theatre, even of its foot: the hand that shows the way, and what flies off.</summary>
    protected const int InFrontOfStage = 40;

    /// <summary>What is played over and over becomes so much softer each time: the player may be reading for long.</summary>
    public const double VolumeDecay = 0.88;

    (Node Copy, Node? Real, Action BeReal) shownCopy;
    double volume = Props.StartVolume;

    public string Text => words;

    /// <summary>Over and over, until the player goes on.</summary>
    public virtual Steps Play() { yield break; }

    /// <summary>A key that the page itself has a use for; true takes it.</summary>
    internal virtual bool HandleKey(Key key) => false;

    protected void PlaySound(SfxId sound, string variant = "")
    {
        SoundManager.PlaySound(sound, variant, volume);
        volume *= VolumeDecay;
    }

    protected void PlayBursts(Vector3 position, float scale, params EmitterSettings[] bursts)
    {
        foreach (var burst in bursts) Add(new ParticleEmitter(burst) { Position = position, UniformScale = scale, DrawOrder = 5 });
    }

    /// <summary>Something that is really somewhere on the screen. In the end the copy looks like it and flies there, so that nobody has to look for it.</summary>
    protected T ShowCopy<T>(T copy, Node? original, Action<T> matchOriginal) where T : Node
    {
        shownCopy = (copy, original, () => matchOriginal(copy));
        return Add(copy);
    }

    internal Steps PlayExit()
    {
        if (shownCopy is (var copy, { } real, var beReal))
        {
            beReal();
            copy.Reparent(Parent!);
            copy.DrawOrder = InFrontOfStage;
            copy.Start(VisualEffect.ChangePosScal(copy, real.WorldPosition, real.WorldScale, TutorialOverlay.ExitRate));
        }
        return VisualEffect.ChangeSubtreeAlpha(this, 1, 0, TutorialOverlay.ExitRate);
    }
}
