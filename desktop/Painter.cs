/*
 * Paints a frame from the sorted items of a DrawList. Paint stores the view, collects the items,
 * skips those hidden behind an opaque picture, requests the images of the rest, and then draws
 * from back to front before adding a border. The view matrix, the scale, the draw list and one
 * SKPaint are shared by the drawing methods, so they work only within Paint. Particles must be
 * simulated also in frames or places where nothing of them is seen, which SimulateParticles and
 * the loop over hidden items do.
 */
using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Draws a world on a canvas. Other files draw its labels, particles and sprites.</summary>
sealed partial class Painter(PictureCache pictures, Typesetter typesetter)
{
    static readonly SKSamplingOptions linearSampling = new(SKFilterMode.Linear), nearestSampling = new(SKFilterMode.Nearest);
    static readonly SKColor backgroundColour = ToSKColor(ToClampedVector(Palette.Ink));

    readonly DrawList drawList = new();
    /// <summary>
    /// Whoever changes the style or colour filter must put it back; colour and blend mode are set
    /// before use.
    /// </summary>
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly SKPathBuilder pathBuilder = new();
    SKMatrix viewMatrix;
    float pixelsPerUnit;

    /// <summary>Lets Skia use the newer instructions of the processor, which makes it twice as fast.</summary>
    static Painter() => SKGraphics.Init();

    /// <summary>Moves the particles in a frame that is not drawn.</summary>
    public void SimulateParticles(World world)
    {
        drawList.Collect(world);
        foreach (var item in drawList.Items) (item.Drawable as ParticleEmitter)?.Simulate();
    }

    public void Paint(SKCanvas canvas, ViewTransform view, World world)
    {
        // Comes before anything that asks for images, because their sizes and ages are counted
        // from this frame.
        pictures.BeginFrame(pixelsPerUnit = view.PixelsPerUnit);
        viewMatrix = view.Matrix;
        canvas.Clear(backgroundColour);
        canvas.Save();
        canvas.ClipRect(view.ViewportBounds);
        drawList.Collect(world, pixelsPerUnit);
        var items = drawList.Items;
        var firstVisible = FindFirstVisibleItem(items, view.ViewportBounds);
        // Hidden emitters move on, or their particles would be found standing still when they
        // reappear.
        foreach (var item in items[..firstVisible]) (item.Drawable as ParticleEmitter)?.Simulate();
        items = items[firstVisible..];
        // Requests all images before the first is drawn: they are made in parallel, while GetImage
        // below may wait for one.
        foreach (var item in items)
            if (item.Drawable is Sprite sprite && FindImageSize(sprite, item.Matrix, item.IsStill) is (var picture, var width, var height))
                pictures.RequestImage(picture, width, height);
        var clip = -1;
        // The outer Save keeps the viewport clip, this one the mask of the current items.
        canvas.Save();
        foreach (var item in items)
        {
            // A clip can only be narrowed, so a new mask starts again from the viewport.
            // Neighbouring items with the same mask share it.
            if (item.ClipIndex != clip)
            {
                canvas.Restore();
                canvas.Save();
                ApplyClip(canvas, clip = item.ClipIndex);
            }
            // Set for each item, after the clip, since both ApplyClip and the Paint methods leave
            // another matrix behind.
            canvas.SetMatrix(viewMatrix.PreConcat(ToSKMatrix(item.Matrix)));
            paint.BlendMode = item.Drawable.IsAdditive ? SKBlendMode.Screen : SKBlendMode.SrcOver;
            switch (item.Drawable)
            {
                case Sprite s: Paint(canvas, s, item.Matrix, item.IsStill); break;
                case Label l: Paint(canvas, l); break;
                case ParticleEmitter p: Paint(canvas, p); break;
                case Ribbon r: Paint(canvas, r); break;
            }
        }
        canvas.Restore();
        canvas.Restore();
        PaintBorder(canvas, view.ViewportBounds);
    }

    /// <summary>Returns the index of the frontmost picture that hides everything behind it, or 0.</summary>
    int FindFirstVisibleItem(ReadOnlySpan<DrawList.Item> items, SKRect viewport)
    {
        // Stops before 0, which is the answer anyway if nothing covers the viewport.
        for (var i = items.Length - 1; i > 0; i--)
            if (CoversViewport(items[i], viewport)) return i;
        return 0;
    }

    /// <summary>Whether an item is an opaque picture that fills the whole viewport.</summary>
    bool CoversViewport(DrawList.Item item, SKRect viewport)
    {
        if (item.Drawable is not Sprite { Alpha: >= 1, IsAdditive: false, NineSliceBorder: 0 } sprite) return false;
        // A mask or a rotation could leave corners of the viewport open.
        if (item is not { ClipIndex: < 0, Matrix: { M12: 0, M21: 0 } matrix }) return false;
        // Includes the flip of y that Paint makes for sprites, as GetBounds expects it.
        var toScreen = viewMatrix.PreConcat(ToSKMatrix(matrix)).PreConcat(SKMatrix.CreateScale(1, -1));
        // A hundredth of a pixel makes up for rounding where the edges coincide.
        var area = SKRect.Inflate(toScreen.MapRect(GetBounds(sprite)), 0.01f, 0.01f);
        return area.Contains(viewport) && IsOpaque(sprite, matrix, item.IsStill);
    }

