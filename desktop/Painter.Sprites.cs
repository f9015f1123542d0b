/*
 * Draws a sprite as a plain rectangle, a vector graphic, a nine-slice frame or a cached image.
 * Paint chooses by FindImageSize, which returns null if the vector graphic is to be drawn
 * directly. Painter asks the same method earlier in the frame to request images, so both must get
 * the same arguments or the wrong size is prepared. Tint and flash of pictures go through cached
 * colour filters, opacity through the colour of the shared paint.
 */
using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

sealed partial class Painter
{
    static readonly Vector4 flashColour = new(1, 0.95f, 0.84f, 1);
    /// <summary>Share of white at the strongest flash. The picture stays recognisable.</summary>
    const float MaxFlash = 0.75f;

    /// <summary>
    /// Filters by tint and flash, as packed in GetColourFilter. They belong to this dictionary and
    /// are disposed when it is emptied.
    /// </summary>
    readonly Dictionary<int, SKColorFilter> colourFilters = [];

    /// <summary>Returns the rectangle of a sprite in local units, with y pointing down as in Skia.</summary>
    static SKRect GetBounds(Sprite sprite) =>
        SKRect.Create(-sprite.Pivot.X * sprite.Width, (sprite.Pivot.Y - 1) * sprite.Height, sprite.Width, sprite.Height);

