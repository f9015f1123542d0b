namespace VellowMere;

public partial class GameManager
{
    /// <summary>Escape comes here when nobody else wants it. The question belongs to no scene, and the game goes on behind it.</summary>
    bool TryHandleKey(Key key)
    {
        if (key == Key.Escape) Start(ConfirmQuit());
        return key == Key.Escape;
    }

    Steps ConfirmQuit()
    {
        var box = Add(new MsgBox(SaveChanges() ? Texts.YouWantToQuit : $"{Texts.CannotBeSavedNow}\n{Texts.YouWantToQuit}", Texts.Ok, Texts.Back, escape: 1) { ShowsBackdrop = true });
        yield return box.Ask();
        if (box.IsConfirmed) Device.Quit();
        yield return box.Close();
    }

    Steps AskToRetryReading()
    {
        var box = Add(new MsgBox(Texts.CannotBeReadNow, Texts.TryAgain, Texts.Quit, escape: 1) { PlaysOpenSound = true });
        yield return box.Ask();
        if (!box.IsConfirmed) Device.Quit();
        yield return box.Close();
    }

    Coroutine ShowDamagedFiles()
    {
        var files = store.DamagedFiles.Select(d => d.Line is { } line ? Texts.FileAndLine(d.File, line) : d.File);
        return ShowMessage(Texts.MakesNoSense(string.Join('\n', files)));
    }

    /// <summary>Once, until it works again: the disk may be full. The game goes on, and tries it with everything that it saves.</summary>
    Steps WatchForSaveErrors()
    {
        while (true)
        {
            while (store.IsEverythingSaved) yield return Frame;
            yield return ShowMessage(Texts.CannotBeSavedNow);
            while (!store.IsEverythingSaved) yield return Frame;
        }
    }

    /// <summary>Also in the pause.</summary>
    Coroutine ShowMessage(string text) => Add(new MsgBox(text, Texts.Ok, "", escape: 0) { PlaysOpenSound = true, ShowsBackdrop = true, RealTime = true }).AskAndClose();
}
