namespace VellowMere;

/// <summary>The portrait that fights back; one class for all three.</summary>
public partial class Christina : Figure
{
    public const float FaceWidth = 4.5f;

    public Christina(PortraitId who) : base(hoverSpeed: 1, hoverHeight: 0.5f)
    {
        Face = Add(new PortraitFigure(who, FaceWidth) { Awake = Game.AllHaveFallen });
        Add(stunMark);
        AddAll(attacks);
    }

    public PortraitFigure Face { get; }
    protected override IReadOnlyList<Sprite> Body => [Face];

    Grid Grid => field ??= World.Find<Grid>()!;

    /// <summary>Its attack or its impatience is over.</summary>
    void CalmDown()
    {
        State = FigureState.Hover;
        ResetSetting();
    }

    /// <summary>Whatever moved it before: its own place, and behind the blocks.</summary>
    public void RestoreTransform()
    {
        (Layer, WorldPosition) = (Engine.Layer.Background, OriginalPos);
        LeanOver(near);
    }

    float near;
    Coroutine? leaning;

    /// <summary>Its special attack is near: it leans over the board, a little larger, until it begins.</summary>
    public void Threaten(bool on) => Restart(ref leaning, ComeNear(on ? 1 : 0));

    Steps ComeNear(float to)
    {
        var from = near;
        for (var part = 0f; part < 1;)
        {
            part += 0.04f;
            near = from + (to - from) * (1 - (1 - part) * (1 - part));
            LeanOver(near);
            yield return Step;
        }
    }

    /// <summary>0 as it hangs, 1 as far as it can.</summary>
    void LeanOver(float part) => (Rotation, Scale) = (OriginalTurn + 5 * part, OriginalScale * (1 + 0.1f * part));

    /// <summary>Does nothing while it is busy with a special attack.</summary>
    public override void GetHit(Vector3 at)
    {
        if (State != FigureState.SkillAtk) base.GetHit(at);
    }

    /// <summary>Its eyes and the other marks of its power; not while it is stunned. A true face has them always.</summary>
    public void DevilEffectOnOff(bool on) => Face.DevilLightOnOff(on && !BStun);

    /// <summary>The portrait whose hour has come.</summary>
    public void ShowAwakenedAura()
    {
        Face.Awake = true;
        OwnColour = Game.TimeAwakenPortColor;
        Add(new ParticleEmitter(Bursts.Rage) { DrawOrder = 4 });
    }

    /// <summary>Beaten: its eyes close, and it swings from its last nail.</summary>
    public void Fall()
    {
        if (BStun) EndStun();
        StopHover();
        leaning?.Stop();
        DevilEffectOnOff(false);
        Face.Faint = true;
        OwnColour *= new Colour(0.5f, 0.5f, 0.5f);
        hasFallen = true;
    }
}
