using System.Numerics;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>All specks of a burst at once.</summary>
sealed partial class Painter
{
    readonly Crowd?[] crowds = new Crowd?[32];
    readonly Pictures.Dots softDot = SoftDot();

    void Paint(SKCanvas canvas, ParticleEmitter particles)
    {
        var burst = particles.Settings;
        var specks = particles.Simulate();
        if (specks.Length == 0) return;
        canvas.SetMatrix(view.PreConcat(Matrix(picture.ViewMatrix)));
        canvas.Scale(1, -1);
        var drawing = burst.Picture == "" ? null : pictures.Find(burst.Picture);
        if (drawing == null && burst.Picture != "") return;
        var dots = drawing == null ? softDot : pictures.Image(drawing, burst.Size.Item1 * unit, burst.Size.Item1 * unit * drawing.Height / drawing.Width);
        var (middleX, middleY) = (dots.Width / 2f - dots.Place.Left, dots.Height / 2f - dots.Place.Top);
        var room = BitOperations.RoundUpToPowerOf2((uint)specks.Length);
        var crowd = crowds[BitOperations.Log2(room)] ??= new(room);
        Array.Fill(crowd.Parts, SKRect.Create(dots.Place.Width, dots.Place.Height));
        var (from, to) = (Clamped(burst.Colour * particles.Tint), Clamped((burst.EndColour ?? burst.Colour with { A = 0 }) * particles.Tint));
        for (var i = 0; i < crowd.Room; i++)
        {
            if (i >= specks.Length) { crowd.Places[i] = default; continue; }
            ref readonly var s = ref specks[i];
            var part = s.Age / s.Lifetime;
            var size = s.Size * (burst.Size.Item1 + (burst.Size.Item2 - burst.Size.Item1) * part) / dots.Width;
            crowd.Places[i] = SKRotationScaleMatrix.CreateDegrees(size, -s.Rotation, s.Position.X, -s.Position.Y, middleX, middleY);
            crowd.Colours[i] = Dots(Vector4.Lerp(from, to, part));
        }
        paint.Color = SKColors.White;
        canvas.DrawAtlas(dots.Part, crowd.Parts, crowd.Places, crowd.Colours, SKBlendMode.Modulate, smooth, paint);
    }

    /// <summary>Room for many specks, used again in every picture; what is left over has no size.</summary>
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
}
