/*
 * Times the simulation and the renderer and prints each figure beside its goal. Run takes the
 * measurements in turn; repeated work goes to Time as an action, and Tell prints the rows of the
 * table. Scene builds a world that Paint then advances and draws frame by frame. The static
 * Pictures and Painter are shared with the check for flashes.
 */
using System.Diagnostics;
using SkiaSharp;
using VellowMere.Desktop;

namespace VellowMere;

/// <summary>How fast the stage and the painter are, each beside what it has to reach.</summary>
static class Figures
{
    public static int Run()
    {
        Scenes.Run();
        Effects();
        Battle();
        Busy();
        FirstPicture();
        return 0;
    }

    /// <summary>
    /// Pads the first column to 58 characters and right-aligns the second in 12. Busy passes two
    /// empty texts to get a heading row.
    /// </summary>
    public static void Tell(string what, string is_, string goal) => Console.WriteLine($"{what,-58} {is_,12}   {goal}");

    /// <summary>The best of some rounds, in seconds for one turn.</summary>
    static double Time(int turns, Action turn)
    {
        var best = double.MaxValue;
        // Five rounds run the action 5 * turns times in all, and whatever it changes carries over
        // from one round to the next.
        for (var round = 0; round < 5; round++)
        {
            var clock = Stopwatch.StartNew();
            for (var i = 0; i < turns; i++) turn();
            best = Math.Min(best, clock.Elapsed.TotalSeconds / turns);
        }
        return best;
    }

    static void Effects()
    {
        var world = new World();
        BattleShows.LoadBattle(PortraitId.Chris, 5);
        // These 500 steps go by unmeasured, so that loading and the first steps of the battle do
        // not count.
        for (var i = 0; i < 500; i++) world.Advance(World.StepTime);
        for (var i = 0; i < 40; i++)
        {
            var sprite = world.Add(new Sprite("red-1x1", 1, 1) { Position = new(i % 16, i / 16, 0) });
            sprite.Start(VellowMere.VisualEffect.ChangeAlphaElastic(sprite, 0, 1, 0.00001f));
        }
        for (var i = 0; i < 100; i++) world.Advance(World.StepTime);
        var before = GC.GetAllocatedBytesForCurrentThread();
        var seconds = Time(1000, () => world.Advance(World.StepTime));
        // Time ran 5 rounds of 1,000 steps, hence 5,000. The whole-number division drops
        // fractions, and the counter covers this thread alone.
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / 5000;
        Tell("a step of a battle with forty more effects", $"{seconds * 1e6:0.0} µs", "under 50 µs");
        Tell("  memory that it takes", $"{bytes} bytes", "0, but for new shots and moves");
    }

    static void Battle()
    {
        var (played, clock) = (0.0, Stopwatch.StartNew());
        // The clock is read only between battles, so the last one is played to its end and the
        // total exceeds three seconds. The division below uses the time really taken.
        for (var seed = 0; clock.Elapsed.TotalSeconds < 3; seed++)
        {
            var player = new RandomPlayer(seed);
            player.PlayBattle();
            played += player.PlayedSeconds;
        }
        Tell("a battle without a window", $"{played / clock.Elapsed.TotalSeconds:0} x", "1,000 times real time");
    }

    /// <summary>A process of its own, from its start to its end, without a window.</summary>
    static void FirstPicture()
    {
        var file = Path.GetTempFileName();
        string[] words = [typeof(Painter).Assembly.Location, "look", "battle", "--at", "0", "--size", "1280x720", "--out", file];
        // One turn in each of five rounds: the program is started five times and the fastest start
        // counts. Redirecting its output keeps it out of the table.
        var seconds = Time(1, () =>
        {
            using var program = Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardOutput = true })!;
            program.WaitForExit();
        });
        File.Delete(file);
        Tell("from the start of the program to its first picture", $"{seconds:0.0} s", "under 1 s");
    }

    /// <summary>
    /// Static fields are set from top to bottom, so Painter has to stay below the letters and
    /// pictures that it takes.
    /// </summary>
    static readonly Letters letters = new();
    public static readonly Pictures Pictures = new(Assets.Folder("pictures"), Console.WriteLine);
    public static readonly Painter Painter = new(Pictures, letters);

    /// <summary>
    /// The action gets no argument and reaches the new world through World.Current, as in Busy, so
    /// the world has to exist before the call.
    /// </summary>
    public static World Scene(Action build)
    {
        var world = new World { TextMeasurer = letters };
        world.PersistentScene.Add(new GameManager(new()));
        build();
        return world;
    }

    /// <summary>400 sprites, 60 labels and 2,000 particles, all in motion.</summary>
    static void Busy()
    {
        var world = Scene(() =>
        {
            var scene = World.Current.LoadScene(new Node());
            string[] stones = ["red-1x1", "purple-1x1", "gray-1x1", "black-1x1"];
            for (var i = 0; i < 400; i++) scene.Add(new Sprite(stones[i % 4], 1, 1) { Position = new(i % 25 - 4, i / 25 - 1, 0), Rotation = i });
            for (var i = 0; i < 60; i++) scene.Add(new Label($"Line {i} of sixty", 0.5f) { Position = new(i % 6 * 4 - 3, i / 6 * 1.5f, -1) });
            for (var i = 0; i < 20; i++) scene.Add(new ParticleEmitter(new EmitterSettings { Count = 100, Lifetime = (1, 1), EmissionDuration = 1, Loops = true }) { Position = new(i, 5, -2) });
            scene.RepeatEvery(Step, () => { foreach (var n in scene.Children) n.Rotation++; });
        });
        Tell("400 sprites, 60 labels, 2,000 particles", "", "");
        Paint(world);
    }

    static void Paint(World world)
    {
        using var recorder = new SKPictureRecorder();
        // Moves the world on by one frame and records the drawing commands without filling a
        // bitmap. The caller has to dispose of the picture.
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
                PlainScreen.Draw(picture, bitmap.GetPixels(), bitmap.RowBytes, width, height);
            }
            // 90 frames are 1.5 s of the scene, so the emitters, set to one second, are past their
            // start when the timing begins.
            for (var i = 0; i < 90; i++) Drawn();
            Tell($"  drawn by the processor at {width} x {height}", $"{Time(30, Drawn) * 1000:0.0} ms", goal);
        }
        Tell("  handed over, without the drawing", $"{Time(100, () => Frame(1920, 1080).Dispose()) * 1000:0.00} ms", "under 4 ms");
    }
}
