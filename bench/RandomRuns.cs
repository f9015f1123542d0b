/*
 * Plays one RandomRun per seed, at most three at a time, and adds up what they report. A worker
 * keeps its run to itself until Play returns, then merges the results into the shared totals under
 * one lock. The summary needs no lock, because Parallel.For returns only when all seeds are done.
 */
using System.Diagnostics;

namespace VellowMere;

/// <summary>Plays random runs. Prints errors, lost progress, and which windows and texts never appeared.</summary>
public static class RandomRuns
{
    /// <summary>
    /// Gives exit code 0 only if no run had errors or lost progress; unseen screens and texts are
    /// printed but do not count.
    /// </summary>
    public static int Run(int runCount, int firstSeed)
    {
        var seen = new SeenContent();
        int errors = 0, lost = 0;
        Parallel.For(firstSeed, firstSeed + runCount, new() { MaxDegreeOfParallelism = 3 }, seed =>
        {
            var clock = Stopwatch.StartNew();
            using var run = new RandomRun(seed);
            run.Play();
            // The lock guards both sums as well as the set, and keeps the lines of one seed
            // together on the console.
            lock (seen)
            {
                seen.Add(run.Seen);
                errors += run.Errors.Count;
                lost += run.LostProgress.Count;
                Console.WriteLine($"seed {seed}: {run.BattleCount} battles, {run.GameStartCount} starts, {run.PlayedSeconds / 3600:0.0} hours in {clock.Elapsed.TotalSeconds:0} s; {run.PurchaseSummary}");
                foreach (var line in run.Errors.Concat(run.LostProgress)) Console.WriteLine($"  {line}");
            }
        });
        var texts = seen.FindUnseenTexts();
        Console.WriteLine($"Scenes and windows never seen, {seen.UnseenScreens.Count()} of {SeenContent.TotalScreenCount}: {string.Join(' ', seen.UnseenScreens)}");
        Console.WriteLine($"Texts never seen, {texts.Length} of {TextTable.Entries.Count}: {string.Join(' ', texts)}");
        Console.WriteLine($"{runCount} runs, {errors} errors, progress lost {lost} times");
        return errors + lost == 0 ? 0 : 1;
    }
}
