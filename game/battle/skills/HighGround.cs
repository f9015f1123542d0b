/*
 * Shakes the blocks, pushes them up, puts gravestones into the bottom row and drops everything
 * before the turn is finished. The block list is taken before the stones exist, so only the older
 * blocks shake, but both kinds drop and land.
 */
namespace VellowMere;

/// Everything on the board is pushed up by a row of gravestones with gaps.
public partial class Christina
{
    Steps HighGroundSkill(TurnAfter after)
    {
        yield return Start(PortraitTalk(Texts.ItSAllToo));
        var blocks = Grid.Blocks.ToList();
        yield return Start(ShakeTogether(blocks));
        Grid.PushUp();
        // Next(5) gives 0 to 4 and 2, 3 or 4 passes, so each column gets a stone with a chance of
        // 3 in 5.
        var stones = Enumerable.Range(0, Grid.W).Where(_ => World.Random.Next(5) >= 2).Select(x => new Block(BlockColor.Gray) { Place = new(x, 0, 0) }).ToList();
        foreach (var stone in stones)
        {
            Grid.Register(stone);
            Grid.FlashDiverseBlock(stone);
        }
        if (stones.Count < Grid.W) yield return Seconds(1);
        blocks.AddRange(stones);
        yield return Start(Grid.DropBlocks(blocks));
        LandAndFinish(blocks, after);
    }

    Steps ShakeTogether(List<Block> blocks)
    {
        var ground = Grid.Add(new Node());
        foreach (var block in blocks) block.MoveUnder(ground);
        yield return Start(Effects.Shake(ground, Vector3.Zero, 1, 0.15f));
        foreach (var block in blocks) block.MoveUnder(Grid);
        ground.Destroy();
    }
}
