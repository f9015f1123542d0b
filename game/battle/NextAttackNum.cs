/*
 * Shows the turns left until the special attack. Each call of UpdateNumber makes the number pop,
 * and at 1 or less it starts a burning, beating animation that lasts until a higher number comes.
 */
namespace VellowMere;

/// <summary>The countdown to the portrait's special attack in a battle. It burns when the attack comes next.</summary>
public class NextAttackNum : AttackCountdown
{
    Coroutine? popRoutine, beatRoutine;

    public void UpdateNumber(int turns)
    {
        TurnsLeft = turns;
        BattleSounds.PlayAttackWarning(turns);
        Restart(ref popRoutine, VisualEffect.TextShrink(NumberLabel, 2, 0.1f));
        // A beat that is already running goes on, so a change from 1 to 0 does not start it again.
        if (turns > 1) StopBeating();
        else if (beatRoutine is not { IsRunning: true }) beatRoutine = Start(Beat());
    }

    void StopBeating()
    {
        beatRoutine?.Stop();
        IsBurning = false;
        UniformScale = 1;
    }

    Steps Beat()
    {
        IsBurning = true;
        World.Find<Christina>()!.LeanOverBoard(true);
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            FireAlpha = MathF.Min(1, time / 0.16f);
            // An opening swell fades within 0.3 seconds. Two pulses then repeat every 1.1 seconds,
            // the second one weaker, like a heartbeat.
            UniformScale = 1 + 0.25f * MathF.Max(0, 1 - time / 0.3f) + 0.07f * Pulse(time % 1.1f, 0.08f) + 0.05f * Pulse(time % 1.1f, 0.3f);
            yield return Step;
        }
    }

    /// <summary>
    /// Is 1 at the top and falls evenly to 0 within 0.08 seconds on both sides.
    /// </summary>
    static float Pulse(float time, float top) => MathF.Max(0, 1 - MathF.Abs(time - top) / 0.08f);
}
