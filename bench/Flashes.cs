using SkiaSharp;

namespace VellowMere;

/// <summary>More than three flashes in a second can bring on a seizure, if they fill a quarter of what one looks at. Who adds a scene looks for them here.
/// A flash is a tenth of white more and then less, or a deep red that comes and goes; each dot of the picture counts its own.</summary>
sealed class Flashes
{
    const int PicturesInSecond = 60, Width = 256, Height = 144, SeenWidth = 85, SeenHeight = 64;
    /// <summary>There and back, four times.</summary>
    const int TooMany = 8;

    /// <summary>Those whose names begin so, or all.</summary>
    public static int Run(string name)
    {
        var bad = 0;
        Figures.Pictures.ReadAhead().Wait();
        foreach (var show in Shows.All.Keys.Where(n => n.StartsWith(name)))
        {
            var (share, at) = Watch(show);
            if (share < 0.25) continue;
            bad++;
            Console.WriteLine($"{show}: {share * 100:0} % of what one looks at, at {at:0.0} s");
        }
        Console.WriteLine($"{bad} scenes flash too much");
        return bad == 0 ? 0 : 1;
    }

    /// <summary>The worst moment.</summary>
    static (double Share, double At) Watch(string name)
    {
        var world = Figures.Scene(() => Shows.All[name](Shows.Usual(name)));
        var (eye, worst) = (new Flashes(), (Share: 0.0, At: 0.0));
        for (var i = 1; i <= Scenes.Length(name) * PicturesInSecond; i++)
        {
            world.Advance(1.0 / PicturesInSecond, Scenes.ReadOn(name, i, PicturesInSecond));
            eye.Look(world);
            if (i % 6 == 0 && eye.Share() is var share && share > worst.Share) worst = (share, i / (double)PicturesInSecond);
        }
        return worst;
    }

    /// <summary>Of each dot: how often it has turned from darker to lighter or back, when it did so last, and how far it has gone since.</summary>
    sealed class Turns(float least)
    {
        readonly int[] count = new int[Width * Height], when = new int[Width * Height * TooMany];
        readonly float[] far = new float[Width * Height];

        public void See(int dot, float light, int now, bool counts = true)
        {
            var (dark, way) = (count[dot] % 2 == 0, light - far[dot]);
            if (now == 1 || (dark ? way < 0 : way > 0)) far[dot] = light;
            else if (MathF.Abs(way) >= least && (counts || !dark)) (far[dot], when[dot * TooMany + count[dot]++ % TooMany]) = (light, now);
        }

        public bool Flashes(int dot, int now) => count[dot] >= TooMany && now - when[dot * TooMany + count[dot] % TooMany] < PicturesInSecond;
    }

    static readonly float[] linear = [.. Enumerable.Range(0, 256).Select(i => MathF.Pow((i / 255f + 0.055f) / 1.055f, 2.4f))];

    readonly SKBitmap picture = new(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul));
    readonly Turns light = new(0.1f), red = new(0.0625f);
    int now;

    void Look(World world)
    {
        world.Camera.Position = default;                           // edges that shake are no flashes
        using var canvas = new SKCanvas(picture);
        Figures.Painter.Paint(canvas, new(Width, Height), world);
        var dots = picture.GetPixelSpan();
        now++;
        for (var i = 0; i < Width * Height; i++)
        {
            var (r, g, b) = (linear[dots[4 * i + 2]], linear[dots[4 * i + 1]], linear[dots[4 * i]]);
            light.See(i, MathF.Min(0.9f, 0.2126f * r + 0.7152f * g + 0.0722f * b), now);       // from light to lighter is no flash
            red.See(i, MathF.Max(0, r - g - b), now, counts: r >= 0.8f * (r + g + b));
        }
    }

    /// <summary>How much of what one looks at flashes too often, wherever that is most.</summary>
    double Share() => Math.Max(Share(light), Share(red));

    double Share(Turns turns)
    {
        var (most, flashing) = (0, Enumerable.Range(0, Width * Height).Where(dot => turns.Flashes(dot, now)).Select(dot => (X: dot % Width, Y: dot / Width)).ToList());
        if (flashing.Count < SeenWidth * SeenHeight / 4) return 0;
        for (var x = 0; x <= Width - SeenWidth; x += 9)
            for (var y = 0; y <= Height - SeenHeight; y += 8)
                most = Math.Max(most, flashing.Count(dot => dot.X >= x && dot.X < x + SeenWidth && dot.Y >= y && dot.Y < y + SeenHeight));
        return (double)most / (SeenWidth * SeenHeight);
    }
}
