using System.Numerics;
using SkiaSharp;
using VellowMere.Engine;

namespace VellowMere.Desktop;

/// Draws a world on any canvas: the window's, or one in memory.
sealed class Painter(Pictures pictures, Letters letters)
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear), dotByDot = new(SKFilterMode.Nearest);
    static readonly SKColor ink = Dots(Clamped(Palette.Ink));
    static readonly Colour redOnPaper = Colour.Hex("#97202c");
    /// What flashes turns as white as candlelight, not as paper.
    static readonly Vector4 candlelight = new(1, 0.95f, 0.84f, 1);
    /// So that one still sees what it is.
    const float MostFlash = 0.75f;

    readonly Picture picture = new();
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly SKPathBuilder path = new();
    readonly Dictionary<int, SKColorFilter> filters = [];
    readonly Crowd?[] crowds = new Crowd?[32];
    readonly Pictures.Dots softDot = SoftDot();
    SKMatrix view;
    float unit;

    /// Skia uses the newer commands of a processor, and is twice as fast by them, only if it is told to look for them.
    static Painter() => SKGraphics.Init();

    /// Lets the particles fly on without a picture, so that the next one finds them where they would be.
    public void Follow(World world)
    {
        picture.Take(world);
        foreach (var item in picture.Items) (item.What as Particles)?.Fly();
    }

    public void Paint(SKCanvas canvas, View of, World world)
    {
        pictures.Begin(unit = of.Unit);
        view = of.Matrix;
        canvas.Clear(ink);
        canvas.Save();
        canvas.ClipRect(of.Frame);
        picture.Take(world, unit);
        var items = picture.Items;
        var back = Back(items, of.Frame);
        foreach (var item in items[..back]) (item.What as Particles)?.Fly();
        items = items[back..];
        foreach (var item in items)
            if (item.What is Sprite sprite && Size(sprite, item.At, item.Rests) is (var drawing, var width, var height)) pictures.Ask(drawing, width, height);
        var clip = -1;
        canvas.Save();
        foreach (var item in items)
        {
            if (item.Clip != clip)
            {
                canvas.Restore();
                canvas.Save();
                Narrow(canvas, clip = item.Clip);
            }
            canvas.SetMatrix(view.PreConcat(Matrix(item.At)));
            paint.BlendMode = item.What.Glows ? SKBlendMode.Screen : SKBlendMode.SrcOver;
            switch (item.What)
            {
                case Sprite s: Paint(canvas, s, item.At, item.Rests); break;
                case Label l: Paint(canvas, l); break;
                case Particles p: Paint(canvas, p); break;
                case Ribbon r: Paint(canvas, r); break;
            }
        }
        canvas.Restore();
        canvas.Restore();
        Gild(canvas, of.Frame);
    }

    /// The first thing to draw: nothing is seen of what is behind a picture that fills the view.
    int Back(ReadOnlySpan<Picture.Item> items, SKRect frame)
    {
        for (var i = items.Length - 1; i > 0; i--)
            if (items[i].What is Sprite { Alpha: >= 1, Glows: false, Corners: 0 } sprite && items[i] is { Clip: < 0, At: { M12: 0, M21: 0 } at }
                && SKRect.Inflate(view.PreConcat(Matrix(at)).PreConcat(SKMatrix.CreateScale(1, -1)).MapRect(Place(sprite)), 0.01f, 0.01f).Contains(frame) && IsSolid(sprite, at, items[i].Rests)) return i;
        return 0;
    }

    bool IsSolid(Sprite sprite, Matrix3x2 at, bool rests) =>
        sprite.Picture == "" || Size(sprite, at, rests) is (var drawing, var width, var height) && pictures.Image(drawing, width, height).Part.AlphaType == SKAlphaType.Opaque;

    /// Where it lies in its own units, counted downwards as Skia does.
    static SKRect Place(Sprite s) => SKRect.Create(-s.Pivot.X * s.Width, (s.Pivot.Y - 1) * s.Height, s.Width, s.Height);

    /// Where the window has another shape than the picture, it hangs in a narrow gilt frame.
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
        Narrow(canvas, c.Within);
        canvas.SetMatrix(view.PreConcat(Matrix(c.At)));
        canvas.ClipRect(SKRect.Create(-c.Mask.Width / 2, -c.Mask.Height / 2, c.Mask.Width, c.Mask.Height), SKClipOperation.Intersect, true);
    }

    void Paint(SKCanvas canvas, Sprite sprite, Matrix3x2 at, bool rests)
    {
        canvas.Scale(1, -1);
        var place = Place(sprite);
        if (sprite.Picture == "")
        {
            paint.Color = Dots(Vector4.Lerp(Clamped(sprite.Tint), candlelight with { W = sprite.Alpha }, Math.Clamp(sprite.Flash, 0, 1)));
            canvas.DrawRect(place, paint);
            return;
        }
        if (pictures.Find(sprite.Picture) is not { } drawing) return;
        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(Math.Clamp(sprite.Alpha, 0, 1) * 255));
        paint.ColorFilter = Filter(sprite.Tint, sprite.Flash);
        if (Size(sprite, at, rests) is not (_, var width, var height)) PaintLines(canvas, drawing, place, isPlain: sprite.Alpha >= 1 && paint.ColorFilter == null && !sprite.Glows);
        else if (sprite.Corners > 0) PaintInNine(canvas, pictures.Image(drawing, width, height), place, drawing.Width, sprite.Corners);
        else Paint(canvas, pictures.Image(drawing, width, height), place, rests && at is { M12: 0, M21: 0, M11: > 0, M22: > 0 });
        paint.ColorFilter = null;
    }

    void PaintLines(SKCanvas canvas, Pictures.Drawing drawing, SKRect place, bool isPlain)
    {
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / drawing.Width, place.Height / drawing.Height);
        canvas.DrawPicture(drawing.Lines, isPlain ? null : paint);
    }

    void PaintInNine(SKCanvas canvas, Pictures.Dots dots, SKRect place, float fileWidth, float corners)
    {
        var corner = (int)MathF.Round(corners * dots.Width / fileWidth);
        var scale = fileWidth / dots.Width / 128;
        var (left, top, right, bottom) = (dots.Place.Left, dots.Place.Top, dots.Width - dots.Place.Right, dots.Height - dots.Place.Bottom);
        canvas.Scale(scale);
        canvas.DrawImageNinePatch(dots.Part,
            new(corner - left, corner - top, dots.Width - corner - left, dots.Height - corner - top),
            new(place.Left / scale + left, place.Top / scale + top, place.Right / scale - right, place.Bottom / scale - bottom), SKFilterMode.Linear, paint);
    }

    /// Also what is far larger than the view: no image of it would stay sharp. On the move, that is seen later.
    static bool IsFromLines(Sprite sprite, Matrix3x2 at, bool rests) =>
        sprite.FromLines || sprite.Corners == 0 && sprite.Width * new Vector2(at.M11, at.M12).Length() > (rests ? 2 : 6) * Picture.Width;

    /// The sprite's picture and how many dots of the screen it takes; null where it needs no image.
    (Pictures.Drawing, float Width, float Height)? Size(Sprite sprite, Matrix3x2 at, bool rests)
    {
        if (sprite.Picture == "" || IsFromLines(sprite, at, rests) || pictures.Find(sprite.Picture) is not { } drawing) return null;
        var (across, up) = (new Vector2(at.M11, at.M12).Length() * unit, new Vector2(at.M21, at.M22).Length() * unit);
        if (sprite.Corners > 0) return (drawing, drawing.Width * across / 128, drawing.Height * across / 128);     // corners keep the size that they are drawn in
        var (width, height) = (sprite.Width * across, sprite.Height * up);
        var part = rests ? 1 : MathF.Min(1, MathF.Min(Picture.Width * unit / width, Picture.Height * unit / height));       // what flies past, larger than the screen, is not seen sharply
        return (drawing, width * part, height * part);
    }

    /// What stands still and upright in its natural size is copied dot by dot: sharper, and many times faster without a graphics card.
    void Paint(SKCanvas canvas, Pictures.Dots dots, SKRect place, bool stands)
    {
        var at = stands ? SKRectI.Round(canvas.TotalMatrix.MapRect(place)) : default;
        if (Math.Abs(at.Width - dots.Width) <= 1 && Math.Abs(at.Height - dots.Height) <= 1)
        {
            canvas.SetMatrix(SKMatrix.Identity);
            canvas.DrawImage(dots.Part, at.Left + dots.Place.Left, at.Top + dots.Place.Top, dotByDot, paint);
            return;
        }
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / dots.Width, place.Height / dots.Height);
        canvas.DrawImage(dots.Part, dots.Place.Left, dots.Place.Top, smooth, paint);
    }

    void Paint(SKCanvas canvas, Label label)
    {
        if (label.Text == "") return;
        var text = letters.Of(label);
        var left = label.Align switch { Align.Left => 0, Align.Right => -text.Width, _ => -text.Width / 2 };
        canvas.Scale(label.LetterSize, -label.LetterSize);
        canvas.Translate(left, -text.Height * (1 - label.Below));
        var alpha = Dots(Clamped(label.Ink * label.Tint)).Alpha;
        if (label.Outline > 0) PaintOutlined(canvas, label, text, alpha);
        else PaintInk(canvas, label, text, alpha);
    }

    /// Rim and letters fade as one: a rim must not shine through its letters.
    void PaintOutlined(SKCanvas canvas, Label label, Letters.Setting text, byte alpha)
    {
        if (alpha < 255)
        {
            paint.Color = SKColors.White.WithAlpha(alpha);
            canvas.SaveLayer(SKRect.Inflate(SKRect.Create(text.Width, text.Height), 0.5f, 0.5f), paint);
        }
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeJoin = SKStrokeJoin.Round;
        foreach (var piece in text.Pieces)
        {
            if (piece.Word >= label.ShownWords) break;
            paint.StrokeWidth = 2 * label.Outline * Fonts.Face.Em / piece.Size;
            Paint(canvas, piece, ink);
        }
        paint.Style = SKPaintStyle.Fill;
        PaintInk(canvas, label, text, 255);
        if (alpha < 255) canvas.Restore();
    }

    void PaintInk(SKCanvas canvas, Label label, Letters.Setting text, byte alpha)
    {
        var onPaper = label.Ink is { R: < 0.3f, G: < 0.3f, B: < 0.3f };
        foreach (var piece in text.Pieces)
        {
            if (piece.Word >= label.ShownWords) break;
            var colour = piece.Colour is not { } c ? label.Ink : onPaper ? OnPaper(c) : c;
            Paint(canvas, piece, Dots(Clamped(colour * label.Tint)).WithAlpha(alpha));
        }
    }

    /// Among dark words, bright colours are too pale, and white or black ones would not stand out: these become red.
    static Colour OnPaper(Colour c) =>
        c is { G: > 0.9f } or { R: < 0.1f, G: < 0.1f, B: < 0.1f } ? redOnPaper : new(c.R * 0.65f, c.G * 0.65f, c.B * 0.65f);

    void Paint(SKCanvas canvas, Letters.Piece piece, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(piece.X, piece.Y);
        canvas.Scale(piece.Size / Fonts.Face.Em);
        paint.Color = colour;
        canvas.DrawText(piece.Letters, 0, 0, paint);
        canvas.Restore();
    }

    void Paint(SKCanvas canvas, Ribbon ribbon)
    {
        path.MoveTo(ribbon.Left[0].X, ribbon.Left[0].Y);
        RunThrough(ribbon.Left, 0, 1);
        path.LineTo(ribbon.Right[^1].X, ribbon.Right[^1].Y);
        RunThrough(ribbon.Right, ribbon.Right.Length - 1, -1);
        path.Close();
        using var outline = path.Detach();
        paint.Color = Dots(Clamped(ribbon.Tint));
        canvas.DrawPath(outline, paint);
    }

    /// On through the other points, from the one at which the path is.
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

    void Paint(SKCanvas canvas, Particles particles)
    {
        var burst = particles.Burst;
        var specks = particles.Fly();
        if (specks.Length == 0) return;
        canvas.SetMatrix(view.PreConcat(Matrix(picture.Camera)));
        canvas.Scale(1, -1);
        var drawing = burst.Picture == "" ? null : pictures.Find(burst.Picture);
        if (drawing == null && burst.Picture != "") return;
        var dots = drawing == null ? softDot : pictures.Image(drawing, burst.Size.Item1 * unit, burst.Size.Item1 * unit * drawing.Height / drawing.Width);
        var (middleX, middleY) = (dots.Width / 2f - dots.Place.Left, dots.Height / 2f - dots.Place.Top);
        var crowd = crowds[BitOperations.Log2((uint)specks.Length * 2 - 1)] ??= new(BitOperations.RoundUpToPowerOf2((uint)specks.Length));
        Array.Fill(crowd.Parts, SKRect.Create(dots.Place.Width, dots.Place.Height));
        var (from, to) = (Clamped(burst.Colour * particles.Tint), Clamped((burst.EndColour ?? burst.Colour with { A = 0 }) * particles.Tint));
        for (var i = 0; i < crowd.Room; i++)
        {
            if (i >= specks.Length) { crowd.Places[i] = default; continue; }
            ref readonly var s = ref specks[i];
            var part = s.Age / s.Life;
            var size = s.Size * (burst.Size.Item1 + (burst.Size.Item2 - burst.Size.Item1) * part) / dots.Width;
            crowd.Places[i] = SKRotationScaleMatrix.CreateDegrees(size, -s.Turn, s.At.X, -s.At.Y, middleX, middleY);
            crowd.Colours[i] = Dots(Vector4.Lerp(from, to, part));
        }
        paint.Color = SKColors.White;
        canvas.DrawAtlas(dots.Part, crowd.Parts, crowd.Places, crowd.Colours, SKBlendMode.Modulate, smooth, paint);
    }

    /// Room for many specks, used again in every picture; what is left over has no size.
    sealed class Crowd(uint room)
    {
        public int Room => (int)room;
        public readonly SKRect[] Parts = new SKRect[room];
        public readonly SKRotationScaleMatrix[] Places = new SKRotationScaleMatrix[room];
        public readonly SKColor[] Colours = new SKColor[room];
    }

    static Pictures.Dots SoftDot()
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var glow = SKShader.CreateRadialGradient(new(32, 32), 32, [SKColors.White, SKColors.White.WithAlpha(120), SKColors.Transparent], [0.15f, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        surface.Canvas.DrawPaint(paint);
        return new(surface.Snapshot(), new(0, 0, 64, 64), 64, 64);
    }

    SKColorFilter? Filter(Colour tint, float flash)
    {
        var c = Dots(Clamped(tint));
        var f = (int)MathF.Round(Math.Clamp(flash, 0, 1) * 255);
        if (f == 0 && c.Red == 255 && c.Green == 255 && c.Blue == 255) return null;
        var key = c.Red << 24 | c.Green << 16 | c.Blue << 8 | f;
        if (filters.TryGetValue(key, out var known)) return known;
        if (filters.Count > 500)
        {
            foreach (var old in filters.Values) old.Dispose();
            filters.Clear();
        }
        var tinted = SKColorFilter.CreateBlendMode(c.WithAlpha(255), SKBlendMode.Modulate);
        if (f == 0) return filters[key] = tinted;
        var flashing = SKColorFilter.CreateBlendMode(Dots(candlelight with { W = MostFlash * f / 255 }), SKBlendMode.SrcATop);
        return filters[key] = SKColorFilter.CreateCompose(flashing, tinted);
    }

    static Vector4 Clamped(Colour c) => Vector4.Clamp(new(c.R, c.G, c.B, c.A), Vector4.Zero, Vector4.One);
    static SKColor Dots(Vector4 c)
    {
        c = c * 255 + new Vector4(0.5f);
        return new((byte)c.X, (byte)c.Y, (byte)c.Z, (byte)c.W);
    }
    static SKMatrix Matrix(Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
