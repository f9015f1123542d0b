/*
 * Drives the hero's figure through a battle. OnReady starts two endless coroutines: Animate sets
 * expression, lean and head on every step, and PlayHeartbeats sounds at low health. Hits and
 * victory run in coroutines of their own, and Animate reads their state: staggerAngle is added to
 * the lean, and a set celebrateRoutine selects the proud posture. The fire in the hand is animated
 * separately through fireRoutine.
 */
namespace VellowMere;

/// <summary>The hero in a battle, to the left of the board.</summary>
public class Jonathan : Figure
{
    readonly HeroFigure figure;

    Grid Grid => field ??= World.Find<Grid>()!;

    public Jonathan() : base(hoverSpeed: 4, hoverHeight: 0.05f) => Add(figure = new());

    protected override IReadOnlyList<Sprite> BodyParts => figure.BodyParts;

    /// <summary>The hand that holds the next piece.</summary>
    public Sprite Hand => figure.Hand;

    /// <summary>Puts a blindfold on the hero.</summary>
    public void EyeShadeOn() => figure.IsBlindfolded = true;
    /// <summary>Takes off the hero's blindfold.</summary>
    public void EyeShadeOff() => figure.IsBlindfolded = false;

    protected override void OnReady()
    {
        Start(Animate());
        Start(PlayHeartbeats());
    }

    /// <summary>
    /// Defeat is tested first, so a beaten hero looks down even if a block is still falling.
    /// Otherwise he follows the active block, or looks at the middle of the board while there is
    /// none.
    /// </summary>
    Vector2 GazeTarget =>
        Grid.HeroHealth <= 0 ? new(0, -9)
        : Grid.DroppingBlock.UpdateEnable ? Grid.DroppingBlock.WorldPosition
        : Grid.CenterPos with { Y = 2 };

    Steps Animate()
    {
        for (var posture = 0f; ;)
        {
            yield return Step;                                  // the battle is not set up before
            var weak = Grid.HeroLifeGauge.HealthRatio < LowHealthRatio;
            // Celebration comes before weakness, so a hero who wins with little health still
            // stands proud. The weak lean sways between -14.6 and -11.4 every 1.4 seconds.
            var (expression, targetPosture, headLift) =
                celebrateRoutine != null ? (HeroExpression.Proud, 4f, 12f)
                : weak ? (HeroExpression.Weak, -13 - 1.6f * FastMath.Sin((float)World.Time * MathF.Tau / 1.4f), -10f)
                : (HeroExpression.Calm, 0f, 0f);
            // A hit changes only the expression here, even during a celebration. The target
            // posture stays the same.
            figure.Expression = staggerRoutine is { IsRunning: true } ? HeroExpression.Hurt : expression;
            // Covers 6 % of the remaining way per step: from 0 towards 4 it reaches 0.24, then
            // about 0.47. The stagger is added afterwards, so this smoothing does not dampen it.
            posture += (targetPosture - posture) * 0.06f;
            figure.LeanAngle = posture + staggerAngle;
            figure.TurnHeadTowards(GazeTarget, headLift);
        }
    }

    /// <summary>
    /// Heartbeats played since the last hit. They stop after ten, until GetHit sets this back to 0.
    /// </summary>
    int heartbeatCount;

    Steps PlayHeartbeats()
    {
        while (true)
        {
            yield return Seconds(1.7);
            // The factor falls from 1 to about 0.32 over the ten beats. A ratio of 0 is excluded,
            // so a beaten hero has no heartbeat.
            if (Grid.HeroLifeGauge.HealthRatio is > 0 and < LowHealthRatio && heartbeatCount < 10 && !Grid.Referee.GameIsEnd)
                SoundManager.PlaySound(SfxId.HeartBeat, "low", Math.Pow(0.88, heartbeatCount++));
        }
    }

    // ---- hits

