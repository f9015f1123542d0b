namespace VellowMere;

/// What follows when a stage or a run is over. Each leaves the scene for good.
public partial class GameManager
{
    /// The portrait is beaten.
    public void NextStage(PortraitId port) => Pass.To(SceneEntryMode.Next, () =>
    {
        ApplyStageRedFragModifiers(SceneEntryMode.Next, port, TimeAwaken);
        PortPrevCrack = true;
        ProSv.PrevPort = port;
        ProSv.PortNameLvl[(int)port]++;
    });

    /// The stage is lost.
    public void RetryPuzzle() => GiveUp(SceneEntryMode.Retry);
    public void SurrenderStage() => GiveUp(SceneEntryMode.Surrender);

    void GiveUp(SceneEntryMode mode) => Pass.To(mode, () => ApplyStageRedFragModifiers(mode, ProSv.SelectedPort, TimeAwaken));

    /// After the ending: from the opening on.
    public void ResetGame() => Pass.To(SceneEntryMode.StartWithOpening);

    /// The seven days are over.
    public void GameOver() => Pass.To(SceneEntryMode.Surrender, () => EndRun());

    /// Writes the run into the records, pays for its progress and sets the highest portrait back. Returns the progress as it was.
    public LocalSaveProg EndRun()
    {
        UpdateRecords();
        RelicForNxtPuz = InitializeRelicUnselectedData();
        MonSv.BlueFrag += GetBlueFragmentsProgressRewards();
        return ResetGameSave(demote: true);
    }

    /// A run that ended without its ending has no time, only a share of the stages.
    void UpdateRecords()
    {
        RecSv.RecordsTime[1] = default;
        RecSv.RecordsStageComplete[1] = AllLevels / (Enum.GetValues<PortraitId>().Sum(Stages) - 20f);
        var (best, last) = (RecSv.RecordsStageComplete[0], RecSv.RecordsStageComplete[1]);
        if (best == 0 || best < 1 && best < last) (RecSv.RecordsTime[0], RecSv.RecordsStageComplete[0]) = (default, last);
    }

    public string GetCurrentRecord()
    {
        const string colon = "<color=red>:</color> ";
        var time = RecSv.RecordsTime[1] == default ? TimeSpan.FromDays(7) : RecSv.RecordsTime[1];
        return $"""
            {Texts.PlayingTime}{colon}{ChangeTimeSpanFormat(time)}

            {Texts.GameProgress}{colon}{(RecSv.RecordsStageComplete[1] * 100).ToString("F1")}%

            {Texts.ProgressRewards}{colon}<color=#1E90FF>{GetBlueFragmentsProgressRewards()} {Texts.BlueFragments}</color>
            """.ReplaceLineEndings("\n");
    }

    public static string ChangeTimeSpanFormat(TimeSpan time) =>
        $"{time.Days}{(time.Days > 1 ? Texts.Days : Texts.Day)} {time:hh\\:mm\\:ss}";

    /// Counts down the last stages against the portrait that was beaten last.
    public string GetStepsToTheEnd()
    {
        var steps = StageLayouts.Levels(ProSv.PrevPort) - SavedLevel(ProSv.PrevPort);
        return steps >= 2 ? Texts.StepsMoreToThe2(steps) : Texts.StepsMoreToThe(steps);
    }
}
