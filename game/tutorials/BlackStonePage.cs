/*
 * Repeats a demonstration of three blasts on one gray stone and two black ones. Each blast starts
 * a flash and a shake for the stones still visible, then moves the cracks on the black ones on by
 * a picture. The gray stone bursts and is hidden at the first blast, so the later ones pass it
 * over until the round ends and the stones are reset.
 */
using static VellowMere.Props;

namespace VellowMere;

/// <summary>One blast breaks the gravestone; the black ones get nothing but cracks.</summary>
class BlackStonePage : Page
{
    const int Blasts = 3;

    readonly Sprite gray = Stone("gray-1x1", -5.2f, Middle, 1.8f), small = Stone("black-1x1", -1.4f, Middle, 1.8f), big = Stone("black-2x2", 3.8f, Middle, 1.8f);
    readonly Sprite smallCracks = new("damage-1x1-1", 1.8f, 1.8f) { IsHidden = true }, bigCracks = new("damage-2x2-1", 3.6f, 3.6f) { IsHidden = true };

    public BlackStonePage() : base(Texts.ThisEnemyUsesA3)
    {
        Add(Light());
        AddAll(gray, small, big);
        small.Add(smallCracks);
        big.Add(bigCracks);
    }

    public override Steps Play()
    {
        while (true)
        {
            yield return Seconds(1);
            for (var blast = 1; blast <= Blasts; blast++)
            {
                Hear(SfxId.Bump, "blast");
                // The gray stone has to be visible here to flash at the first blast, so it is
                // hidden only further down.
                foreach (var stone in (Sprite[])[gray, small, big])
                    if (!stone.IsHidden) Start(Blast(stone));
                (smallCracks.IsHidden, bigCracks.IsHidden) = (false, false);
                (smallCracks.Picture, bigCracks.Picture) = ($"damage-1x1-{blast}", $"damage-2x2-{blast}");
                if (!gray.IsHidden) Burst(gray.Position, 1.5f, Bursts.GrayStone);
                gray.IsHidden = true;
                yield return Seconds(1.3);
            }
            (gray.IsHidden, smallCracks.IsHidden, bigCracks.IsHidden) = (false, true, true);
        }
    }

    Steps Blast(Sprite stone)
    {
        var (size, rest) = (stone.Width / 2, stone.Position);
        Burst(rest, size, Bursts.Flashbang, Bursts.FlashRing);
        return VisualEffect.Shake(stone, rest, 0.3f, 0.15f);
    }
}
