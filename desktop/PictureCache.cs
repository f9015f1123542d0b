using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace VellowMere.Desktop;

/// <summary>Loads the vector graphics of assets/pictures, and caches images of them in the sizes that are drawn.</summary>
sealed class PictureCache(string folder, Action<string> report)
{
    const int MaxImageSide = 3000;
    /// <summary>Frames for which the window must keep a new size before all images are drawn anew. Also the interval of <see cref="EvictOldImages"/>.</summary>
    const int ResizeDelayFrames = 10;
    /// <summary>Frames for which a picture must keep a new size before an image is drawn for it.</summary>
    const int DrawDelayFrames = 5;
    /// <summary>Frames for which a full cache keeps unused images.</summary>
    const int EvictionDelayFrames = 30;
    const long MaxCacheBytes = 32 << 20;
    const float PreviewScale = 1 / 8f;

    public sealed record VectorPicture(string Name, SKPicture Vector, float Width, float Height)
    {
        /// <summary>A small image, shown until a sharp one is drawn.</summary>
        public RasterPicture? Preview { get; set; }
    }

    /// <summary>A picture in pixels. `Image` holds only the part within `Bounds`: the rest is transparent.</summary>
    public sealed record RasterPicture(SKImage Image, SKRectI Bounds, int Width, int Height);

    sealed class CachedImage
    {
        /// <summary>The first and the last frame in which the image was needed without a break.</summary>
        public long FirstUsedFrame, LastUsedFrame;
        public Task<RasterPicture>? Image;
        public bool IsDrawn => Image?.IsCompleted == true;
        public long ByteCount => IsDrawn ? Image!.Result.Image.Info.BytesSize64 : 0;
    }

