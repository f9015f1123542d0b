/*
 * Checks the desktop side of the game: measuring and wrapping text, smoothing frame times,
 * painting, the look command, the log and the lock on the save folder. The text tests build a bare
 * Label, which is measured by the typesetter that the constructor gives to the world. The battle
 * test makes a new world for each run, so that runs differ only in frame rate and drawing. Tests
 * that need files use temporary ones and delete them at the end.
 */
using System.Diagnostics;
using SkiaSharp;
using VellowMere.Desktop;

namespace VellowMere;

public class DesktopTests
{
    readonly Typesetter typesetter = new();
    readonly World world;

    /// <summary>
    /// The world must exist before a Label is measured, since the label itself is given no
    /// typesetter.
    /// </summary>
    public DesktopTests() => world = new(5) { TextMeasurer = typesetter };

    float MeasureWidth(string text) => new Label(text, 1).TextSize.X;

    [Fact]
    public void Markup_tags_have_no_width_and_spaces_have()
    {
        Assert.Equal(MeasureWidth("a name"), MeasureWidth("<color=red>a name</color>"), 4);
        Assert.Equal(MeasureWidth("name") * 1.5f, MeasureWidth("<size=150>name</size>"), 4);
        Assert.True(MeasureWidth("name  ") > MeasureWidth("name ") && MeasureWidth("name ") > MeasureWidth("name"));
        // The width of a text with several lines is that of its widest line.
        Assert.Equal(MeasureWidth("longer"), MeasureWidth("a\nlonger\nb"), 4);
    }

    [Fact]
    public void A_character_that_no_font_has_is_reported_once()
    {
        MeasureWidth("\U0010FFFD");
        // Brings a second missing character along with the first, and still a single error is
        // expected for both texts.
        MeasureWidth("\U0010FFFE\U0010FFFD");
        Assert.Single(world.Errors);
    }

    /// <summary>A Korean system calls its fonts by their Korean names.</summary>
    [Fact]
    public void Korean_text_looks_the_same_in_every_system_language()
    {
        // Each language needs a process of its own, because LC_ALL is handed over in the
        // environment at its start.
        var pictures = new[] { "C.UTF-8", "ko_KR.UTF-8" }.Select(language =>
        {
            var picture = Path.GetTempFileName();
            var start = new ProcessStartInfo("dotnet", [typeof(Typesetter).Assembly.Location, "look", "letters", "--language", "KOR", "--at", "0.1", "--out", picture])
            {
                Environment = { ["LC_ALL"] = language }, RedirectStandardOutput = true,
            };
            using (var look = Process.Start(start)!) look.WaitForExit();
            var drawn = File.ReadAllBytes(picture);
            File.Delete(picture);
            return drawn;
        }).ToArray();
        // The temporary file exists from the start but is empty, so two failed runs would
        // otherwise count as equal pictures.
        Assert.NotEmpty(pictures[0]);
        Assert.Equal(pictures[0], pictures[1]);
    }

    [Theory]
    [InlineData("Every line of this is no wider than the balloon.")]
    [InlineData("Der Kartoffelauflaufbacktemperaturmesser passt nicht.")]
    [InlineData("나는 오래전부터 너를 기다리고 있었다.")]
    [InlineData("<b>Bold</b>ly <size=120>broken</size>, but never in the middle of a word.")]
    public void Lines_break_between_words(string text)
    {
        // The words are measured without their tags, so the factor 1.2 makes room for the one
        // written at size 120.
        var longest = Markup.StripTags(text).Split(' ').Max(MeasureWidth) * 1.2f;
        var wrapped = new Label(text, 1) { WrapWidth = 6 }.TextSize;
        // A word wider than the balloon stays whole and sticks out, so the limit is the wrap width
        // or the longest word, whichever is greater.
        Assert.InRange(wrapped.X, 0, MathF.Max(6.01f, longest));
        Assert.True(wrapped.Y >= 2 * 1.2f);
    }

    [Theory]
    [InlineData(60, 0.004)]
    [InlineData(144, 0.002)]
    [InlineData(59.94, 0.004)]
    public void Uneven_frame_times_are_smoothed_and_no_time_is_lost(double framesPerSecond, double jitter)
    {
        var (clock, dice, beat) = (new FrameClock(), new Random(1), 1 / 60.0);
        if (framesPerSecond > 100) beat = 1 / 144.0;
        double real = 0, shown = 0, last = 0;
        var uneven = 0;
        for (var i = 1; i <= 6000; i++)
        {
            // The jitter is added to the ideal time of frame i and does not build up from frame to
            // frame. At 60 frames it is at most 4 of 16.7 milliseconds, so time still runs
            // forwards.
            var now = i / framesPerSecond + dice.NextDouble() * jitter;
            var frame = clock.SmoothFrameTime(now - last, beat);
            last = real = now;
            shown += frame;
            if (Math.Abs(frame - beat) > 1e-9) uneven++;
        }
        // At 59.94 frames per second, 6000 frames last 100.1 seconds but 6000 beats only 100. The
        // missing 0.1 seconds are 6 beats, so about six frames have to differ from the beat.
        Assert.InRange(uneven, 0, 7);
        Assert.InRange(real - shown, -beat, beat);
    }

    [Fact]
    public void Smoothed_frame_times_are_never_negative()
    {
        var clock = new FrameClock();
        // One clock takes all five values in this order, so what it carries over from a short or
        // long frame affects the next.
        Assert.All((double[])[0.3, 0, 0.1, 1.9, 1.2], passed => Assert.True(clock.SmoothFrameTime(passed, 1) >= 0));
    }

