/*
 * Plays a range of seeds, two battles at a time, and adds up moves, wins, attacks and failures. A
 * failed seed is printed as soon as its battle ends, so it can be played again alone; the exit
 * code is 1 if there was one.
 */
using System.Diagnostics;

namespace VellowMere;

/// <summary>Plays random battles and prints which fail.</summary>
public static class RandomBattles
{
    public static int Run(int battleCount, int firstSeed)
    {
        var attacks = new List<(PortraitSkill Attack, PortraitId Portrait)>();
        var clock = Stopwatch.StartNew();
        int failures = 0, won = 0, moves = 0;
        var seconds = 0.0;
        Parallel.For(firstSeed, firstSeed + battleCount, new() { MaxDegreeOfParallelism = 2 }, seed =>
        {
            var player = new RandomBattle(seed);
            var failure = player.Play();
            // Both threads add to the same totals and list, so the sums stay inside the lock,
            // while the battle itself runs outside it.
            lock (clock)
            {
                moves += player.MoveCount;
                seconds += player.PlayedSeconds;
                if (player.HasWon) won++;
                attacks.AddRange(player.SeenAttacks.Select(attack => (attack, player.Portrait)));
                // Leaves only this battle's action, after its figures have been added.
                if (failure == null) return;
                failures++;
                Console.WriteLine($"seed {seed}: {failure}");
            }
        });
        // The played seconds of both threads count against one clock, so the speed is that of two
        // battles together.
        Console.WriteLine($"{won} won, {moves} moves, {seconds / 3600:0.0} hours of play, simulated at {seconds / clock.Elapsed.TotalSeconds:0} times real time");
        foreach (var met in attacks.GroupBy(a => a.Attack).OrderBy(a => a.Key))
            Console.WriteLine($"{met.Key}: {string.Join(", ", met.GroupBy(a => a.Portrait).OrderBy(p => p.Key).Select(p => $"{p.Count()} times by {p.Key}"))}");
        Console.WriteLine($"{battleCount} battles, {failures} failures");
        return failures == 0 ? 0 : 1;
    }
}
