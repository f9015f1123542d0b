using System.Diagnostics;

namespace VellowMere;

/// Random battles without a window, each from its own seed.
public static class Soak
{
    public static int Run(int battles, int firstSeed = 0)
    {
        var (failures, played, clock) = (0, 0.0, Stopwatch.StartNew());
        Parallel.For(firstSeed, firstSeed + battles, new ParallelOptions { MaxDegreeOfParallelism = 2 }, seed =>
        {
            var player = new RandomPlayer(seed);
            var failure = player.PlayBattle();
            lock (clock)
            {
                played += player.PlayedSeconds;
                if (failure == null) return;
                failures++;
                Console.WriteLine($"seed {seed}: {failure}");
            }
        });
        Console.WriteLine($"{played / 3600:0.0} hours of play in {clock.Elapsed.TotalSeconds:0} s");
        Console.WriteLine($"{battles} battles, {failures} failures");
        return failures == 0 ? 0 : 1;
    }
}
