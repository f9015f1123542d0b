/*
 * Lets the player sign in or out, and save to or load from the cloud after a question. Saving and
 * loading both fetch the cloud save first, so that the question can tell what is there, and stop
 * quietly if the fetch fails or the player declines.
 */
using System.Globalization;

namespace VellowMere;

/// <summary>This part saves to the cloud and loads from it.</summary>
public partial class Menu
{
    void SignInOrOut(MenuRow row)
    {
        // Signing in goes on behind the loading box; nothing here waits for its end.
        if (Game.IsSignedIn) Game.SignOut();
        else ShowLoading(Game.SignIn());
    }

    Steps SaveToCloud(MenuRow row)
    {
        var cloud = Game.FetchCloudSave();
        yield return ShowLoading(cloud);
        // Checked before Result is read, which would throw after a failure. A null Result is no
        // failure: there is just no save yet.
        if (!cloud.IsCompletedSuccessfully) yield break;
        var box = CreateCloudQuestion($"<color=red>{Texts.CloudSave}</color>", cloud.Result, Texts.RemainingTimeWillBe, Texts.Ok);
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
        // Null if there is no save or it is damaged. The box then gets an empty yes text, and
        // load! below relies on such a box not being confirmed.
        var load = cloud.Result?.LoadCloudGameData;
        var box = CreateCloudQuestion($"<color=#1E90FF>{Texts.CloudLoad}</color>", cloud.Result, Texts.YourCurrentProgressWill, load == null ? "" : Texts.Ok);
        yield return box.AskAndClose();
        if (!box.IsConfirmed) yield break;
        load!();
        // StageRedFrag is cleared because RedWallet.Bank would otherwise add the old run's
        // fragments to the loaded ones.
        if (Game.SaveChanges()) Game.Device.Quit();
        else SceneDirector.Run(SceneEntryMode.Start, () => Game.StageRedFrag = 0);  // not saved: closing the game now would bring the old progress back
    }

    Coroutine ShowLoading(Task work) => World.Add(new LoadingBox { ShowsBackdrop = true }).WaitFor(work);

    MsgBox CreateCloudQuestion(string title, CloudSave? cloudSave, string warning, string yes)
    {
        var found = cloudSave == null ? Texts.NoSavedDataOn
            : cloudSave.LoadCloudGameData == null ? Texts.CloudIsDamaged
            : Texts.SavedTimeOnCloud(cloudSave.SaveTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture));
        // With nothing to confirm, the warning is left out as well.
        var text = yes == "" ? $"{title}\n{found}" : $"{title}\n{found}\n{warning}";
        return World.Add(new MsgBox(text, yes, Texts.Back, escapeAnswer: 1) { RealTime = true, ShowsBackdrop = true, IsYesGuarded = true });
    }
}
