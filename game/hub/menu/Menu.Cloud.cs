using System.Globalization;

namespace VellowMere;

/// <summary>The settings menu: saving to the cloud and loading from it. Nothing is changed before the whole cloud save has been read and checked.</summary>
public partial class Menu
{
    void SignInOrOut(MenuRow row)
    {
        if (Game.IsSignedIn) Game.SignOut();
        else ShowLoading(Game.SignIn());
    }

    Steps SaveToCloud(MenuRow row)
    {
        var cloud = Game.FetchCloudSave();
        yield return ShowLoading(cloud);
        if (!cloud.IsCompletedSuccessfully) yield break;
        var box = CreateCloudQuestion($"<color=red>{Texts.CloudSave}</color>", cloud.Result, Texts.RemainingTimeWillBe, Texts.Ok);
        yield return box.AskAndClose();
        if (!box.IsConfirmed) yield break;
        var saving = Game.SaveCloudGameData();
        yield return ShowLoading(saving);
        if (saving.IsCompletedSuccessfully) row.ShowReply(Texts.SavedInTheCloud);
    }

    Steps LoadFromCloud()
    {
        var cloud = Game.FetchCloudSave();
        yield return ShowLoading(cloud);
        if (!cloud.IsCompletedSuccessfully) yield break;
        var load = cloud.Result?.LoadCloudGameData;
        var box = CreateCloudQuestion($"<color=#1E90FF>{Texts.CloudLoad}</color>", cloud.Result, Texts.YourCurrentProgressWill, load == null ? "" : Texts.Ok);
        yield return box.AskAndClose();
        if (!box.IsConfirmed) yield break;
        load!();
        if (Game.SaveChanges()) Game.Device.Quit();
        else SceneDirector.Run(SceneEntryMode.Start, () => Game.StageRedFrag = 0);  // it could not be saved: if the player closed the game now, the old progress would be back
    }

    /// <summary>Shows a loading box until the task is done and the player has read its error, if any.</summary>
    Coroutine ShowLoading(Task work) => World.Add(new LoadingBox { ShowsBackdrop = true }).WaitFor(work);

    /// <summary>Creates a question that also says what is in the cloud; null: nothing.</summary>
    MsgBox CreateCloudQuestion(string title, CloudSave? cloudSave, string warning, string yes)
    {
        var found = cloudSave == null ? Texts.NoSavedDataOn
            : cloudSave.LoadCloudGameData == null ? Texts.CloudIsDamaged
            : Texts.SavedTimeOnCloud(cloudSave.SaveTime.ToString("yyyy-MM-dd ttHH:mm:ss", CultureInfo.InvariantCulture));
        return World.Add(new MsgBox($"{title}\n{found}\n{warning}", yes, Texts.Back, escape: 1) { RealTime = true, ShowsBackdrop = true, IsYesGuarded = true });
    }
}
