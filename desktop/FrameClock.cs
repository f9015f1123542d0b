using System.Diagnostics;

namespace VellowMere.Desktop;

/// <summary>Says how much time each picture stands for. A screen shows pictures in an even beat, while the clock that is read between them jumps to and fro:
/// whole beats keep motion even, and what they miss of the clock's time is made good once it adds up to most of a beat.</summary>
sealed class FrameClock
{
    readonly Stopwatch watch = Stopwatch.StartNew();
    double last, owed;

    public double Next(double? beat)
    {
        var now = watch.Elapsed.TotalSeconds;
        var passed = now - last;
        last = now;
        return beat is { } b ? Even(passed, b) : passed;
    }

    internal double Even(double passed, double beat)
    {
        owed += passed;
        var beats = owed / beat;
        var shown = (beats is > 0.25 and < 1.75 ? 1 : Math.Max(0, Math.Round(beats))) * beat;
        owed -= shown;
        return shown;
    }

    /// <summary>The time since the last frame is not to be played.</summary>
    public void Skip() => last = watch.Elapsed.TotalSeconds;

    /// <summary>Waits where the screen does not, until the next picture is due.</summary>
    public void WaitFor(double beat)
    {
        var rest = last + beat - watch.Elapsed.TotalSeconds;
        if (rest > 0.001) Thread.Sleep(TimeSpan.FromSeconds(rest));
    }
}
