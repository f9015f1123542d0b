/*
 * Runs the game in its window from start to end, or one of the shows if a name is given. A game
 * first claims its save folder; if that is taken, it knocks at the other one and leaves. Then
 * world, pictures, window and sound are built and joined, and a loop takes input, advances the
 * world and paints it until the window is closed or `quit` is set. Saving follows the loop, and
 * only then are waiting signal handlers let go.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace VellowMere.Desktop;

/// <summary>The game in its window, until somebody closes it; or, by its name, one of the shows that ./look draws.</summary>
static class Play
{
    public static void Run(string? show, Log log)
    {
        var home = Home.Folder();
        // A show makes no claim, so it can run beside a game. `using` holds the claim until Run
        // returns, and so until after SaveTheRest.
        using var only = show == null ? OnlyGame.On(home) : null;
        if (show == null && only == null)
        {
            if (!OnlyGame.Knock(home)) throw new MissingException(Home.Say(nameof(Texts.IsOpenElsewhere), home));
            return;
        }
        var letters = new Letters();
        var world = new World(Environment.TickCount) { TextMeasurer = letters };
        world.ErrorReported += log.Write;
        var pictures = new Pictures(Assets.Folder("pictures"), line => world.ReportError(line));
        pictures.ReadAhead();                                   // while the window opens
        var painter = new Painter(pictures, letters);
        using var window = new Window("Vellow Mere");
        log.Renderer = window.Renderer;
        using var speakers = new Speakers(log.Write);
        world.Audio = speakers;

        var quit = false;
        var ended = new ManualResetEventSlim();
        // Closing a terminal on Windows kills the game as soon as it has answered, so it answers when all is saved.
        void End(PosixSignalContext signal)
        {
            // This runs on another thread. Cancel keeps the process from ending at once, `quit`
            // lets the loop finish its round, and the wait holds back the answer until `ended` is
            // set, for five seconds at most.
            signal.Cancel = quit = true;
            ended.Wait(5000);
        }
        using var asked = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var stopped = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        var device = new Device
        {
            Folder = show == null ? home : null,
            Clock = () => DateTime.Now,
            Language = Home.Language(),
            Quit = () => quit = true,
            OpenPage = Home.OpenPage,
            CopyText = Home.CopyText,
        };
        var game = world.PersistentScene.Add(new GameManager(device));
        if (show == null) game.Boot();
        else Shows.All[show](Shows.Usual(show));

        Action<SKCanvas, View> paint = (canvas, view) => painter.Paint(canvas, view, world);
        world.Advance(0);
        window.Show(paint);                                     // what can wait comes after the first picture
        window.SetIcon(pictures.Icon());
        speakers.ReadAhead();

        var clock = new FrameClock();
        while (!quit && !window.Closed)
        {
            if (only?.WasKnocked() == true) window.ComeForward();
            var input = window.Take(world.Input.FocusedTextField != null);
            if (window.LetGo) world.Input.CancelPress();
            speakers.Paused = window.PutAway;
            // A window that is put away still passes on its input, but the world gets no time, and
            // the loop turns at most twenty times a second.
            if (window.PutAway)
            {
                world.Advance(0, input);            // a button may be let go of elsewhere
                if (window.Uncovered) window.Show(paint);
                Thread.Sleep(50);
                clock.Skip();
                continue;
            }
            // Only one thing sets the pace: the screen, where it makes Show wait, or else the
            // clock's WaitFor below.
            world.Advance(clock.Next(window.WaitsForScreen ? window.Beat : null), input);
            window.Show(paint);
            if (!window.WaitsForScreen) clock.WaitFor(window.Beat);
        }
        speakers.Paused = true;
        game.SaveTheRest();
        ended.Set();
    }
}
