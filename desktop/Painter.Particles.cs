using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Draws particles, all of an emitter at once.</summary>
sealed partial class Painter
{
    readonly AtlasBuffer?[] atlasBuffers = new AtlasBuffer?[32];
    readonly Pictures.RasterPicture softDot = CreateSoftDot();

    void Paint(SKCanvas canvas, ParticleEmitter particles)
    {
        var burst = particles.Settings;
        var specks = particles.Simulate();
        if (specks.Length == 0) return;
        canvas.SetMatrix(viewMatrix.PreConcat(ToSKMatrix(drawList.ViewMatrix)));
        canvas.Scale(1, -1);
        var drawing = burst.Picture == "" ? null : pictures.Find(burst.Picture);
        if (drawing == null && burst.Picture != "") return;
        var dots = drawing == null ? softDot : pictures.GetImage(drawing, burst.Size.Item1 * pixelsPerUnit, burst.Size.Item1 * pixelsPerUnit * drawing.Height / drawing.Width);
        var (middleX, middleY) = (dots.Width / 2f - dots.Bounds.Left, dots.Height / 2f - dots.Bounds.Top);
        var room = BitOperations.RoundUpToPowerOf2((uint)specks.Length);
        var crowd = atlasBuffers[BitOperations.Log2(room)] ??= new(room);
        Array.Fill(crowd.SourceRectangles, SKRect.Create(dots.Bounds.Width, dots.Bounds.Height));
        var (from, to) = (ToClampedVector(burst.Colour * particles.Tint), ToClampedVector((burst.EndColour ?? burst.Colour with { A = 0 }) * particles.Tint));
        for (var i = 0; i < crowd.Capacity; i++)
        {
            if (i >= specks.Length) { crowd.Transforms[i] = default; continue; }
            ref readonly var s = ref specks[i];
            var part = s.Age / s.Lifetime;
            var size = s.Size * (burst.Size.Item1 + (burst.Size.Item2 - burst.Size.Item1) * part) / dots.Width;
            crowd.Transforms[i] = SKRotationScaleMatrix.CreateDegrees(size, -s.Rotation, s.Position.X, -s.Position.Y, middleX, middleY);
            crowd.Colours[i] = ToSKColor(Vector4.Lerp(from, to, part));
        }
        paint.Color = SKColors.White;
        canvas.DrawAtlas(dots.Image, crowd.SourceRectangles, crowd.Transforms, crowd.Colours, SKBlendMode.Modulate, linearSampling, paint);
    }

    /// <summary>Arrays for drawing many particles at once. Unused entries have a size of 0.</summary>
    sealed class AtlasBuffer(uint room)
    {
        public int Capacity => (int)room;
        public readonly SKRect[] SourceRectangles = new SKRect[room];
        public readonly SKRotationScaleMatrix[] Transforms = new SKRotationScaleMatrix[room];
        public readonly SKColor[] Colours = new SKColor[room];
    }

    static Pictures.RasterPicture CreateSoftDot()
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var glow = SKShader.CreateRadialGradient(new(32, 32), 32, [SKColors.White, SKColors.White.WithAlpha(120), SKColors.Transparent], [0.15f, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        surface.Canvas.DrawPaint(paint);
        return new(surface.Snapshot(), new(0, 0, 64, 64), 64, 64);
    }
}
