namespace VellowMere;

/// <summary>The time that is left wakes one of the portraits, and another one an hour later. The others do not notice.</summary>
public class WakingHour : Node
{
    readonly CorridorPortrait portrait;
    readonly Sprite halo = new("hour-halo", 9.2f, 9.2f) { UniformScale = 0 };
    readonly Sprite hand = new("hour-hand", 1.15f, 9.2f) { IsHidden = true };

    /// <summary>Null: for one hour in four, everyone sleeps.</summary>
    public static PortraitId? WhoIsAwake()
    {
        if (Game.AllLevels < Thresholds.StartAllLvlTimeAwaken || Game.AllHaveFallen) return null;
        var left = TimeLimit.Left;
        return ((left.Days + left.Hours) % 4) is var turn and >= 0 and < 3 ? (PortraitId)turn : null;
    }

    /// <summary>Behind the portrait and the candles beside it.</summary>
    public WakingHour(CorridorPortrait portrait)
    {
        this.portrait = portrait;
        (Position, DrawOrder) = (portrait.Position, HallWall.Behind + 1);
        Add(halo);
        Add(hand);
    }

    /// <summary>A dial opens, its hand runs round once; when it stops, the face is another.</summary>
    public Steps Strike()
    {
        Sound.Play(SfxId.Ring, "hour");
        yield return Start(Effects.ChangeScaleElastic(halo, 0, 1, 0.2f));
        hand.IsHidden = false;
        var minutes = (float)TimeLimit.Left.TotalMinutes % 60;
        for (var left = 360f; left > 0.5f; left *= 0.88f)
        {
            hand.Rotation = left - 6 * minutes;
            yield return Step;
        }
        Sound.Play(SfxId.Strange);
        portrait.Face.Awake = true;
        Start(Effects.ChangeColorElastic(portrait.Face, Game.TimeAwakenPortColor, Colour.White, 0.1f));
        portrait.Add(new ParticleEmitter(Bursts.Hour) { Y = -2, DrawOrder = 1 });
        RepeatEvery(Step, RunOn);
    }

    /// <summary>On through the minutes.</summary>
    void RunOn()
    {
        hand.Rotation += 0.1f * (float)World.StepTime;
        halo.Alpha = 0.85f + 0.15f * FastMath.Sin((float)World.Time * 2);
    }
}
