namespace VellowMere;

/// <summary>Two gates leave only the columns round the player's piece open.</summary>
public class GateSkill : SpecialAttack
{
    /// <summary>The pair on the board, or null.</summary>
    Gates? gates;

    public override bool IsWorthwhile => Grid.DroppingBlock.WorldPosition.X is >= 2.5f and <= Grid.W - 3.5f;

    public override Steps Strike()
    {
        yield return Start(Portrait.PortraitTalk(Texts.Stuffy));
        SoundManager.PlaySound(SfxId.Gate);
        TurnsLeft = Balance.PortSpecialAtkStayManager(PortraitSkill.Gate);
        gates = Grid.Add(new Gates(this) { Position = Grid.CenterPos, Layer = Engine.Layer.Blocks, DrawOrder = 15 });
        var (first, last) = ChooseOpenColumns(Grid.DroppingBlock.WorldPosition.X);
        yield return Start(MoveGates(first, last));
        Portrait.AimNextAttack();
    }

    /// <summary>One column of room on the outer side, and up to the middle of the board on the other.</summary>
    public static (int First, int Last) ChooseOpenColumns(float pieceX)
    {
        var (left, middle) = ((int)(pieceX - 0.5f), Grid.W / 2 - 0.5f);
        return (pieceX <= middle ? left - 1 : Grid.W / 2, pieceX >= middle ? left + 2 : Grid.W / 2 - 1);
    }

    /// <summary>The columns close and open at once; the gates take their time.</summary>
    Steps MoveGates(int firstColumn, int lastColumn)
    {
        SoundManager.PlaySound(SfxId.Gate, lastColumn - firstColumn == Grid.W - 1 ? "open" : "");
        (Grid.ActiveMinX, Grid.ActiveMaxX) = (firstColumn, lastColumn);
        CameraShake.ShakeCamera(1.5f, 0.2f);
        yield return Start(gates!.MoveTo(firstColumn, lastColumn));
    }

    /// <summary>Does nothing where no gates stand.</summary>
    public Steps Open()
    {
        if (gates == null) yield break;
        yield return Start(MoveGates(0, Grid.W - 1));
        gates.Destroy();
        gates = null;
    }

    protected override Steps WearOff() => Open();
}

public partial class Grid
{
    public int GateStay => Require<GateSkill>().TurnsLeft;
}

/// <summary>The pair, seen only where the board is.</summary>
sealed class Gates(SpecialAttack attack) : Mask(Grid.W, Grid.H)
{
    readonly GateHalf left = new(attack, isLeft: true), right = new(attack, isLeft: false);

    protected override void OnCreated() => AddAll(left, right);

    public Steps MoveTo(int firstColumn, int lastColumn)
    {
        List<ParticleEmitter> sparks = [.. left.PlayGateSparks(), .. right.PlayGateSparks()];
        left.MoveTo(firstColumn);
        yield return right.MoveTo(lastColumn);
        foreach (var spark in sparks) spark.Stop();
    }
}

/// <summary>One of the two. It begins at its side of the board, where it leaves all columns open.</summary>
sealed class GateHalf : Sprite
{
    readonly bool isLeft;
    /// <summary>Hangs on the last bars.</summary>
    readonly Padlock padlock;
    Coroutine? moveRoutine;

    public GateHalf(SpecialAttack attack, bool isLeft) : base(isLeft ? "gate-left" : "gate-right", Grid.W / 2, Grid.H)
    {
        this.isLeft = isLeft;
        X = GetX(isLeft ? 0 : Grid.W - 1);
        padlock = Add(new Padlock(1.5f, attack) { Position = new(TowardsCentre(3), 1, 0), DrawOrder = 1 });
    }

    protected override void OnCreated() => Start(VisualEffect.Flash(this, 1));

    /// <summary>From its middle towards that of the board.</summary>
    float TowardsCentre(float distance) => isLeft ? distance : -distance;

    /// <summary>Its spikes touch the first or the last open column.</summary>
    float GetX(int openColumn) => openColumn - Grid.CenterPos.X - TowardsCentre((Width + 1) / 2);

    /// <summary>From wherever it is, also on its way to another column.</summary>
    public Coroutine MoveTo(int openColumn)
    {
        if (openColumn == (isLeft ? 1 : Grid.W - 2)) padlock.IsHidden = true;           // one closed column has no room for it; the other gate has
        return Restart(ref moveRoutine, VisualEffect.StraightMoveElasticLocal(this, new(GetX(openColumn), 0, 0), 0.02f));
    }

    /// <summary>Above and below, where it scrapes along the board's frame.</summary>
    public IEnumerable<ParticleEmitter> PlayGateSparks()
    {
        foreach (var y in (float[])[-6.8f, 6.8f]) yield return Add(new ParticleEmitter(Particles.GateSparks) { Position = new(TowardsCentre(4), y, 0), DrawOrder = 1 });
    }
}
