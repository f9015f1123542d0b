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
        ("chain", 12, 15),
        ("corridor", 12, 8),
        ("day", 5, 8),
        ("scene opening", 1, 33),
        ("scene fall lady", 1, 45),
        ("scene fall last", 1, 65),
        ("scene ending", 1, 70),
    ];

    const int PicturesInSecond = 30, Rounds = 2;

    /// Those whose names begin so.
    public static void Run(string only = "")
    {
        using var window = Open();
        Action<Action<SKCanvas, View>> show = window == null ? ShowInMemory : window.Show;
        Figures.Tell($"pictures a second {(window == null ? "in memory" : "in a window")}, in the slowest second; the slowest picture", "", "");
        foreach (var (name, level, seconds) in watched.Where(scene => scene.Show.StartsWith(only)))
        {
            var times = Watch(() => Shows.All[name](new(Level: level)), seconds * PicturesInSecond, show, reads: name.StartsWith("scene "));
            var (slowest, at) = times.Chunk(PicturesInSecond).Select((second, i) => (second.Average(), i)).Max();
            Figures.Tell($"  {name}", $"{1 / slowest:0}; {times.Max() * 1000:0} ms", only == "" ? "over 60" : $"at {at} s; {Array.IndexOf(times, times.Max()) / (double)PicturesInSecond:0.0} s");
        }
        Figures.Tell("  memory after them", $"{Environment.WorkingSet >> 20} MB", "under 200 MB");
    }

    /// What each picture takes, the best of some rounds: other programs do not count.
    static double[] Watch(Action build, int pictures, Action<Action<SKCanvas, View>> show, bool reads)
    {
        var times = Enumerable.Repeat(double.MaxValue, pictures).ToArray();
        for (var round = 0; round < Rounds; round++)
        {
            var world = Figures.Scene(build);
            for (var i = 0; i < pictures; i++)
            {
                var clock = Stopwatch.StartNew();
                world.Advance(1.0 / PicturesInSecond, reads && i % PicturesInSecond == 0 ? new(Keys: [Key.Enter]) : default);
                show((canvas, view) => Figures.Painter.Paint(canvas, view, world));
                times[i] = Math.Min(times[i], clock.Elapsed.TotalSeconds);
            }
        }
        return times;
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
