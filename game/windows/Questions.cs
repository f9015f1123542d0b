/*
 * Talks to the player through message boxes: whether to quit, whether to try reading again, and
 * that files are damaged or saving fails. A question is a sequence that adds a box, waits for Ask,
 * acts on the answer and then closes the box. Escape leads to ConfirmQuit through the handler set
 * in OnCreated, while OnReady starts the loop that watches for save errors.
 */
namespace VellowMere;

/// <summary>This part shows messages in any scene.</summary>
public partial class GameManager
{
    protected override void OnCreated() => KeyPressed = TryHandleKey;
    protected override void OnReady() => Start(WatchForSaveErrors());

    /// <summary>Asks whether to quit if nothing else has handled Escape.</summary>
    bool TryHandleKey(Key key)
    {
        if (key == Key.Escape) Start(ConfirmQuit());
        return key == Key.Escape;
    }

    Steps ConfirmQuit()
    {
        // SaveChanges runs before the question is put together, because its result decides whether
        // a warning comes first.
        var question = SaveChanges() ? Texts.YouWantToQuit : $"{Texts.CannotBeSavedNow}\n{Texts.YouWantToQuit}";
        var box = Add(new MsgBox(question, Texts.Ok, Texts.Back, escapeAnswer: 1) { ShowsBackdrop = true });
        yield return box.Ask();
        if (box.IsConfirmed) Device.Quit();
        yield return box.Close();
    }

    Steps AskToRetryReading()
    {
        var box = Add(new MsgBox(Texts.CannotBeReadNow, Texts.TryAgain, Texts.Quit, escapeAnswer: 1) { PlaysOpenSound = true });
        yield return box.Ask();
        // Escape gives answer 1 here, so it quits just as the Quit button does.
        if (!box.IsConfirmed) Device.Quit();
        yield return box.Close();
    }

    Coroutine ShowDamagedFiles()
    {
        // An entry without a line number is listed by its file name alone.
        var files = store.DamagedFiles.Select(d => d.Line is { } line ? Texts.FileAndLine(d.File, line) : d.File);
        return ShowMessage(Texts.MakesNoSense(string.Join('\n', files)));
    }

    /// <summary>Shows one message each time saving begins to fail.</summary>
    Steps WatchForSaveErrors()
    {
        while (true)
        {
            while (store.IsEverythingSaved) yield return Frame;
            yield return ShowMessage(Texts.CannotBeSavedNow);
            while (!store.IsEverythingSaved) yield return Frame;
        }
    }

    Coroutine ShowMessage(string text)
    {
        var box = new MsgBox(text, Texts.Ok, "", escapeAnswer: 0) { PlaysOpenSound = true, ShowsBackdrop = true, RealTime = true };
        return Add(box).AskAndClose();
    }
}
