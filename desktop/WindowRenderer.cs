/*
 * Offers two ways to show a frame: call BeginFrame, draw on its canvas, then call Present.
 * GpuRenderer draws through OpenGL into the window's framebuffer, and its TryCreate returns null
 * where CpuRenderer should serve instead. CpuRenderer records the drawing and replays it in strips
 * on several threads, straight into memory. Neither disposes of the window, which must outlive
 * them.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace VellowMere.Desktop;

/// <summary>Brings frames onto the screen, by the graphics card or the processor.</summary>
abstract class WindowRenderer : IDisposable
{
    public abstract string Name { get; }
    public abstract bool HasVSync { get; }
    public abstract SKCanvas BeginFrame(int width, int height);
    public abstract void Present();
    public abstract void Dispose();
}

sealed unsafe class GpuRenderer : WindowRenderer
{
    const uint GlRenderer = 0x1F01, GlRgba8 = 0x8058;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* glContext;
    readonly GRContext skiaContext;
    SKSurface? surface;
    SKSizeI size;

    GpuRenderer(string name, SDL_Window* window, SDL_GLContextState* glContext, GRContext skiaContext)
    {
        Name = name;
        this.window = window;
        this.glContext = glContext;
        this.skiaContext = skiaContext;
    }

    /// <summary>Whether to look for a graphics card. On Linux without one, a slow software driver would be loaded.</summary>
    public static bool MayHaveGpu => !OperatingSystem.IsLinux() || ((string[])["/dev/dri", "/dev/nvidia0", "/dev/dxg"]).Any(Path.Exists);

    /// <summary>Returns null if there is no graphics driver, or only one in software: <see cref="CpuRenderer"/> is faster.</summary>
    public static GpuRenderer? TryCreate(SDL_Window* window)
    {
        // SDL makes the new context current, which the calls below rely on.
        var context = window == null ? null : SDL_GL_CreateContext(window);
        if (context == null) return null;
        // Skia crashes on X11 if it gets functions of EGL beside those of GLX.
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name));
        var name = (delegate* unmanaged[Cdecl]<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        var renderer = name == null ? "" : Marshal.PtrToStringUTF8(name(GlRenderer)) ?? "";
        string[] softwareRenderers = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render", "GDI Generic"];
        // A driver that gives no name matches none of these and counts as a graphics card.
        if (functions != null && !softwareRenderers.Any(renderer.Contains) && GRContext.CreateGl(functions) is { } skiaContext)
        {
            SDL_GL_SetSwapInterval(1);
            return new(renderer, window, context, skiaContext);
        }
        // The window stays as it was, and the caller decides what becomes of it.
        SDL_GL_DestroyContext(context);
        return null;
    }

    public override string Name { get; }
    /// <summary>
    /// Asks SDL rather than trusting the request in TryCreate, which a driver may refuse.
    /// </summary>
    public override bool HasVSync { get { int interval; return SDL_GL_GetSwapInterval(&interval) && interval != 0; } }

    public override SKCanvas BeginFrame(int width, int height)
    {
        // The surface wraps the window's own framebuffer and is kept from frame to frame until the
        // size changes. Its origin is at the bottom left, as OpenGL has it, or the picture would
        // be upside down.
        if (surface == null || size != new SKSizeI(width, height))
        {
            surface?.Dispose();
            size = new(width, height);
            using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, GlRgba8));
            surface = SKSurface.Create(skiaContext, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        return surface!.Canvas;
    }

    public override void Present()
    {
        // Skia holds commands back, so they must reach OpenGL before the buffers are swapped.
        skiaContext.Flush();
        SDL_GL_SwapWindow(window);
    }

    public override void Dispose()
    {
        // In this order, because the surface needs Skia's context, and that needs the OpenGL
        // context.
        surface?.Dispose();
        skiaContext.Dispose();
        SDL_GL_DestroyContext(glContext);
    }
}

/// <summary>Draws with the processor: each core draws a strip of the frame.</summary>
sealed unsafe class CpuRenderer : WindowRenderer
{
    /// <summary>
    /// Two cores give 2 strips, sixteen give 8.
    /// </summary>
    static readonly int stripCount = Math.Clamp(Environment.ProcessorCount, 1, 8);
    readonly SKPictureRecorder recorder = new();
    readonly SDL_Window* window;

    public CpuRenderer(SDL_Window* window)
    {
        this.window = window;
        // keeps SDL from copying each frame through an emulated graphics card
        if (SDL_GetCurrentVideoDriver() == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }

    public override string Name => "the processor";
    public override bool HasVSync => false;

    /// <summary>
    /// Nothing is painted until Present. The last argument asks for an index by place, so that a
    /// strip can skip what lies outside it.
    /// </summary>
    public override SKCanvas BeginFrame(int width, int height) => recorder.BeginRecording(SKRect.Create(width, height), true);

    public override void Present()
    {
        using var picture = recorder.EndRecording();
        // Fetched anew for each frame, since a surface from before a resize is no longer valid.
        var target = SDL_GetWindowSurface(window);
        if (target == null) throw new StartupException($"Nothing can be drawn into the window: {SDL_GetError()}");
        if (target->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888) Draw(picture, target);
        else
        {
            // The screen has another colour format.
            var converted = SDL_CreateSurface(target->w, target->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            Draw(picture, converted);
            // With the same colour space on both sides, the blit changes the layout of the pixels
            // but not their colours.
            SDL_SetSurfaceColorspace(target, SDL_GetSurfaceColorspace(converted));
            SDL_BlitSurface(converted, null, target, null);
            SDL_DestroySurface(converted);
        }
        SDL_UpdateWindowSurface(window);
    }

    static void Draw(SKPicture picture, SDL_Surface* surface) => Draw(picture, surface->pixels, surface->pitch, surface->w, surface->h);

    /// <summary>
    /// Replaying is shared out safely because the picture no longer changes and no two strips write
    /// the same row. `pitch` is the length of a row in bytes.
    /// </summary>
    public static void Draw(SKPicture picture, nint pixels, int pitch, int width, int height) => Parallel.For(0, stripCount, i =>
    {
        // One strip's bottom is the next one's top, so there are no gaps: of 100 rows in 8 strips,
        // the third gets 25 to 36. With fewer rows than strips, some are empty and skipped.
        var (top, bottom) = (height * i / stripCount, height * (i + 1) / stripCount);
        if (top == bottom) return;
        var format = new SKImageInfo(width, bottom - top, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var strip = SKSurface.Create(format, pixels + top * pitch, pitch);
        // Moves the strip's first row to the top of its own small canvas.
        strip.Canvas.Translate(0, -top);
        strip.Canvas.DrawPicture(picture);
    });

    public override void Dispose() => recorder.Dispose();
}
