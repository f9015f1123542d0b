namespace VellowMere.Engine;

/// <summary>What a step routine waits for before it goes on: `yield return Seconds(1.5);`</summary>
public readonly record struct Wait(Wait.On Kind, double For = 0, Routine? Other = null)
{
    /// <summary>Next is the next step, or the next frame for what begins to wait while time stands still.</summary>
    public enum On { Next, Frame, Step, GameTime, RealTime, Routine }

    /// <summary>The next picture, also while time stands still.</summary>
    public static readonly Wait Frame = new(On.Frame);
    /// <summary>The next fiftieth of a second of the game.</summary>
    public static readonly Wait Step = new(On.Step);
    /// <summary>Of the game: none pass while it is paused.</summary>
    public static Wait Seconds(double s) => new(On.GameTime, s);
    /// <summary>Of the player.</summary>
    public static Wait RealSeconds(double s) => new(On.RealTime, s);
    /// <summary>Nothing to wait for is over already.</summary>
    public static implicit operator Wait(Routine? r) => r == null ? default : new(On.Routine, 0, r);
}

/// <summary>A running iterator and the object it lives on. Ask it whether it is Running; there is nothing to clear.</summary>
public sealed class Routine
{
    readonly World world;
    readonly Node host;
    readonly IEnumerator<Wait> steps;
    Wait wait;
    double due, late;
    long round, frame;
    bool over, busy, inPause;

    internal Routine(World world, Node host, IEnumerator<Wait> steps) => (this.world, this.host, this.steps) = (world, host, steps);

    public bool Running => !over && host.Alive;

    internal bool RunsOn(Node n)
    {
        var on = host;
        while (on != null && on != n) on = on.Parent;
        return on != null;
    }

    /// <summary>Ends this routine and nothing else. In the middle of its own step, it finishes the step. Its `finally` blocks run.</summary>
    public void Stop()
    {
        over = true;
        if (!busy) Close();
    }

    internal void Close()
    {
        over = true;
        try { steps.Dispose(); }
        catch (Exception e) { Report(e); }
    }

    void Report(Exception e) => world.Report($"{steps.GetType().Name} on {host}", e);

    internal void GoOn()
    {
        round = world.Round;
        var more = false;
        busy = true;
        try { more = steps.MoveNext(); }
        catch (Exception e) { Report(e); }
        busy = false;
        if (!more || over) { Close(); return; }
        wait = steps.Current;
        if (wait is { Kind: Wait.On.Routine, Other.Running: false }) wait = default;
        (frame, inPause) = (world.Frames, world.StandsStill);
        due = (wait.Kind == Wait.On.RealTime ? world.RealTime : world.Time) + wait.For - late;
        late = 0;
    }

    internal bool IsDue() => Running && round != world.Round && wait.Kind switch
    {
        Wait.On.Next => world.InStep || inPause && world.StandsStill && frame < world.Frames,
        Wait.On.Step => world.InStep,
        Wait.On.GameTime => world.InStep && Reached(world.Time, World.StepTime),
        Wait.On.Frame => !world.InStep && frame < world.Frames,
        Wait.On.RealTime => !world.InStep && frame < world.Frames && Reached(world.RealTime, world.FrameTime),
        _ => false,
    };

    internal bool IsReleased => wait.Kind == Wait.On.Routine && Running && round != world.Round && !wait.Other!.Running;

    /// <summary>What a wait ends late is taken off the next one, so a row of short waits keeps its total at any frame rate.</summary>
    bool Reached(double now, double mostLate)
    {
        if (now < due - 1e-6) return false;
        late = Math.Clamp(now - due, 0, mostLate);
        return true;
    }
}
