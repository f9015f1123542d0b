/*
 * Plays scenes at a fixed step and times how long each picture takes to advance and paint, in a
 * window or, if none opens, into a bitmap. Run picks the names, the outer Watch chooses the way of
 * showing and prints a row per scene, and the inner Watch does the timing. World, painter and
 * picture cache come from Figures, and the cache is filled before the first clock starts.
 */
using System.Diagnostics;
using System.Globalization;
using SkiaSharp;
using VellowMere.Desktop;

namespace VellowMere;

/// <summary>How many pictures a second the game's scenes allow at 1280 x 720: in a window where there is a screen, else in memory.</summary>
static class Scenes
{
    /// <summary>The busiest; `bench scenes` watches all that ./look knows.</summary>
    static readonly string[] busiest = ["battle", "battle blast 4x4", "attack critical", "chain", "corridor", "day", "scene opening", "scene fall lady", "scene fall last", "scene ending"];

    /// <summary>
    /// PicturesInSecond sets the step of play time, 1/30 s a picture, and does not limit how fast
    /// pictures are made.
    /// </summary>
    const int PicturesInSecond = 30, Rounds = 2;

    public static void Run() => Watch(busiest);

    /// <summary>Those whose names begin so, or all.</summary>
    public static int Run(string name)
    {
        Watch(Shows.All.Keys.Where(n => n.StartsWith(name)));
        return 0;
    }

    static void Watch(IEnumerable<string> names)
    {
        using var window = Open();
        Action<Action<SKCanvas, View>> show = window == null ? ShowInMemory : window.Show;
        Figures.Pictures.ReadAhead().Wait();
        Figures.Tell($"pictures a second {(window == null ? "in memory" : "in a window")}, in the slowest second; the slowest picture", "", "over 60; 30 ms");
        foreach (var name in names)
        {
            var times = Watch(name, show);
            // Tuples compare by their first item, so Max finds the chunk with the longest average
            // time. With averages of 0.010 and 0.020 s, it gives (0.020, 1), printed as 50
            // pictures a second at 1 s.
            var (slowest, at) = times.Chunk(PicturesInSecond).Select((second, i) => (second.Average(), i)).Max();
            Figures.Tell($"  {name}", $"{1 / slowest:0}; {times.Max() * 1000:0} ms", $"at {at} s; {Array.IndexOf(times, times.Max()) / (double)PicturesInSecond:0.0} s");
        }
        Figures.Tell("  memory after them", $"{Environment.WorkingSet >> 20} MB", "under 200 MB");
    }

    /// <summary>What each picture takes, the best of some rounds: other programs do not count.</summary>
    static double[] Watch(string name, Action<Action<SKCanvas, View>> show)
    {
        // MaxValue lets the first round's time replace it in any case. The count is rounded up:
        // 2.51 s give 76 pictures, not 75.
        var times = Enumerable.Repeat(double.MaxValue, (int)Math.Ceiling(Length(name) * PicturesInSecond)).ToArray();
        for (var round = 0; round < Rounds; round++)
        {
            Figures.Pictures.Forget();
            // The scene is built anew for each round, so that index i means the same moment of
            // play in both and the smaller time can be kept.
            var world = Figures.Scene(() => Shows.All[name](Shows.Usual(name)));
            for (var i = 0; i < times.Length; i++)
            {
                var clock = Stopwatch.StartNew();
                // Counting from i + 1 puts the first Enter at the 30th picture; counting from i
                // would press it at the very first.
                world.Advance(1.0 / PicturesInSecond, ReadOn(name, i + 1, PicturesInSecond));
                show((canvas, view) => Figures.Painter.Paint(canvas, view, world));
                times[i] = Math.Min(times[i], clock.Elapsed.TotalSeconds);
            }
        }
        return times;
    }

    /// <summary>In seconds.</summary>
    public static double Length(string name) => double.Parse(Shows.Moments(name).Split(',')[^1], CultureInfo.InvariantCulture);

    /// <summary>Who watches the story reads a page a second.</summary>
    public static FrameInput ReadOn(string name, int picture, int inSecond) => name.StartsWith("scene ") && picture % inSecond == 0 ? new(PressedKeys: [Key.Enter]) : default;

    static Desktop.Window? Open()
    {
        // Null makes the caller draw in memory; its using statement accepts null and then disposes
        // nothing.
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
