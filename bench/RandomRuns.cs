using System.Diagnostics;

namespace VellowMere;

/// <summary>Whole runs without a window, each from its own seed.</summary>
public static class RandomRuns
{
    public static int Run(int runCount, int firstSeed)
    {
        var (seen, errors, lost, ended) = (new SeenContent(), 0, 0, 0);
        Parallel.For(firstSeed, firstSeed + runCount, new() { MaxDegreeOfParallelism = 3 }, seed =>
        {
            var clock = Stopwatch.StartNew();
            using var run = new RandomRun(seed);
            if (run.Play()) Interlocked.Increment(ref ended);
            lock (seen)
            {
                seen.Add(run.Seen);
                errors += run.Errors.Count;
                lost += run.LostProgress.Count;
                Console.WriteLine($"seed {seed}: {run.BattleCount} battles, {run.StartCount} starts, {run.PlayedSeconds / 3600:0.0} hours in {clock.Elapsed.TotalSeconds:0} s; {run.PurchaseSummary}");
                foreach (var line in run.Errors.Concat(run.LostProgress)) Console.WriteLine($"  {line}");
            }
        });
        var texts = seen.FindMissedTexts();
        Console.WriteLine($"Not been in {seen.MissedPlaces.Count()} of {SeenContent.PlaceCount} scenes and windows: {string.Join(' ', seen.MissedPlaces)}");
        Console.WriteLine($"Not read {texts.Length} of {TextTable.Entries.Count} texts: {string.Join(' ', texts)}");
        Console.WriteLine($"{runCount} runs, {errors} errors, {lost} lost");
        return errors + lost == 0 ? 0 : 1;
    }
}
