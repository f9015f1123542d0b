using System.Diagnostics;

namespace VellowMere.Desktop;

sealed class FrameClock
{
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    double lastFrameTime, unplayedTime;

    /// <summary>Returns the seconds since the last frame, smoothed if `refreshInterval` is given.</summary>
    public double GetFrameTime(double? refreshInterval)
    {
        var now = stopwatch.Elapsed.TotalSeconds;
        var elapsed = now - lastFrameTime;
        lastFrameTime = now;
        return refreshInterval is { } interval ? SmoothFrameTime(elapsed, interval) : elapsed;
    }

    /// <summary>Rounds a measured time to whole refreshes of the screen, for even motion. The rest is added to later frames.</summary>
    internal double SmoothFrameTime(double elapsed, double refreshInterval)
    {
        unplayedTime += elapsed;
        var refreshCount = unplayedTime / refreshInterval;
        var playedTime = (refreshCount is > 0.25 and < 1.75 ? 1 : Math.Max(0, Math.Round(refreshCount))) * refreshInterval;
        unplayedTime -= playedTime;
        return playedTime;
    }

    /// <summary>Drops the time since the last frame, so that it is not played.</summary>
    public void SkipElapsedTime() => lastFrameTime = stopwatch.Elapsed.TotalSeconds;

    /// <summary>Sleeps until the next frame is due. Needed without vertical sync.</summary>
    public void WaitForNextFrame(double refreshInterval)
    {
        var remaining = lastFrameTime + refreshInterval - stopwatch.Elapsed.TotalSeconds;
        if (remaining > 0.001) Thread.Sleep(TimeSpan.FromSeconds(remaining));
    }
}