    /// <summary>
    /// Expects the canvas to have the sprite's matrix already; `matrix` itself only serves to
    /// choose the size and the way of drawing.
    /// </summary>
    void Paint(SKCanvas canvas, Sprite sprite, Matrix3x2 matrix, bool isStill)
    {
        canvas.Scale(1, -1);
        var bounds = GetBounds(sprite);
        if (sprite.Picture == "")
        {
            // Takes the sprite's Alpha, so that a flash does not make a faint rectangle solid.
            var flashing = flashColour with { W = sprite.Alpha };
            paint.Color = ToSKColor(Vector4.Lerp(ToClampedVector(sprite.Tint), flashing, Math.Clamp(sprite.Flash, 0, 1)));
            canvas.DrawRect(bounds, paint);
            return;
        }
        if (pictures.Find(sprite.Picture) is not { } picture) return;
        // White leaves the picture's colours alone and carries only the opacity.
        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(Math.Clamp(sprite.Alpha, 0, 1) * 255));
        paint.ColorFilter = GetColourFilter(sprite.Tint, sprite.Flash);
        if (FindImageSize(sprite, matrix, isStill) is not (_, var width, var height))
            PaintVector(canvas, picture, bounds, isPlain: sprite.Alpha >= 1 && paint.ColorFilter == null && !sprite.IsAdditive);
        else if (sprite.NineSliceBorder > 0)
            PaintNineSlice(canvas, pictures.GetImage(picture, width, height), bounds, picture.Width, sprite.NineSliceBorder);
        else
            Paint(canvas, pictures.GetImage(picture, width, height), bounds, isStill && matrix is { M12: 0, M21: 0, M11: > 0, M22: > 0 });
        // Labels, ribbons and particles use the same paint and would be tinted too.
        paint.ColorFilter = null;
    }

    /// <summary>
    /// Skia draws a picture with a paint through an extra layer, so a plain one goes without.
    /// </summary>
    void PaintVector(SKCanvas canvas, PictureCache.VectorPicture picture, SKRect bounds, bool isPlain)
    {
        canvas.Translate(bounds.Left, bounds.Top);
        canvas.Scale(bounds.Width / picture.Width, bounds.Height / picture.Height);
        canvas.DrawPicture(picture.Vector, isPlain ? null : paint);
    }

    void PaintNineSlice(SKCanvas canvas, PictureCache.RasterPicture image, SKRect bounds, float pictureWidth, float border)
    {
        // From picture units to image pixels: a border of 40 in a picture 256 wide, cached at 128
        // pixels, gives 20.
        var corner = (int)MathF.Round(border * image.Width / pictureWidth);
        // 128 picture units make one local unit, so in that example a pixel is 1/64 unit and the
        // corner 20/64, whatever the size of the sprite.
        var scale = pictureWidth / image.Width / 128;
        var (left, top) = (image.Bounds.Left, image.Bounds.Top);
        var (right, bottom) = (image.Width - image.Bounds.Right, image.Height - image.Bounds.Bottom);
        canvas.Scale(scale);
        // The image lacks its transparent margins, so the middle part is counted from the trimmed
        // corner and the target shrinks by the same margins.
        canvas.DrawImageNinePatch(image.Image,
            new(corner - left, corner - top, image.Width - corner - left, image.Height - corner - top),
            new(bounds.Left / scale + left, bounds.Top / scale + top, bounds.Right / scale - right, bounds.Bottom / scale - bottom),
            SKFilterMode.Linear, paint);
    }

    /// <summary>Whether to draw the vector graphic itself, because a cached image would be blurred. While a sprite moves, blur is less visible.</summary>
    static bool IsPaintedAsVector(Sprite sprite, Matrix3x2 matrix, bool isStill) =>
        sprite.IsDrawnAsVector
        || sprite.NineSliceBorder == 0 && sprite.Width * new Vector2(matrix.M11, matrix.M12).Length() > (isStill ? 2 : 6) * Viewport.Width;

    /// <summary>Returns the picture and the size of the image to cache, in pixels, or null if none is needed.</summary>
    (PictureCache.VectorPicture, float Width, float Height)? FindImageSize(Sprite sprite, Matrix3x2 matrix, bool isStill)
    {
        if (sprite.Picture == "" || IsPaintedAsVector(sprite, matrix, isStill) || pictures.Find(sprite.Picture) is not { } picture) return null;
        // The length of a matrix row is the scale along that axis, also for a rotated sprite.
        var pixelsPerUnitX = new Vector2(matrix.M11, matrix.M12).Length() * pixelsPerUnit;
        var pixelsPerUnitY = new Vector2(matrix.M21, matrix.M22).Length() * pixelsPerUnit;
        // Both sides use the horizontal scale, because PaintNineSlice has only one scale for both.
        if (sprite.NineSliceBorder > 0)                             // the border keeps its size
            return (picture, picture.Width * pixelsPerUnitX / 128, picture.Height * pixelsPerUnitX / 128);
        var (width, height) = (sprite.Width * pixelsPerUnitX, sprite.Height * pixelsPerUnitY);
        // what moves and is larger than the screen may be blurred
        var scale = isStill ? 1 : MathF.Min(1, MathF.Min(Viewport.Width * pixelsPerUnit / width, Viewport.Height * pixelsPerUnit / height));
        // One factor for both sides keeps the proportions: a moving sprite twice as wide as the
        // viewport gets at most half its size in pixels.
        return (picture, width * scale, height * scale);
    }

    /// <summary>With `canCopyPixels`, copies the image pixel by pixel if it appears in its own size: sharper, and much faster on the processor.</summary>
    void Paint(SKCanvas canvas, PictureCache.RasterPicture image, SKRect bounds, bool canCopyPixels)
    {
        var target = canCopyPixels ? SKRectI.Round(canvas.TotalMatrix.MapRect(bounds)) : default;
        // Rounding the edges can add a pixel: from 10.4 to 110.6 becomes 10 to 111, which is 101
        // for an image of 100.
        if (Math.Abs(target.Width - image.Width) <= 1 && Math.Abs(target.Height - image.Height) <= 1)
        {
            // The target is already in canvas pixels.
            canvas.SetMatrix(SKMatrix.Identity);
            canvas.DrawImage(image.Image, target.Left + image.Bounds.Left, target.Top + image.Bounds.Top, nearestSampling, paint);
            return;
        }
        canvas.Translate(bounds.Left, bounds.Top);
        canvas.Scale(bounds.Width / image.Width, bounds.Height / image.Height);
        canvas.DrawImage(image.Image, image.Bounds.Left, image.Bounds.Top, linearSampling, paint);
    }

    SKColorFilter? GetColourFilter(Colour tint, float flash)
    {
        var c = ToSKColor(ToClampedVector(tint));
        var f = (int)MathF.Round(Math.Clamp(flash, 0, 1) * 255);
        if (f == 0 && c.Red == 255 && c.Green == 255 && c.Blue == 255) return null;
        // One byte each: red 255, green 128, blue 0 and flash 128 give 0xFF800080.
        var key = c.Red << 24 | c.Green << 16 | c.Blue << 8 | f;
        if (colourFilters.TryGetValue(key, out var known)) return known;
        // A tint or flash that changes gradually needs a new filter for each shade, so the number
        // is limited.
        if (colourFilters.Count > 500)
        {
            foreach (var old in colourFilters.Values) old.Dispose();
            colourFilters.Clear();
        }
        var tinted = SKColorFilter.CreateBlendMode(c.WithAlpha(255), SKBlendMode.Modulate);
        if (f == 0) return colourFilters[key] = tinted;
        // SrcATop keeps the transparency of the picture, so only its visible parts flash.
        var flashing = SKColorFilter.CreateBlendMode(ToSKColor(flashColour with { W = MaxFlash * f / 255 }), SKBlendMode.SrcATop);
        // The second filter works first: the flash lies over the tinted colours and is not tinted
        // itself.
        return colourFilters[key] = SKColorFilter.CreateCompose(flashing, tinted);
    }
}
