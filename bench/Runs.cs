/*
 * Plays a WholeRun for each seed from firstSeed on, up to three side by side, and gathers their
 * findings. Each run is played outside the lock, so the workers wait for each other only while
 * they merge and print. The closing report is made after the loop, when no worker touches the
 * totals any more.
 */
using System.Diagnostics;

namespace VellowMere;

/// <summary>Whole runs without a window, each from its own seed.</summary>
public static class Runs
{
    /// <summary>
    /// The exit code is 1 as soon as one error or loss was counted; missed places and texts leave
    /// it at 0.
    /// </summary>
    public static int Play(int runs, int firstSeed)
    {
        var (seen, errors, lost, ended) = (new Seen(), 0, 0, 0);
        Parallel.For(firstSeed, firstSeed + runs, new() { MaxDegreeOfParallelism = 3 }, seed =>
        {
            var clock = Stopwatch.StartNew();
            using var run = new WholeRun(seed);
            if (run.Play()) Interlocked.Increment(ref ended);
            lock (seen)
            {
                seen.Add(run.Seen);
                errors += run.Errors.Count;
                lost += run.Lost.Count;
                Console.WriteLine($"seed {seed}: {run.Battles} battles, {run.Starts} starts, {run.PlayedSeconds / 3600:0.0} hours in {clock.Elapsed.TotalSeconds:0} s; {run.Bought}");
                foreach (var line in run.Errors.Concat(run.Lost)) Console.WriteLine($"  {line}");
            }
        });
        var texts = seen.TextsMissed();
        Console.WriteLine($"Not been in {seen.PlacesMissed.Count()} of {Seen.Places} scenes and windows: {string.Join(' ', seen.PlacesMissed)}");
        Console.WriteLine($"Not read {texts.Length} of {TextTable.Entries.Count} texts: {string.Join(' ', texts)}");
        Console.WriteLine($"{runs} runs, {errors} errors, {lost} lost");
        return errors + lost == 0 ? 0 : 1;
    }
}
