using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace VellowMere.Desktop;

/// <summary>The pictures of assets/pictures, each kept as an image in the sizes in which it is drawn.</summary>
sealed class Pictures(string folder, Action<string> report)
{
    const int MaxImageSide = 3000;
    /// <summary>So many frames must a new size last, of the window or of a picture, before it counts; and so long does an image stay that is not seen, where room is short.</summary>
    const int ResizeDelayFrames = 10, DrawDelayFrames = 5, EvictionDelayFrames = 30;
    const long MaxCacheBytes = 32 << 20;
    /// <summary>How fine a sketch is, as part of the file's own dots.</summary>
    const float PreviewScale = 1 / 8f;

    public sealed record VectorPicture(string Name, SKPicture Vector, float Width, float Height)
    {
        /// <summary>The whole picture, but coarse.</summary>
        public RasterPicture? Preview { get; set; }
    }

    /// <summary>A picture in dots. Only the part that is not empty is kept: empty dots take as much room, and as long to draw, as others.</summary>
    public sealed record RasterPicture(SKImage Image, SKRectI Bounds, int Width, int Height);

    sealed class CachedImage
    {
        /// <summary>The first frame and the last that it was asked for in, without a break.</summary>
        public long FirstUsedFrame, LastUsedFrame;
        public Task<RasterPicture>? Image;
        public bool IsDrawn => Image?.IsCompleted == true;
        public long ByteCount => IsDrawn ? Image!.Result.Image.Info.BytesSize64 : 0;
    }

