namespace VellowMere;

/// <summary>Chooses the pieces of both sides, and throws the player's from the man's hand to where this object stands.</summary>
public class Spawner : Node
{
    static readonly Vector3 handHolds = new(0, -3.5f, 0), handBelow = new(0, -5, 0), handThrows = new(0.6f, -3.3f, 0);
    static readonly Vector3 pieceBelow = new(-2.2f, -2, 0), pieceHeld = new(-2.2f, 0, 0);
    const float HeldSize = 0.6f;

    BlockGroup? next;
    Coroutine? fetching, nextBlkHover, handMove;

    Grid Grid => field ??= World.Find<Grid>()!;

    /// <summary>The script of the first battles.</summary>
    public BehTutorial Tutorial { get; } = new();

    protected override void OnCreated() => World.Add(Tutorial);

    // ---- the throw

    /// <summary>The first piece of the battle.</summary>
    public Steps StartUp()
    {
        if (Christina.HasAttacks) Grid.Christina.CreateNextPortBlk();
        yield return fetching = Start(RefreshUpcomingBlocks());
        Start(ThrowNextHeroBlk());
    }

    /// <summary>The next piece flies in, and the turn is the player's.</summary>
    public Steps ThrowNextHeroBlk()
    {
        while (fetching is { IsRunning: true }) yield return Seconds(0.5);
        var piece = next!;
        nextBlkHover!.Stop();
        piece.DrawOrder = Block.BlastOrder;
        Start(VisualEffect.ChangeScaleElastic(piece, HeldSize, 1, 0.2f));
        MoveHand(handThrows, 0.1f);
        Grid.Jonathan.Quench();
        yield return Start(VisualEffect.ArcMove(piece, Position, height: 5, speed: 3));

        piece.DrawOrder = 0;
        Grid.DroppingBlock.Take(piece);
        World.Add(new ParticleEmitter(Bursts.GrayStone) { Position = Position, UniformScale = 0.5f });
        Grid.Guideline.X = X;
        if (Grid.DroppingBlock.SpinLock) yield return Start(Grid.Christina.ChainSpawnDroppingBlk());
        Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        Grid.TurnLight.TurnOnLight(playerSide: true);
        yield return Start(Tutorial.PieceArrived());
        Grid.Lightning.StartLightningProphecy();
        fetching = Start(RefreshUpcomingBlocks());
    }

    /// <summary>The hand dips down and comes up with the next piece.</summary>
    Steps RefreshUpcomingBlocks()
    {
        yield return MoveHand(handBelow, 0.15f);
        next = World.Add(Grid.CreateGroup(NextPiece(player: true, pieceBelow)));
        next.UniformScale = HeldSize;
        MoveHand(handHolds, 0.15f);
        Grid.Jonathan.Kindle();
        yield return Start(VisualEffect.StraightMoveElasticLocal(next, pieceHeld, 0.15f, near: 0.01f));
        nextBlkHover = Start(VisualEffect.CircularMove(next, pieceHeld, startAngle: 0, period: 5, radius: 0.3f));
    }

    /// <summary>What the man holds, if he does; it is no longer moved from here.</summary>
    public BlockGroup? HandOver()
    {
        if (nextBlkHover is not { IsRunning: true }) return null;
        nextBlkHover.Stop();
        return next;
    }

    Coroutine MoveHand(Vector3 to, float rate) =>
        Restart(ref handMove, VisualEffect.StraightMoveElasticLocal(Grid.Jonathan.Hand, to, rate, near: 0.01f));

    // ---- the choice

    /// <summary>The block that the portrait will throw next; this is its middle.</summary>
    public BlockGroupData NextPortraitBlock(Vector3 middle) => NextPiece(player: false, middle);

    BlockGroupData NextPiece(bool player, Vector3 middle)
    {
        if (Tutorial.NextPiece(player) is { } scripted)
            return PieceShapes.Build(scripted.Shape, scripted.Orientation, middle, () => player ? BlockColor.Red : BlockColor.Gray);
        var odds = PieceOdds.For(player, Grid);
        var shape = odds.PickShape();
        var piece = PieceShapes.Build(shape, World.Random.Next(4), middle, odds.PickColor);
        return player ? EnsureColor(piece, BlockColor.Red, BlockColor.Purple) : EnsureColor(piece, BlockColor.Gray, BlockColor.Black);
    }

    /// <summary>Each side's pieces hold at least one cell of its own.</summary>
    static BlockGroupData EnsureColor(BlockGroupData piece, BlockColor own, BlockColor special)
    {
        if (piece.Colors.Contains(own) || piece.Colors.Contains(special)) return piece;
        var colors = piece.Colors.ToArray();
        colors[Array.FindIndex(colors, c => c != BlockColor.None)] = own;
        return piece with { Colors = colors };
    }
}
