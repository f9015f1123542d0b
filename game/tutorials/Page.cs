namespace VellowMere;

/// <summary>What is told on the sign, what stands on the stage, and what is played with it.</summary>
public class Page(string words) : Node
{
    /// <summary>In front of the whole theatre, even of its foot: the hand that shows the way, and what flies off.</summary>
    protected const int BeforeStage = 40;

    /// <summary>What is played over and over becomes so much softer each time: the player may be reading for long.</summary>
    public const double Softer = 0.88;

    (Node Copy, Node? Real, Action BeReal) shown;
    double loud = Props.Softly;

    public string Words => words;

    /// <summary>Over and over, until the player goes on.</summary>
    public virtual Steps Play() { yield break; }

    /// <summary>A key that the page itself has a use for; true takes it.</summary>
    internal virtual bool Take(Key key) => false;

    protected void Hear(SfxId sound, string use = "")
    {
        SoundManager.PlaySound(sound, use, loud);
        loud *= Softer;
    }

    protected void Burst(Vector3 at, float size, params EmitterSettings[] bursts)
    {
        foreach (var burst in bursts) Add(new ParticleEmitter(burst) { Position = at, UniformScale = size, DrawOrder = 5 });
    }

    /// <summary>Something that is really somewhere on the screen. In the end the copy looks like it and flies there, so that nobody has to look for it.</summary>
    protected T Show<T>(T copy, Node? real, Action<T> beReal) where T : Node
    {
        shown = (copy, real, () => beReal(copy));
        return Add(copy);
    }

    internal Steps Leave()
    {
        if (shown is (var copy, { } real, var beReal))
        {
            beReal();
            copy.Reparent(Parent!);
            copy.DrawOrder = BeforeStage;
            copy.Start(VisualEffect.ChangePosScal(copy, real.WorldPosition, real.WorldScale, TutorialOverlay.LeavingRate));
        }
        return VisualEffect.ChangeAlphaOfWhole(this, 1, 0, TutorialOverlay.LeavingRate);
    }
}
