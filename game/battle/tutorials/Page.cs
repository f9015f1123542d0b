namespace VellowMere;

/// <summary>A page of a lesson: a text and an animation.</summary>
public class Page(string text) : Node
{
    /// <summary>Draw order in front of the <see cref="ToyTheatre"/> that frames each lesson.</summary>
    protected const int FrontDrawOrder = 40;

    /// <summary>Volume of each sound on a page, relative to the one before.</summary>
    public const double VolumeDecay = 0.88;

    (Node Copy, Node? Original, Action MatchOriginal) shownCopy;
    double volume = PageElements.StartVolume;

    public string Text => text;

    /// <summary>Repeats the page's animation until the player goes on.</summary>
    public virtual Steps Play() { yield break; }

    /// <summary>Handles a key press. Any key for which this returns false closes the page.</summary>
    internal virtual bool HandleKey(Key key) => false;

    protected void PlaySound(SfxId sound, string variant = "")
    {
        SoundManager.PlaySound(sound, variant, volume);
        volume *= VolumeDecay;
    }

    protected void PlayBursts(Vector2 position, float scale, params EmitterSettings[] bursts)
    {
        foreach (var burst in bursts) Add(new ParticleEmitter(burst) { Position = position, UniformScale = scale, DrawOrder = 5 });
    }

    /// <summary>Adds a large copy of something on the screen, such as a life bar. When the page closes, the copy flies to the original.</summary>
    protected T ShowCopy<T>(T copy, Node? original, Action<T> matchOriginal) where T : Node
    {
        shownCopy = (copy, original, () => matchOriginal(copy));
        return Add(copy);
    }

    internal Steps PlayExit()
    {
        if (shownCopy is (var copy, { } original, var matchOriginal))
        {
            matchOriginal();
            copy.Reparent(Parent!);
            copy.DrawOrder = FrontDrawOrder;
            copy.Start(VisualEffect.ChangePosScal(copy, original.WorldPosition, original.WorldScale, TutorialOverlay.ExitRate));
        }
        return VisualEffect.ChangeSubtreeAlpha(this, 1, 0, TutorialOverlay.ExitRate);
    }
}
