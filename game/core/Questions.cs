namespace VellowMere;

public partial class GameManager
{
    /// Escape comes here when nobody else wants it. The question belongs to no scene, and the game goes on behind it.
    bool TakeKey(Key key)
    {
        if (key == Key.Escape) Start(ConfirmQuit());
        return key == Key.Escape;
    }

    Steps ConfirmQuit()
    {
        var box = Add(new MsgBox(Texts.YouWantToQuit, Texts.Ok, Texts.Back, escape: 1) { Veiled = true });
        yield return box.Ask();
        if (box.Choice == 0) Device.Quit();
        yield return box.Close();
    }

    Steps AskToTryAgain()
    {
        var box = Add(new MsgBox(Texts.CannotBeReadNow, Texts.TryAgain, Texts.Quit, escape: 1) { Announced = true });
        yield return box.Ask();
        if (box.Choice == 1) Device.Quit();
        yield return box.Close();
    }

    Steps TellOfDamage()
    {
        var files = store.Damaged.Select(d => d.Line is { } line ? Texts.FileAndLine(d.File, line) : d.File);
        var box = Add(new MsgBox(Texts.MakesNoSense(string.Join('\n', files)), Texts.Ok, "", escape: 0) { Announced = true });
        yield return box.Ask();
        yield return box.Close();
    }
}
