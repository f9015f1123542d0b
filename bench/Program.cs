using VellowMere;

switch (args)
{
    case ["soak", var battles]:
        return Soak.Run(int.Parse(battles));
    case ["run", .. var said]:
        return Runs.Play(said.Length > 0 ? int.Parse(said[0]) : 30, said.Length > 1 ? int.Parse(said[1]) : 0);
    case ["scenes", .. var name]:
        return Scenes.Run(string.Join(' ', name));
    case []:
        return Figures.Run();
    default:
        Console.WriteLine("""
            (nothing)        the speed of the stage and the painter
            scenes [NAME]    that of all scenes whose names begin so
            soak N           a random player plays N battles, and the seed of each that goes wrong is told
            run [N [SEED]]   whole runs from the first start on: 30 if nobody says how many
            """);
        return 2;
}
