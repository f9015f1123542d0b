namespace VellowMere;

/// <summary>A clock dial behind a portrait that wakes it. The portraits are awake in turn, each for an hour.</summary>
public class AwakeningDial : Node
{
    readonly PortraitSelect portrait;
    readonly Sprite dial = new("hour-halo", 9.2f, 9.2f) { UniformScale = 0 };
    readonly Sprite minuteHand = new("hour-hand", 1.15f, 9.2f) { IsHidden = true };

    /// <summary>Returns the portrait that is awake at this hour. Null: none, which is so every fourth hour.</summary>
    public static PortraitId? TimeAwakenedPortrait()
    {
        if (Game.TotalLevel < Thresholds.StartAllLvlTimeAwaken || Game.AllPortraitsHaveFallen) return null;
        var left = TimeLimit.Remaining;
        return ((left.Days + left.Hours) % 4) is var turn and >= 0 and < 3 ? (PortraitId)turn : null;
    }

    /// <summary>Places the dial behind the portrait and the candles beside it.</summary>
    public AwakeningDial(PortraitSelect portrait)
    {
        this.portrait = portrait;
        (Position, DrawOrder) = (portrait.Position, HallWall.WallDrawOrder + 1);
        Add(dial);
        Add(minuteHand);
    }

    /// <summary>Opens the dial, turns its hand once and wakes the portrait.</summary>
    public Steps AwakenedPortraitEffect()
    {
        SoundManager.PlaySound(SfxId.Ring, "hour");
        yield return Start(VisualEffect.ChangeScaleElastic(dial, 0, 1, 0.2f));
        minuteHand.IsHidden = false;
        var minutes = (float)TimeLimit.Remaining.TotalMinutes % 60;
        for (var left = 360f; left > 0.5f; left *= 0.88f)
        {
            minuteHand.Rotation = left - 6 * minutes;
            yield return Step;
        }
        SoundManager.PlaySound(SfxId.Strange);
        portrait.Figure.IsAwakened = true;
        Start(VisualEffect.ChangeColorElastic(portrait.Figure, Game.TimeAwakenPortColor, Colour.White, 0.1f));
        portrait.Add(new ParticleEmitter(Particles.AwakenedHourEmbers) { Y = -2, DrawOrder = 1 });
        RepeatEvery(Step, AnimateDial);
    }

    void AnimateDial()
    {
        minuteHand.Rotation += 0.1f * (float)World.StepTime;
        dial.Alpha = 0.85f + 0.15f * FastMath.Sin((float)World.Time * 2);
    }
}
