using SkiaSharp;

namespace VellowMere;

/// <summary>More than three flashes in a second can bring on a seizure, if they fill a quarter of what one looks at. Who adds a scene looks for them here.
/// A flash is a tenth of white more and then less, or a deep red that comes and goes; each dot of the picture counts its own.</summary>
sealed class FlashDetector
{
    const int FramesPerSecond = 60, Width = 256, Height = 144, FieldOfViewWidth = 85, FieldOfViewHeight = 64;
    /// <summary>There and back, four times.</summary>
    const int DangerousTurnCount = 8;

    /// <summary>Those whose names begin so, or all.</summary>
    public static int Run(string namePrefix)
    {
        var bad = 0;
        SpeedReport.Pictures.PreloadAsync().Wait();
        foreach (var show in Shows.All.Keys.Where(n => n.StartsWith(namePrefix)))
        {
            var (share, at) = FindWorstMoment(show);
            if (share < 0.25) continue;
            bad++;
            Console.WriteLine($"{show}: {share * 100:0} % of what one looks at, at {at:0.0} s");
        }
        Console.WriteLine($"{bad} scenes flash too much");
        return bad == 0 ? 0 : 1;
    }

    /// <summary>The worst moment.</summary>
    static (double Share, double At) FindWorstMoment(string showName)
    {
        var world = SpeedReport.CreateWorld(() => Shows.All[showName](Shows.GetDefaultOptions(showName)));
        var (eye, worst) = (new FlashDetector(), (Share: 0.0, At: 0.0));
        for (var i = 1; i <= SceneSpeed.GetDuration(showName) * FramesPerSecond; i++)
        {
            world.Advance(1.0 / FramesPerSecond, SceneSpeed.GetReadingInput(showName, i, FramesPerSecond));
            eye.AddFrame(world);
            if (i % 6 == 0 && eye.GetFlashingShare() is var share && share > worst.Share) worst = (share, i / (double)FramesPerSecond);
        }
        return worst;
    }

    /// <summary>Of each dot: how often it has turned from darker to lighter or back, when it did so last, and how far it has gone since.</summary>
    sealed class BrightnessTurns(float least)
    {
        readonly int[] turnCounts = new int[Width * Height], turnFrames = new int[Width * Height * DangerousTurnCount];
        readonly float[] extremes = new float[Width * Height];

        public void AddSample(int pixel, float brightness, int frame, bool canStartFlash = true)
        {
            var (dark, way) = (turnCounts[pixel] % 2 == 0, brightness - extremes[pixel]);
            if (frame == 1 || (dark ? way < 0 : way > 0)) extremes[pixel] = brightness;
            else if (MathF.Abs(way) >= least && (canStartFlash || !dark)) (extremes[pixel], turnFrames[pixel * DangerousTurnCount + turnCounts[pixel]++ % DangerousTurnCount]) = (brightness, frame);
        }

        public bool IsFlashing(int pixel, int frame) => turnCounts[pixel] >= DangerousTurnCount && frame - turnFrames[pixel * DangerousTurnCount + turnCounts[pixel] % DangerousTurnCount] < FramesPerSecond;
    }

    static readonly float[] linearFromSrgb = [.. Enumerable.Range(0, 256).Select(i => MathF.Pow((i / 255f + 0.055f) / 1.055f, 2.4f))];

    readonly SKBitmap bitmap = new(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul));
    readonly BrightnessTurns brightness = new(0.1f), saturatedRed = new(0.0625f);
    int frame;

    void AddFrame(World world)
    {
        world.Camera.Position = default;                           // edges that shake are no flashes
        using var canvas = new SKCanvas(bitmap);
        SpeedReport.Painter.Paint(canvas, new(Width, Height), world);
        var dots = bitmap.GetPixelSpan();
        frame++;
        for (var i = 0; i < Width * Height; i++)
        {
            var (r, g, b) = (linearFromSrgb[dots[4 * i + 2]], linearFromSrgb[dots[4 * i + 1]], linearFromSrgb[dots[4 * i]]);
            brightness.AddSample(i, MathF.Min(0.9f, 0.2126f * r + 0.7152f * g + 0.0722f * b), frame);       // from light to lighter is no flash
            saturatedRed.AddSample(i, MathF.Max(0, r - g - b), frame, canStartFlash: r >= 0.8f * (r + g + b));
        }
    }

    /// <summary>How much of what one looks at flashes too often, wherever that is most.</summary>
    double GetFlashingShare() => Math.Max(GetFlashingShare(brightness), GetFlashingShare(saturatedRed));

    double GetFlashingShare(BrightnessTurns turns)
    {
        var (most, flashing) = (0, Enumerable.Range(0, Width * Height).Where(dot => turns.IsFlashing(dot, frame)).Select(dot => (X: dot % Width, Y: dot / Width)).ToList());
        if (flashing.Count < FieldOfViewWidth * FieldOfViewHeight / 4) return 0;
        for (var x = 0; x <= Width - FieldOfViewWidth; x += 9)
            for (var y = 0; y <= Height - FieldOfViewHeight; y += 8)
                most = Math.Max(most, flashing.Count(dot => dot.X >= x && dot.X < x + FieldOfViewWidth && dot.Y >= y && dot.Y < y + FieldOfViewHeight));
        return (double)most / (FieldOfViewWidth * FieldOfViewHeight);
    }
}
