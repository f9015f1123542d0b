using System.Diagnostics;
using SkiaSharp;
using VellowMere.Desktop;

namespace VellowMere;

/// <summary>Letters, pictures and frames, as the program makes them.</summary>
public class DesktopTests
{
    readonly Letters letters = new();
    readonly World world;

    public DesktopTests() => world = new(5) { TextMeasurer = letters };

    float Width(string text) => new Label(text, 1).TextSize.X;

    [Fact]
    public void Look_rules_take_no_room_and_blanks_do()
    {
        Assert.Equal(Width("a name"), Width("<color=red>a name</color>"), 4);
        Assert.Equal(Width("name") * 1.5f, Width("<size=150>name</size>"), 4);
        Assert.True(Width("name  ") > Width("name ") && Width("name ") > Width("name"));
        Assert.Equal(Width("longer"), Width("a\nlonger\nb"), 4);
    }

    [Fact]
    public void A_letter_that_no_font_has_is_told_once()
    {
        Width("\U0010FFFD");
        Width("\U0010FFFE\U0010FFFD");
        Assert.Single(world.Errors);
    }

    /// <summary>A Korean system calls its fonts by their Korean names.</summary>
    [Fact]
    public void Korean_letters_are_the_same_whatever_the_system_speaks()
    {
        var pictures = new[] { "C.UTF-8", "ko_KR.UTF-8" }.Select(language =>
        {
            var picture = Path.GetTempFileName();
            var start = new ProcessStartInfo("dotnet", [typeof(Letters).Assembly.Location, "look", "letters", "--language", "KOR", "--at", "0.1", "--out", picture])
            {
                Environment = { ["LC_ALL"] = language }, RedirectStandardOutput = true,
            };
            using (var look = Process.Start(start)!) look.WaitForExit();
            var drawn = File.ReadAllBytes(picture);
            File.Delete(picture);
            return drawn;
        }).ToArray();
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
        var longest = Markup.StripTags(text).Split(' ').Max(Width) * 1.2f;
        var wrapped = new Label(text, 1) { WrapWidth = 6 }.TextSize;
        Assert.InRange(wrapped.X, 0, MathF.Max(6.01f, longest));
        Assert.True(wrapped.Y >= 2 * 1.2f);
    }

    [Theory]
    [InlineData(60, 0.004)]
    [InlineData(144, 0.002)]
    [InlineData(59.94, 0.004)]
    public void An_uneven_clock_gives_even_frames_and_loses_no_time(double hertz, double jitter)
    {
        var (clock, dice, beat) = (new FrameClock(), new Random(1), 1 / 60.0);
        if (hertz > 100) beat = 1 / 144.0;
        double real = 0, shown = 0, last = 0;
        var uneven = 0;
        for (var i = 1; i <= 6000; i++)
        {
            var now = i / hertz + dice.NextDouble() * jitter;
            var frame = clock.Even(now - last, beat);
            last = real = now;
            shown += frame;
            if (Math.Abs(frame - beat) > 1e-9) uneven++;
        }
        Assert.InRange(uneven, 0, 7);
        Assert.InRange(real - shown, -beat, beat);
    }

    [Fact]
    public void Time_never_runs_back()
    {
        var clock = new FrameClock();
        Assert.All((double[])[0.3, 0, 0.1, 1.9, 1.2], passed => Assert.True(clock.Even(passed, 1) >= 0));
    }

    [Fact]
    public void However_near_one_comes_edges_stay_clean()
    {
        world.LoadScene(new Node { Children = { new Sprite("title-word-vellow", 14, 5.9f) { UniformScale = 200, Position = new(-372, 0, 0) } } });
        using var bitmap = new SKBitmap(320, 180);
        using var canvas = new SKCanvas(bitmap);
        new Painter(new Pictures(Assets.Folder("pictures"), _ => { }), letters).Paint(canvas, new(320, 180), world);
        Assert.InRange(bitmap.Pixels.Distinct().Count(), 2, 200);           // a blurred edge has many more shades
    }

    [Fact]
    public void A_battle_is_the_same_at_any_frame_rate_and_whether_it_is_seen_or_not()
    {
        string Play(double hertz, bool look)
        {
            var battle = new World(5) { TextMeasurer = letters };
            var painter = new Painter(new Pictures(Assets.Folder("pictures"), _ => { }), letters);
            using var surface = SKSurface.Create(new SKImageInfo(320, 180));
            (Game.ProSv.SelectedPort, Game.ProSv.PortNameLvl) = (PortraitId.Knight, [0, 0, 12]);
            BattleScene.Load();
            var keys = new Random(3);
            for (var next = 25; next < 1500; next += 25)
            {
                while (battle.StepCount < next)
                {
                    battle.Advance(Math.Min(1 / hertz, (next - battle.StepCount - battle.InterpolationFactor) * World.StepTime + 1e-6));
                    if (look && battle.FrameCount % 10 == 0) painter.Paint(surface.Canvas, new(320, 180), battle);
                }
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
    public void Look_says_what_it_does_not_understand(int code, params string[] words)
    {
        var file = Path.GetTempFileName();
        var named = words.TakeWhile(w => !w.StartsWith("--")).Count();
        Assert.Equal(code, Look.Run([.. words[..named], "--out", file, .. words[named..]]));
        using var picture = SKBitmap.Decode(file);
        Assert.Equal(code == 0 ? 640 : null, picture?.Width);
        File.Delete(file);
    }

    [Fact]
    public void A_log_says_first_which_game_it_is_from()
    {
        var folder = Directory.CreateTempSubdirectory("vellow").FullName;
        var log = new Log(folder) { Renderer = "a card" };
        Parallel.For(0, 20, number => log.Write($"{number}"));
        var lines = File.ReadAllLines(Path.Combine(folder, "log.txt"));
        Assert.Equal(21, lines.Length);
        Assert.Contains($"Vellow Mere {GameManager.Version}", lines[0]);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Only_one_game_has_a_folder_and_hears_who_knocks()
    {
        var folder = Directory.CreateTempSubdirectory("vellow").FullName;
        Assert.False(OnlyGame.Knock(folder));
        using (var first = OnlyGame.On(folder)!)
        {
            for (var i = 0; i < 200; i++)
            {
                Assert.Null(OnlyGame.On(folder));
                Assert.True(OnlyGame.Knock(folder));
                Assert.True(SpinWait.SpinUntil(first.WasKnocked, 10_000));
            }
        }
        OnlyGame.On(folder)!.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
