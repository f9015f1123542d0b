namespace VellowMere;

/// What the portrait has laid on the player: gates, blindness, chains. Each carries a padlock that tells how long it stays.
public partial class Christina
{
    /// <summary>All of it wears off by one turn.</summary>
    Steps TickRestrictions()
    {
        yield return Start(TickGates());
        yield return Start(TickBlind());
        Grid.SpinLockStay--;
        TickChains();
    }
}

/// <summary>Its number tells how many of the portrait's turns it still holds.</summary>
public class Padlock : Sprite
{
    readonly Func<int> turnsLeft;
    readonly Label number;

    public Padlock(float size, Func<int> turnsLeft) : base("padlock", size, size * 1.125f)
    {
        this.turnsLeft = turnsLeft;
        Add(number = new("", size * 0.55f) { Place = new(0, -size * 0.2f, 0), Font = Font.Numbers, Ink = Colour.Hex("#ffc9a6"), Order = 1 });
    }

    protected override void Created() => Start(CountDown());

    /// <summary>At last it springs open.</summary>
    Steps CountDown()
    {
        while (turnsLeft() is > 0 and var left)
        {
            number.Text = $"{left}";
            Start(Effects.TextShrink(number, 2, 0.1f));
            while (turnsLeft() == left) yield return Step;
        }
        Effects.PlayParticles(this, Bursts.Unlocked);
        Destroy();
    }
}

/// <summary>Two chains with a padlock, across a jewel or across the player's piece.</summary>
public class Shackles : Sprite
{
    public Shackles(int cells, Func<int> turnsLeft) : base($"chain-{cells}x{cells}", cells, cells)
    {
        Order = 2;
        Add(new Padlock(0.35f + 0.3f * cells, turnsLeft) { Order = 1 });
    }

    /// <summary>They come from all sides and snap shut.</summary>
    public Steps Close()
    {
        Size = 2.5f;
        yield return Start(Effects.ChangeScale(this, 1, 6));
        Effects.PlayParticles(this, Bursts.ChainExplosion);
    }
}

/// <summary>Shoots out link by link, stays taut for a moment, and is gone.</summary>
public class ThrownChain : Mask
{
    readonly Sprite links = new("chain-thrown", 24, 0.75f) { Pivot = new(1, 0.5f) };

    public ThrownChain() : base(0, 1) => Add(links);

    public Steps Fly(Vector3 from, Vector3 to, float speed)
    {
        var way = to - from;
        Turn = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        for (var left = 1f; left * way.Length() > 0.1f; left *= 1 - speed * (float)World.StepTime)
        {
            Width = (1 - left) * way.Length();
            links.X = Width / 2;
            Place = from + way * ((1 - left) / 2);
            yield return Step;
        }
        Start(LetGo());
    }

    Steps LetGo()
    {
        yield return Start(Effects.FadeAway(links, 0.1f));
        Destroy();
    }
}
