/*
 * Starts the log, then runs the look command, a named preview or, without arguments, the game. A
 * failed start or a missing library is logged and returns 1; other exceptions are left to the
 * handler registered before the `try`.
 */
using VellowMere.Desktop;

var log = new Log(Platform.GetSaveFolder());
AppDomain.CurrentDomain.UnhandledException += (_, end) => log.Write($"Error: {end.ExceptionObject}");
try
{
    if (args is ["look", .. var words]) return LookCommand.Run(words);
    // Words are joined by spaces, so a name of two words needs no quotes.
    var previewName = args.Length == 0 ? null : string.Join(' ', args);
    if (previewName != null && !VellowMere.Previews.All.ContainsKey(previewName))
        throw new StartupException($"There is no \"{previewName}\" to play.");
    GameLoop.Run(previewName, log);
    return 0;
}
catch (StartupException e)
{
    log.Write(e.Message);
    return 1;
}
catch (Exception e) when (e.GetBaseException() is DllNotFoundException missing)
{
    log.Write($"A library is missing. {missing.Message.Split('\n').Take(2).Last()}"); // the second line, if any, names it
    return 1;
}
