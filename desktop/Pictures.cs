using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace VellowMere.Desktop;

/// <summary>The pictures of assets/pictures, each kept as an image in the sizes in which it is drawn.</summary>
sealed class Pictures(string folder, Action<string> report)
{
    const int LargestSide = 3000;
    /// <summary>So many frames must a new size last, of the window or of a picture, before it counts; and so long does an image stay that is not seen, where room is short.</summary>
    const int Steady = 10, Moment = 5, Recent = 30;
    const long Room = 32 << 20;
    /// <summary>How fine a sketch is, as part of the file's own dots.</summary>
    const float Sketchy = 1 / 8f;

    public sealed record Drawing(string Name, SKPicture Lines, float Width, float Height)
    {
        /// <summary>The whole picture, but coarse.</summary>
        public Dots? Sketch { get; set; }
    }

    /// <summary>A picture in dots. Only the part that is not empty is kept: empty dots take as much room, and as long to draw, as others.</summary>
    public sealed record Dots(SKImage Part, SKRectI Place, int Width, int Height);

    sealed class Kept
    {
        /// <summary>The first frame and the last that it was asked for in, without a break.</summary>
        public long Since, Used;
        public Task<Dots>? Image;
        public bool IsDrawn => Image?.IsCompleted == true;
        public long Size => IsDrawn ? Image!.Result.Part.Info.BytesSize64 : 0;
    }

