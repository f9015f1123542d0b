using VellowMere.Desktop;

try
{
    if (args is ["look", .. var words]) return Look.Run(words);
    if (args is [var show] && !VellowMere.Shows.All.ContainsKey(show)) throw new MissingException($"There is no \"{show}\" to play.");
    Game.Play(args.FirstOrDefault());
    return 0;
}
catch (MissingException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
