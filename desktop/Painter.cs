using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Draws a world on any canvas: the window's, or one in memory.</summary>
sealed partial class Painter(Pictures pictures, Letters letters)
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear), dotByDot = new(SKFilterMode.Nearest);
    static readonly SKColor ink = Dots(Clamped(Palette.Ink));

    readonly DrawList picture = new();
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly SKPathBuilder path = new();
    SKMatrix view;
    float unit;

    /// <summary>Skia uses the newer commands of a processor, and is twice as fast by them, only if it is told to look for them.</summary>
    static Painter() => SKGraphics.Init();

    /// <summary>Lets the particles fly on without a picture, so that the next one finds them where they would be.</summary>
    public void Follow(World world)
    {
        picture.Collect(world);
        foreach (var item in picture.Items) (item.Drawable as ParticleEmitter)?.Simulate();
    }

    public void Paint(SKCanvas canvas, View of, World world)
    {
        pictures.Begin(unit = of.Unit);
        view = of.Matrix;
        canvas.Clear(ink);
        canvas.Save();
        canvas.ClipRect(of.Frame);
        picture.Collect(world, unit);
        var items = picture.Items;
        var back = Back(items, of.Frame);
        foreach (var item in items[..back]) (item.Drawable as ParticleEmitter)?.Simulate();
        items = items[back..];
        foreach (var item in items)
            if (item.Drawable is Sprite sprite && Size(sprite, item.Matrix, item.IsStill) is (var drawing, var width, var height)) pictures.Ask(drawing, width, height);
        var clip = -1;
        canvas.Save();
        foreach (var item in items)
        {
            if (item.ClipIndex != clip)
            {
                canvas.Restore();
                canvas.Save();
                Narrow(canvas, clip = item.ClipIndex);
            }
            canvas.SetMatrix(view.PreConcat(Matrix(item.Matrix)));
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
        Gild(canvas, of.Frame);
    }

    /// <summary>The first thing to draw: nothing is seen of what is behind a picture that fills the view.</summary>
    int Back(ReadOnlySpan<DrawList.Item> items, SKRect frame)
    {
        for (var i = items.Length - 1; i > 0; i--)
            if (items[i].Drawable is Sprite { Alpha: >= 1, IsAdditive: false, NineSliceBorder: 0 } sprite && items[i] is { ClipIndex: < 0, Matrix: { M12: 0, M21: 0 } at }
                && SKRect.Inflate(view.PreConcat(Matrix(at)).PreConcat(SKMatrix.CreateScale(1, -1)).MapRect(Place(sprite)), 0.01f, 0.01f).Contains(frame) && IsSolid(sprite, at, items[i].IsStill)) return i;
        return 0;
    }

    bool IsSolid(Sprite sprite, Matrix3x2 at, bool rests) =>
        sprite.Picture == "" || Size(sprite, at, rests) is (var drawing, var width, var height) && pictures.Image(drawing, width, height).Part.AlphaType == SKAlphaType.Opaque;

    /// <summary>Where the window has another shape than the picture, it hangs in a narrow gilt frame.</summary>
    void Gild(SKCanvas canvas, SKRect frame)
    {
        canvas.ResetMatrix();
        paint.BlendMode = SKBlendMode.SrcOver;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = unit * 0.08f;
        foreach (var (gold, away) in ((SKColor, float)[])[(new(0xbb, 0x8b, 0x36), 0.04f), (new(0x77, 0x51, 0x1f), 0.12f), (new(0x3d, 0x26, 0x11), 0.2f)])
        {
            paint.Color = gold;
            canvas.DrawRect(SKRect.Inflate(frame, away * unit, away * unit), paint);
        }
        paint.Style = SKPaintStyle.Fill;
    }

    void Narrow(SKCanvas canvas, int clip)
    {
        if (clip < 0) return;
        var c = picture.Clips[clip];
        Narrow(canvas, c.ParentIndex);
        canvas.SetMatrix(view.PreConcat(Matrix(c.Matrix)));
        canvas.ClipRect(SKRect.Create(-c.Mask.Width / 2, -c.Mask.Height / 2, c.Mask.Width, c.Mask.Height), SKClipOperation.Intersect, true);
    }

    void Paint(SKCanvas canvas, Ribbon ribbon)
    {
        path.MoveTo(ribbon.LeftEdge[0].X, ribbon.LeftEdge[0].Y);
        RunThrough(ribbon.LeftEdge, 0, 1);
        path.LineTo(ribbon.RightEdge[^1].X, ribbon.RightEdge[^1].Y);
        RunThrough(ribbon.RightEdge, ribbon.RightEdge.Length - 1, -1);
        path.Close();
        using var outline = path.Detach();
        paint.Color = Dots(Clamped(ribbon.Tint));
        canvas.DrawPath(outline, paint);
    }

    /// <summary>On through the other points, from the one at which the path is.</summary>
    void RunThrough(Vector2[] points, int from, int step)
    {
        Vector2 At(int i) => points[Math.Clamp(i, 0, points.Length - 1)];
        for (var i = from; i + step >= 0 && i + step < points.Length; i += step)
        {
            var (a, b) = (At(i), At(i + step));
            var (leaves, arrives) = (a + (b - At(i - step)) / 6, b - (At(i + 2 * step) - a) / 6);
            path.CubicTo(leaves.X, leaves.Y, arrives.X, arrives.Y, b.X, b.Y);
        }
    }

    static Vector4 Clamped(Colour c) => Vector4.Clamp(new(c.R, c.G, c.B, c.A), Vector4.Zero, Vector4.One);
    static SKColor Dots(Vector4 c)
    {
        c = c * 255 + new Vector4(0.5f);
        return new((byte)c.X, (byte)c.Y, (byte)c.Z, (byte)c.W);
    }
    static SKMatrix Matrix(Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
