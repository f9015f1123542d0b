using System.Diagnostics;
using System.Globalization;
using SkiaSharp;
using VellowMere.Desktop;

namespace VellowMere;

/// <summary>Measures the frame rate of scenes at 1280 x 720, in a window if there is a screen.</summary>
static class SceneSpeed
{
    static readonly string[] busiestScenes = ["battle", "battle blast 4x4", "attack critical", "chain", "corridor", "day", "scene opening", "scene fall lady", "scene fall last", "scene ending"];

    const int FramesPerSecond = 30, Rounds = 2;

    public static void MeasureScenes() => Measure(busiestScenes);

    /// <summary>Measures all scenes whose names begin with the prefix. Returns the exit code.</summary>
    public static int MeasureScenes(string namePrefix)
    {
        Measure(Previews.All.Keys.Where(n => n.StartsWith(namePrefix)));
        return 0;
    }

    static void Measure(IEnumerable<string> names)
    {
        using var window = TryOpenWindow();
        Action<Action<SKCanvas, ViewTransform>> drawFrame = window == null ? DrawInMemory : window.DrawFrame;
        SpeedReport.Pictures.PreloadAsync().Wait();
        SpeedReport.PrintRow($"frames per second {(window == null ? "in memory" : "in a window")} (slowest second); slowest frame", "", "over 60; 30 ms");
        foreach (var name in names)
        {
            var times = Measure(name, drawFrame);
            var (slowest, at) = times.Chunk(FramesPerSecond).Select((second, i) => (second.Average(), i)).Max();
            SpeedReport.PrintRow($"  {name}", $"{1 / slowest:0}; {times.Max() * 1000:0} ms", $"at {at} s; {Array.IndexOf(times, times.Max()) / (double)FramesPerSecond:0.0} s");
        }
        SpeedReport.PrintRow("  memory afterwards", $"{Environment.WorkingSet >> 20} MB", "under 200 MB");
    }

    /// <summary>Returns the seconds that each frame of a scene takes, in the better of two rounds. `drawFrame` gets a function that paints, and calls it with a canvas.</summary>
    static double[] Measure(string name, Action<Action<SKCanvas, ViewTransform>> drawFrame)
    {
        var times = Enumerable.Repeat(double.MaxValue, (int)Math.Ceiling(GetSecondsToPlay(name) * FramesPerSecond)).ToArray();
        for (var round = 0; round < Rounds; round++)
        {
            SpeedReport.Pictures.RemoveImages();
            var world = SpeedReport.CreateWorld(() => Previews.All[name](Previews.GetDefaultOptions(name)));
            for (var i = 0; i < times.Length; i++)
            {
                var clock = Stopwatch.StartNew();
                world.Advance(1.0 / FramesPerSecond, GetReadingInput(name, i + 1, FramesPerSecond));
                drawFrame((canvas, view) => SpeedReport.Painter.Paint(canvas, view, world));
                times[i] = Math.Min(times[i], clock.Elapsed.TotalSeconds);
            }
        }
        return times;
    }

    public static double GetSecondsToPlay(string sceneName) =>
        double.Parse(Previews.GetDefaultMoments(sceneName).Split(',')[^1], CultureInfo.InvariantCulture);

    /// <summary>Returns the input for a frame: in story scenes, Enter once a second to turn the page.</summary>
    public static FrameInput GetReadingInput(string sceneName, int frame, int framesPerSecond) =>
        sceneName.StartsWith("scene ") && frame % framesPerSecond == 0 ? new(PressedKeys: [Key.Enter]) : default;

    static Desktop.GameWindow? TryOpenWindow()
    {
        try { return new("Vellow Mere", (1280, 720)); }
        catch (StartupException) { return null; }
    }

    static readonly SKBitmap bitmap = new(new SKImageInfo(1280, 720, SKColorType.Bgra8888, SKAlphaType.Premul));

    static void DrawInMemory(Action<SKCanvas, ViewTransform> paint)
    {
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(SKRect.Create(1280, 720), true), new(1280, 720));
        using var picture = recorder.EndRecording();
        CpuRenderer.Draw(picture, bitmap.GetPixels(), bitmap.RowBytes, 1280, 720);
    }
}
