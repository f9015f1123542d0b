/*
 * Plays random battles, two at a time, and reports failures, speed and the special attacks met.
 * Each seed has its own RandomPlayer, whose results join the shared totals under a lock once the
 * battle has ended. The statistics are printed after all battles, and a single failure makes the
 * exit code 1.
 */
using System.Diagnostics;

namespace VellowMere;

/// <summary>Random battles without a window, each from its own seed.</summary>
public static class Soak
{
    public static int Run(int battles, int firstSeed)
    {
        var attacks = new List<(PortraitSkill Attack, PortraitId Portrait)>();
        var (failures, won, moves, seconds, clock) = (0, 0, 0, 0.0, Stopwatch.StartNew());
        Parallel.For(firstSeed, firstSeed + battles, new() { MaxDegreeOfParallelism = 2 }, seed =>
        {
            var player = new RandomPlayer(seed);
            var failure = player.PlayBattle();
            // The clock doubles as the lock object, since all workers share it.
            lock (clock)
            {
                moves += player.Moves;
                seconds += player.PlayedSeconds;
                if (player.HasWon) won++;
                attacks.AddRange(player.Attacks.Select(attack => (attack, player.Portrait)));
                // This leaves only the work for this seed, so the totals that count every battle
                // must be added above it.
                if (failure == null) return;
                failures++;
                Console.WriteLine($"seed {seed}: {failure}");
            }
        });
        // Play time is summed over parallel battles but divided by the time that passed once, so
        // the factor includes the gain from two workers.
        Console.WriteLine($"{won} won, {moves} moves, {seconds / 3600:0.0} hours of play at {seconds / clock.Elapsed.TotalSeconds:0} times real time");
        foreach (var met in attacks.GroupBy(a => a.Attack).OrderBy(a => a.Key))
            Console.WriteLine($"{met.Key}: {string.Join(", ", met.GroupBy(a => a.Portrait).OrderBy(p => p.Key).Select(p => $"{p.Count()} times by {p.Key}"))}");
        Console.WriteLine($"{battles} battles, {failures} failures");
        return failures == 0 ? 0 : 1;
    }
}
