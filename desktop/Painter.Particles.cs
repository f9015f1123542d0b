/*
 * Draws the particles of an emitter with a single DrawAtlas call. Paint first lets the emitter
 * simulate, then fills a batch of arrays with one transform and one colour per particle, and
 * stamps the same image, a picture or the soft dot, at each of them. Batches are kept by capacity
 * and shared between emitters, so each call must overwrite what the last one left.
 */
using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

sealed partial class Painter
{
    /// <summary>
    /// Slot n holds the batch for 2^n particles, made when first needed: 100 particles take slot 7
    /// with 128 entries.
    /// </summary>
    readonly ParticleBatch?[] particleBatches = new ParticleBatch?[32];
    readonly PictureCache.RasterPicture softDot = CreateSoftDot();

    void Paint(SKCanvas canvas, ParticleEmitter emitter)
    {
        var settings = emitter.Settings;
        // Comes before the early returns, so that particles move on even if their picture is
        // missing.
        var particles = emitter.Simulate();
        if (particles.Length == 0) return;
        // Replaces the matrix of the item: positions of particles do not follow the emitter's own
        // transform.
        canvas.SetMatrix(viewMatrix.PreConcat(ToSKMatrix(drawList.ViewMatrix)));
        canvas.Scale(1, -1);
        var picture = settings.Picture == "" ? null : pictures.Find(settings.Picture);
        if (picture == null && settings.Picture != "") return;
        var width = settings.Size.Item1 * pixelsPerUnit;
        var image = picture == null ? softDot : pictures.GetImage(picture, width, width * picture.Height / picture.Width);
        // The image holds only the part within Bounds, so the centre of the whole picture is
        // measured from there: with a width of 100 and Left 20, it is at 30.
        var (centreX, centreY) = (image.Width / 2f - image.Bounds.Left, image.Height / 2f - image.Bounds.Top);
        var capacity = BitOperations.RoundUpToPowerOf2((uint)particles.Length);
        var buffer = particleBatches[BitOperations.Log2(capacity)] ??= new(capacity);
        Array.Fill(buffer.SourceRectangles, SKRect.Create(image.Bounds.Width, image.Bounds.Height));
        var from = ToClampedVector(settings.Colour * emitter.Tint);
        // Without an end colour, particles fade to transparent in their own colour.
        var to = ToClampedVector((settings.EndColour ?? settings.Colour with { A = 0 }) * emitter.Tint);
        for (var i = 0; i < buffer.Capacity; i++)
        {
            // DrawAtlas takes whole arrays, so entries left from a fuller frame are shrunk to
            // nothing.
            if (i >= particles.Length) { buffer.Transforms[i] = default; continue; }
            ref readonly var s = ref particles[i];
            var progress = s.Age / s.Lifetime;
            // Halfway between sizes 0.2 and 0.6 a particle is 0.4 units wide; for an image of 40
            // pixels that is a scale of 0.01, times its own Size.
            var size = s.Size * (settings.Size.Item1 + (settings.Size.Item2 - settings.Size.Item1) * progress) / image.Width;
            buffer.Transforms[i] = SKRotationScaleMatrix.CreateDegrees(size, -s.Rotation, s.Position.X, -s.Position.Y, centreX, centreY);
            buffer.Colours[i] = ToSKColor(Vector4.Lerp(from, to, progress));
        }
        paint.Color = SKColors.White;
        canvas.DrawAtlas(image.Image, buffer.SourceRectangles, buffer.Transforms, buffer.Colours, SKBlendMode.Modulate, linearSampling, paint);
    }

    /// <summary>Arrays for drawing many particles at once. Unused entries have a size of 0.</summary>
    sealed class ParticleBatch(uint capacity)
    {
        public int Capacity => (int)capacity;
        public readonly SKRect[] SourceRectangles = new SKRect[capacity];
        public readonly SKRotationScaleMatrix[] Transforms = new SKRotationScaleMatrix[capacity];
        public readonly SKColor[] Colours = new SKColor[capacity];
    }

    static PictureCache.RasterPicture CreateSoftDot()
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64, SKColorType.Rgba8888, SKAlphaType.Premul));
        // White up to 15% of the radius, fainter at half, and gone at the rim, so the square edge
        // of the image does not show.
        SKColor[] colours = [SKColors.White, SKColors.White.WithAlpha(120), SKColors.Transparent];
        using var glow = SKShader.CreateRadialGradient(new(32, 32), 32, colours, [0.15f, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        surface.Canvas.DrawPaint(paint);
        return new(surface.Snapshot(), new(0, 0, 64, 64), 64, 64);
    }
}
