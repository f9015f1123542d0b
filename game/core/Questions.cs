namespace VellowMere;

public partial class GameManager
{
    /// <summary>Escape comes here when nobody else wants it. The question belongs to no scene, and the game goes on behind it.</summary>
    bool TakeKey(Key key)
    {
        if (key == Key.Escape) Start(ConfirmQuit());
        return key == Key.Escape;
    }

    Steps ConfirmQuit()
    {
        var box = Add(new MsgBox(SaveTheRest() ? Texts.YouWantToQuit : $"{Texts.CannotBeSavedNow}\n{Texts.YouWantToQuit}", Texts.Ok, Texts.Back, escape: 1) { ShowsBackdrop = true });
        yield return box.Ask();
        if (box.SaysYes) Device.Quit();
        yield return box.Close();
    }

    Steps AskToTryAgain()
    {
        var box = Add(new MsgBox(Texts.CannotBeReadNow, Texts.TryAgain, Texts.Quit, escape: 1) { PlaysSound = true });
        yield return box.Ask();
        if (!box.SaysYes) Device.Quit();
        yield return box.Close();
    }

    Coroutine TellOfDamage()
    {
        var files = store.Damaged.Select(d => d.Line is { } line ? Texts.FileAndLine(d.File, line) : d.File);
        return Tell(Texts.MakesNoSense(string.Join('\n', files)));
    }

    /// <summary>Once, until it works again: the disk may be full. The game goes on, and tries it with everything that it saves.</summary>
    Steps TellOfTrouble()
    {
        while (true)
        {
            while (store.IsUpToDate) yield return Frame;
            yield return Tell(Texts.CannotBeSavedNow);
            while (!store.IsUpToDate) yield return Frame;
        }
    }

    /// <summary>Also in the pause.</summary>
    Coroutine Tell(string text) => Add(new MsgBox(text, Texts.Ok, "", escape: 0) { PlaysSound = true, ShowsBackdrop = true, RealTime = true }).AskAndClose();
}
