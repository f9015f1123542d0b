/*
 * The blocks move under a temporary node inside a mask, so that moving this one node shakes or
 * lifts them all. The grid's rows change first and the picture catches up afterwards. At the end
 * the blocks go back to the grid, drop, and are handed to the portrait to land.
 */
namespace VellowMere;

/// <summary>Special attack: pushes all blocks up by one row and puts gray blocks under them.</summary>
public class HighGroundSkill : SpecialAttack
{
    public override Steps Perform()
    {
        yield return Start(Portrait.PortraitTalk(Texts.ItSAllToo));
        // Moves all blocks together, and hides what is still below the board.
        var field = Grid.Add(new Mask(Grid.Width, Grid.Height) { Position = Grid.CenterPos });
        // Cancels the mask's offset, so blocks keep their board coordinates under this node.
        var ground = field.Add(new Node { Position = -Grid.CenterPos });
        var blocks = Grid.Blocks.ToList();
        foreach (var block in blocks) block.Reparent(ground);
        yield return Start(VisualEffect.Shake(ground, ground.Position, 1, 0.15f));

        Grid.PushBlocksUp();
        var stones = Enumerable.Range(0, Grid.Width)
            .Where(_ => World.Random.Next(5) >= 2)
            .Select(x => new Block(BlockColor.Gray) { Position = new(x, 0) }).ToList();
        Grid.RegisterAndFlash(stones);
        foreach (var stone in stones) stone.Reparent(ground);
        blocks.AddRange(stones);
        SoundManager.PlaySound(SfxId.Explosion);
        CameraShake.ShakeCamera(0.4f, 0.3f);
        VisualEffect.PlayParticleAnimation(new(Grid.CenterPos.X, 0), Particles.GroundDust);
        // Hides the push at first: a block moved from row 0 to 1 still shows at 0, and a new stone
        // shows at -1, outside the mask, until the next move lifts the node back.
        ground.Y--;
        yield return Start(VisualEffect.StraightMoveElasticLocal(ground, ground.Position + Vector2.UnitY, 0.15f));
        foreach (var block in blocks) block.Reparent(Grid);
        field.Destroy();

        if (stones.Count < Grid.Width) yield return Seconds(0.7);
        yield return Start(Grid.DropBlocks(blocks));
        Portrait.LandAttackBlock(blocks);
    }
}
