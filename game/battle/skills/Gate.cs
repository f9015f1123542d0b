namespace VellowMere;

/// Two gates leave only the columns round the player's piece open.
public partial class Christina
{
    const float GateWidth = 8;

    /// The pair on the board, or null.
    Mask? gates;
    readonly Sprite[] gatePair = new Sprite[2];

    Steps GateSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.Stuffy));
        Sound.Play(SfxId.Gate);
        gates = Grid.Add(new Mask(Grid.W, Grid.H) { Place = Grid.CenterPos, Layer = Engine.Layer.Blocks, Order = 15 });
        gatePair[0] = gates.Add(new Sprite("gate-left", GateWidth, Grid.H) { X = GateX(0, left: true) });
        gatePair[1] = gates.Add(new Sprite("gate-right", GateWidth, Grid.H) { X = GateX(Grid.W - 1, left: false) });
        Grid.GateStay = Game.PortSpecialAtkStayManager(PortraitSkill.Gate);
        foreach (var gate in gatePair)
        {
            gate.Start(Effects.Flash(gate, 1));
            gate.Add(new Padlock(1.5f, () => Grid.GateStay) { Place = new(gate == gatePair[0] ? 3 : -3, 1, 0), Order = 1 });
        }
        var (first, last) = OpenColumns(Grid.Piece.WorldPlace.X);
        yield return Start(MoveGates(first, last));
        NextAttackColumn = ChooseAttackColumn();
        FinishTurn(after);
    }

    /// One column of room on the outer side, and up to the middle of the board on the other.
    public static (int First, int Last) OpenColumns(float pieceX)
    {
        var (left, middle) = ((int)(pieceX - 0.5f), Grid.W / 2 - 0.5f);
        return (pieceX <= middle ? left - 1 : Grid.W / 2, pieceX >= middle ? left + 2 : Grid.W / 2 - 1);
    }

    /// Where a gate hangs, so that its spikes touch the first or the last open column.
    static float GateX(int column, bool left) => column - Grid.CenterPos.X + (left ? -1 : 1) * (GateWidth + 1) / 2;

    /// The columns close and open at once; the gates take their time.
    Steps MoveGates(int first, int last)
    {
        Sound.Play(SfxId.Gate);
        (Grid.ActiveMinX, Grid.ActiveMaxX) = (first, last);
        CameraShake.ShakeCamera(1.5f, 0.2f);
        Particles[] sparks = [.. gatePair.SelectMany(gate => (float[])[-6.8f, 6.8f], (gate, y) => gate.Add(new Particles(Bursts.GateSparks) { Place = new(gate == gatePair[0] ? 4 : -4, y, 0), Order = 1 }))];
        Start(Effects.StraightMoveElasticLocal(gatePair[0], GateX(first, left: true), 0, 0.02f));
        yield return Start(Effects.StraightMoveElasticLocal(gatePair[1], GateX(last, left: false), 0, 0.02f));
        foreach (var spark in sparks) spark.Stop();
    }

    /// Does nothing where no gates stand.
    public Steps OpenGates()
    {
        if (gates == null) yield break;
        yield return Start(MoveGates(0, Grid.W - 1));
        gates.Destroy();
        gates = null;
    }

    Steps TickGates()
    {
        if (--Grid.GateStay <= 0) yield return Start(OpenGates());
    }
}
