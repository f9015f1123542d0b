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
        if (box.Choice == 0) device.Quit();
        yield return box.Close();
    }

    public string RestoreQuestion => $"<size=70><color=#1E90FF>{Texts.YouHaveBlueFragments(MonSv.BlueFrag, RestorePrice)}</color></size>";

    /// At the end of a run: what it took can be had back for blue fragments.
    public Steps OfferProgressRestore(LocalSaveProg before)
    {
        var yes = MonSv.BlueFrag >= RestorePrice ? Texts.Continue : "";
        var box = World.Add(new MsgBox(RestoreQuestion, yes, Texts.NoThanks, escape: 1) { RealTime = true, Announced = true });
        yield return box.Ask();
        if (box.Choice == 0) RestoreProgress(before);
        yield return box.Close();
    }
}
