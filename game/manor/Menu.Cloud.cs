using System.Globalization;

namespace VellowMere;

/// <summary>This part saves to the cloud and loads from it.</summary>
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
        var box = World.Add(SaveQuestion(cloud.Result));
        yield return box.AskAndClose();
        if (!box.IsConfirmed) yield break;
        var saving = Game.SaveCloudGameData();
        yield return ShowLoading(saving);
        if (saving.IsCompletedSuccessfully) row.ShowTemporaryText(Texts.SavedInTheCloud);
    }

    Steps LoadFromCloud()
    {
        var cloud = Game.FetchCloudSave();
        yield return ShowLoading(cloud);
        if (!cloud.IsCompletedSuccessfully) yield break;
        var box = World.Add(LoadQuestion(cloud.Result));
        yield return box.AskAndClose();
        if (!box.IsConfirmed) yield break;
        cloud.Result!.LoadCloudGameData!();
        // if it was not saved, closing the game now would bring the old progress back
        if (Game.SaveChanges()) Game.Device.Quit();
        else SceneDirector.Run(SceneEntryMode.Start, () => (Game.StageRedFrag, Game.RelicForNxtPuz) = (0, Relics.InitializeRelicUnselectedData()));
    }

    Coroutine ShowLoading(Task work) => World.Add(new LoadingBox { ShowsBackdrop = true }).WaitFor(work);

    /// <summary>Asks whether to save to the cloud, over this save if there is one.</summary>
    public static MsgBox SaveQuestion(CloudSave? cloudSave) =>
        CreateCloudQuestion($"<color=red>{Texts.CloudSave}</color>\n{GetStatus(cloudSave)}\n{Texts.RemainingTimeWillBe}", Texts.Ok);

    /// <summary>Asks whether to load this save, or says that there is none to load.</summary>
    public static MsgBox LoadQuestion(CloudSave? cloudSave)
    {
        var text = $"<color=#1E90FF>{Texts.CloudLoad}</color>\n{GetStatus(cloudSave)}";
        return cloudSave?.LoadCloudGameData == null
            ? CreateCloudQuestion(text, "")
            : CreateCloudQuestion($"{text}\n{Texts.YourCurrentProgressWill}", Texts.Ok);
    }

    static string GetStatus(CloudSave? cloudSave) =>
        cloudSave == null ? Texts.NoSavedDataOn
        : cloudSave.LoadCloudGameData == null ? Texts.CloudIsDamaged
        : Texts.SavedTimeOnCloud(cloudSave.SaveTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture));

    static MsgBox CreateCloudQuestion(string text, string yes) =>
        new(text, yes, Texts.Back, escapeAnswer: 1) { RealTime = true, ShowsBackdrop = true, IsYesGuarded = true };
}
