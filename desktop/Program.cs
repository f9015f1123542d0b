using VellowMere.Desktop;

try
{
    if (args is ["look", .. var words]) return Look.Run(words);
    Game.Play();
    return 0;
}
catch (MissingException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
