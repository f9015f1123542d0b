/*
 * Gives a window a canvas for each frame and brings the result to the screen, by graphics card or
 * by processor. Each frame is one Begin, drawing on the canvas it returns, and one Show.
 * CardScreen draws through OpenGL into the window's own framebuffer and swaps it. PlainScreen only
 * records the drawing in Begin, and Show replays it on several threads into the window's memory.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace VellowMere.Desktop;

/// <summary>What a window's pictures are drawn with.</summary>
abstract class Screen : IDisposable
{
    public abstract string Name { get; }
    /// <summary>
    /// True if Show itself keeps the pace of the screen; otherwise the caller has to wait between
    /// frames, or it draws as fast as it can.
    /// </summary>
    public abstract bool WaitsForBeat { get; }
    public abstract SKCanvas Begin(int width, int height);
    public abstract void Show();
    public abstract void Dispose();
}

/// <summary>The graphics card.</summary>
sealed unsafe class CardScreen : Screen
{
    const uint Renderer = 0x1F01, Rgba8 = 0x8058;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GRContext card;
    SKSurface? surface;
    SKSizeI size;

    CardScreen(string name, SDL_Window* window, SDL_GLContextState* context, GRContext card)
    {
        Name = name;
        this.window = window;
        this.context = context;
        this.card = card;
    }

    /// <summary>A Linux without a card would load a whole compiler to pretend to have one.</summary>
    public static bool IsWorthTrying => !OperatingSystem.IsLinux() || ((string[])["/dev/dri", "/dev/nvidia0", "/dev/dxg"]).Any(Path.Exists);

    /// <summary>Null where there is no driver, or one that only pretends to be a card and is slower than drawing without.</summary>
    public static CardScreen? TryOpen(SDL_Window* window)
    {
        // A window that is null gives no context, and so null is returned just as for a missing
        // driver.
        var context = window == null ? null : SDL_GL_CreateContext(window);
        if (context == null) return null;
        // Skia crashes on X11 if it gets functions of EGL beside those of GLX.
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name));
        var name = (delegate* unmanaged[Cdecl]<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        var renderer = name == null ? "" : Marshal.PtrToStringUTF8(name(Renderer)) ?? "";
        string[] pretenders = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render", "GDI Generic"];
        // The context is needed even to ask for the renderer's name, so it is made first and
        // destroyed again below if the name or Skia rules the card out.
        if (functions != null && !pretenders.Any(renderer.Contains) && GRContext.CreateGl(functions) is { } card)
        {
            SDL_GL_SetSwapInterval(1);
            return new(renderer, window, context, card);
        }
        SDL_GL_DestroyContext(context);
        return null;
    }

    public override string Name { get; }
    /// <summary>
    /// Asks the driver each time, since the interval requested in TryOpen may have been refused.
    /// </summary>
    public override bool WaitsForBeat { get { int interval; return SDL_GL_GetSwapInterval(&interval) && interval != 0; } }

    public override SKCanvas Begin(int width, int height)
    {
        // The surface wraps framebuffer 0, the window's own, and fits just one size, so it is kept
        // between frames and made anew when width or height changes.
        if (surface == null || size != new SKSizeI(width, height))
        {
            surface?.Dispose();
            size = new(width, height);
            using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            // OpenGL counts rows from the bottom; with another origin the picture would stand on
            // its head.
            surface = SKSurface.Create(card, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        return surface!.Canvas;
    }

    public override void Show()
    {
        // Skia gathers its commands, so they must reach OpenGL before the swap, or the frame would
        // be shown without them.
        card.Flush();
        SDL_GL_SwapWindow(window);
    }

    public override void Dispose()
    {
        // The context goes last, because Skia frees what it holds on the card through it.
        surface?.Dispose();
        card.Dispose();
        SDL_GL_DestroyContext(context);
    }
}

/// <summary>The processor alone, where there is no graphics card: each core draws a strip of the picture.</summary>
sealed unsafe class PlainScreen : Screen
{
    static readonly int strips = Math.Clamp(Environment.ProcessorCount, 1, 8);
    readonly SKPictureRecorder recorder = new();
    readonly SDL_Window* window;

    public PlainScreen(SDL_Window* window)
    {
        this.window = window;
        // SDL would carry each picture through the card that is not there.
        if (SDL_GetCurrentVideoDriver() == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }

    public override string Name => "the processor";
    public override bool WaitsForBeat => false;

    public override SKCanvas Begin(int width, int height) => recorder.BeginRecording(SKRect.Create(width, height), true);

    public override void Show()
    {
        using var picture = recorder.EndRecording();
        // Fetched for each frame, since SDL makes a new surface when the window's size changes.
        var target = SDL_GetWindowSurface(window);
        if (target == null) throw new MissingException($"Nothing can be drawn into the window: {SDL_GetError()}");
        // On little-endian machines both formats lie in memory as blue, green, red and a fourth
        // byte, which is the Bgra8888 that Draw writes.
        if (target->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888) Draw(picture, target);
        else
        {
            // A screen with fewer colours, or in another order.
            var colours = SDL_CreateSurface(target->w, target->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            Draw(picture, colours);
            SDL_SetSurfaceColorspace(target, SDL_GetSurfaceColorspace(colours));
            SDL_BlitSurface(colours, null, target, null);
            SDL_DestroySurface(colours);
        }
        SDL_UpdateWindowSurface(window);
    }

    static void Draw(SKPicture picture, SDL_Surface* into) => Draw(picture, into->pixels, into->pitch, into->w, into->h);

    /// <summary>
    /// Parallel.For returns only when all strips are done, so the caller may then dispose of the
    /// picture and show the pixels.
    /// </summary>
    public static void Draw(SKPicture picture, nint pixels, int pitch, int width, int height) => Parallel.For(0, strips, i =>
    {
        // Each strip ends where the next begins, whatever the rounding: 100 rows in 8 strips give
        // 0 to 12, 12 to 25 and so on up to 87 to 100. With fewer rows than strips, some are empty
        // and are skipped.
        var (top, bottom) = (height * i / strips, height * (i + 1) / strips);
        if (top == bottom) return;
        // The surface draws straight into the target's rows. No two strips share a row, so the
        // threads need no lock.
        using var strip = SKSurface.Create(new SKImageInfo(width, bottom - top, SKColorType.Bgra8888, SKAlphaType.Premul), pixels + top * pitch, pitch);
        // Moves the picture up, so that its row `top` lands on the strip's first row; what lies
        // outside is clipped.
        strip.Canvas.Translate(0, -top);
        strip.Canvas.DrawPicture(picture);
    });

    public override void Dispose() => recorder.Dispose();
}
