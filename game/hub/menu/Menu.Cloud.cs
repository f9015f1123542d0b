using System.Globalization;

namespace VellowMere;

/// <summary>The cloud's three bells. Nothing here changes before all that lies there has been read and makes sense.</summary>
public partial class Menu
{
    void SignInOrOut(MenuRow row)
    {
        if (Game.SignedIn) Game.SignOut();
        else WaitFor(Game.SignIn());
    }

    Steps SaveToCloud(MenuRow row)
    {
        var cloud = Game.AskCloud();
        yield return WaitFor(cloud);
        if (!cloud.IsCompletedSuccessfully) yield break;
        var box = Question($"<color=red>{Texts.CloudSave}</color>", cloud.Result, Texts.RemainingTimeWillBe, Texts.Ok);
        yield return box.AskAndClose();
        if (!box.SaysYes) yield break;
        var saving = Game.SaveCloudGameData();
        yield return WaitFor(saving);
        if (saving.IsCompletedSuccessfully) row.Answer(Texts.SavedInTheCloud);
    }

    Steps LoadFromCloud()
    {
        var cloud = Game.AskCloud();
        yield return WaitFor(cloud);
        if (!cloud.IsCompletedSuccessfully) yield break;
        var load = cloud.Result?.LoadCloudGameData;
        var box = Question($"<color=#1E90FF>{Texts.CloudLoad}</color>", cloud.Result, Texts.YourCurrentProgressWill, load == null ? "" : Texts.Ok);
        yield return box.AskAndClose();
        if (!box.SaysYes) yield break;
        load!();
        if (Game.SaveTheRest()) Game.Device.Quit();
        else Pass.To(SceneEntryMode.Start, () => Game.StageRedFrag = 0);         // it could not be kept: if he closed the game, the old progress would be back
    }

    /// <summary>"Loading...", and if it fails, why.</summary>
    Coroutine WaitFor(Task work) => World.Add(new LoadingBox { Veiled = true }).WaitFor(work);

    MsgBox Question(string title, CloudSave? cloud, string warning, string yes)
    {
        var found = cloud == null ? Texts.NoSavedDataOn
            : cloud.LoadCloudGameData == null ? Texts.CloudIsDamaged
            : Texts.SavedTimeOnCloud(cloud.SaveTime.ToString("yyyy-MM-dd ttHH:mm:ss", CultureInfo.InvariantCulture));
        return World.Add(new MsgBox($"{title}\n{found}\n{warning}", yes, Texts.Back, escape: 1) { RealTime = true, Veiled = true, Weighs = true });
    }
}
