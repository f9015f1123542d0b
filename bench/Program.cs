using VellowMere;

switch (args)
{
    case ["soak", var battles]:
        return Soak.Run(int.Parse(battles));
    case []:
        return Figures.Run();
    default:
        Console.WriteLine("(nothing) the speed of the stage and the painter\nsoak N    a random player plays N battles, and the seed of each that goes wrong is told");
        return 2;
}
