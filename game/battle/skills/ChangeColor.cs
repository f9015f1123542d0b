/*
 * Turns some jewels of one colour gray. BringStone flies a gray stone to each chosen jewel; on
 * arrival Swap removes that stone, recolours the jewel itself and sends a copy in the old colour
 * to the portrait. The board thus keeps its own Block objects throughout, and the flying ones are
 * mere decoration.
 */
namespace VellowMere;

/// Bats bring gravestones and carry the colours of jewels home.
public partial class Christina
{
    Steps ChangeColorSkill(TurnAfter after, BlockColor color)
    {
        var red = color == BlockColor.Red;
        yield return Start(PortraitTalk(red ? Texts.ICanHearThe : Texts.ICouldUseA));
        Sound.Play(SfxId.Bats);
        yield return Start(OneByOne(Share(Reachable(color), red ? 0.3f : 0.5f), BringStone));
        yield return Seconds(1);
        // One merge after all the swaps, rather than one for each.
        Grid.MergeBlocks();
        FinishTurn(after);
    }

    Steps BringStone(Block block)
    {
        Grid.CreateFlashbang(WorldPlace.X, WorldPlace.Y, 1);
        var stone = WithBat(BlockColor.Gray, block, WorldPlace, block.Color);
        // The target is read when the flight begins, so a jewel that moves meanwhile isn't
        // followed.
        return Effects.ArcMove(stone, block.WorldPlace.X, block.WorldPlace.Y, height: -5, speed: 1, () => Swap(stone, block));
    }

    /// What a bat carries: a stone of the size of the one it is for.
    Block WithBat(BlockColor color, Block like, Vector3 at, BlockColor stolen)
    {
        var stone = World.Add(new Block(color, like.Shape) { Place = at, Order = Block.BlastOrder });
        var bat = stone.Add(new Sprite("bat", 1.6f, 0.8f)
        {
            Place = new(0, like.Shape.Height() * 0.5f, 0),
            Order = 2,
            Tint = stolen == BlockColor.Red ? new(1, 0.5f, 0.5f) : new(1, 0.5f, 1),
        });
        bat.Start(Flap(bat));
        return stone;
    }

    Steps Flap(Sprite bat)
    {
        while (true)
        {
            // The sine makes the wings' height swing between 0.4 and 1 of full size.
            bat.Scale = new(1, 0.7f + 0.3f * FastMath.Sin((float)World.Time * 30));
            yield return Step;
        }
    }

    /// The stone stays, the jewel's colour flies to the portrait.
    void Swap(Block stone, Block block)
    {
        stone.Destroy();
        // The jewel may have been destroyed during the flight; then the stone just vanishes.
        if (!block.Alive) return;
        Effects.PlayParticles(block, Bursts.GrayStone);
        // Must come before Recolor, or the copy would be gray as well.
        var colour = WithBat(block.Color, block, block.WorldPlace, block.Color);
        Grid.Recolor(block, BlockColor.Gray);
        colour.Start(Effects.ArcMove(colour, WorldPlace.X, WorldPlace.Y, height: -5, speed: 1, () =>
        {
            Grid.CreateFlashbang(colour.X, colour.Y, 1);
            colour.Destroy();
        }));
    }
}
