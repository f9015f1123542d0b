/*
 * Each chosen jewel goes through SwapForGrayBlock: a bat brings a gray block, the jewel is
 * recoloured in place, and CarryToPortrait flies a copy in the old colour home. The blocks that
 * fly belong to the world, not to the grid, and are destroyed on arrival.
 */
namespace VellowMere;

/// <summary>Special attack: bats replace jewels of one colour with gray blocks.</summary>
public class ChangeColorSkill(BlockColor color) : SpecialAttack
{
    /// <summary>
    /// At least three jewels are needed, since a share of fewer would hardly matter.
    /// </summary>
    public override bool IsWorthwhile => Grid.CollectColourBlocks(color).Count > 2;

    public override Steps Perform()
    {
        var red = color == BlockColor.Red;
        yield return Start(Portrait.PortraitTalk(red ? Texts.ICanHearThe : Texts.ICouldUseA));
        SoundManager.PlaySound(SfxId.Bats);
        yield return Start(PlayOneByOne(PickRandom(Grid.CollectColourBlocks(color), red ? 0.3f : 0.5f), SwapForGrayBlock));
        yield return Seconds(1);
        Grid.MergeBlocks();
    }

    Steps SwapForGrayBlock(Block block)
    {
        VisualEffect.CreateFlashbang(WorldPosition);
        // The jewel lends its shape and the bat's tint, so even a bat with a gray block shows the
        // colour it comes for.
        var stone = CreateBlockWithBat(BlockColor.Gray, block, WorldPosition);
        yield return Start(VisualEffect.ArcMove(stone, block.WorldPosition, height: -5, speed: 1));
        stone.Destroy();
        // The jewel can be gone by the time the block arrives.
        if (!block.IsAlive) yield break;
        VisualEffect.PlayParticleAnimation(block.WorldPosition, Particles.GrayStoneShards);
        // The copy is created right here, while the jewel still has its colour; its flight home
        // isn't awaited.
        Start(CarryToPortrait(CreateBlockWithBat(block.Color, block, block.WorldPosition)));
        Grid.Recolor(block, BlockColor.Gray);
    }

    Steps CarryToPortrait(Block block)
    {
        yield return Start(VisualEffect.ArcMove(block, WorldPosition, height: -5, speed: 1));
        VisualEffect.CreateFlashbang(block.Position);
        block.Destroy();
    }

    Block CreateBlockWithBat(BlockColor color, Block jewel, Vector2 position)
    {
        var stone = World.Add(new Block(color, jewel.Shape) { Position = position, DrawOrder = Block.BlastDrawOrder });
        stone.Add(new Bat(1.6f, wingSpeed: 30)
        {
            Position = new(0, jewel.Shape.Height() * 0.5f),
            DrawOrder = 2,
            Tint = jewel.Color == BlockColor.Red ? new(1, 0.5f, 0.5f) : new(1, 0.5f, 1),
        });
        return stone;
    }
}