    readonly ConcurrentDictionary<string, Lazy<Drawing?>> drawings = [];
    readonly Dictionary<(string Name, int Across, int Up), Kept> images = [];
    /// <summary>Half of the processor: the other half is for the pictures that are shown meanwhile.</summary>
    readonly TaskFactory drawers = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler);
    float unit, asked;
    long frame, askedSince;

    /// <summary>Linux would keep the room of images that are gone, a hundred megabytes of it, unless it takes each large piece for itself.</summary>
    static unsafe Pictures()
    {
        const int OwnPieceFrom = -3;
        if (NativeLibrary.TryLoad("libc.so.6", out var system) && NativeLibrary.TryGetExport(system, "mallopt", out var set))
            _ = ((delegate* unmanaged[Cdecl]<int, int, int>)set)(OwnPieceFrom, 128 << 10);
    }

    /// <summary>Before each frame: how many dots of the screen one of the game's units takes. Once the window keeps a new size, all images are made anew.</summary>
    public void Begin(float dotsForUnit)
    {
        frame++;
        if (dotsForUnit != asked) (asked, askedSince) = (dotsForUnit, frame);
        if (unit == 0 || unit != asked && frame - askedSince > Steady)
        {
            Forget(images.Keys);
            unit = asked;
        }
        else if (frame % Steady == 0) MakeRoom();
    }

    /// <summary>What was seen last has the first right to it.</summary>
    void MakeRoom()
    {
        var room = Room;
        Forget(images.OrderByDescending(i => i.Value.Used).Where(i => (room -= i.Value.Size) < 0 && i.Value.Used < frame - Recent).Select(i => i.Key));
    }

    /// <summary>As if nothing had been seen yet.</summary>
    public void Forget() => Forget(images.Keys);

    void Forget(IEnumerable<(string, int, int)> which)
    {
        foreach (var key in which.ToArray())
            if (images.Remove(key, out var kept)) kept.Image?.ContinueWith(image => image.Result.Part.Dispose());
    }

    public IEnumerable<string> Names => Directory.EnumerateFiles(folder, "*.svg").Select(f => Path.GetFileNameWithoutExtension(f)).Order();

    /// <summary>Reads and sketches all files beside whatever else is going on, so that no scene has to wait for its own.</summary>
    public Task ReadAhead() => Task.Run(() =>
    {
        var two = new ParallelOptions { MaxDegreeOfParallelism = 2 };
        Parallel.ForEach(Names, two, name => Find(name));
        Parallel.ForEach(Names, two, name =>
        {
            if (Find(name) is { } drawing) drawing.Sketch = Draw(drawing, Math.Max(1, (int)(drawing.Width * Sketchy)), Math.Max(1, (int)(drawing.Height * Sketchy)));
        });
    });

    public Drawing? Find(string name) => drawings.GetOrAdd(name, n => new(() => Read(n))).Value;

    Drawing? Read(string name)
    {
        var file = Path.Combine(folder, name + ".svg");
        if (!File.Exists(file)) { report($"There is no picture \"{name}\" in assets/pictures."); return null; }
        try
        {
            if (new SKSvg().Load(file) is { } lines) return new(name, lines, lines.CullRect.Width, lines.CullRect.Height);
        }
        catch (XmlException) { }
        report($"Picture \"{name}\" cannot be read.");
        return null;
    }

    /// <summary>The picture in at least the given size in dots, and less than half as large again. Until that is drawn, another size or the sketch stands in for it.</summary>
    public Dots Image(Drawing drawing, float width, float height)
    {
        var image = Ask(drawing, width, height);
        return image?.IsCompleted == true || drawing.Sketch is not { } sketch ? image!.Result : Largest(drawing) ?? sketch;
    }

    /// <summary>Has it drawn, side by side with others that a new scene needs. What grows or shrinks has most of its sizes only for a moment: these are not drawn.</summary>
    public Task<Dots>? Ask(Drawing drawing, float width, float height)
    {
        var key = (drawing.Name, Step(width / drawing.Width), Step(height / drawing.Height));
        if (!images.TryGetValue(key, out var kept)) images[key] = kept = new();
        if (kept.Used < frame - 1) kept.Since = frame;
        kept.Used = frame;
        if (kept.Image == null && (frame - kept.Since >= Moment || drawing.Sketch == null || Largest(drawing) == null))
        {
            var (w, h) = (Side(drawing.Width, key.Item2), Side(drawing.Height, key.Item3));
            kept.Image = drawers.StartNew(() => Draw(drawing, w, h));
        }
        return kept.Image;
    }

    Dots? Largest(Drawing drawing) => images.Where(i => i.Key.Name == drawing.Name && i.Value.IsDrawn).Select(i => i.Value.Image!.Result).MaxBy(i => i.Width);

    static Dots Draw(Drawing drawing, int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(width / drawing.Width, height / drawing.Height);
        surface.Canvas.DrawPicture(drawing.Lines);
        using var dots = surface.PeekPixels();
        if (IsSolid(dots)) return new(SKImage.FromPixelCopy(dots.WithAlphaType(SKAlphaType.Opaque)), dots.Rect, width, height);
        var place = Inked(dots);
        return new(place == dots.Rect ? surface.Snapshot() : surface.Snapshot(place), place, width, height);
    }

    static bool IsSolid(SKPixmap dots) => !MemoryMarshal.Cast<byte, uint>(dots.GetPixelSpan()).ContainsAnyInRange(0u, 0xFEFFFFFF);

    /// <summary>With a clear rim, where there is one, so that edges stay soft.</summary>
    static SKRectI Inked(SKPixmap dots)
    {
        var all = MemoryMarshal.Cast<byte, uint>(dots.GetPixelSpan());
        var inked = new SKRectI(dots.Width, dots.Height, 0, 0);
        for (var y = 0; y < dots.Height; y++)
        {
            var row = all.Slice(y * dots.RowBytes / 4, dots.Width);
            if (row.IndexOfAnyExcept(0u) is var first and >= 0) inked.Union(new(first - 1, y - 1, row.LastIndexOfAnyExcept(0u) + 2, y + 2));
        }
        if (inked.Width < 0) return new(0, 0, 1, 1);            // too small for anything to be seen
        inked.Intersect(dots.Rect);
        return inked;
    }

    /// <summary>The mark of the house, for the window.</summary>
    public SKBitmap Icon()
    {
        var bitmap = new SKBitmap(new SKImageInfo(128, 128, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        var icon = Find("icon")!;
        canvas.Scale(128 / icon.Width);
        canvas.DrawPicture(icon.Lines);
        return bitmap;
    }

    /// <summary>Sizes go in steps of half an octave from the one in which a picture at its natural size fits the dots of the screen.</summary>
    int Step(float scale) => (int)MathF.Ceiling(2 * MathF.Log2(Math.Max(scale, 0.001f) * 64 / unit) - 0.1f);
    int Side(float length, int step) => Math.Clamp((int)MathF.Round(length * unit / 64 * MathF.Pow(2, step / 2f)), 1, LargestSide);
}
