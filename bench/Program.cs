using VellowMere;

switch (args)
{
    case ["soak" or "run", ..]:
        var (many, seed) = (args.Length > 1 ? int.Parse(args[1]) : 30, args.Length > 2 ? int.Parse(args[2]) : 0);
        return args[0] == "soak" ? RandomBattles.Run(many, seed) : RandomRuns.Run(many, seed);
    case ["scenes", .. var name]:
        return SceneSpeed.Run(string.Join(' ', name));
    case ["flashes", .. var name]:
        return FlashDetector.Run(string.Join(' ', name));
    case []:
        return SpeedReport.Run();
    default:
        Console.WriteLine("""
            (nothing)        the speed of the stage and the painter
            scenes [NAME]    that of all scenes whose names begin so
            flashes [NAME]   which of them flash so much that it can hurt
            soak [N [SEED]]  a random player plays N battles, and the seed of each that goes wrong is told
            run [N [SEED]]   whole runs from the first start on; of either 30, if nobody says how many
            """);
        return 2;
}
