namespace VellowMere;

/// <summary>The clock face behind this hour's awakened portrait, which is stronger but worth more fragments.</summary>
public class AwakeningDial : Node
{
    readonly PortraitSelect portrait;
    readonly Sprite dial = new("hour-halo", 9.2f, 9.2f) { UniformScale = 0 };
    readonly Sprite minuteHand = new("hour-hand", 1.15f, 9.2f) { IsHidden = true };

    /// <summary>Returns the portrait that is awakened (stronger) for this hour. Null in one hour of four, early in a run and at its end.</summary>
    public static PortraitId? TimeAwakenedPortrait()
    {
        if (Game.TotalLevel < Thresholds.StartAllLvlTimeAwaken || Game.AllPortraitsHaveFallen) return null;
        var left = RunClock.Remaining;
        return ((left.Days + left.Hours) % 4) is var turn and >= 0 and < 3 ? (PortraitId)turn : null;
    }

    public AwakeningDial(PortraitSelect portrait)
    {
        this.portrait = portrait;
        (Position, DrawOrder) = (portrait.Position, HallWall.WallDrawOrder + 1);
        Add(dial);
        Add(minuteHand);
    }

    /// <summary>Animates the clock face and gives the portrait its awakened look.</summary>
    public Steps AwakenedPortraitEffect()
    {
        SoundManager.PlaySound(SfxId.Ring, "hour");
        yield return Start(VisualEffect.ChangeScaleElastic(dial, 0, 1, 0.2f));
        minuteHand.IsHidden = false;
        var minutes = (float)RunClock.Remaining.TotalMinutes % 60;
        for (var left = 360f; left > 0.5f; left *= 0.88f)
        {
            minuteHand.Rotation = left - 6 * minutes;
            yield return Step;
        }
        SoundManager.PlaySound(SfxId.Strange);
        portrait.Figure.IsAwakened = true;
        Start(VisualEffect.ChangeColorElastic(portrait.Figure, Game.TimeAwakenPortColor, Colour.White, 0.1f));
        portrait.Add(new ParticleEmitter(Particles.AwakenedPortraitEmbers) { Y = -2, DrawOrder = 1 });
        RepeatEvery(Step, AnimateDial);
    }

    void AnimateDial()
    {
        minuteHand.Rotation += 0.1f * (float)World.StepTime;
        dial.Alpha = 0.85f + 0.15f * FastMath.Sin((float)World.Time * 2);
    }
}
