namespace VellowMere;

/// <summary>Base class of the portrait's special attacks. Each is a child of the portrait, in the same place.</summary>
public abstract class SpecialAttack : Node
{
    protected Grid Grid => field ??= World.Find<Grid>()!;
    protected Christina Portrait => Grid.Christina;

    /// <summary>Whether the board has enough targets or room for this attack.</summary>
    public virtual bool IsWorthwhile => true;

    /// <summary>Carries out the attack. Ends when no block is falling any more.</summary>
    public abstract Steps Perform();

    /// <summary>For how many turns the attack still affects the player. 0 if it doesn't last.</summary>
    public int TurnsLeft { get; protected set; }

    /// <summary>Takes a turn off a lasting attack. Returns an animation to wait for if the attack ends, or null.</summary>
    public Steps? CountDown() => TurnsLeft > 0 && --TurnsLeft == 0 ? WearOff() : null;

    /// <summary>Ends a lasting attack. Returns an animation to wait for, or null.</summary>
    protected virtual Steps? WearOff() => null;

    // ---- targets

    /// <summary>Returns a random part of the items. The ratio is from 0 to 1.</summary>
    public static List<T> PickRandom<T>(IEnumerable<T> items, float ratio)
    {
        var drawn = items.ToArray();
        World.Current.Random.Shuffle(drawn);
        return [.. drawn.Take((int)MathF.Round(drawn.Length * ratio))];
    }

    /// <summary>Starts an animation for each block, 0.2 s apart, and waits for the last one.</summary>
    protected Steps PlayOneByOne(List<Block> blocks, Func<Block, Steps> animation)
    {
        Coroutine? last = null;
        foreach (var block in blocks)
        {
            last = Start(animation(block));
            yield return Seconds(0.2);
        }
        if (last != null) yield return last;
        yield return Seconds(0.2);
    }

    /// <summary>Lets a drop of blood fly to a point, by `speed` * 2 % of the remaining way in each fixed step.</summary>
    protected Steps ShootBlood(Vector2 from, Vector2 to, float speed)
    {
        var blood = VisualEffect.PlayParticleAnimation(from, Particles.BloodShot);
        blood.RepeatEvery(Step, () => blood.UniformScale = Math.Clamp(0.6f * Vector2.Distance(blood.WorldPosition, to) - 0.2f, 0, 1));
        yield return Start(VisualEffect.DirectionalBulletMove(blood, to, speed));
        blood.Stop();
    }
}
