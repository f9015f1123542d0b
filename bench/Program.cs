/*
 * Chooses a benchmark or test by the first argument and returns its result as the exit code.
 */
using VellowMere;

switch (args)
{
    case ["soak" or "run", ..]:
        // "soak 50 7" plays the seeds 7 to 56.
        var count = args.Length > 1 ? int.Parse(args[1]) : 30;
        var seed = args.Length > 2 ? int.Parse(args[2]) : 0;
        return args[0] == "soak" ? RandomBattles.Run(count, seed) : RandomRuns.Run(count, seed);
    case ["scenes", .. var name]:
        // The remaining words are joined again, so a name with spaces needs no quotes.
        return SceneSpeed.MeasureScenes(string.Join(' ', name));
    case ["flashes", .. var name]:
        return FlashDetector.Run(string.Join(' ', name));
    case []:
        return SpeedReport.Run();
    default:
        Console.WriteLine("""
            (nothing)        measures the speed of the game and its renderer
            scenes [NAME]    measures the frame rate of all scenes, or of those whose names begin so
            flashes [NAME]   finds scenes that flash so much that they could cause a seizure
            soak [N [SEED]]  plays N random battles (default: 30) and prints the seed of each that fails
            run [N [SEED]]   plays N random runs (default: 30) from the first start to the ending
            """);
        // Sets a wrong command apart from the 1 that a failed battle or flash check returns.
        return 2;
}
