/*
 * Plays a demo scene without a window and saves chosen moments of it as one PNG. Run calls the
 * Draw that reads the arguments, and returns 2 if a UsageException reports a bad one. That Draw
 * takes the options out of a dictionary, sets up the world and its scene, and leaves playing and
 * painting to the other Draw. The latter moves the world on in steps of World.StepTime and feeds
 * it the inputs by time, so both the moments and the inputs must be sorted. The result is 1 if the
 * world has collected errors, otherwise 0.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>The command `./look`: draws a demo scene of <see cref="Previews"/> at given times into a PNG file.</summary>
static class LookCommand
{
    const string Usage = """
        ./look NAME [--portrait chris|old|knight] [--level N] [--language ENG|GER|KOR] [--seed N]
                    [--at SECONDS[,SECONDS...]] [--size 1920x1080] [--out FILE.png]
                    [--every SECONDS [--for SECONDS] [--from SECONDS]]     a strip of moments: twelve, unless --for is given
                    [--sound FILE.wav]                                     records the sound and lists what is played when
                    [--keys "2:Left 2.5:Up"] [--press "3:7.5,6 4:0,0"]     what is pressed at which second; 7.5,6.5 is the middle
                    [--tap SECONDS]                                        presses Enter at this interval, to turn pages; story scenes do so every second, unless --keys or --press is given
        ./look attack gate [...]                                           a special attack, as a strip of moments
        ./look pictures [--only hall]                                      the pictures of assets/pictures
        """;

    /// <summary>
    /// Run catches this type alone; other exceptions pass through it.
    /// </summary>
    sealed class UsageException(string message) : Exception(message);

    public static int Run(string[] arguments)
    {
        try { return Draw(arguments); }
        catch (UsageException e)
        {
            Console.Error.WriteLine(e.Message);
            return 2;
        }
    }

    static int Draw(string[] arguments)
    {
        if (arguments.Length == 0 || arguments[0] is "--help" or "-h")
        {
            Console.WriteLine($"{Usage}\nNames: {string.Join(", ", Previews.All.Keys)}");
            return 0;
        }
        // Names may contain blanks, so all words before the first option count: `attack gate --at
        // 2` asks for "attack gate".
        var request = string.Join(' ', arguments.TakeWhile(w => !w.StartsWith("--")));
        // The beginning of a name is enough, in upper or lower case, and the first match wins.
        // Options without a name match nothing.
        var name = Previews.All.Keys.Append("pictures").FirstOrDefault(n => request != "" && n.StartsWith(request, StringComparison.OrdinalIgnoreCase))
            ?? throw new UsageException($"There is no \"{request}\" to look at. There are: {string.Join(", ", Previews.All.Keys)}, pictures");
        var values = ParseOptions([.. arguments.SkipWhile(w => !w.StartsWith("--"))]);
        // Takes the option out of `values`, because what remains is rejected as unknown further
        // down. A new option must be read before that check.
        string Option(string key, string fallback) => values.Remove(key, out var value) ? value : fallback;

        var defaults = Previews.GetDefaultOptions(name);
        var portraitId = ParseEnum<PortraitId>("--portrait", Option("--portrait", $"{defaults.PortraitId}"));
        var level = (int)ParseNumber("--level", Option("--level", $"{defaults.Level}"));
        // --at is read only without --every, and --for and --from only with it; in the wrong
        // company they are left over and rejected. Moments from --at are sorted, as the world
        // cannot go back in time.
        var moments = values.Remove("--every", out var every)
            ? ParseMomentSeries(ParseNumber("--every", every, 0.02, 3600), Option("--for", ""), Option("--from", "0"))
            : [.. Option("--at", Previews.GetDefaultMoments(name)).Split(',').Select(t => ParseNumber("--at", t, max: 3600)).Order()];
        // More moments get smaller frames: twelve make 4 x 3 frames of 640 x 360, a picture of
        // 2560 x 1080.
        var size = ParseSize(Option("--size", moments.Length switch { 1 => "1920x1080", < 10 => "960x540", _ => "640x360" }));
        // Must run before the next statement, which takes --keys and --press out of `values`.
        var defaultTap = name.StartsWith("scene ") && !values.ContainsKey("--keys") && !values.ContainsKey("--press") ? "1" : "";
        // Draw removes due inputs from the front of this list and so relies on the order. ToList
        // also brings out errors in the lazily parsed values before anything is drawn.
        var inputs = ParseKeys(Option("--keys", ""))
            .Concat(ParsePresses(Option("--press", "")))
            .Concat(CreateTaps(Option("--tap", defaultTap), moments[^1]))
            .OrderBy(i => i.At)
            .ToList();
        var seed = (int)ParseNumber("--seed", Option("--seed", "1"));
        var language = Option("--language", "ENG");
        var filter = Option("--only", "");
        var file = Option("--out", $"out/{name.Replace(' ', '-')}.png");
        var soundFile = Option("--sound", "");
        if (values.Count > 0) throw new UsageException($"Unknown: {string.Join(" ", values.Keys)}");
        if (!Texts.Languages.Contains(language)) throw new UsageException($"--language: \"{language}\" is none of {string.Join(" ", Texts.Languages)}");

        var typesetter = new Typesetter();
        var world = new World(seed) { TextMeasurer = typesetter };
        var languageCode = language switch { Texts.Korean => "ko", Texts.German => "de", _ => "en" };
        world.PersistentScene.Add(new GameManager(new() { LanguageCode = languageCode }));
        world.ErrorReported += Console.Error.WriteLine;
        var recorder = new AudioRecorder();
        if (soundFile != "") world.Audio = recorder;
        var pictures = new PictureCache(Assets.GetFolder("pictures"), line => world.ReportError(line));
        var painter = new Painter(pictures, typesetter);
        if (name == "pictures") world.LoadScene(CreatePictureSheet(pictures, filter));
        else Previews.All[name](new(portraitId, level));

        using var image = Draw(world, painter, moments, inputs, size);
        // A bare file name has an empty folder part, and there is nothing to create.
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
        Console.WriteLine(file);
        if (soundFile != "") recorder.Save(soundFile);
        // The picture is saved even when errors were reported.
        return world.Errors.Count == 0 ? 0 : 1;
    }

    /// <summary>Plays the world and draws it at each of these times, side by side.</summary>
    static SKImage Draw(World world, Painter painter, double[] moments, List<(double At, FrameInput What)> inputs, SKSizeI size)
    {
        // As square a grid as possible: 5 moments give 3 columns and 2 rows.
        var columns = (int)Math.Ceiling(Math.Sqrt(moments.Length));
        var rows = (moments.Length + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(size.Width * columns, size.Height * rows));
        using var frameSurface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        // Counts on across the moments, as the same world plays on from one to the next.
        var frame = 0;
        for (var i = 0; i < moments.Length; i++)
        {
            // The tolerance keeps rounding from adding a step. The first step is taken even for
            // moment 0, so that the world has advanced once before it is painted.
            for (; frame * World.StepTime < moments[i] - 1e-6 || frame == 0; frame++)
            {
                // As the list is sorted, the due inputs are its first ones, and removing that many
                // from the front removes exactly these.
                var dueInputs = inputs.FindAll(x => x.At <= frame * World.StepTime + 1e-6);
                inputs.RemoveRange(0, dueInputs.Count);
                // The world takes one input at a time. Of three that are due, two go in without
                // time passing and the third comes with the step.
                foreach (var input in dueInputs.SkipLast(1)) world.Advance(0, input.What);
                world.Advance(World.StepTime, dueInputs.Count > 0 ? dueInputs[^1].What : default);
                // Painting happens just at the moments, so particles have to be moved on here,
                // step by step.
                painter.SimulateParticles(world);
            }
            painter.Paint(frameSurface.Canvas, new(size.Width, size.Height), world);
            if (moments.Length > 1) DrawTime(frameSurface.Canvas, moments[i]);
            // With 4 columns, moment 5 lands in column 1 of row 1, both counted from 0.
            frameSurface.Draw(surface.Canvas, i % columns * size.Width, i / columns * size.Height, null);
        }
        return surface.Snapshot();
    }

    static Dictionary<string, string> ParseOptions(string[] arguments)
    {
        var values = new Dictionary<string, string>();
        for (var i = 0; i < arguments.Length; i += 2)
        {
            if (!arguments[i].StartsWith("--")) throw new UsageException($"Not understood: {arguments[i]}");
            if (i + 1 == arguments.Length) throw new UsageException($"{arguments[i]} needs a value.");
            // If an option is repeated, its last value counts.
            values[arguments[i]] = arguments[i + 1];
        }
        return values;
    }

    /// <summary>
    /// Numbers need a decimal point whatever the system's language. The range check also refuses
    /// NaN, and its default maximum lets callers cast to int.
    /// </summary>
    static double ParseNumber(string option, string text, double min = 0, double max = int.MaxValue) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var n) && n >= min && n <= max
            ? n : throw new UsageException($"{option}: \"{text}\" is no number from {min} to {max}.");

    static double[] ParseMomentSeries(double interval, string duration, string start)
    {
        // The duration must lie between one interval and a hundred, and within an hour. The small
        // addition rescues quotients like 0.3 / 0.1, which comes out just below 3 and would be cut
        // to 2.
        var moments = duration == "" ? 12 : (int)(ParseNumber("--for", duration, interval, Math.Min(3600, interval * 100)) / interval + 1e-6);
        // The first moment is one interval after the start: --from 2 --every 0.5 gives 2.5, 3, 3.5
        // and so on.
        return [.. Enumerable.Range(1, moments).Select(i => ParseNumber("--from", start, max: 3600) + i * interval)];
    }

    static void DrawTime(SKCanvas canvas, double seconds)
    {
        using var font = new SKFont(SKFontManager.Default.MatchCharacter('0') ?? Fonts.Find("EB Garamond", bold: false), 13);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x0b, 0x08, 0x07) };
        var text = string.Create(CultureInfo.InvariantCulture, $"{seconds:0.##} s");
        // Drops the transform that painting may have left, so that the label is placed in pixels
        // from the top left corner.
        canvas.ResetMatrix();
        canvas.DrawRect(0, 0, font.MeasureText(text) + 8, 18, paint);
        paint.Color = SKColors.White;
        canvas.DrawText(text, 4, 14, SKTextAlign.Left, font, paint);
    }

    /// <summary>
    /// TryParse accepts any number as well, so IsDefined refuses those that stand for no member.
    /// </summary>
    static T ParseEnum<T>(string option, string text) where T : struct, Enum =>
        Enum.TryParse<T>(text, true, out var value) && Enum.IsDefined(value)
            ? value : throw new UsageException($"{option}: \"{text}\" is none of {string.Join(" ", Enum.GetNames<T>())}");

    static SKSizeI ParseSize(string text) =>
        text.Split('x') is [var w, var h]
        && int.TryParse(w, out var width) && width is > 0 and < 10000
        && int.TryParse(h, out var height) && height is > 0 and < 10000
            ? new(width, height) : throw new UsageException($"--size: \"{text}\" is no size like 1920x1080.");

    /// <summary>
    /// Runs when the result is enumerated, so a malformed entry throws there and not at the call.
    /// </summary>
    static IEnumerable<(double At, string What)> ParseTimedValues(string option, string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(t => t.Split(':') is [var at, var what]
            ? (ParseNumber(option, at), what)
            : throw new UsageException($"{option}: \"{t}\" is not SECONDS:WHAT."));

    static IEnumerable<(double At, FrameInput What)> ParseKeys(string text) =>
        ParseTimedValues("--keys", text).Select(k => (k.At, new FrameInput(PressedKeys: [ParseEnum<Key>("--keys", k.What)])));

    static IEnumerable<(double At, FrameInput What)> ParsePresses(string text)
    {
        foreach (var (at, what) in ParseTimedValues("--press", text))
        {
            if (what.Split(',') is not [var first, var second]
                || !float.TryParse(first, CultureInfo.InvariantCulture, out var x)
                || !float.TryParse(second, CultureInfo.InvariantCulture, out var y))
                throw new UsageException($"--press: \"{what}\" is no position like 7.5,6");
            foreach (var input in CreatePress(at, new(x, y))) yield return input;
        }
    }

    /// <summary>
    /// Two inputs 0.1 s apart: "3:7.5,6" presses at 3 s and releases at 3.1 s in the same place.
    /// </summary>
    static (double At, FrameInput What)[] CreatePress(double time, Vector2 position) =>
        [(time, new(position, WasPressed: true)), (time + 0.1, new(position, WasReleased: true))];

    static IEnumerable<(double At, FrameInput What)> CreateTaps(string interval, double end)
    {
        if (interval == "") return [];
        var seconds = ParseNumber("--tap", interval, 0.2, 3600);
        // Ends with the last moment: an interval of 1 and an end of 3.5 give taps at 1, 2 and 3.
        return Enumerable.Range(1, (int)(end / seconds)).Select(i => (i * seconds, new FrameInput(PressedKeys: [Key.Enter])));
    }

    /// <summary>Returns a scene with all pictures whose names contain `filter`.</summary>
    static Node CreatePictureSheet(PictureCache pictures, string filter)
    {
        // An empty filter matches all names; otherwise upper and lower case matter.
        var names = pictures.Names.Where(n => n.Contains(filter)).ToArray();
        if (names.Length == 0) throw new UsageException($"No picture is called \"{filter}\".");
        // Allows for a sheet wider than high: 9 pictures give 4 columns and 3 rows.
        var columns = Math.Max(1, (int)MathF.Ceiling(MathF.Sqrt(names.Length * 16 / 9f)));
        var cell = new Vector2(Viewport.Width / columns, Viewport.Height / ((names.Length + columns - 1) / columns));
        var sheet = Previews.EmptySheet();
        for (var i = 0; i < names.Length; i++)
        {
            var x = cell.X * (i % columns + 0.5f) - Viewport.Width / 2;
            // World y grows upwards, so the row is subtracted to put the first one at the top.
            var y = Viewport.Height / 2 - cell.Y * (i / columns + 0.5f);
            var position = Viewport.Centre + new Vector2(x, y);
            // The cell stays empty, since positions follow from i.
            if (pictures.Find(names[i]) is not { } picture) continue;
            // Keeps the picture's proportions. Raised by 0.06 of the cell's height, it reaches at
            // most 0.34 below the middle, which leaves room for the caption at 0.44.
            var scale = MathF.Min(cell.X * 0.92f / picture.Width, cell.Y * 0.8f / picture.Height);
            sheet.Add(new Sprite(names[i], picture.Width * scale, picture.Height * scale) { Position = position + new Vector2(0, cell.Y * 0.06f) });
            var caption = sheet.Add(new Label(names[i]) { Position = position - new Vector2(0, cell.Y * 0.44f) });
            caption.ShrinkToFit(MathF.Min(0.4f, cell.Y * 0.12f), cell.X * 0.95f);
        }
        return sheet;
    }
}
