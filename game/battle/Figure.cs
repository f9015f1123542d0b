namespace VellowMere;

/// <summary>The hero or the portrait in a battle, bobbing up and down by `hoverHeight` units, at `hoverSpeed` radians per second.</summary>
public abstract class Figure(float hoverSpeed, float hoverHeight) : Node
{
    protected enum FigureState { Hover, GetHit, SkillAtk }

    /// <summary>Share of the health below which a figure looks weak.</summary>
    protected const float LowHealthRatio = 0.25f;

    protected FigureState State { get; set; }
    Coroutine? hoverRoutine, flashRoutine;
    int hitCount;
    Colour baseColour = Colour.White;

    /// <summary>The figure's place in the battle, to which it always returns.</summary>
    public Vector2 OriginalPos { get; private set; }
    public float OriginalRotation { get; private set; }
    public Vector2 OriginalScale { get; private set; }

    /// <summary>The figure's tint, except during the red flash of a hit.</summary>
    public Colour BaseColour
    {
        get => baseColour;
        set
        {
            baseColour = value;
            if (flashRoutine is not { IsRunning: true }) SetTint(value);
        }
    }

    protected abstract IReadOnlyList<Sprite> BodyParts { get; }

    void SetTint(Colour colour)
    {
        foreach (var part in BodyParts) part.Tint = colour;
    }

    protected override void OnCreated() => (OriginalPos, OriginalRotation, OriginalScale) = (WorldPosition, WorldRotation, Scale);

    /// <summary>Lets the figure bob up and down from now on.</summary>
    protected virtual void StartHover()
    {
        State = FigureState.Hover;
        Restart(ref hoverRoutine, VisualEffect.Hover(this, hoverSpeed, hoverHeight, () => State == FigureState.Hover));
    }

    public void StopHover() => hoverRoutine?.Stop();

    /// <summary>Moves the figure back to its place and lets it hover again.</summary>
    public virtual void ResetSetting()
    {
        WorldPosition = OriginalPos;
        StartHover();
    }

    /// <summary>Shows a hit, with splinters at this position and a red flash.</summary>
    public virtual void GetHit(Vector2 position)
    {
        hitCount++;
        if (State == FigureState.Hover) State = FigureState.GetHit;
        if (flashRoutine is not { IsRunning: true }) flashRoutine = Start(HitFlash());
        World.Add(new ParticleEmitter(Particles.HitShards) { Position = position, Layer = Engine.Layer.Blocks, DrawOrder = 30 });
    }

    /// <summary>Plays a large explosion on the figure. `variant` is its sound: "stun", "portrait" or "man".</summary>
    public void GameOverAnimateExplosion(string variant)
    {
        SoundManager.PlaySound(SfxId.Explosion, variant);
        CameraShake.ShakeCamera(0.3f, 0.8f);
        VisualEffect.PlayParticleAnimation(WorldPosition, Particles.TorchExplosion, 3);
        Start(PlayDelayedFlashbangs(WorldPosition));
    }

    static Steps PlayDelayedFlashbangs(Vector2 centre)
    {
        for (var i = 0; i < 10; i++)
        {
            var at = VisualEffect.GetRandomPointNear(centre, 2, 2);
            VisualEffect.CreateFlashbang(new((int)at.X, (int)at.Y));
            yield return Seconds(0.3);
        }
    }

    /// <summary>Shows with a white flash that the figure heals.</summary>
    public void GetHeal() => Flash(0.1f);

    /// <summary>Flashes the figure white. The higher the rate (0 to 1), the shorter. Does nothing during a flash: many heals at once would flicker.</summary>
    public void Flash(float rate)
    {
        foreach (var part in BodyParts)
            if (part.Flash < 0.1f) Start(VisualEffect.Flash(part, rate));
    }

    Steps HitFlash()
    {
        for (; hitCount > 0; hitCount--)
            for (var red = 1f; red > 0; red -= 0.25f)
            {
                SetTint(new(red, 0, 0));
                yield return Step;
            }
        SetTint(BaseColour);
        if (State == FigureState.GetHit) ResetSetting();
    }
}
