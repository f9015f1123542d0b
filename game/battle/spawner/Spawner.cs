/*
 * Prepares one piece ahead: a fetch chooses it and lifts it into the hero's hand, and a throw
 * hands it to the dropping block, unlocks the keys and starts the next fetch. StartUp must run
 * first, as it makes the first fetch. The two routines share nextPiece, nextBlkHover and
 * fetchRoutine, and a throw waits until the fetch has ended. The portrait's blocks come from the
 * same choice of pieces but skip the hand.
 */
namespace VellowMere;

/// <summary>Chooses all pieces, and throws the player's from the hero's hand to the board.</summary>
public class Spawner : Node
{
    static readonly Vector2 handHoldPosition = new(0, -3.5f), handHiddenPosition = new(0, -5), handThrowPosition = new(0.6f, -3.3f);
    static readonly Vector2 pieceHiddenPosition = new(-2.2f, -2), pieceHoldPosition = new(-2.2f, 0);
    const float HeldScale = 0.6f;

    BlockGroup? nextPiece;
    Coroutine? fetchRoutine, nextBlkHover, handMove;

    Grid Grid => field ??= World.Find<Grid>()!;

    public StageTutorial Tutorial { get; } = new();

    protected override void OnCreated() => World.Add(Tutorial);

    // ---- the throw

    /// <summary>Gives the player the first piece of the battle.</summary>
    public Steps StartUp()
    {
        if (Christina.HasAttacks) Grid.Christina.CreateNextPortBlk();
        // Waits for the first piece to reach the hand, but not for the throw that follows.
        yield return fetchRoutine = Start(RefreshUpcomingBlocks());
        Start(ThrowNextHeroBlk());
    }

    /// <summary>Throws the next piece to the player, whose turn then begins.</summary>
    public Steps ThrowNextHeroBlk()
    {
        while (fetchRoutine is { IsRunning: true }) yield return Seconds(0.5);
        // The finished fetch has set both nextPiece and nextBlkHover, which is why neither is
        // checked for null here.
        var piece = nextPiece!;
        // The hover would otherwise go on moving the piece during its flight.
        nextBlkHover!.Stop();
        piece.DrawOrder = Block.BlastDrawOrder;
        Start(VisualEffect.ChangeScaleElastic(piece, HeldScale, 1, 0.2f));
        MoveHand(handThrowPosition, 0.1f);
        Grid.Jonathan.PutOutHandFire();
        yield return Start(VisualEffect.ArcMove(piece, Position, height: 5, speed: 3));

        piece.DrawOrder = 0;
        Grid.DroppingBlock.SetPiece(piece);
        World.Add(new ParticleEmitter(Particles.GrayStoneShards) { Position = Position, UniformScale = 0.5f });
        Grid.Guideline.X = X;
        // A lasting lock chains each new piece before the keys are enabled.
        if (Grid.DroppingBlock.SpinLock) yield return Start(Grid.Christina.ChainSpawnDroppingBlk());
        Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        Grid.TurnLight.TurnOnLight(playerSide: true);
        yield return Start(Tutorial.ExplainNextPiece());
        Grid.Lightning.StartLightningProphecy();
        // Not awaited: the player's turn goes on while the hand fetches the next piece.
        fetchRoutine = Start(RefreshUpcomingBlocks());
    }

    Steps RefreshUpcomingBlocks()
    {
        // The hand must be down before the new piece is created, so that both rise together.
        yield return MoveHand(handHiddenPosition, 0.15f);
        nextPiece = World.Add(Grid.CreateGroup(ChoosePiece(isForPlayer: true, pieceHiddenPosition)));
        nextPiece.UniformScale = HeldScale;
        MoveHand(handHoldPosition, 0.15f);
        Grid.Jonathan.LightHandFire();
        yield return Start(VisualEffect.StraightMoveElasticLocal(nextPiece, pieceHoldPosition, 0.15f, tolerance: 0.01f));
        nextBlkHover = Start(VisualEffect.CircularMove(nextPiece, pieceHoldPosition, startAngle: 0, secondsPerTurn: 5, radius: 0.3f));
    }

    /// <summary>Takes the next piece out of the hero's hand. Null: he does not hold one yet.</summary>
    public BlockGroup? TakePieceFromHand()
    {
        // The hover runs only while a piece rests in the hand, so null is also returned during a
        // fetch or a throw.
        if (nextBlkHover is not { IsRunning: true }) return null;
        nextBlkHover.Stop();
        return nextPiece;
    }

    Coroutine MoveHand(Vector2 to, float rate) =>
        Restart(ref handMove, VisualEffect.StraightMoveElasticLocal(Grid.Jonathan.Hand, to, rate, tolerance: 0.01f));

    // ---- the choice

    /// <summary>Chooses the blocks that the portrait throws next, and places them round `centre`.</summary>
    public BlockGroupData ChooseAttackBlocks(Vector2 centre) => ChoosePiece(isForPlayer: false, centre);

    BlockGroupData ChoosePiece(bool isForPlayer, Vector2 centre)
    {
        // A scripted piece has a single colour and bypasses both the odds and EnsureColor.
        if (Tutorial.GetScriptedPiece(isForPlayer) is { } scripted)
            return PieceShapes.CreatePiece(scripted.Shape, scripted.Orientation, centre, () => isForPlayer ? BlockColor.Red : BlockColor.Gray);
        var odds = PieceOdds.Calculate(isForPlayer, Grid);
        var shape = odds.PickShape();
        // PickColor draws anew for each cell, so one piece can mix colours, while the odds are
        // calculated once per piece.
        var piece = PieceShapes.CreatePiece(shape, World.Random.Next(4), centre, odds.PickColor);
        return isForPlayer ? EnsureColor(piece, BlockColor.Red, BlockColor.Purple) : EnsureColor(piece, BlockColor.Gray, BlockColor.Black);
    }

    /// <summary>Returns the piece, with its first cell in `ownColor` if no cell has either colour.</summary>
    static BlockGroupData EnsureColor(BlockGroupData piece, BlockColor ownColor, BlockColor specialColor)
    {
        // A player's piece of only Mix cells, for example, gets one red cell, but one with a
        // purple cell stays as it is.
        if (piece.Colors.Contains(ownColor) || piece.Colors.Contains(specialColor)) return piece;
        var colors = piece.Colors.ToArray();
        // None marks the cells outside the shape. Each shape fills two or three cells, so an index
        // is always found.
        colors[Array.FindIndex(colors, c => c != BlockColor.None)] = ownColor;
        return piece with { Colors = colors };
    }
}