    /// <summary>
    /// PictureCache marks an image as Opaque if every pixel has full alpha. A picture drawn as
    /// vector has no image to judge by and counts as not opaque.
    /// </summary>
    bool IsOpaque(Sprite sprite, Matrix3x2 matrix, bool isStill) =>
        sprite.Picture == ""
        || FindImageSize(sprite, matrix, isStill) is (var picture, var width, var height)
        && pictures.GetImage(picture, width, height).Image.AlphaType == SKAlphaType.Opaque;

    void PaintBorder(SKCanvas canvas, SKRect viewport)
    {
        canvas.ResetMatrix();
        // The last item may have been additive.
        paint.BlendMode = SKBlendMode.SrcOver;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = pixelsPerUnit * 0.08f;
        (SKColor, float)[] lines = [(new(0xbb, 0x8b, 0x36), 0.04f), (new(0x77, 0x51, 0x1f), 0.12f), (new(0x3d, 0x26, 0x11), 0.2f)];
        foreach (var (colour, distance) in lines)
        {
            paint.Color = colour;
            canvas.DrawRect(SKRect.Inflate(viewport, distance * pixelsPerUnit, distance * pixelsPerUnit), paint);
        }
        paint.Style = SKPaintStyle.Fill;
    }

    void ApplyClip(SKCanvas canvas, int clipIndex)
    {
        if (clipIndex < 0) return;
        var c = drawList.Clips[clipIndex];
        // Parents come first, each narrowing the clip, until an index below 0 ends the chain.
        ApplyClip(canvas, c.ParentIndex);
        canvas.SetMatrix(viewMatrix.PreConcat(ToSKMatrix(c.Matrix)));
        canvas.ClipRect(SKRect.Create(-c.Mask.Width / 2, -c.Mask.Height / 2, c.Mask.Width, c.Mask.Height), SKClipOperation.Intersect, true);
    }

    /// <summary>
    /// Goes along the left edge, across to the end of the right one and back. Each edge needs at
    /// least one point.
    /// </summary>
    void Paint(SKCanvas canvas, Ribbon ribbon)
    {
        pathBuilder.MoveTo(ribbon.LeftEdge[0].X, ribbon.LeftEdge[0].Y);
        AddCurve(ribbon.LeftEdge, 0, 1);
        pathBuilder.LineTo(ribbon.RightEdge[^1].X, ribbon.RightEdge[^1].Y);
        AddCurve(ribbon.RightEdge, ribbon.RightEdge.Length - 1, -1);
        pathBuilder.Close();
        // Takes the path out of the builder, which is then empty for the next ribbon.
        using var outline = pathBuilder.Detach();
        paint.Color = ToSKColor(ToClampedVector(ribbon.Tint));
        canvas.DrawPath(outline, paint);
    }

    /// <summary>Continues the path as a smooth curve through the points after `start`: forwards (`step` 1) or backwards (-1).</summary>
    void AddCurve(Vector2[] points, int start, int step)
    {
        // Beyond the ends the last point is repeated, so the first and last pieces need no special
        // case.
        Vector2 At(int i) => points[Math.Clamp(i, 0, points.Length - 1)];
        for (var i = start; i + step >= 0 && i + step < points.Length; i += step)
        {
            var (a, b) = (At(i), At(i + step));
            // The direction at a point is that between its neighbours. For x of 0, 6, 12 and 18,
            // the piece from 6 to 12 gets controls at 8 and 10, which is a straight line.
            var (control1, control2) = (a + (b - At(i - step)) / 6, b - (At(i + 2 * step) - a) / 6);
            pathBuilder.CubicTo(control1.X, control1.Y, control2.X, control2.Y, b.X, b.Y);
        }
    }

    static Vector4 ToClampedVector(Colour colour) => Vector4.Clamp(new(colour.R, colour.G, colour.B, colour.A), Vector4.Zero, Vector4.One);
    static SKColor ToSKColor(Vector4 c)
    {
        // Adding a half makes the casts round: 0.5 gives 128. Values must lie between 0 and 1 to
        // fit a byte.
        c = c * 255 + new Vector4(0.5f);
        return new((byte)c.X, (byte)c.Y, (byte)c.Z, (byte)c.W);
    }
    /// <summary>
    /// Matrix3x2 multiplies row vectors and SKMatrix column vectors, so M12 and M21 change places.
    /// </summary>
    static SKMatrix ToSKMatrix(Matrix3x2 matrix) => new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);
}
