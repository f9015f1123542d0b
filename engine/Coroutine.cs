namespace VellowMere.Engine;

/// <summary>What a step routine waits for before it goes on: `yield return Seconds(1.5);`</summary>
public readonly record struct Wait(Wait.Condition Until, double Duration = 0, Coroutine? AwaitedCoroutine = null)
{
    /// <summary>Next is the next step, or the next frame for what begins to wait while time stands still.</summary>
    public enum Condition { Next, Frame, Step, GameTime, RealTime, Coroutine }

    /// <summary>The next picture, also while time stands still.</summary>
    public static readonly Wait Frame = new(Condition.Frame);
    /// <summary>The next fiftieth of a second of the game.</summary>
    public static readonly Wait Step = new(Condition.Step);
    /// <summary>Of the game: none pass while it is paused.</summary>
    public static Wait Seconds(double s) => new(Condition.GameTime, s);
    /// <summary>Of the player.</summary>
    public static Wait RealSeconds(double s) => new(Condition.RealTime, s);
    /// <summary>Nothing to wait for is over already.</summary>
    public static implicit operator Wait(Coroutine? r) => r == null ? default : new(Condition.Coroutine, 0, r);
}

/// <summary>A running iterator and the object it lives on. Ask it whether it is Running; there is nothing to clear.</summary>
public sealed class Coroutine
{
    readonly World world;
    readonly Node host;
    readonly IEnumerator<Wait> steps;
    Wait wait;
    double dueTime, overshoot;
    long lastRound, lastFrame;
    bool hasEnded, isResuming, wasTimeStopped;

    internal Coroutine(World world, Node host, IEnumerator<Wait> steps) => (this.world, this.host, this.steps) = (world, host, steps);

    public bool IsRunning => !hasEnded && host.IsAlive;

    internal bool RunsWithin(Node n)
    {
        var on = host;
        while (on != null && on != n) on = on.Parent;
        return on != null;
    }

    /// <summary>Ends this routine and nothing else. In the middle of its own step, it finishes the step. Its `finally` blocks run.</summary>
    public void Stop()
    {
        hasEnded = true;
        if (!isResuming) DisposeIterator();
    }

    internal void DisposeIterator()
    {
        hasEnded = true;
        try { steps.Dispose(); }
        catch (Exception e) { ReportError(e); }
    }

    void ReportError(Exception e) => world.ReportError($"{steps.GetType().Name} on {host}", e);

    internal void Resume()
    {
        lastRound = world.Round;
        var more = false;
        isResuming = true;
        try { more = steps.MoveNext(); }
        catch (Exception e) { ReportError(e); }
        isResuming = false;
        if (!more || hasEnded) { DisposeIterator(); return; }
        wait = steps.Current;
        if (wait is { Until: Wait.Condition.Coroutine, AwaitedCoroutine.IsRunning: false }) wait = default;
        (lastFrame, wasTimeStopped) = (world.FrameCount, world.IsTimeStopped);
        dueTime = (wait.Until == Wait.Condition.RealTime ? world.RealTime : world.Time) + wait.Duration - overshoot;
        overshoot = 0;
    }

    internal bool IsDue() => IsRunning && lastRound != world.Round && wait.Until switch
    {
        Wait.Condition.Next => world.IsInStep || wasTimeStopped && world.IsTimeStopped && lastFrame < world.FrameCount,
        Wait.Condition.Step => world.IsInStep,
        Wait.Condition.GameTime => world.IsInStep && TryReachDueTime(world.Time, World.StepTime),
        Wait.Condition.Frame => !world.IsInStep && lastFrame < world.FrameCount,
        Wait.Condition.RealTime => !world.IsInStep && lastFrame < world.FrameCount && TryReachDueTime(world.RealTime, world.FrameTime),
        _ => false,
    };

    internal bool IsAwaitedCoroutineDone => wait.Until == Wait.Condition.Coroutine && IsRunning && lastRound != world.Round && !wait.AwaitedCoroutine!.IsRunning;

    /// <summary>What a wait ends late is taken off the next one, so a row of short waits keeps its total at any frame rate.</summary>
    bool TryReachDueTime(double now, double mostLate)
    {
        if (now < dueTime - 1e-6) return false;
        overshoot = Math.Clamp(now - dueTime, 0, mostLate);
        return true;
    }
}