    readonly ConcurrentDictionary<string, Lazy<VectorPicture?>> vectorPictures = [];
    readonly Dictionary<(string Name, int WidthStep, int HeightStep), CachedImage> images = [];
    /// <summary>Uses half of the processor cores. The others draw the frames meanwhile.</summary>
    readonly TaskFactory drawingTasks = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler);
    float pixelsPerUnit, requestedPixelsPerUnit;
    long frameNumber, requestedSinceFrame;

    /// <summary>Linux would keep the memory of disposed images, about 100 MB, unless large blocks are allocated separately.</summary>
    static unsafe PictureCache()
    {
        const int mmapThreshold = -3;
        if (NativeLibrary.TryLoad("libc.so.6", out var libc) && NativeLibrary.TryGetExport(libc, "mallopt", out var mallopt))
            _ = ((delegate* unmanaged[Cdecl]<int, int, int>)mallopt)(mmapThreshold, 128 << 10);
    }

    /// <summary>Must be called before each frame. Soon after the window has changed its size, all images are drawn anew.</summary>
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

    /// <summary>Removes the images unused for longest, if the cache is too large.</summary>
    void EvictOldImages()
    {
        var remainingBytes = MaxCacheBytes;
        RemoveImages(images
            .OrderByDescending(i => i.Value.LastUsedFrame)
            .Where(i => (remainingBytes -= i.Value.ByteCount) < 0 && i.Value.LastUsedFrame < frameNumber - EvictionDelayFrames)
            .Select(i => i.Key));
    }

    public void RemoveImages() => RemoveImages(images.Keys);

    void RemoveImages(IEnumerable<(string, int, int)> keys)
    {
        foreach (var key in keys.ToArray())
            if (images.Remove(key, out var cached)) cached.Image?.ContinueWith(image => image.Result.Image.Dispose());
    }

    public IEnumerable<string> Names => Directory.EnumerateFiles(folder, "*.svg").Select(f => Path.GetFileNameWithoutExtension(f)).Order();

    /// <summary>Loads all pictures in the background and draws a small preview of each, so that no scene has to wait for them.</summary>
    public Task PreloadAsync() => Task.Run(() =>
    {
        var options = new ParallelOptions { MaxDegreeOfParallelism = 2 };
        Parallel.ForEach(Names, options, name => Find(name));
        Parallel.ForEach(Names, options, name =>
        {
            if (Find(name) is not { } picture) return;
            var (width, height) = ((int)(picture.Width * PreviewScale), (int)(picture.Height * PreviewScale));
            picture.Preview = Rasterize(picture, Math.Max(1, width), Math.Max(1, height));
        });
    });

    public VectorPicture? Find(string name) => vectorPictures.GetOrAdd(name, n => new(() => Load(n))).Value;

    VectorPicture? Load(string name)
    {
        var file = Path.Combine(folder, name + ".svg");
        if (!File.Exists(file)) { report($"There is no picture \"{name}\" in assets/pictures."); return null; }
        try
        {
            if (new SKSvg().Load(file) is { } vector) return new(name, vector, vector.CullRect.Width, vector.CullRect.Height);
        }
        catch (XmlException) { }
        report($"Picture \"{name}\" cannot be read.");
        return null;
    }

    /// <summary>Returns an image of about this size in pixels. Until that is drawn, returns another size or a small preview, or waits if there is no preview.</summary>
    public RasterPicture GetImage(VectorPicture picture, float width, float height)
    {
        var image = RequestImage(picture, width, height);
        if (image?.IsCompleted == true || picture.Preview is not { } preview) return image!.Result;
        return FindLargestImage(picture) ?? preview;
    }

    /// <summary>Draws an image of about this size (in pixels) in the background. Returns null while the size keeps changing, if another image can be shown.</summary>
    public Task<RasterPicture>? RequestImage(VectorPicture picture, float width, float height)
    {
        var key = (picture.Name, GetSizeStep(width / picture.Width), GetSizeStep(height / picture.Height));
        if (!images.TryGetValue(key, out var cached)) images[key] = cached = new();
        if (cached.LastUsedFrame < frameNumber - 1) cached.FirstUsedFrame = frameNumber;
        cached.LastUsedFrame = frameNumber;
        if (cached.Image == null
            && (frameNumber - cached.FirstUsedFrame >= DrawDelayFrames || picture.Preview == null || FindLargestImage(picture) == null))
        {
            var (w, h) = (GetSideLength(picture.Width, key.Item2), GetSideLength(picture.Height, key.Item3));
            cached.Image = drawingTasks.StartNew(() => Rasterize(picture, w, h));
        }
        return cached.Image;
    }

    RasterPicture? FindLargestImage(VectorPicture picture) =>
        images.Where(i => i.Key.Name == picture.Name && i.Value.IsDrawn).Select(i => i.Value.Image!.Result).MaxBy(i => i.Width);

    static RasterPicture Rasterize(VectorPicture picture, int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Scale(width / picture.Width, height / picture.Height);
        surface.Canvas.DrawPicture(picture.Vector);
        using var pixels = surface.PeekPixels();
        if (IsOpaque(pixels)) return new(SKImage.FromPixelCopy(pixels.WithAlphaType(SKAlphaType.Opaque)), pixels.Rect, width, height);
        var bounds = FindVisibleBounds(pixels);
        return new(bounds == pixels.Rect ? surface.Snapshot() : surface.Snapshot(bounds), bounds, width, height);
    }

    static bool IsOpaque(SKPixmap pixels) => !MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan()).ContainsAnyInRange(0u, 0xFEFFFFFF);

    /// <summary>Returns the part that is not transparent, with a border of one pixel that keeps its edges smooth.</summary>
    static SKRectI FindVisibleBounds(SKPixmap pixels)
    {
        var all = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        var visible = new SKRectI(pixels.Width, pixels.Height, 0, 0);
        for (var y = 0; y < pixels.Height; y++)
        {
            var row = all.Slice(y * pixels.RowBytes / 4, pixels.Width);
            if (row.IndexOfAnyExcept(0u) is var first and >= 0)
                visible.Union(new(first - 1, y - 1, row.LastIndexOfAnyExcept(0u) + 2, y + 2));
        }
        if (visible.Width < 0) return new(0, 0, 1, 1);          // nothing is visible
        visible.Intersect(pixels.Rect);
        return visible;
    }

    public SKBitmap CreateIcon()
    {
        var bitmap = new SKBitmap(new SKImageInfo(128, 128, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        var icon = Find("icon")!;
        canvas.Scale(128 / icon.Width);
        canvas.DrawPicture(icon.Vector);
        return bitmap;
    }

    /// <summary>Returns the number of the cached size for a scale (1: as in the file). Each size is 1.4 times the one before.</summary>
    int GetSizeStep(float scale) => (int)MathF.Ceiling(2 * MathF.Log2(Math.Max(scale, 0.001f) * 64 / pixelsPerUnit) - 0.1f);
    int GetSideLength(float length, int sizeStep) =>
        Math.Clamp((int)MathF.Round(length * pixelsPerUnit / 64 * MathF.Pow(2, sizeStep / 2f)), 1, MaxImageSide);
}
