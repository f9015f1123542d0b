using VellowMere;

switch (args)
{
    case ["soak", var battles]:
        return Soak.Run(int.Parse(battles));
    default:
        Console.WriteLine("soak N    a random player plays N battles, and the seed of each that goes wrong is told");
        return 2;
}
