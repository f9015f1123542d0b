/*
 * Draws one jewel place and animates its purchase. SetState chooses what is visible and runs
 * PulseGlow only while the jewel is for sale. A purchase needs two calls in order: PlayUnlock
 * drops the padlock and lays out small jewels, and once it has finished, MergeSmallJewels swaps
 * them for the large one. The smallJewels list carries them from one call to the other.
 */
namespace VellowMere;

/// <summary>A slot in the jewel casket: empty, or with a jewel for sale or already bought.</summary>
public class JewelSlot : Node
{
    public const float CellSize = 35 / 64f;
    const float LockedAlpha = 0.6f;

    readonly float width, height;
    readonly Sprite glow = new("glow-candle", 3.5f, 3.5f), jewel, saleFrame, padlock = new("padlock", 0.82f, 0.92f);
    readonly List<Sprite> smallJewels = [];
    Coroutine? glowRoutine;

    public JewelSlot((int Width, int Height) size)
    {
        (width, height) = (size.Width * CellSize, size.Height * CellSize);
        Add(glow);
        Add(jewel = new($"red-{size.Width}x{size.Height}", width, height));
        Add(saleFrame = new("stones-next", width + 0.3f, height + 0.3f) { NineSliceBorder = 48 });
        Add(padlock);
        SetState(isOwned: false, isForSale: false);
    }

    public void SetState(bool isOwned, bool isForSale)
    {
        // Owned shows the jewel alone and opaque; for sale shows it at 0.6 alpha with glow, frame
        // and padlock; neither leaves the slot empty.
        jewel.IsHidden = !isOwned && !isForSale;
        jewel.Alpha = isOwned ? 1 : LockedAlpha;
        glow.IsHidden = saleFrame.IsHidden = padlock.IsHidden = !isForSale;
        // Stopped in every case, so repeated calls never leave two pulses working on the same
        // sprites.
        glowRoutine?.Stop();
        if (isForSale) glowRoutine = Start(PulseGlow());
    }

    Steps PulseGlow()
    {
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            // Starts at 1 and swings to -1 and back in about 2.1 seconds: the glow goes from 0.5
            // to 1 while the frame grows from 1 to 1.06.
            var breath = FastMath.Cos(time * 3);
            glow.Alpha = 0.75f - 0.25f * breath;
            saleFrame.UniformScale = 1.03f - 0.03f * breath;
            yield return Step;
        }
    }

    /// <summary>Animates the falling padlock and fills the slot with small jewels. Call <see cref="MergeSmallJewels"/> next.</summary>
    public Steps PlayUnlock()
    {
        // Brings up the padlock; the lines below then take away the pulse, glow and frame that
        // come with this state.
        SetState(isOwned: false, isForSale: true);
        glowRoutine?.Stop();
        glow.IsHidden = saleFrame.IsHidden = true;
        Start(DropPadlock());
        jewel.IsHidden = true;
        // Positions are cell centres around the slot's middle. For a width of 3 cells x takes
        // about -0.55, 0 and 0.55; the next, 1.09, is past the edge at 0.82.
        for (var y = CellSize / 2 - height / 2; y < height / 2; y += CellSize)
            for (var x = CellSize / 2 - width / 2; x < width / 2; x += CellSize)
            {
                var smallJewel = Add(new Sprite("red-1x1", CellSize, CellSize) { Position = new(x, y) });
                smallJewels.Add(smallJewel);
                smallJewel.Start(VisualEffect.ChangeScaleElastic(smallJewel, 1.8f, 1, 0.3f));
                yield return Seconds(0.03);
            }
        yield return Seconds(0.2);
    }

    Steps DropPadlock()
    {
        padlock.DrawOrder = 2;
        Start(VisualEffect.Spin(padlock, -6));
        // The padlock hops up for about five steps, by 0.18 in all, before it falls out of view.
        for (var speed = 0.06f; padlock.Y > -9; speed -= 0.012f)
        {
            padlock.Position += new Vector2(0.03f, speed);
            yield return Step;
        }
        padlock.IsHidden = true;
    }

    /// <summary>Replaces the small jewels with the large one that was bought.</summary>
    public void MergeSmallJewels()
    {
        foreach (var smallJewel in smallJewels) smallJewel.Destroy();
        smallJewels.Clear();
        jewel.IsHidden = false;
        // SetState left the jewel at the alpha of a locked one.
        jewel.Alpha = 1;
        Start(VisualEffect.ChangeScaleElastic(jewel, 1.5f, 1, 0.15f));
        Start(VisualEffect.Flash(jewel, 0.05f));
    }
}
