/*
 * Measures scenes, a battle step, whole battles, a crowded scene and program start, and prints
 * each result beside its goal. The goals are only text: nothing compares them, and Run returns 0
 * even if one is missed. Short actions go through MeasureSeconds, which keeps the best round. The
 * picture cache, painter and CreateWorld are also used by SceneSpeed, so a change to them affects
 * its figures too.
 */
using System.Diagnostics;
using SkiaSharp;
using VellowMere.Desktop;

namespace VellowMere;

/// <summary>Compares the speed of the game and its renderer with the goals.</summary>
static class SpeedReport
{
    public static int Run()
    {
        SceneSpeed.MeasureScenes();
        MeasureEffects();
        MeasureBattles();
        MeasureBusyScene();
        MeasureStartup();
        return 0;
    }

    public static void PrintRow(string name, string result, string goal) => Console.WriteLine($"{name,-58} {result,12}   {goal}");

    /// <summary>Returns the seconds that one repetition takes, in the best of five rounds.</summary>
    static double MeasureSeconds(int repetitions, Action action)
    {
        // The fastest round is the one least disturbed by other programs and by first-time
        // compilation, which an average would include.
        var best = double.MaxValue;
        for (var round = 0; round < 5; round++)
        {
            var clock = Stopwatch.StartNew();
            for (var i = 0; i < repetitions; i++) action();
            best = Math.Min(best, clock.Elapsed.TotalSeconds / repetitions);
        }
        return best;
    }

    static void MeasureEffects()
    {
        var world = new World();
        BattlePreviews.LoadBattle(PortraitId.Chris, 5);
        // These steps run before anything is timed, so that the opening of the battle is not part
        // of the result.
        for (var i = 0; i < 500; i++) world.Advance(World.StepTime);
        for (var i = 0; i < 40; i++)
        {
            var sprite = world.Add(new Sprite("red-1x1", 1, 1) { Position = new(i % 16, i / 16) });
            sprite.Start(VellowMere.VisualEffect.ChangeAlphaElastic(sprite, 0, 1, 0.00001f));
        }
        for (var i = 0; i < 100; i++) world.Advance(World.StepTime);
        // The counter covers this thread only, which is enough because MeasureSeconds calls the
        // action on the caller's thread.
        var before = GC.GetAllocatedBytesForCurrentThread();
        var seconds = MeasureSeconds(1000, () => world.Advance(World.StepTime));
        // Five rounds of 1000 repetitions make 5000 steps. The division is whole: 4,999 bytes in
        // all would show as 0 per step.
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / 5000;
        PrintRow("fixed step of a battle with 40 more effects", $"{seconds * 1e6:0.0} µs", "under 50 µs");
        PrintRow("  memory allocated by it", $"{bytes} bytes", "0, except for new shots and moves");
    }

    static void MeasureBattles()
    {
        var (played, clock) = (0.0, Stopwatch.StartNew());
        // The time is checked only between battles, so the last one may run past 3 s; the row
        // therefore divides by the real elapsed time.
        for (var seed = 0; clock.Elapsed.TotalSeconds < 3; seed++)
        {
            var player = new RandomBattle(seed);
            player.Play();
            played += player.PlayedSeconds;
        }
        PrintRow("battle without a window", $"{played / clock.Elapsed.TotalSeconds:0} x", "1,000 times real time");
    }

    /// <summary>Measures how long the program takes to draw its first picture, without a window.</summary>
    static void MeasureStartup()
    {
        var file = Path.GetTempFileName();
        string[] arguments = [typeof(Painter).Assembly.Location, "look", "battle", "--at", "0", "--size", "1280x720", "--out", file];
        // One repetition in each of five rounds starts the program five times, and the quickest
        // start counts.
        var seconds = MeasureSeconds(1, () =>
        {
            // Redirecting keeps the child's output out of the report.
            using var program = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
            program.WaitForExit();
        });
        File.Delete(file);
        PrintRow("from program start to the first picture", $"{seconds:0.0} s", "under 1 s");
    }

    /// <summary>
    /// Static fields are initialised in the order written, so letters and Pictures must stay above
    /// Painter, which would otherwise receive null.
    /// </summary>
    static readonly Typesetter letters = new();
    public static readonly PictureCache Pictures = new(Assets.GetFolder("pictures"), Console.WriteLine);
    public static readonly Painter Painter = new(Pictures, letters);

    /// <summary>
    /// The world must exist before buildScene runs, because the action gets no argument and finds
    /// it through World.Current, as MeasureBusyScene does.
    /// </summary>
    public static World CreateWorld(Action buildScene)
    {
        var world = new World { TextMeasurer = letters };
        world.PersistentScene.Add(new GameManager(new()));
        buildScene();
        return world;
    }

    static void MeasureBusyScene()
    {
        var world = CreateWorld(() =>
        {
            var scene = World.Current.LoadScene(new Node());
            string[] stones = ["red-1x1", "purple-1x1", "gray-1x1", "black-1x1"];
            // The stones form 16 rows of 25, with x from -4 to 20 and y from -1 to 14.
            for (var i = 0; i < 400; i++) scene.Add(new Sprite(stones[i % 4], 1, 1) { Position = new(i % 25 - 4, i / 25 - 1), Rotation = i });
            for (var i = 0; i < 60; i++) scene.Add(new Label($"Line {i} of sixty", 0.5f) { Position = new(i % 6 * 4 - 3, i / 6 * 1.5f) });
            // 20 emitters with a Count of 100 give the 2,000 particles named in the printed row.
            var sparks = new EmitterSettings { Count = 100, Lifetime = (1, 1), EmissionDuration = 1, Loops = true };
            for (var i = 0; i < 20; i++) scene.Add(new ParticleEmitter(sparks) { Position = new(i, 5) });
            // Turning every node at each step keeps the picture changing from frame to frame.
            scene.RepeatEvery(Step, () => { foreach (var n in scene.Children) n.Rotation++; });
        });
        PrintRow("400 sprites, 60 labels, 2,000 particles", "", "");
        MeasurePainting(world);
    }

    static void MeasurePainting(World world)
    {
        using var recorder = new SKPictureRecorder();
        // Frame advances the world and records the drawing, but fills no pixels. The caller owns
        // the returned picture and must dispose it.
        SKPicture Frame(int width, int height)
        {
            world.Advance(1 / 60.0);
            Painter.Paint(recorder.BeginRecording(SKRect.Create(width, height), true), new(width, height), world);
            return recorder.EndRecording();
        }
        foreach (var (width, height, goal) in new[] { (1280, 720, "under 33 ms"), (1920, 1080, "") })
        {
            using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
            void Drawn()
            {
                using var picture = Frame(width, height);
                CpuRenderer.Draw(picture, bitmap.GetPixels(), bitmap.RowBytes, width, height);
            }
            // These 90 untimed frames move the world on by 1.5 s, so the measurement starts with
            // the emitters already running.
            for (var i = 0; i < 90; i++) Drawn();
            PrintRow($"  drawn by the CPU at {width} x {height}", $"{MeasureSeconds(30, Drawn) * 1000:0.0} ms", goal);
        }
        // Without CpuRenderer, this row shows the share of advancing and recording alone.
        PrintRow("  prepared, but not drawn", $"{MeasureSeconds(100, () => Frame(1920, 1080).Dispose()) * 1000:0.00} ms", "under 4 ms");
    }
}