    readonly ConcurrentDictionary<string, Lazy<VectorPicture?>> drawings = [];
    readonly Dictionary<(string Name, int Across, int Up), CachedImage> images = [];
    /// <summary>Half of the processor: the other half is for the pictures that are shown meanwhile.</summary>
    readonly TaskFactory drawingTasks = new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler);
    float pixelsPerUnit, requestedPixelsPerUnit;
    long frameNumber, requestedSinceFrame;

    /// <summary>Linux would keep the room of images that are gone, a hundred megabytes of it, unless it takes each large piece for itself.</summary>
    static unsafe Pictures()
    {
        const int OwnPieceFrom = -3;
        if (NativeLibrary.TryLoad("libc.so.6", out var system) && NativeLibrary.TryGetExport(system, "mallopt", out var set))
            _ = ((delegate* unmanaged[Cdecl]<int, int, int>)set)(OwnPieceFrom, 128 << 10);
    }

    /// <summary>Before each frame: how many dots of the screen one of the game's units takes. Once the window keeps a new size, all images are made anew.</summary>
    public void BeginFrame(float newPixelsPerUnit)
    {
        frameNumber++;
        if (newPixelsPerUnit != requestedPixelsPerUnit) (requestedPixelsPerUnit, requestedSinceFrame) = (newPixelsPerUnit, frameNumber);
        if (pixelsPerUnit == 0 || pixelsPerUnit != requestedPixelsPerUnit && frameNumber - requestedSinceFrame > ResizeDelayFrames)
        {
            RemoveImages(images.Keys);
            pixelsPerUnit = requestedPixelsPerUnit;
        }
        else if (frameNumber % ResizeDelayFrames == 0) EvictOldImages();
    }

    /// <summary>What was seen last has the first right to it.</summary>
    void EvictOldImages()
    {
        var room = MaxCacheBytes;
        RemoveImages(images.OrderByDescending(i => i.Value.LastUsedFrame).Where(i => (room -= i.Value.ByteCount) < 0 && i.Value.LastUsedFrame < frameNumber - EvictionDelayFrames).Select(i => i.Key));
    }

    /// <summary>As if nothing had been seen yet.</summary>
    public void RemoveImages() => RemoveImages(images.Keys);

    void RemoveImages(IEnumerable<(string, int, int)> which)
    {
        foreach (var key in which.ToArray())
            if (images.Remove(key, out var kept)) kept.Image?.ContinueWith(image => image.Result.Image.Dispose());
    }

    public IEnumerable<string> Names => Directory.EnumerateFiles(folder, "*.svg").Select(f => Path.GetFileNameWithoutExtension(f)).Order();

    /// <summary>Reads and sketches all files beside whatever else is going on, so that no scene has to wait for its own.</summary>
    public Task PreloadAsync() => Task.Run(() =>
    {
        var two = new ParallelOptions { MaxDegreeOfParallelism = 2 };
        Parallel.ForEach(Names, two, name => Find(name));
        Parallel.ForEach(Names, two, name =>
        {
            if (Find(name) is { } drawing) drawing.Preview = Rasterize(drawing, Math.Max(1, (int)(drawing.Width * PreviewScale)), Math.Max(1, (int)(drawing.Height * PreviewScale)));
        });
    });

    public VectorPicture? Find(string name) => drawings.GetOrAdd(name, n => new(() => Load(n))).Value;

    VectorPicture? Load(string name)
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
    public RasterPicture GetImage(VectorPicture drawing, float width, float height)
    {
        var image = RequestImage(drawing, width, height);
        return image?.IsCompleted == true || drawing.Preview is not { } sketch ? image!.Result : FindLargestImage(drawing) ?? sketch;
    }

    /// <summary>Has it drawn, side by side with others that a new scene needs. What grows or shrinks has most of its sizes only for a moment: these are not drawn.</summary>
    public Task<RasterPicture>? RequestImage(VectorPicture drawing, float width, float height)
    {
        var key = (drawing.Name, GetSizeStep(width / drawing.Width), GetSizeStep(height / drawing.Height));
        if (!images.TryGetValue(key, out var kept)) images[key] = kept = new();
        if (kept.LastUsedFrame < frameNumber - 1) kept.FirstUsedFrame = frameNumber;
        kept.LastUsedFrame = frameNumber;
        if (kept.Image == null && (frameNumber - kept.FirstUsedFrame >= DrawDelayFrames || drawing.Preview == null || FindLargestImage(drawing) == null))
        {
            var (w, h) = (GetSideLength(drawing.Width, key.Item2), GetSideLength(drawing.Height, key.Item3));
            kept.Image = drawingTasks.StartNew(() => Rasterize(drawing, w, h));
        }
        return kept.Image;
    }

    RasterPicture? FindLargestImage(VectorPicture drawing) => images.Where(i => i.Key.Name == drawing.Name && i.Value.IsDrawn).Select(i => i.Value.Image!.Result).MaxBy(i => i.Width);

    static RasterPicture Rasterize(VectorPicture drawing, int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(width / drawing.Width, height / drawing.Height);
        surface.Canvas.DrawPicture(drawing.Vector);
        using var dots = surface.PeekPixels();
        if (IsOpaque(dots)) return new(SKImage.FromPixelCopy(dots.WithAlphaType(SKAlphaType.Opaque)), dots.Rect, width, height);
        var place = FindVisibleBounds(dots);
        return new(place == dots.Rect ? surface.Snapshot() : surface.Snapshot(place), place, width, height);
    }

    static bool IsOpaque(SKPixmap pixels) => !MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan()).ContainsAnyInRange(0u, 0xFEFFFFFF);

    /// <summary>With a clear rim, where there is one, so that edges stay soft.</summary>
    static SKRectI FindVisibleBounds(SKPixmap pixels)
    {
        var all = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        var inked = new SKRectI(pixels.Width, pixels.Height, 0, 0);
        for (var y = 0; y < pixels.Height; y++)
        {
            var row = all.Slice(y * pixels.RowBytes / 4, pixels.Width);
            if (row.IndexOfAnyExcept(0u) is var first and >= 0) inked.Union(new(first - 1, y - 1, row.LastIndexOfAnyExcept(0u) + 2, y + 2));
        }
        if (inked.Width < 0) return new(0, 0, 1, 1);            // too small for anything to be seen
        inked.Intersect(pixels.Rect);
        return inked;
    }

    /// <summary>The mark of the house, for the window.</summary>
    public SKBitmap CreateIcon()
    {
        var bitmap = new SKBitmap(new SKImageInfo(128, 128, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        var icon = Find("icon")!;
        canvas.Scale(128 / icon.Width);
        canvas.DrawPicture(icon.Vector);
        return bitmap;
    }

    /// <summary>Sizes go in steps of half an octave from the one in which a picture at its natural size fits the dots of the screen.</summary>
    int GetSizeStep(float scale) => (int)MathF.Ceiling(2 * MathF.Log2(Math.Max(scale, 0.001f) * 64 / pixelsPerUnit) - 0.1f);
    int GetSideLength(float length, int sizeStep) => Math.Clamp((int)MathF.Round(length * pixelsPerUnit / 64 * MathF.Pow(2, sizeStep / 2f)), 1, MaxImageSide);
}
