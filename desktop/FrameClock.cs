using System.Diagnostics;

namespace VellowMere.Desktop;

/// <summary>Measures the time that each frame has to play.</summary>
sealed class FrameClock
{
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    double lastFrameTime, unplayedTime;

    /// <summary>Returns the seconds since the last frame, smoothed if `refreshInterval` is given.</summary>
    public double GetFrameTime(double? refreshInterval)
    {
        var now = stopwatch.Elapsed.TotalSeconds;
        var passed = now - lastFrameTime;
        lastFrameTime = now;
        return refreshInterval is { } b ? SmoothFrameTime(passed, b) : passed;
    }

    /// <summary>Rounds a measured time to whole refreshes of the screen, for even motion. The rest is added to later frames.</summary>
    internal double SmoothFrameTime(double elapsed, double refreshInterval)
    {
        unplayedTime += elapsed;
        var beats = unplayedTime / refreshInterval;
        var shown = (beats is > 0.25 and < 1.75 ? 1 : Math.Max(0, Math.Round(beats))) * refreshInterval;
        unplayedTime -= shown;
        return shown;
    }

    /// <summary>Drops the time since the last frame, so that it is not played.</summary>
    public void SkipElapsedTime() => lastFrameTime = stopwatch.Elapsed.TotalSeconds;

    /// <summary>Sleeps until the next frame is due. Needed without vertical sync.</summary>
    public void WaitForNextFrame(double refreshInterval)
    {
        var rest = lastFrameTime + refreshInterval - stopwatch.Elapsed.TotalSeconds;
        if (rest > 0.001) Thread.Sleep(TimeSpan.FromSeconds(rest));
    }
}
