namespace VellowMere;

/// What follows when a stage or a run is over. Each leaves the scene for good.
public static class StageOutcomes
{
    /// The portrait is beaten.
    public static void NextStage(PortraitId port) => Pass.To(SceneEntryMode.Next, () =>
    {
        Balance.ApplyStageRedFragModifiers(SceneEntryMode.Next, port, Game.TimeAwaken);
        Game.PortPrevCrack = true;
        Game.ProSv.PrevPort = port;
        Game.ProSv.PortNameLvl[(int)port] = Math.Min(Game.SavedLevel(port) + 1, Game.Stages(port));
    });

    /// The stage is lost.
    public static void RetryPuzzle() => GiveUp(SceneEntryMode.Retry);
    public static void SurrenderStage() => GiveUp(SceneEntryMode.Surrender);

    static void GiveUp(SceneEntryMode mode) => Pass.To(mode, () => Balance.ApplyStageRedFragModifiers(mode, Game.ProSv.SelectedPort, Game.TimeAwaken));

    /// After the ending: from the opening on.
    public static void ResetGame() => Pass.To(SceneEntryMode.StartWithOpening);

    /// The seven days are over.
    public static void GameOver() => Pass.To(SceneEntryMode.Surrender, first: () => new TimeIsUp());

    /// Counts down the last stages against the portrait that was beaten last.
    public static string GetStepsToTheEnd()
    {
        var steps = StageLayouts.Levels(Game.ProSv.PrevPort) - Game.SavedLevel(Game.ProSv.PrevPort);
        return steps >= 2 ? Texts.StepsMoreToThe2(steps) : Texts.StepsMoreToThe(steps);
    }
}
