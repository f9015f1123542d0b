namespace VellowMere;

/// <summary>One of the portrait's special attacks. It is there as long as the portrait, and in the same place.</summary>
public abstract class SpecialAttack : Node
{
    protected Grid Grid => field ??= World.Find<Grid>()!;
    protected Christina Portrait => Grid.Christina;

    /// <summary>Whether there is enough on the board for it.</summary>
    public virtual bool IsWorthwhile => true;

    /// <summary>Over when all that it has set going has come to rest: then the turn is the player's again.</summary>
    public abstract Steps Strike();

    /// <summary>For how many of the portrait's turns it still holds the player, if that is more than 0. A Padlock shows it to him.</summary>
    public int TurnsLeft { get; protected set; }

    /// <summary>Comes with each of the portrait's turns.</summary>
    public Steps? CountDown() => TurnsLeft > 0 && --TurnsLeft == 0 ? WearOff() : null;

    /// <summary>It holds the player no longer, and clears up. The portrait waits for what there is to see of it.</summary>
    protected virtual Steps? WearOff() => null;

    // ---- its victims

    /// <summary>A part of them, drawn at random.</summary>
    public static List<T> PickRandom<T>(IEnumerable<T> all, float ratio)
    {
        var drawn = all.ToArray();
        World.Current.Random.Shuffle(drawn);
        return [.. drawn.Take((int)MathF.Round(drawn.Length * ratio))];
    }

    /// <summary>Something flies for each block, close behind the one before. Over soon after the last has arrived.</summary>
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

    /// <summary>The last of its way is slow: there it grows less and less.</summary>
    protected Steps ShootBlood(Vector3 from, Vector3 to, float speed)
    {
        var blood = VisualEffect.PlayParticleAnimation(from, Particles.BloodShot);
        blood.RepeatEvery(Step, () => blood.UniformScale = Math.Clamp(0.6f * Vector3.Distance(blood.WorldPosition, to) - 0.2f, 0, 1));
        yield return Start(VisualEffect.DirectionalBulletMove(blood, to, speed));
        blood.Stop();
    }
}
