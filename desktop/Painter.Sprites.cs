using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Pictures, in the size and the light that they are seen in.</summary>
sealed partial class Painter
{
    /// <summary>What flashes turns as white as candlelight, not as paper.</summary>
    static readonly Vector4 candlelight = new(1, 0.95f, 0.84f, 1);
    /// <summary>So that one still sees what it is.</summary>
    const float MostFlash = 0.75f;

    readonly Dictionary<int, SKColorFilter> filters = [];

    /// <summary>Where it lies in its own units, counted downwards as Skia does.</summary>
    static SKRect Place(Sprite s) => SKRect.Create(-s.Pivot.X * s.Width, (s.Pivot.Y - 1) * s.Height, s.Width, s.Height);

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
        if (Size(sprite, at, rests) is not (_, var width, var height)) PaintLines(canvas, drawing, place, isPlain: sprite.Alpha >= 1 && paint.ColorFilter == null && !sprite.IsAdditive);
        else if (sprite.NineSliceBorder > 0) PaintInNine(canvas, pictures.Image(drawing, width, height), place, drawing.Width, sprite.NineSliceBorder);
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

    /// <summary>Also what is far larger than the view: no image of it would stay sharp. On the move, that is seen later.</summary>
    static bool IsFromLines(Sprite sprite, Matrix3x2 at, bool rests) =>
        sprite.DrawAsVector || sprite.NineSliceBorder == 0 && sprite.Width * new Vector2(at.M11, at.M12).Length() > (rests ? 2 : 6) * Viewport.Width;

    /// <summary>The sprite's picture and how many dots of the screen it takes; null where it needs no image.</summary>
    (Pictures.Drawing, float Width, float Height)? Size(Sprite sprite, Matrix3x2 at, bool rests)
    {
        if (sprite.Picture == "" || IsFromLines(sprite, at, rests) || pictures.Find(sprite.Picture) is not { } drawing) return null;
        var (across, up) = (new Vector2(at.M11, at.M12).Length() * unit, new Vector2(at.M21, at.M22).Length() * unit);
        if (sprite.NineSliceBorder > 0) return (drawing, drawing.Width * across / 128, drawing.Height * across / 128);     // corners keep the size that they are drawn in
        var (width, height) = (sprite.Width * across, sprite.Height * up);
        var part = rests ? 1 : MathF.Min(1, MathF.Min(Viewport.Width * unit / width, Viewport.Height * unit / height));       // what flies past, larger than the screen, is not seen sharply
        return (drawing, width * part, height * part);
    }

    /// <summary>What stands still and upright in its natural size is copied dot by dot: sharper, and many times faster without a graphics card.</summary>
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
}
