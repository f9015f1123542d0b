namespace VellowMere.Engine;

/// <summary>What a coroutine waits for before it resumes: `yield return Seconds(1.5);`</summary>
public readonly record struct Wait(Wait.Condition Until, double Duration = 0, Coroutine? AwaitedCoroutine = null)
{
    /// <summary>What ends the wait. `Next` is the next fixed step or, if the wait begins while game time is stopped, the next frame.</summary>
    public enum Condition { Next, Frame, Step, GameTime, RealTime, Coroutine }

    /// <summary>Waits for the next frame, also during a pause.</summary>
    public static readonly Wait Frame = new(Condition.Frame);
    /// <summary>Waits for the next fixed step (0.02 s).</summary>
    public static readonly Wait Step = new(Condition.Step);
    /// <summary>Waits in game time, which stops during a pause.</summary>
    public static Wait Seconds(double seconds) => new(Condition.GameTime, seconds);
    /// <summary>Waits in real time, also during a pause.</summary>
    public static Wait RealSeconds(double seconds) => new(Condition.RealTime, seconds);
    /// <summary>Waits until a coroutine has ended. Null only waits for <see cref="Condition.Next"/>.</summary>
    public static implicit operator Wait(Coroutine? r) => r == null ? default : new(Condition.Coroutine, 0, r);
}

/// <summary>An iterator that pauses for each <see cref="Wait"/> it returns, and ends with its host node.</summary>
public sealed class Coroutine
{
    readonly World world;
    readonly Node host;
    readonly IEnumerator<Wait> steps;
    Wait wait;
    double dueTime, overshoot;
    long lastPass, lastFrame;
    bool hasEnded, isResuming, wasTimeStopped;

    internal Coroutine(World world, Node host, IEnumerator<Wait> steps) => (this.world, this.host, this.steps) = (world, host, steps);

    public bool IsRunning => !hasEnded && host.IsAlive;

    internal bool RunsWithin(Node node)
    {
        var ancestor = host;
        while (ancestor != null && ancestor != node) ancestor = ancestor.Parent;
        return ancestor != null;
    }

    /// <summary>Ends the coroutine, at the latest at its next `yield`, and runs its `finally` blocks. Coroutines that it waits for continue.</summary>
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

    void ReportError(Exception exception) => world.ReportError($"{steps.GetType().Name} on {host}", exception);

    internal void Resume()
    {
        lastPass = world.CoroutinePass;
        var more = false;
        isResuming = true;
        try { more = steps.MoveNext(); }
        catch (Exception e) { ReportError(e); }
        isResuming = false;
        if (!more || hasEnded) { DisposeIterator(); return; }
        wait = steps.Current;
        if (wait is { Until: Wait.Condition.Coroutine, AwaitedCoroutine.IsRunning: false }) wait = default;
        lastFrame = world.FrameCount;
        wasTimeStopped = world.IsTimeStopped;
        dueTime = (wait.Until == Wait.Condition.RealTime ? world.RealTime : world.Time) + wait.Duration - overshoot;
        overshoot = 0;
    }

    internal bool IsDue() => IsRunning && lastPass != world.CoroutinePass && wait.Until switch
    {
        Wait.Condition.Next => world.IsInStep || wasTimeStopped && world.IsTimeStopped && lastFrame < world.FrameCount,
        Wait.Condition.Step => world.IsInStep,
        Wait.Condition.GameTime => world.IsInStep && TryReachDueTime(world.Time, World.StepTime),
        Wait.Condition.Frame => !world.IsInStep && lastFrame < world.FrameCount,
        Wait.Condition.RealTime => !world.IsInStep && lastFrame < world.FrameCount && TryReachDueTime(world.RealTime, world.FrameTime),
        _ => false,
    };

    internal bool IsAwaitedCoroutineDone =>
        wait.Until == Wait.Condition.Coroutine && IsRunning
        && lastPass != world.CoroutinePass && !wait.AwaitedCoroutine!.IsRunning;

    /// <summary>Whether the wait is over. The time by which it was late, up to `maxOvershoot`, shortens the next wait.</summary>
    bool TryReachDueTime(double now, double maxOvershoot)
    {
        if (now < dueTime - 1e-6) return false;
        overshoot = Math.Clamp(now - dueTime, 0, maxOvershoot);
        return true;
    }
}
