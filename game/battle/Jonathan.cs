namespace VellowMere;

/// <summary>The hero beside the board.</summary>
public class Jonathan : Figure
{
    readonly StandingMan man;

    Grid Grid => field ??= World.Find<Grid>()!;

    public Jonathan() : base(hoverSpeed: 4, hoverHeight: 0.05f) => Add(man = new());

    protected override IReadOnlyList<Sprite> Body => man.Parts;

    /// <summary>Holds out the next piece.</summary>
    public Sprite Hand => man.Hand;

    public void EyeShadeOn() => man.Blindfolded = true;
    public void EyeShadeOff() => man.Blindfolded = false;

    protected override void OnReady()
    {
        Start(Live());
        Start(Heart());
    }

    /// <summary>His own piece while he has one to play, else what happens on the board; when he is beaten, the floor.</summary>
    Vector3 Watched => Grid.HeroHealth <= 0 ? new(0, -9, 0) : Grid.DroppingBlock.UpdateEnable ? Grid.DroppingBlock.WorldPosition : Grid.CenterPos with { Y = 2 };

    /// <summary>He looks at what matters, and stands as he feels.</summary>
    Steps Live()
    {
        for (var posture = 0f; ;)
        {
            yield return Step;                                  // he has no life yet while the battle is being built
            var weak = Grid.HeroLifeGauge.HealthRatio < LittleLife;
            var (bearing, wanted, lift) =
                triumph != null ? (Bearing.Proud, 4f, 12f)
                : weak ? (Bearing.Weak, -13 - 1.6f * FastMath.Sin((float)World.Time * MathF.Tau / 1.4f), -10f)
                : (Bearing.Ready, 0f, 0f);
            man.Bearing = pain is { IsRunning: true } ? Bearing.Hurt : bearing;
            posture += (wanted - posture) * 0.06f;
            man.Lean = posture + reeling;
            man.LookAt(Watched, lift);
        }
    }

    int beats;

    /// <summary>Heard while he has little life left: some beats after each hit, ever softer. Then he has got used to it.</summary>
    Steps Heart()
    {
        while (true)
        {
            yield return Seconds(1.7);
            if (Grid.HeroLifeGauge.HealthRatio is > 0 and < LittleLife && beats < 10 && !Grid.Referee.GameIsEnd)
                SoundManager.PlaySound(SfxId.HeartBeat, "low", Math.Pow(0.88, beats++));
        }
    }

    // ---- he is hit

    /// <summary>Degrees, a step each.</summary>
    static readonly float[] reel = [5, 10, 12, 11, 9.5f, 8, 6.5f, 5, 3.6f, 2.2f, 1, 0, -0.9f, -1.5f, -1.7f, -1.5f, -1.1f, -0.7f, -0.3f, 0];
    Coroutine? pain;
    float reeling;

    /// <summary>His head flies back, and he reels.</summary>
    public override void GetHit(Vector3 at)
    {
        base.GetHit(at);
        beats = 0;
        man.Head.Rotation += 22;
        Restart(ref pain, VisualEffect.StepThrough(this, reel, degrees => reeling = degrees));
    }

    // ---- the fire in his hand

    static readonly float[] flare = [0.3f, 0.6f, 0.9f, 1.15f, 1.35f, 1.45f, 1.45f, 1.4f, 1.33f, 1.26f, 1.2f, 1.14f, 1.1f, 1.06f, 1.03f, 1];
    Coroutine? burning;

    /// <summary>A new piece lies in it: the fire shoots up, and settles.</summary>
    public void Kindle()
    {
        VisualEffect.PlayParticleAnimation(man.Fire.WorldPosition + Vector3.UnitY, Bursts.Torch).Layer = Engine.Layer.Background;
        Restart(ref burning, VisualEffect.StepThrough(this, flare, Burn));
    }

    void Burn(float height)
    {
        man.Fire.Alpha = MathF.Min(1, height);
        (man.Fire.Width, man.Fire.Height) = (2.7f * (0.7f + 0.3f * height), 2.92f * height);
    }

    /// <summary>The piece is thrown or he is beaten, and the fire goes out.</summary>
    public void Quench() => Restart(ref burning, VisualEffect.ChangeAlphaElastic(man.Fire, man.Fire.Alpha, 0, 0.2f));

    // ---- he has won

    static readonly float[] raise = [-115, -100, -80, -56, -32, -12, 2, 9, 12, 11, 8, 4, 1, -1, -1, 0];
    Coroutine? triumph;

    /// <summary>The hand that has held the pieces goes up, with the last one if there is one.</summary>
    public void Triumph(BlockGroup? piece) => triumph ??= Start(Raise(piece));

    Steps Raise(BlockGroup? piece)
    {
        for (var step = 0; ; step++)
        {
            man.RaiseArm(step < raise.Length ? raise[step] : 1.5f * FastMath.Sin((step - raise.Length) * 0.05f));
            if (piece != null) (piece.WorldPosition, piece.UniformScale) = (man.Palm, 0.6f + 0.3f * MathF.Min(1, step / 12f));
            if (step == 8) World.Add(new ParticleEmitter(Bursts.Relic) { Position = man.Palm, UniformScale = 1.3f, Layer = Engine.Layer.Foreground });
            yield return Step;
        }
    }
}