    static readonly float[] staggerAngles = [5, 10, 12, 11, 9.5f, 8, 6.5f, 5, 3.6f, 2.2f, 1, 0, -0.9f, -1.5f, -1.7f, -1.5f, -1.1f, -0.7f, -0.3f, 0];
    Coroutine? staggerRoutine;
    /// <summary>
    /// Written by the keyframes of a hit and read by Animate. The last keyframe is 0, so a finished
    /// hit leaves no lean behind.
    /// </summary>
    float staggerAngle;

    public override void GetHit(Vector2 position)
    {
        base.GetHit(position);
        heartbeatCount = 0;
        figure.Head.Rotation += 22;
        Restart(ref staggerRoutine, VisualEffect.PlayKeyframes(this, staggerAngles, degrees => staggerAngle = degrees));
    }

    // ---- the fire in the hero's hand

    static readonly float[] flareHeights = [0.3f, 0.6f, 0.9f, 1.15f, 1.35f, 1.45f, 1.45f, 1.4f, 1.33f, 1.26f, 1.2f, 1.14f, 1.1f, 1.06f, 1.03f, 1];
    Coroutine? fireRoutine;

    /// <summary>Lets the fire in the hero's hand flare up under his next piece.</summary>
    public void LightHandFire()
    {
        var spark = VisualEffect.PlayParticleAnimation(figure.HandFlame.WorldPosition + Vector2.UnitY, Particles.TorchFlare);
        spark.Layer = Engine.Layer.Background;
        Restart(ref fireRoutine, VisualEffect.PlayKeyframes(this, flareHeights, SetFireHeight));
    }

    /// <summary>
    /// Height 1 gives the resting size of 2.7 by 2.92. The width follows at only 30 %, so a flare
    /// of 1.45 is about 3.06 wide and 4.23 high. Alpha is capped because the height goes above 1.
    /// </summary>
    void SetFireHeight(float height)
    {
        figure.HandFlame.Alpha = MathF.Min(1, height);
        (figure.HandFlame.Width, figure.HandFlame.Height) = (2.7f * (0.7f + 0.3f * height), 2.92f * height);
    }

    /// <summary>
    /// Uses the same routine field as the flare, so that the two do not both write the flame's
    /// alpha.
    /// </summary>
    public void PutOutHandFire() =>
        Restart(ref fireRoutine, VisualEffect.ChangeAlphaElastic(figure.HandFlame, figure.HandFlame.Alpha, 0, 0.2f));

    // ---- victory

    static readonly float[] armAngles = [-115, -100, -80, -56, -32, -12, 2, 9, 12, 11, 8, 4, 1, -1, -1, 0];
    /// <summary>
    /// Also the sign for Animate that the hero has won. It is never cleared in this class, so a
    /// second call of Celebrate does nothing.
    /// </summary>
    Coroutine? celebrateRoutine;

    /// <summary>Raises the hero's arm in victory, with the piece in his hand if there is one.</summary>
    public void Celebrate(BlockGroup? piece) => celebrateRoutine ??= Start(CelebrateSteps(piece));

    Steps CelebrateSteps(BlockGroup? piece)
    {
        for (var step = 0; ; step++)
        {
            // After the 16 keyframes the arm sways by 1.5 degrees for good. The sine starts at 0,
            // where the last keyframe ended, so there is no jerk.
            figure.RaiseArm(step < armAngles.Length ? armAngles[step] : 1.5f * FastMath.Sin((step - armAngles.Length) * 0.05f));
            if (piece != null) (piece.WorldPosition, piece.UniformScale) = (figure.PalmPosition, 0.6f + 0.3f * MathF.Min(1, step / 12f));
            // The arm is at the top of its swing here, at 12.
            if (step == 8)
                World.Add(new ParticleEmitter(Particles.RelicSparks)
                {
                    Position = figure.PalmPosition,
                    UniformScale = 1.3f,
                    Layer = Engine.Layer.Foreground,
                });
            yield return Step;
        }
    }
}
