namespace VellowMere;

/// <summary>Special attack: two gates close the outer columns of the board.</summary>
public class GateSkill : SpecialAttack
{
    Gates? gates;

    public override bool IsWorthwhile => Grid.DroppingBlock.WorldPosition.X is >= 2.5f and <= Grid.Width - 3.5f;

    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.Stuffy));
        SoundManager.PlaySound(SfxId.Gate);
        TurnsLeft = Balance.PortSpecialAtkStayManager(PortraitSkill.Gate);
        gates = Grid.Add(new Gates(this) { Position = Grid.CenterPos, Layer = Engine.Layer.Blocks, DrawOrder = 15 });
        var (first, last) = ChooseOpenColumns(Grid.DroppingBlock.WorldPosition.X);
        yield return Start(MoveGates(first, last));
        Portrait.AimNextAttack();
    }

    /// <summary>Returns the first and the last column that the gates leave open: from the middle of the board to one beyond the piece.</summary>
    public static (int First, int Last) ChooseOpenColumns(float pieceX)
    {
        var left = (int)(pieceX - 0.5f);
        var middle = Grid.Width / 2 - 0.5f;
        var first = pieceX <= middle ? left - 1 : Grid.Width / 2;
        var last = pieceX >= middle ? left + 2 : Grid.Width / 2 - 1;
        return (first, last);
    }

    Steps MoveGates(int firstColumn, int lastColumn)
    {
        SoundManager.PlaySound(SfxId.Gate, lastColumn - firstColumn == Grid.Width - 1 ? "open" : "");
        (Grid.ActiveMinX, Grid.ActiveMaxX) = (firstColumn, lastColumn);
        CameraShake.ShakeCamera(1.5f, 0.2f);
        yield return Start(gates!.MoveTo(firstColumn, lastColumn));
    }

    /// <summary>Opens and removes the gates. Does nothing if there are none.</summary>
    public Steps Open()
    {
        if (gates == null) yield break;
        yield return Start(MoveGates(0, Grid.Width - 1));
        gates.DestroyAfter(3);                                  // the left one can still be moving
        gates = null;
    }

    protected override Steps WearOff() => Open();
}

public partial class Grid
{
    /// <summary>Number of turns until the gates open.</summary>
    public int GateStay => Require<GateSkill>().TurnsLeft;
}

sealed class Gates(SpecialAttack attack) : Mask(Grid.Width, Grid.Height)
{
    readonly SideGate left = new(attack, isLeft: true), right = new(attack, isLeft: false);

    protected override void OnCreated() => AddAll(left, right);

    /// <summary>Moves both gates until only these columns are open. Ends with the right one: the left one can take two seconds longer.</summary>
    public Steps MoveTo(int firstOpenColumn, int lastOpenColumn)
    {
        List<ParticleEmitter> sparks = [.. left.PlayGateSparks(), .. right.PlayGateSparks()];
        left.MoveTo(firstOpenColumn);
        yield return right.MoveTo(lastOpenColumn);
        foreach (var spark in sparks) spark.Stop();
    }
}

sealed class SideGate : Sprite
{
    readonly bool isLeft;
    readonly Padlock padlock;
    Coroutine? moveRoutine;

    public SideGate(SpecialAttack attack, bool isLeft) : base(isLeft ? "gate-left" : "gate-right", Grid.Width / 2, Grid.Height)
    {
        this.isLeft = isLeft;
        X = GetX(isLeft ? 0 : Grid.Width - 1);
        padlock = Add(new Padlock(1.5f, attack) { Position = new(TowardsCentre(3), 1), DrawOrder = 1 });
    }

    protected override void OnCreated() => Start(VisualEffect.Flash(this, 1));

    float TowardsCentre(float distance) => isLeft ? distance : -distance;

    float GetX(int openColumn) => openColumn - Grid.CenterPos.X - TowardsCentre((Width + 1) / 2);

    /// <summary>Moves the gate beside this column, which stays open.</summary>
    public Coroutine MoveTo(int openColumn)
    {
        if (openColumn == (isLeft ? 1 : Grid.Width - 2)) padlock.IsHidden = true;  // no room on a single column; the other gate has one
        return Restart(ref moveRoutine, VisualEffect.StraightMoveElasticLocal(this, new(GetX(openColumn), 0), 0.02f));
    }

    /// <summary>Emits sparks where the gate scrapes along the board's frame.</summary>
    public IEnumerable<ParticleEmitter> PlayGateSparks()
    {
        foreach (var y in (float[])[-6.8f, 6.8f])
            yield return Add(new ParticleEmitter(Particles.GateSparks) { Position = new(TowardsCentre(4), y), DrawOrder = 1 });
    }
}