    [Fact]
    public void Enlarged_pictures_have_sharp_edges()
    {
        world.LoadScene(new Node { Children = { new Sprite("title-word-vellow", 14, 5.9f) { UniformScale = 200, Position = new(-372, 0) } } });
        using var bitmap = new SKBitmap(320, 180);
        using var canvas = new SKCanvas(bitmap);
        new Painter(new PictureCache(Assets.GetFolder("pictures"), _ => { }), typesetter).Paint(canvas, new(320, 180), world);
        // The lower limit makes sure that an edge is in view, as an empty picture has a single
        // colour.
        Assert.InRange(bitmap.Pixels.Distinct().Count(), 2, 200);  // a blurred edge has many more colours
    }

    [Fact]
    public void A_battle_plays_the_same_at_any_frame_rate_whether_drawn_or_not()
    {
        // Plays a battle with 59 key presses, at steps 25 to 1475, and returns what would be drawn
        // as text, since drawables of two worlds are different objects. The fixed seeds give each
        // run the same battle and keys.
        string Play(double hertz, bool look)
        {
            var battle = new World(5) { TextMeasurer = typesetter };
            var painter = new Painter(new PictureCache(Assets.GetFolder("pictures"), _ => { }), typesetter);
            using var surface = SKSurface.Create(new SKImageInfo(320, 180));
            Game.ProSv.SelectedPort = PortraitId.Knight;
            Game.ProSv.PortNameLvl = [0, 0, 12];
            BattleScene.Load();
            var keys = new Random(3);
            for (var next = 25; next < 1500; next += 25)
            {
                while (battle.StepCount < next)
                {
                    // A frame is cut short so that it ends on the step of the next key. With one
                    // and a half steps left, at most 1.5 step times pass; the extra microsecond
                    // keeps rounding from stopping just before the step.
                    battle.Advance(Math.Min(1 / hertz, (next - battle.StepCount - battle.InterpolationFactor) * World.StepTime + 1e-6));
                    if (look && battle.FrameCount % 10 == 0) painter.Paint(surface.Canvas, new(320, 180), battle);
                }
                // No time passes here, so the key arrives at the same step at any frame rate.
                battle.Advance(0, new(PressedKeys: [(Key)keys.Next(4)]));
            }
            Assert.Empty(battle.Errors);
            var picture = new DrawList();
            picture.Collect(battle);
            return string.Join("\n", picture.Items.ToArray().Select(i => $"{i.Drawable} {i.Drawable.Position} {i.Drawable.Scale} {i.Drawable.Tint}"));
        }
        var seen = Play(60, true);
        Assert.Contains("Block", seen);
        Assert.All((double[])[24, 60, 144], hertz => Assert.Equal(seen, Play(hertz, false)));
    }

    [Theory]
    [InlineData(2, "nothing-like-that")]
    [InlineData(2, "attack", "nothing-like-that")]
    [InlineData(2, "letters", "--size", "wide")]
    [InlineData(2, "letters", "--level")]
    [InlineData(2, "letters", "--at", "1e99")]
    [InlineData(2, "letters", "--colour", "red")]
    [InlineData(0, "letters", "--size", "320x180", "--at", "0,0.1")]
    [InlineData(2, "letters", "--every", "0")]
    [InlineData(0, "attack", "drain", "--size", "320x180", "--at", "0,0.1")]
    [InlineData(0, "letters", "--size", "320x180", "--every", "0.1", "--for", "0.3")]
    public void The_look_command_draws_a_picture_or_rejects_its_arguments(int exitCode, params string[] arguments)
    {
        var file = Path.GetTempFileName();
        var named = arguments.TakeWhile(w => !w.StartsWith("--")).Count();
        // The output option goes between the names and the other options, so that an option
        // without its value, as in "letters --level", stays last.
        Assert.Equal(exitCode, LookCommand.Run([.. arguments[..named], "--out", file, .. arguments[named..]]));
        using var picture = SKBitmap.Decode(file);
        // Two pictures of 320 side by side make 640. If the arguments are rejected, the file stays
        // empty and cannot be decoded, which gives null on both sides.
        Assert.Equal(exitCode == 0 ? 640 : null, picture?.Width);
        File.Delete(file);
    }

    [Fact]
    public void A_log_begins_with_the_games_version_and_keeps_lines_written_in_parallel()
    {
        var folder = Directory.CreateTempSubdirectory("vellow").FullName;
        var log = new Log(folder) { RendererName = "a card" };
        Parallel.For(0, 20, number => log.Write($"{number}"));
        var lines = File.ReadAllLines(Path.Combine(folder, "log.txt"));
        // Twenty parallel lines and the heading.
        Assert.Equal(21, lines.Length);
        Assert.Contains($"Vellow Mere {GameManager.Version}", lines[0]);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_second_game_on_the_same_save_folder_alerts_the_first()
    {
        var folder = Directory.CreateTempSubdirectory("vellow").FullName;
        Assert.False(SingleInstance.ShowRunningGame(folder));
        using (var first = SingleInstance.TryAcquire(folder)!)
        {
            for (var i = 0; i < 200; i++)
            {
                Assert.Null(SingleInstance.TryAcquire(folder));
                Assert.True(SingleInstance.ShowRunningGame(folder));
                // The request is taken in each round, so the next round has to deliver a new one.
                Assert.True(SpinWait.SpinUntil(first.TakeShowRequest, 10_000));
            }
        }
        // Disposing of the first game frees the folder, and this second lock is released before
        // the folder is deleted.
        SingleInstance.TryAcquire(folder)!.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
