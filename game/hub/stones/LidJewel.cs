/*
 * Draws a hollow of a given size in cells and plays the change from locked to owned. Show sets the
 * resting look and keeps Breathe running while the jewel is for sale. Fill and then GrowTogether
 * play the change; the list of small jewels links them, so GrowTogether must wait until Fill has
 * ended.
 */
namespace VellowMere;

/// <summary>A hollow in the lid of the casket: empty, or with a jewel behind a lock, or with one that is his.</summary>
public class LidJewel : Node
{
    public const float Cell = 35 / 64f;
    const float Locked = 0.6f;

    readonly float width, height;
    readonly Sprite light = new("glow-candle", 3.5f, 3.5f), jewel, corners, padlock = new("padlock", 0.82f, 0.92f);
    readonly List<Sprite> small = [];
    Coroutine? breathing;

    public LidJewel((int Width, int Height) size)
    {
        (width, height) = (size.Width * Cell, size.Height * Cell);
        // Children added later are drawn in front, so the light stays behind the jewel, and the
        // padlock lies on top.
        Add(light);
        Add(jewel = new($"red-{size.Width}x{size.Height}", width, height));
        Add(corners = new("stones-next", width + 0.3f, height + 0.3f) { NineSliceBorder = 48 });
        Add(padlock);
        Show(owned: false, forSale: false);
    }

    public void Show(bool owned, bool forSale)
    {
        jewel.IsHidden = !owned && !forSale;
        jewel.Alpha = owned ? 1 : Locked;
        // These three belong to the sale alone, so an owned jewel and an empty hollow both hide
        // them.
        light.IsHidden = corners.IsHidden = padlock.IsHidden = !forSale;
        // The old coroutine would go on changing the light and corners beside a new one.
        breathing?.Stop();
        if (forSale) breathing = Start(Breathe());
    }

    Steps Breathe()
    {
        for (var time = 0f; ; time += (float)World.StepTime)
        {
            var breath = FastMath.Cos(time * 3);
            light.Alpha = 0.75f - 0.25f * breath;
            corners.UniformScale = 1.03f - 0.03f * breath;
            yield return Step;
        }
    }

    /// <summary>The lock springs open, and as many small jewels as it takes lie down in the hollow, as they would in a battle.</summary>
    public Steps Fill()
    {
        Show(owned: false, forSale: true);
        // Breathing has to stop here, since Show has just started it and both its sprites are
        // hidden next.
        breathing?.Stop();
        light.IsHidden = corners.IsHidden = true;
        Start(DropLock());
        jewel.IsHidden = true;
        // Goes row by row, upwards from the lowest. A 4 x 2 hollow gets 8 jewels and takes 8 *
        // 0.03 + 0.2 = 0.44 seconds of waiting.
        for (var y = Cell / 2 - height / 2; y < height / 2; y += Cell)
            for (var x = Cell / 2 - width / 2; x < width / 2; x += Cell)
            {
                var one = Add(new Sprite("red-1x1", Cell, Cell) { Position = new(x, y, 0) });
                small.Add(one);
                one.Start(Effects.ChangeScaleElastic(one, 1.8f, 1, 0.3f));
                yield return Seconds(0.03);
            }
        yield return Seconds(0.2);
    }

    Steps DropLock()
    {
        padlock.DrawOrder = 2;
        Start(Effects.Spin(padlock, -6));
        // The speed is added per step and shrinks by 0.012 each time, so the lock rises a little,
        // turns and falls faster and faster until it is below -9.
        for (var speed = 0.06f; padlock.Y > -9; speed -= 0.012f)
        {
            padlock.Position += new Vector3(0.03f, speed, 0);
            yield return Step;
        }
        padlock.IsHidden = true;
    }

    /// <summary>And become one.</summary>
    public void GrowTogether()
    {
        foreach (var one in small) one.Destroy();
        // The list must not keep destroyed sprites, or another call would destroy them again.
        small.Clear();
        jewel.IsHidden = false;
        jewel.Alpha = 1;
        Start(Effects.ChangeScaleElastic(jewel, 1.5f, 1, 0.15f));
        Start(Effects.Flash(jewel, 0.05f));
    }
}
