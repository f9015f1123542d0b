using System.Diagnostics;
using SkiaSharp;
using VellowMere.Desktop;

namespace VellowMere;

/// How many pictures a second the game's scenes allow at 1280 x 720: in a window where there is a screen, else in memory.
static class Scenes
{
    /// A show of game/shows, the level it is shown at, and how many of its seconds are watched. Add a line for a new scene.
    static readonly (string Show, int Level, int Seconds)[] watched =
    [
        ("battle", 12, 15),
        ("battle blast 4x4", 12, 4),
        ("attack critical", 12, 5),
        ("chain", 12, 6),
        ("corridor", 9, 5),
        ("scene opening", 1, 33),
    ];

    const int FramesInSecond = 30;

    public static void Run()
    {
        using var window = Open();
        Figures.Tell($"pictures a second {(window == null ? "in memory" : "in a window")}, in each scene's slowest second", "", "");
        foreach (var (show, level, seconds) in watched)
        {
            var world = Figures.Scene(() => Shows.All[show](new(Level: level)));
            void Paint(SKCanvas canvas, View view) => Figures.Painter.Paint(canvas, view, world);
            var slowest = Enumerable.Range(0, seconds).Max(_ => Second(world, () => { if (window == null) ShowInMemory(Paint); else window.Show(Paint); }));
            Figures.Tell($"  {show}", $"{1 / slowest:0}", "over 60");
        }
        Figures.Tell("  memory after them", $"{Environment.WorkingSet >> 20} MB", "under 200 MB");
    }

    /// What a picture takes in one second of the game. Half of them may take longer: other programs, and pictures that are drawn for the first time.
    static double Second(World world, Action show)
    {
        var frames = new double[FramesInSecond];
        for (var i = 0; i < frames.Length; i++)
        {
            var clock = Stopwatch.StartNew();
            world.Advance(1.0 / FramesInSecond);
            show();
            frames[i] = clock.Elapsed.TotalSeconds;
        }
        return frames.Order().ElementAt(frames.Length / 2);
    }

    static Desktop.Window? Open()
    {
        try { return new("Vellow Mere", (1280, 720)); }
        catch (MissingException) { return null; }
    }

    static readonly SKBitmap memory = new(new SKImageInfo(1280, 720, SKColorType.Bgra8888, SKAlphaType.Premul));

    static void ShowInMemory(Action<SKCanvas, View> paint)
    {
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(SKRect.Create(1280, 720), true), new(1280, 720));
        using var picture = recorder.EndRecording();
        PlainScreen.Draw(picture, memory.GetPixels(), memory.RowBytes, 1280, 720);
    }
}
