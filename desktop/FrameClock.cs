using System.Diagnostics;

namespace VellowMere.Desktop;

/// <summary>Says how much time each picture stands for. A screen shows pictures in an even beat, while the clock that is read between them jumps to and fro:
/// whole beats keep motion even, and what they miss of the clock's time is made good once it adds up to most of a beat.</summary>
sealed class FrameClock
{
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    double lastFrameTime, unplayedTime;

    public double GetFrameTime(double? refreshInterval)
    {
        var now = stopwatch.Elapsed.TotalSeconds;
        var passed = now - lastFrameTime;
        lastFrameTime = now;
        return refreshInterval is { } b ? SmoothFrameTime(passed, b) : passed;
    }

    internal double SmoothFrameTime(double elapsed, double refreshInterval)
    {
        unplayedTime += elapsed;
        var beats = unplayedTime / refreshInterval;
        var shown = (beats is > 0.25 and < 1.75 ? 1 : Math.Max(0, Math.Round(beats))) * refreshInterval;
        unplayedTime -= shown;
        return shown;
    }

    /// <summary>The time since the last frame is not to be played.</summary>
    public void SkipElapsedTime() => lastFrameTime = stopwatch.Elapsed.TotalSeconds;

    /// <summary>Waits where the screen does not, until the next picture is due.</summary>
    public void WaitForNextFrame(double refreshInterval)
    {
        var rest = lastFrameTime + refreshInterval - stopwatch.Elapsed.TotalSeconds;
        if (rest > 0.001) Thread.Sleep(TimeSpan.FromSeconds(rest));
    }
}
