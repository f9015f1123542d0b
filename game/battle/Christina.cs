namespace VellowMere;

/// <summary>The portrait that fights back; one class for all three.</summary>
public partial class Christina : Figure
{
    public const float FaceWidth = 4.5f;

    public Christina(PortraitId who) : base(hoverSpeed: 1, hoverHeight: 0.5f)
    {
        Face = Add(new PortraitFigure(who, FaceWidth) { IsAwakened = Game.AllPortraitsHaveFallen });
        Add(stunMark);
        AddAll(attacks);
    }

    public PortraitFigure Face { get; }
    protected override IReadOnlyList<Sprite> BodyParts => [Face];

    Grid Grid => field ??= World.Find<Grid>()!;

    /// <summary>Its attack or its impatience is over.</summary>
    void ReturnToHover()
    {
        State = FigureState.Hover;
        ResetSetting();
    }

    /// <summary>Whatever moved it before: its own place, and behind the blocks.</summary>
    public void RestoreTransform()
    {
        (Layer, WorldPosition) = (Engine.Layer.Background, OriginalPos);
        SetLean(leanAmount);
    }

    float leanAmount;
    Coroutine? leanRoutine;

    /// <summary>Its special attack is near: it leans over the board, a little larger, until it begins.</summary>
    public void LeanOverBoard(bool isNear) => Restart(ref leanRoutine, LeanTo(isNear ? 1 : 0));

    Steps LeanTo(float target)
    {
        var from = leanAmount;
        for (var part = 0f; part < 1;)
        {
            part += 0.04f;
            leanAmount = from + (target - from) * (1 - (1 - part) * (1 - part));
            SetLean(leanAmount);
            yield return Step;
        }
    }

    /// <summary>0 as it hangs, 1 as far as it can.</summary>
    void SetLean(float amount) => (Rotation, Scale) = (OriginalRotation + 5 * amount, OriginalScale * (1 + 0.1f * amount));

    /// <summary>Does nothing while it is busy with a special attack.</summary>
    public override void GetHit(Vector3 position)
    {
        if (State != FigureState.SkillAtk) base.GetHit(position);
    }

    /// <summary>Its eyes and the other marks of its power; not while it is stunned. A true face has them always.</summary>
    public void DevilEffectOnOff(bool on) => Face.DevilLightOnOff(on && !BStun);

    /// <summary>The portrait whose hour has come.</summary>
    public void ShowAwakenedAura()
    {
        Face.IsAwakened = true;
        BaseColour = Game.TimeAwakenPortColor;
        Add(new ParticleEmitter(Particles.RageEmbers) { DrawOrder = 4 });
    }

    /// <summary>Beaten: its eyes close, and it swings from its last nail.</summary>
    public void ShowDefeat()
    {
        if (BStun) EndStun();
        StopHover();
        leanRoutine?.Stop();
        DevilEffectOnOff(false);
        Face.HasFainted = true;
        BaseColour *= new Colour(0.5f, 0.5f, 0.5f);
        isDefeated = true;
    }
}
