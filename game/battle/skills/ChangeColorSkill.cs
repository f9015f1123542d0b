namespace VellowMere;

/// <summary>Bats bring gravestones and carry the colours of jewels home.</summary>
public class ChangeColorSkill(BlockColor color) : Attack
{
    public override bool IsWorthwhile => Grid.CollectColourBlocks(color).Count > 2;

    public override Steps Strike()
    {
        var red = color == BlockColor.Red;
        yield return Start(Portrait.PortraitTalk(red ? Texts.ICanHearThe : Texts.ICouldUseA));
        SoundManager.PlaySound(SfxId.Bats);
        yield return Start(OneByOne(Share(Grid.CollectColourBlocks(color), red ? 0.3f : 0.5f), BringStone));
        yield return Seconds(1);
        Grid.MergeBlocks();
    }

    /// <summary>The stone stays, the jewel's colour flies to the portrait.</summary>
    Steps BringStone(Block block)
    {
        VisualEffect.CreateFlashbang(WorldPosition);
        var stone = WithBat(BlockColor.Gray, block, WorldPosition);
        yield return Start(VisualEffect.ArcMove(stone, block.WorldPosition, height: -5, speed: 1));
        stone.Destroy();
        if (!block.IsAlive) yield break;
        VisualEffect.PlayParticleAnimation(block.WorldPosition, Bursts.GrayStone);
        Start(TakeHome(WithBat(block.Color, block, block.WorldPosition)));
        Grid.Recolor(block, BlockColor.Gray);
    }

    Steps TakeHome(Block colour)
    {
        yield return Start(VisualEffect.ArcMove(colour, WorldPosition, height: -5, speed: 1));
        VisualEffect.CreateFlashbang(colour.Position);
        colour.Destroy();
    }

    /// <summary>A stone of the size of a jewel, under a bat that has a touch of the jewel's colour.</summary>
    Block WithBat(BlockColor color, Block jewel, Vector3 at)
    {
        var stone = World.Add(new Block(color, jewel.Shape) { Position = at, DrawOrder = Block.BlastOrder });
        stone.Add(new Bat(1.6f, beat: 30)
        {
            Position = new(0, jewel.Shape.Height() * 0.5f, 0),
            DrawOrder = 2,
            Tint = jewel.Color == BlockColor.Red ? new(1, 0.5f, 0.5f) : new(1, 0.5f, 1),
        });
        return stone;
    }
}
