/*
 * Turns reachable Mix blocks red or gray one by one, after a pulse and a remark, and merges the
 * board once when all are recoloured. Without such blocks, or if neither HasOre nor AllHaveFallen
 * holds, it ends at once.
 */
namespace VellowMere;

/// Before each special attack, raw stones turn out to be garnets or gravestones.
public partial class Christina
{
    Steps ResolveMixBlocks()
    {
        var stones = Reachable(BlockColor.Mix);
        if (stones.Count == 0 || !(Balance.HasOre || Game.AllHaveFallen)) yield break;
        var pulse = Start(Effects.FlashList(stones, 0.8f, 0.5f));
        yield return Seconds(1);
        yield return Start(PortraitTalk(Texts.SomeOfThoseStones));
        yield return Seconds(1);
        pulse.Stop();
        // The pulse may be stopped halfway, which would leave the stones partly lit.
        Effects.SetFlashList(stones, 0);
        foreach (var stone in stones)
        {
            // A Medi value of 10 gives 0.5 + 0.1, a 60 % chance of red.
            var isRed = World.Random.NextSingle() <= 0.5f + Meditations.Medi(MediKind.MIX_STONE) * 0.01f;
            Effects.CreateFlashbang(stone.Place);
            // The half that it is not bursts off.
            Effects.PlayParticles(stone.Place, isRed ? Bursts.GrayStone : Bursts.RedStone);
            Sound.Play(SfxId.Bump, isRed ? "burst" : "grave");
            Grid.Recolor(stone, isRed ? BlockColor.Red : BlockColor.Gray);
            yield return Seconds(0.5);
        }
        yield return Seconds(1);
        Grid.MergeBlocks();
    }
}
