namespace VellowMere;

/// <summary>When the attack is the next thing to come, the plaque burns and beats like a heart.</summary>
public class NextAttackNum : AttackPlaque
{
    Coroutine? pop, beating;

    public void UpdateNumber(int turns)
    {
        Turns = turns;
        BattleSounds.Counted(turns);
        Restart(ref pop, VisualEffect.TextShrink(number, 2, 0.1f));
        if (turns > 1) CalmDown();
        else if (beating is not { IsRunning: true }) beating = Start(Beat());
    }

    void CalmDown()
    {
        beating?.Stop();
        (Burns, UniformScale) = (false, 1);
    }

    /// <summary>It jumps, and then there are two beats and a pause.</summary>
    Steps Beat()
    {
        Burns = true;
        World.Find<Christina>()!.Threaten(true);
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            Blaze = MathF.Min(1, time / 0.16f);
            UniformScale = 1 + 0.25f * MathF.Max(0, 1 - time / 0.3f) + 0.07f * Hill(time % 1.1f, 0.08f) + 0.05f * Hill(time % 1.1f, 0.3f);
            yield return Step;
        }
    }

    static float Hill(float time, float top) => MathF.Max(0, 1 - MathF.Abs(time - top) / 0.08f);
}
