/*
 * Repeats a short scene without end: three blasts hit the stones, then all is reset. The gray
 * stone disappears at the first blast, while the black ones stay and show a further stage of
 * cracks each time. Play sets the pace and the pictures, and PlayBlast adds the bursts and the
 * shaking for one stone.
 */
using static VellowMere.PageElements;

namespace VellowMere;

/// <summary>Lesson page: an explosion destroys a gray stone at once, but only cracks black ones.</summary>
class BlackStonePage : Page
{
    /// <summary>
    /// Also the number of crack stages: each blast from 1 to this needs a damage picture for both
    /// sizes.
    /// </summary>
    const int BlastCount = 3;

    readonly Sprite grayStone = Stone("gray-1x1", -5.2f, CentreY, 1.8f);
    readonly Sprite smallBlackStone = Stone("black-1x1", -1.4f, CentreY, 1.8f);
    readonly Sprite bigBlackStone = Stone("black-2x2", 3.8f, CentreY, 1.8f);
    readonly Sprite smallCracks = new("damage-1x1-1", 1.8f, 1.8f) { IsHidden = true };
    readonly Sprite bigCracks = new("damage-2x2-1", 3.6f, 3.6f) { IsHidden = true };

    public BlackStonePage() : base(Texts.ThisEnemyUsesA3)
    {
        Add(CandleLight());
        AddAll(grayStone, smallBlackStone, bigBlackStone);
        // As children of the stones, the cracks shake along with them.
        smallBlackStone.Add(smallCracks);
        bigBlackStone.Add(bigCracks);
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return Seconds(1);
            for (var blast = 1; blast <= BlastCount; blast++)
            {
                PlaySound(SfxId.Bump, "blast");
                // The gray stone is hidden after blast 1, so blasts 2 and 3 hit only the black
                // ones.
                foreach (var stone in (Sprite[])[grayStone, smallBlackStone, bigBlackStone])
                    if (!stone.IsHidden) Start(PlayBlast(stone));
                smallCracks.IsHidden = bigCracks.IsHidden = false;
                (smallCracks.Picture, bigCracks.Picture) = ($"damage-1x1-{blast}", $"damage-2x2-{blast}");
                if (!grayStone.IsHidden) PlayBursts(grayStone.Position, 1.5f, Particles.GrayStoneShards);
                grayStone.IsHidden = true;
                yield return Seconds(1.3);
            }
            grayStone.IsHidden = false;
            smallCracks.IsHidden = bigCracks.IsHidden = true;
        }
    }

    /// <summary>
    /// The bursts start as soon as this is called; only the shaking is returned as steps to run.
    /// </summary>
    Steps PlayBlast(Sprite sprite)
    {
        var rest = sprite.Position;
        var size = sprite.Width / 2;
        PlayBursts(rest, size, Particles.Flashbang, Particles.FlashRing);
        return VisualEffect.Shake(sprite, rest, 0.3f, 0.15f);
    }
}
