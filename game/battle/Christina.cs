namespace VellowMere;

/// <summary>The portrait that the player fights: the lady (Chris), the old man or the knight.</summary>
public partial class Christina : Figure
{
    public const float FaceWidth = 4.5f;

    public Christina(PortraitId portraitId) : base(hoverSpeed: 1, hoverHeight: 0.5f)
    {
        Face = Add(new PortraitFigure(portraitId, FaceWidth) { IsAwakened = Game.AllPortraitsHaveFallen });
        Add(stunMark);
        AddAll(attacks);
    }

    public PortraitFigure Face { get; }
    protected override IReadOnlyList<Sprite> BodyParts => [Face];

    Grid Grid => field ??= World.Find<Grid>()!;

    void ReturnToHover()
    {
        State = FigureState.Hover;
        ResetSetting();
    }

    /// <summary>Moves the portrait back to its own place behind the blocks.</summary>
    public void RestoreTransform()
    {
        Layer = Engine.Layer.Background;
        WorldPosition = OriginalPos;
        SetLean(leanAmount);
    }

    float leanAmount;
    Coroutine? leanRoutine;

    /// <summary>Lets the portrait lean over the board, or back if its special attack is not near.</summary>
    public void LeanOverBoard(bool isAttackNear) => Restart(ref leanRoutine, LeanTo(isAttackNear ? 1 : 0));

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

    void SetLean(float amount) => (Rotation, Scale) = (OriginalRotation + 5 * amount, OriginalScale * (1 + 0.1f * amount));

    public override void GetHit(Vector2 position)
    {
        if (State != FigureState.SkillAtk) base.GetHit(position);
    }

    /// <summary>Turns the portrait's glowing eyes and other marks of power on or off. They stay off during a stun.</summary>
    public void DevilEffectOnOff(bool isOn) => Face.DevilLightOnOff(isOn && !BStun);

    /// <summary>Shows by colour and embers that the portrait is stronger during this hour.</summary>
    public void ShowAwakenedAura()
    {
        Face.IsAwakened = true;
        BaseColour = Game.TimeAwakenPortColor;
        Add(new ParticleEmitter(Particles.RageEmbers) { DrawOrder = 4 });
    }

    /// <summary>Closes the eyes of the beaten portrait, which then hangs askew.</summary>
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
