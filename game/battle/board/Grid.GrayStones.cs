/*
 * Runs the countdowns and shots of gray blocks that have a clock. `Register` adds such blocks to
 * `bigGrayBlocks`, and `BigGrayBlockAttack` goes through that list in rounds, with a pause after
 * each. `TickStone` lowers a stone's count and tells whether it shoots; `GrayStoneHitsHero` then
 * flies the shot and deals the damage.
 */
namespace VellowMere;

/// <summary>This part lets big gray blocks count down and shoot at the hero.</summary>
public partial class Grid
{
    readonly List<Block> bigGrayBlocks = [];

    /// <summary>Lets big gray blocks count down and shoot at the hero, for the whole battle.</summary>
    public Steps BigGrayBlockAttack()
    {
        var interval = Balance.GetBigGrayBlkAtkIntervalManager();
        while (true)
        {
            // `Register` can add stones during the waits below, which would make a foreach throw.
            // The index stays valid because stones leave the list only after this loop.
            for (var i = 0; i < bigGrayBlocks.Count; i++)
            {
                while (!DroppingBlock.UpdateEnable || Spawner.Tutorial.IsWaitingForPlayer && bigGrayBlocks[i].TicksLeft == 1)
                    yield return Seconds(0.5);
                var stone = bigGrayBlocks[i];
                if (!IsOnBoard(stone) || CoveredByGate(stone)) continue;
                if (!TickStone(stone)) continue;
                VisualEffect.CreateFlashbang(new(stone.Column, stone.Row), 0.5f);
                stone.Start(VisualEffect.Bigger(stone, 1.3f, 0.03f));
                yield return Seconds(0.05);
                // The stone may have been destroyed during the wait.
                if (IsOnBoard(stone)) Start(GrayStoneHitsHero(stone));
                yield return Seconds(0.5);
                ShowTicksLeft(stone);
            }
            yield return Seconds(interval);
            bigGrayBlocks.RemoveAll(stone => !IsOnBoard(stone));
        }
    }

    /// <summary>Starts or continues a block's countdown. Returns whether the block shoots now.</summary>
    bool TickStone(Block stone)
    {
        stone.StartShake(0.15f);
        // With a limit of 5, the first tick only shows 5. The next four show 4 to 1, and the one
        // after shows 0 and shoots. `TicksLeft` is then 5 again, but the clock keeps its 0 until
        // the caller redraws it after the shot.
        if (stone.TicksLeft is not { } left)
        {
            stone.TicksLeft = GrayStoneAttackLimit(stone);
            ShowTicksLeft(stone);
            ShowRelicDelay(stone);
            return false;
        }
        stone.TicksLeft = left - 1;
        ShowTicksLeft(stone);
        if (left > 1) return false;
        stone.TicksLeft = GrayStoneAttackLimit(stone);
        return true;
    }

    /// <summary>
    /// Needs a block that has a clock and whose countdown has begun.
    /// </summary>
    static void ShowTicksLeft(Block stone) => stone.GrayStoneTimer!.ShowTicks(stone.TicksLeft!.Value, GrayStoneAttackLimit(stone));

    static int GrayStoneAttackLimit(Block stone) =>
        stone.Shape.TicksPerShot() + (Relic.IsEquipped(RelicKind.OLD_WATCH) ? Relic.EffectValue : 0);

    static void ShowRelicDelay(Block stone)
    {
        if (!Relic.IsEquipped(RelicKind.OLD_WATCH)) return;
        Relic.SparkleAt(stone.Position);
        FloatingTexts.Show($"+{Relic.EffectValue}s", stone.Position, 6, 0.12f);
    }
}
