/*
 * Opens an SDL window, gathers its events into one FrameInput per frame and gives a canvas of the
 * window's pixel size to a paint callback. ReadInput polls SDL and passes the events to
 * HandleEvent, which either changes a field at once (focus, keys, text, wheel) or queues the
 * event. ReadInput then takes the queue up to the first press or release, and the rest waits for
 * later calls. MustCancelPress belongs to the input returned last, so it is read after ReadInput
 * and before that input is used. Dispose shuts down SDL as a whole.
 */
using System.Numerics;
using System.Text;
using SDL;
using SkiaSharp;
using static SDL.SDL3;
using Key = VellowMere.Engine.Key;

namespace VellowMere.Desktop;

/// <summary>The game's window. Reads the player's input and shows the frames.</summary>
sealed unsafe class GameWindow : IDisposable
{
    const SDL_WindowFlags BaseFlags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    readonly SDL_Window* window;
    readonly WindowRenderer renderer;
    /// <summary>
    /// Mouse moves, left clicks, focus losses and resizes in their order of arrival. Entries can
    /// outlast a frame.
    /// </summary>
    readonly Queue<SDL_Event> events = [];
    readonly List<Key> pressedKeys = [];
    readonly StringBuilder typedText = new();
    float wheelNotches;
    /// <summary>
    /// In world units, and kept between calls, since a resting mouse sends no events.
    /// </summary>
    Vector2 pointerPosition;
    ulong lastPressTime;
    bool hasLostFocus, isDuplicatePress;

