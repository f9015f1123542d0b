namespace VellowMere;

/// The block that waits beside the board, and its throw.
public partial class Christina
{
    static readonly Vector3 waitingPlace = new(17.5f, 5, 0);

    BlockGroup? waiting;
    Routine? waitingCircle;

    /// <summary>Lower left cell of the landing place of the waiting block; chosen when it is made, so that the lightning can foretell it.</summary>
    public (int X, int Y) NextAttBlkPos { get; private set; }

    /// <summary>Makes the next block to throw and chooses where it will land.</summary>
    public void CreateNextPortBlk()
    {
        var block = Grid.Spawner.NextPortraitBlock(waitingPlace);
        waiting = World.Add(Grid.CreateGroup(block));
        NextAttBlkPos = AttackBlockPosition(block.Width, block.Height);
        (waitingWidth, waitingHeight) = (block.Width, block.Height);
        waitingCircle = Start(Effects.CircularMove(waiting, waitingPlace.X, waitingPlace.Y, startAngle: 0, period: 3, radius: 0.75f));
        World.Add(new Particles(Bursts.Torch) { Place = waiting.Place });
    }

    int waitingWidth, waitingHeight;

    (int X, int Y) AttackBlockPosition(int width, int height) =>
        (Grid.Spawner.Tutorial.PortraitColumn ?? ChooseAttackColumn(width, height), Grid.H - height);

    /// <summary>Any column with room for two blocks side by side below the landing place; if there is none, any within the gates.</summary>
    int ChooseAttackColumn(int width, int height)
    {
        var row = Grid.H - 2 * height;
        bool IsFree(int x) => Grid.Cells[x, row] == null && Grid.Cells[x + 1, row] == null && Grid.Cells[x, row + 1] == null && Grid.Cells[x + 1, row + 1] == null;

        var free = Enumerable.Range(Grid.ActiveMinX, Grid.ActiveMaxX - Grid.ActiveMinX).Where(IsFree).ToList();
        return free.Count > 0
            ? free[World.Random.Next(free.Count)]
            : World.Random.Next(Grid.ActiveMinX, Math.Max(Grid.ActiveMaxX - width, Grid.ActiveMinX) + 1);
    }

    Steps NormalAttack(TurnAfter after)
    {
        var block = waiting!;
        Grid.TurnLight.TurnOnLight(playerSide: false);
        waitingCircle!.Stop();
        block.Order = Block.BlastOrder;
        var (x, y) = NextAttBlkPos;
        yield return Start(Effects.ArcMove(block, x + waitingWidth * 0.5f - 0.5f, y + waitingHeight * 0.5f - 0.5f, height: -5, speed: 3));

        World.Add(new Particles(Bursts.GrayStone) { Place = block.Place, Size = 0.5f });
        var landing = block.Blocks.ToList();
        foreach (var b in landing)
        {
            Grid.Register(b);
            Grid.FlashDiverseBlock(b);
        }
        block.Destroy();
        yield return Seconds(0.3);

        Grid.TurnLight.TurnOffLight();
        yield return Start(Grid.DropBlocks(landing));
        LandAndFinish(landing, after);
        CreateNextPortBlk();
    }
}
