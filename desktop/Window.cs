using System.Numerics;
using System.Text;
using SDL;
using SkiaSharp;
using static SDL.SDL3;
using Key = VellowMere.Engine.Key;

namespace VellowMere.Desktop;

/// <summary>The game's window: what the player does comes out of it, pictures go into it.</summary>
sealed unsafe class Window : IDisposable
{
    const SDL_WindowFlags Kind = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    readonly SDL_Window* window;
    readonly Screen screen;
    readonly Queue<SDL_Event> events = [];
    readonly List<Key> keys = [];
    readonly StringBuilder typed = new();
    float wheel;
    Vector2 pointer;
    ulong pressed;
    bool elsewhere, isEcho;

    public Window(string title, (int, int)? size = null)
    {
        SDL_SetAppMetadata(title, GameManager.Version, "vellow-mere");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) throw new MissingException($"There is no screen to play on: {SDL_GetError()}");
        var (width, height) = size ?? GoodSize();
        if (CardScreen.IsWorthTrying)
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            window = SDL_CreateWindow(title, width, height, Kind | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            screen = CardScreen.TryOpen(window)!;
            if (screen != null) return;
            if (window != null) SDL_DestroyWindow(window);
        }
        window = SDL_CreateWindow(title, width, height, Kind);
        if (window == null) throw new MissingException($"No window can be opened: {SDL_GetError()}");
        screen = new PlainScreen(window);
    }

    /// <summary>Most of the screen, in the game's own shape.</summary>
    static (int, int) GoodSize()
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room)) return (1280, 720);
        var width = MathF.Min(room.w, room.h * Viewport.Width / Viewport.Height) * 0.85f;
        return ((int)width, (int)(width * Viewport.Height / Viewport.Width));
    }

    public bool Closed { get; private set; }
    /// <summary>Minimised, or the player has turned to another window: the game waits for him.</summary>
    public bool PutAway => elsewhere || (SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0;
    /// <summary>Since the last look at it, the player has turned to another window, or this one has a new size: what he held he holds no more.</summary>
    public bool LetGo { get; private set; }
    /// <summary>Its picture has been damaged by another window or by a new size.</summary>
    public bool Uncovered { get; private set; }
    /// <summary>How long the screen shows a picture, in seconds.</summary>
    public double Beat
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode != null && mode->refresh_rate > 0 ? 1 / mode->refresh_rate : 1 / 60.0;
        }
    }
    public bool WaitsForScreen => screen.WaitsForBeat;
    public string Renderer => screen.Name;

    View View
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new(Math.Max(1, width), Math.Max(1, height));
        }
    }

    public void Show(Action<SKCanvas, View> paint)
    {
        Uncovered = false;
        var view = View;
        paint(screen.Begin((int)view.Width, (int)view.Height), view);
        screen.Show();
    }

    /// <summary>In front of all other windows, or at least marked in the system's bar where none may push itself forward.</summary>
    public void ComeForward()
    {
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1");
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
        SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    public void SetIcon(SKBitmap icon)
    {
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>What has happened since the last frame, up to the first press or release: the next frame takes the rest, so that none gets lost.</summary>
    public FrameInput Take(bool typing)
    {
        if (typing != SDL_TextInputActive(window)) _ = typing ? SDL_StartTextInput(window) : SDL_StopTextInput(window);
        LetGo = false;
        SDL_Event next;
        while (SDL_PollEvent(&next)) Hear(next, typing);
        bool press = false, release = false;
        while (!press && !release && events.TryDequeue(out var e))
        {
            var at = e.Type == SDL_EventType.SDL_EVENT_MOUSE_MOTION ? new Vector2(e.motion.x, e.motion.y) : new(e.button.x, e.button.y);
            at *= SDL_GetWindowPixelDensity(window);
            pointer = View.ToUnits(at.X, at.Y);
            press = e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN;
            release = e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
        }
        var input = new FrameInput(pointer, press, release, keys.Count > 0 ? [.. keys] : null, typed.Length > 0 ? typed.ToString() : null, wheel);
        wheel = 0;
        keys.Clear();
        typed.Clear();
        return input;
    }

    void Hear(SDL_Event e, bool typing)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT: Closed = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: elsewhere = LetGo = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: elsewhere = false; break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: LetGo = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: Uncovered = true; break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                SDL_ShowCursor();
                events.Enqueue(e);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == SDL_BUTTON_LEFT: if (!IsEcho(e.button)) events.Enqueue(e); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: wheel += e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -e.wheel.y : e.wheel.y; break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: typed.Append(e.text.GetText()); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN: elsewhere = false; Hear(e.key, typing); break;   // not every system tells that he is back
        }
    }

    /// <summary>Some window managers send one click twice, faster than any hand.</summary>
    bool IsEcho(SDL_MouseButtonEvent e)
    {
        const ulong fastest = 20_000_000;
        if (!e.down) return isEcho;
        isEcho = pressed != 0 && e.timestamp - pressed < fastest;
        pressed = e.timestamp;
        return isEcho;
    }

    void Hear(SDL_KeyboardEvent e, bool typing)
    {
        var enter = e.key is SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER;
        if (typing && e.key == SDL_Keycode.SDLK_BACKSPACE) typed.Append('\b');
        if (e.repeat) return;
        if (e.key == SDL_Keycode.SDLK_F11 || enter && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0)
        {
            SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);
            return;
        }
        Key? key = e.key switch
        {
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_DOWN => Key.Down,
            SDL_Keycode.SDLK_UP => Key.Up,
            SDL_Keycode.SDLK_ESCAPE => Key.Escape,
            SDL_Keycode.SDLK_SPACE => Key.Space,
            SDL_Keycode.SDLK_M when !typing => Key.Menu,
            _ => enter ? Key.Enter : null,
        };
        if (key is not { } k) return;
        keys.Add(k);
        SDL_HideCursor();                                       // until the mouse moves: who plays by keys sees the whole picture
    }

    public void Dispose()
    {
        screen.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