    public GameWindow(string title, (int, int)? size = null)
    {
        SDL_SetAppMetadata(title, GameManager.Version, "vellow-mere");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new StartupException($"There is no screen to play on: {SDL_GetError()}");
        var (width, height) = size ?? GetDefaultSize();
        if (GpuRenderer.MayHaveGpu)
        {
            // SDL uses this attribute when it creates the window, so it must be set first.
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            window = SDL_CreateWindow(title, width, height, BaseFlags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            // The result can be null despite the `!`. The OpenGL window is then destroyed and a
            // plain one opened for the CPU renderer.
            renderer = GpuRenderer.TryCreate(window)!;
            if (renderer != null) return;
            if (window != null) SDL_DestroyWindow(window);
        }
        window = SDL_CreateWindow(title, width, height, BaseFlags);
        if (window == null) throw new StartupException($"No window can be opened: {SDL_GetError()}");
        renderer = new CpuRenderer(window);
    }

    /// <summary>Returns 85 % of the screen, in the shape of the viewport.</summary>
    static (int, int) GetDefaultSize()
    {
        SDL_Rect bounds;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &bounds)) return (1280, 720);
        // The tighter of width and height decides. With a viewport of 16:9 and 1920 x 1050 usable,
        // that is 1866.67 * 0.85, hence a window of 1586 x 892.
        var width = MathF.Min(bounds.w, bounds.h * Viewport.Width / Viewport.Height) * 0.85f;
        return ((int)width, (int)(width * Viewport.Height / Viewport.Width));
    }

    public bool IsClosed { get; private set; }
    /// <summary>Whether the window is minimised or another one has the focus. The game pauses meanwhile.</summary>
    public bool IsInBackground =>
        hasLostFocus || (SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0;
    /// <summary>Whether the window lost the focus or changed its size before the input that <see cref="ReadInput"/> returned last. Any older press or drag is over then.</summary>
    public bool MustCancelPress { get; private set; }
    /// <summary>Whether the picture must be drawn again, for example because another window covered it.</summary>
    public bool NeedsRedraw { get; private set; }
    /// <summary>Seconds from one refresh of the screen to the next.</summary>
    public double RefreshInterval
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            // A rate of 0 means that it is unknown; 60 Hz is assumed then.
            return mode != null && mode->refresh_rate > 0 ? 1 / mode->refresh_rate : 1 / 60.0;
        }
    }
    public bool HasVSync => renderer.HasVSync;
    public string RendererName => renderer.Name;

    ViewTransform View
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new(Math.Max(1, width), Math.Max(1, height));
        }
    }

    public void DrawFrame(Action<SKCanvas, ViewTransform> paint)
    {
        // Cleared here and not in ReadInput, so the request survives frames in which nothing is
        // drawn.
        NeedsRedraw = false;
        var view = View;
        paint(renderer.BeginFrame((int)view.Width, (int)view.Height), view);
        renderer.Present();
    }

    /// <summary>Brings the window to the front. Where the system forbids that, its taskbar entry flashes.</summary>
    public void BringToFront()
    {
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1");
        // Raising a window does not undo its minimising, so that comes first.
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
        SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    public void SetIcon(SKBitmap icon)
    {
        // The surface borrows the bitmap's pixels without copying them, so `icon` must live until
        // the surface is destroyed. Its bytes must be in the order red, green, blue, alpha.
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>Returns the input since the last call, with typed text only if `isTyping`. Mouse events after the first press or release follow in the next frame.</summary>
    public FrameInput ReadInput(bool isTyping)
    {
        if (isTyping != SDL_TextInputActive(window)) _ = isTyping ? SDL_StartTextInput(window) : SDL_StopTextInput(window);
        MustCancelPress = false;
        SDL_Event next;
        while (SDL_PollEvent(&next)) HandleEvent(next, isTyping);
        bool press = false, release = false;
        // Stops after one press or release, so a quick click is not lost within a frame. If move,
        // press, release, move arrive together, the first call returns the move and the press, the
        // second the release, the third the last move.
        while (!press && !release && events.TryDequeue(out var e))
        {
            if (e.Type is SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST or SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED)
            {
                // A press later in the queue may still join this input: the caller cancels the old
                // press first and then passes on the new one.
                MustCancelPress = true;
                continue;
            }
            var at = e.Type == SDL_EventType.SDL_EVENT_MOUSE_MOTION ? new Vector2(e.motion.x, e.motion.y) : new(e.button.x, e.button.y);
            // SDL reports the mouse in window units, but View counts pixels. At a density of 2,
            // (100, 50) becomes (200, 100).
            at *= SDL_GetWindowPixelDensity(window);
            pointerPosition = View.ToWorld(at.X, at.Y);
            press = e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN;
            release = e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
        }
        var input = new FrameInput(
            pointerPosition,
            press,
            release,
            pressedKeys.Count > 0 ? [.. pressedKeys] : null,
            typedText.Length > 0 ? typedText.ToString() : null,
            wheelNotches);
        // Keys, text and wheel do not wait for queued mouse events: all that was polled is in this
        // input and must not count again.
        wheelNotches = 0;
        pressedKeys.Clear();
        typedText.Clear();
        return input;
    }

    void HandleEvent(SDL_Event e, bool isTyping)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT: IsClosed = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                hasLostFocus = true;
                events.Enqueue(e);                              // ends only the press before it
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: hasLostFocus = false; break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: events.Enqueue(e); break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: NeedsRedraw = true; break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                SDL_ShowCursor();
                events.Enqueue(e);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == SDL_BUTTON_LEFT:
                if (!IsDuplicateClick(e.button)) events.Enqueue(e);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // A flipped wheel reports the opposite sign, which is undone here. Several events
                // in one frame add up.
                wheelNotches += e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -e.wheel.y : e.wheel.y;
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: typedText.Append(e.text.GetText()); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                hasLostFocus = false;                           // not every system reports that the focus is back
                HandleEvent(e.key, isTyping);
                break;
        }
    }

    /// <summary>Whether a click is a copy: some window managers send each one twice, within 20 ms.</summary>
    bool IsDuplicateClick(SDL_MouseButtonEvent e)
    {
        const ulong minNanoseconds = 20_000_000;
        // A release is not timed itself but shares the verdict on the last press, so a dropped
        // press leaves no stray release.
        if (!e.down) return isDuplicatePress;
        isDuplicatePress = lastPressTime != 0 && e.timestamp - lastPressTime < minNanoseconds;
        // Duplicates move the time on too, so a third copy is measured from the second.
        lastPressTime = e.timestamp;
        return isDuplicatePress;
    }

    void HandleEvent(SDL_KeyboardEvent e, bool isTyping)
    {
        var isEnter = e.key is SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER;
        // Backspace yields no text event, so it travels within the typed text. This comes before
        // the check for repeats, so holding the key keeps deleting.
        if (isTyping && e.key == SDL_Keycode.SDLK_BACKSPACE) typedText.Append('\b');
        if (e.repeat) return;
        // F11 or Alt+Enter. The return keeps this Enter from reaching the game as a key.
        if (e.key == SDL_Keycode.SDLK_F11 || isEnter && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0)
        {
            SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);
            return;
        }
        // M is a letter while the player types and must not open the menu. Space is reported as a
        // key even then, beside its text.
        Key? key = e.key switch
        {
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_DOWN => Key.Down,
            SDL_Keycode.SDLK_UP => Key.Up,
            SDL_Keycode.SDLK_ESCAPE => Key.Escape,
            SDL_Keycode.SDLK_SPACE => Key.Space,
            SDL_Keycode.SDLK_M when !isTyping => Key.Menu,
            _ => isEnter ? Key.Enter : null,
        };
        if (key is not { } k) return;
        pressedKeys.Add(k);
        SDL_HideCursor();                                       // until the mouse moves
    }

    public void Dispose()
    {
        // The renderer draws into the window and so goes first. SDL_Quit ends all subsystems, so
        // other users of SDL must be disposed before this.
        renderer.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
