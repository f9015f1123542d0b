using System.Runtime.InteropServices;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>Plays the game in its window until the player quits.</summary>
static class GameLoop
{
    /// <summary>Plays the game or, if `previewName` is given, a demo scene of <see cref="Previews"/> that saves nothing.</summary>
    public static void Run(string? previewName, Log log)
    {
        var saveFolder = Platform.GetSaveFolder();
        using var instance = previewName == null ? SingleInstance.TryAcquire(saveFolder) : null;
        if (previewName == null && instance == null)
        {
            if (!SingleInstance.ShowRunningGame(saveFolder))
                throw new StartupException(Platform.ShowMessage(nameof(Texts.IsOpenElsewhere), saveFolder));
            return;
        }
        var typesetter = new Typesetter();
        var world = new World(Environment.TickCount) { TextMeasurer = typesetter };
        world.ErrorReported += log.Write;
        var pictures = new PictureCache(Assets.GetFolder("pictures"), line => world.ReportError(line));
        pictures.PreloadAsync();                                // while the window opens
        var painter = new Painter(pictures, typesetter);
        using var window = new GameWindow("Vellow Mere");
        log.RendererName = window.RendererName;
        using var audio = new AudioPlayer(log.Write);
        world.Audio = audio;

        var quit = false;
        var saved = new ManualResetEventSlim();
        // Windows ends the process as soon as this method returns, so it waits until everything is saved.
        void QuitAndWait(PosixSignalContext signal)
        {
            signal.Cancel = quit = true;
            saved.Wait(5000);
        }
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitAndWait);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitAndWait);
        using var disconnected = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitAndWait);
        var device = new Device
        {
            SaveFolder = previewName == null ? saveFolder : null,
            SavesInBackground = true,
            GetSystemTime = () => DateTime.Now,
            LanguageCode = Platform.GetLanguageCode(),
            Quit = () => quit = true,
            OpenWebPage = Platform.OpenWebPage,
            CopyToClipboard = Platform.CopyText,
        };
        var game = world.PersistentScene.Add(new GameManager(device));
        // An error can end the process while files are written.
        AppDomain.CurrentDomain.UnhandledException += (_, _) => game.WaitUntilSaved();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => game.WaitUntilSaved();
        if (previewName == null) game.Boot();
        else Previews.All[previewName](Previews.GetDefaultOptions(previewName));

        Action<SKCanvas, ViewTransform> paint = (canvas, view) => painter.Paint(canvas, view, world);
        world.Advance(0);
        window.DrawFrame(paint);                                     // the first frame comes before all that can wait
        window.SetIcon(pictures.CreateIcon());
        audio.PreloadSounds();

        var clock = new FrameClock();
        while (!quit && !window.IsClosed)
        {
            if (instance?.TakeShowRequest() == true) window.BringToFront();
            var input = window.ReadInput(world.Input.FocusedTextField != null);
            if (window.MustCancelPress) world.Input.CancelPress();
            audio.IsPaused = window.IsInBackground;
            if (window.IsInBackground)
            {
                world.Advance(0, input);                        // a mouse button may be released outside of the window
                if (window.NeedsRedraw) window.DrawFrame(paint);
                Thread.Sleep(50);
                clock.SkipElapsedTime();
                continue;
            }
            world.Advance(clock.GetFrameTime(window.HasVSync ? window.RefreshInterval : null), input);
            window.DrawFrame(paint);
            if (!window.HasVSync) clock.WaitForNextFrame(window.RefreshInterval);
        }
        audio.IsPaused = true;
        game.SaveChanges();
        saved.Set();
    }
}
