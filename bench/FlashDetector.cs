using SkiaSharp;

namespace VellowMere;

/// <summary>Finds scenes that could cause a seizure: more than three flashes a second in a quarter of the field of view.
/// A pixel flashes if its brightness rises and falls by a tenth, or if it turns deep red and back.</summary>
sealed class FlashDetector
{
    const int FramesPerSecond = 60, Width = 256, Height = 144, FieldOfViewWidth = 85, FieldOfViewHeight = 64;
    /// <summary>Too many rises and falls of brightness in a second: eight are four flashes.</summary>
    const int DangerousBrightnessChanges = 8;

    /// <summary>Checks all scenes whose names begin with the prefix. Returns the exit code.</summary>
    public static int Run(string namePrefix)
    {
        var failures = 0;
        SpeedReport.Pictures.PreloadAsync().Wait();
        foreach (var sceneName in Previews.All.Keys.Where(n => n.StartsWith(namePrefix)))
        {
            var (share, at) = FindWorstMoment(sceneName);
            if (share < 0.25) continue;
            failures++;
            Console.WriteLine($"{sceneName}: {share * 100:0} % of the field of view at {at:0.0} s");
        }
        Console.WriteLine($"{failures} scenes flash too much");
        return failures == 0 ? 0 : 1;
    }

    static (double Share, double At) FindWorstMoment(string sceneName)
    {
        var world = SpeedReport.CreateWorld(() => Previews.All[sceneName](Previews.GetDefaultOptions(sceneName)));
        var detector = new FlashDetector();
        var worst = (Share: 0.0, At: 0.0);
        for (var i = 1; i <= SceneSpeed.GetSecondsToPlay(sceneName) * FramesPerSecond; i++)
        {
            world.Advance(1.0 / FramesPerSecond, SceneSpeed.GetReadingInput(sceneName, i, FramesPerSecond));
            detector.AddFrame(world);
            if (i % 6 == 0 && detector.GetFlashingShare() is var share && share > worst.Share) worst = (share, i / (double)FramesPerSecond);
        }
        return worst;
    }

    /// <summary>Remembers for each pixel when it turned from darker to lighter or back.</summary>
    sealed class BrightnessTurns(float minChange)
    {
        readonly int[] turnCounts = new int[Width * Height], turnFrames = new int[Width * Height * DangerousBrightnessChanges];
        readonly float[] extremes = new float[Width * Height];

        public void AddSample(int pixel, float brightness, int frame, bool canStartFlash = true)
        {
            var isDark = turnCounts[pixel] % 2 == 0;
            var change = brightness - extremes[pixel];
            if (frame == 1 || (isDark ? change < 0 : change > 0)) extremes[pixel] = brightness;
            else if (MathF.Abs(change) >= minChange && (canStartFlash || !isDark))
            {
                extremes[pixel] = brightness;
                turnFrames[GetTurnIndex(pixel)] = frame;
                turnCounts[pixel]++;
            }
        }

        public bool IsFlashing(int pixel, int frame) =>
            turnCounts[pixel] >= DangerousBrightnessChanges && frame - turnFrames[GetTurnIndex(pixel)] < FramesPerSecond;

        /// <summary>Index of a pixel's oldest turn, which the next one replaces.</summary>
        int GetTurnIndex(int pixel) => pixel * DangerousBrightnessChanges + turnCounts[pixel] % DangerousBrightnessChanges;
    }

    static readonly float[] linearFromSrgb = [.. Enumerable.Range(0, 256).Select(i => MathF.Pow((i / 255f + 0.055f) / 1.055f, 2.4f))];

    readonly SKBitmap bitmap = new(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul));
    readonly BrightnessTurns brightness = new(0.1f), saturatedRed = new(0.0625f);
    int frame;

    void AddFrame(World world)
    {
        world.Camera.Position = default;                        // shaking edges are no flashes
        using var canvas = new SKCanvas(bitmap);
        SpeedReport.Painter.Paint(canvas, new(Width, Height), world);
        var pixels = bitmap.GetPixelSpan();
        frame++;
        for (var i = 0; i < Width * Height; i++)
        {
            var (r, g, b) = (linearFromSrgb[pixels[4 * i + 2]], linearFromSrgb[pixels[4 * i + 1]], linearFromSrgb[pixels[4 * i]]);
            // changes between bright colours are no flashes
            brightness.AddSample(i, MathF.Min(0.9f, 0.2126f * r + 0.7152f * g + 0.0722f * b), frame);
            saturatedRed.AddSample(i, MathF.Max(0, r - g - b), frame, canStartFlash: r >= 0.8f * (r + g + b));
        }
    }

    /// <summary>Returns how much of a player's field of view flashes too often, from 0 to 1, in the worst part of the picture.</summary>
    double GetFlashingShare() => Math.Max(GetFlashingShare(brightness), GetFlashingShare(saturatedRed));

    double GetFlashingShare(BrightnessTurns turns)
    {
        var flashingPixels = Enumerable.Range(0, Width * Height)
            .Where(pixel => turns.IsFlashing(pixel, frame))
            .Select(pixel => (X: pixel % Width, Y: pixel / Width))
            .ToList();
        if (flashingPixels.Count < FieldOfViewWidth * FieldOfViewHeight / 4) return 0;
        var most = 0;
        for (var x = 0; x <= Width - FieldOfViewWidth; x += 9)
            for (var y = 0; y <= Height - FieldOfViewHeight; y += 8)
                most = Math.Max(most, flashingPixels.Count(pixel =>
                    pixel.X >= x && pixel.X < x + FieldOfViewWidth && pixel.Y >= y && pixel.Y < y + FieldOfViewHeight));
        return (double)most / (FieldOfViewWidth * FieldOfViewHeight);
    }
}
