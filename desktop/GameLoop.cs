using System.Runtime.InteropServices;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Plays the game in its window until the player quits.</summary>
static class GameLoop
{
    /// <summary>If `show` names one of <see cref="Shows"/>, plays that instead of the game, and saves nothing.</summary>
    public static void Run(string? show, Log log)
    {
        var home = Platform.GetSaveFolder();
        using var only = show == null ? SingleInstance.TryAcquire(home) : null;
        if (show == null && only == null)
        {
            if (!SingleInstance.ShowRunningGame(home)) throw new MissingRequirementException(Platform.ShowMessage(nameof(Texts.IsOpenElsewhere), home));
            return;
        }
        var letters = new Typesetter();
        var world = new World(Environment.TickCount) { TextMeasurer = letters };
        world.ErrorReported += log.Write;
        var pictures = new Pictures(Assets.GetFolder("pictures"), line => world.ReportError(line));
        pictures.PreloadAsync();                                // while the window opens
        var painter = new Painter(pictures, letters);
        using var window = new GameWindow("Vellow Mere");
        log.Renderer = window.RendererName;
        using var speakers = new AudioPlayer(log.Write);
        world.Audio = speakers;

        var quit = false;
        var ended = new ManualResetEventSlim();
        // Windows ends the process as soon as this method returns, so it waits until everything is saved.
        void End(PosixSignalContext signal)
        {
            signal.Cancel = quit = true;
            ended.Wait(5000);
        }
        using var asked = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var stopped = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        var device = new Device
        {
            SaveFolder = show == null ? home : null,
            Clock = () => DateTime.Now,
            LanguageCode = Platform.GetLanguage(),
            Quit = () => quit = true,
            OpenWebPage = Platform.OpenPage,
            CopyText = Platform.CopyText,
        };
        var game = world.PersistentScene.Add(new GameManager(device));
        if (show == null) game.Boot();
        else Shows.All[show](Shows.GetDefaultOptions(show));

        Action<SKCanvas, ViewTransform> paint = (canvas, view) => painter.Paint(canvas, view, world);
        world.Advance(0);
        window.Show(paint);                                     // the first frame comes before all that can wait
        window.SetIcon(pictures.CreateIcon());
        speakers.PreloadSounds();

        var clock = new FrameClock();
        while (!quit && !window.IsClosed)
        {
            if (only?.TakeShowRequest() == true) window.BringToFront();
            var input = window.ReadInput(world.Input.FocusedTextField != null);
            if (window.HasLostPress) world.Input.CancelPress();
            speakers.IsPaused = window.IsInBackground;
            if (window.IsInBackground)
            {
                world.Advance(0, input);                        // a mouse button may be released outside of the window
                if (window.NeedsRedraw) window.Show(paint);
                Thread.Sleep(50);
                clock.SkipElapsedTime();
                continue;
            }
            world.Advance(clock.GetFrameTime(window.HasVSync ? window.RefreshInterval : null), input);
            window.Show(paint);
            if (!window.HasVSync) clock.WaitForNextFrame(window.RefreshInterval);
        }
        speakers.IsPaused = true;
        game.SaveChanges();
        ended.Set();
    }
}
