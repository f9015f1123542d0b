namespace VellowMere;

/// <summary>What follows when a stage or a run is over. Each leaves the scene for good.</summary>
public static class StageOutcomes
{
    /// <summary>The portrait is beaten.</summary>
    public static void NextStage(PortraitId portraitId) => FinishBattle(SceneEntryMode.Next, portraitId);
    /// <summary>The stage is lost.</summary>
    public static void RetryPuzzle() => FinishBattle(SceneEntryMode.Retry, Game.ProSv.SelectedPort);
    public static void SurrenderStage() => FinishBattle(SceneEntryMode.Surrender, Game.ProSv.SelectedPort);

    static void FinishBattle(SceneEntryMode outcome, PortraitId portraitId) => SceneDirector.Run(outcome, () => ApplyOutcome(outcome, portraitId));

    /// <summary>Decided, though the battle goes on to tell of it: from now on it counts, whatever happens to the machine.</summary>
    public static void SaveOutcome(SceneEntryMode outcome)
    {
        Game.BattleSv = new() { Outcome = outcome, Port = Game.ProSv.SelectedPort, StageRedFrag = Game.StageRedFrag, RelicSlot = Game.RelicForNxtPuz.Slot, TimeAwaken = Game.TimeAwaken };
        Game.SaveLocalGameData(SaveSection.PROG);
    }

    /// <summary>The game was cut off while it told of a battle's end.</summary>
    public static void ApplySavedOutcome()
    {
        if (Game.BattleSv is not { } battle) return;
        (Game.StageRedFrag, Game.TimeAwaken) = (battle.StageRedFrag, battle.TimeAwaken);
        Relics.UseInNextBattle(battle.RelicSlot);
        ApplyOutcome(battle.Outcome, battle.Port);
        if (battle.Outcome != SceneEntryMode.Next) RedWallet.AddStageFragments();
    }

    /// <summary>What a victory brings is due from here on. What else a battle has brought, the corridor counts in at once.</summary>
    static void ApplyOutcome(SceneEntryMode outcome, PortraitId portraitId)
    {
        if (outcome != SceneEntryMode.Surrender) Game.SetWLHistoryAndSave(outcome == SceneEntryMode.Next ? 1 : -1);
        Balance.ApplyStageRedFragModifiers(outcome, portraitId, Game.TimeAwaken);
        Game.BattleSv = null;
        if (outcome != SceneEntryMode.Next) return;
        Game.PortPrevCrack = true;
        Game.ProSv.PrevPort = portraitId;
        Game.ProSv.PortNameLvl[(int)portraitId] = Math.Min(Game.GetLevel(portraitId) + 1, Game.GetStageCount(portraitId));
        var (relicCracks, relicFound) = RelicOutcome.RollOutcome(won: true);
        Game.PendingStory = new()
        {
            PrevPort = portraitId, Level = Game.GetLevel(portraitId), StageRedFrag = Game.StageRedFrag, CorRedfragMulti = Game.CorRedfragMulti,
            RelicSlot = Game.RelicForNxtPuz.Slot, RelicCracks = relicCracks, RelicFound = relicFound,
        };
    }

    /// <summary>After the ending: from the opening on.</summary>
    public static void ResetGame() => SceneDirector.Run(SceneEntryMode.StartWithOpening, () => Game.PendingStory = LocalSaveStory.ForNewGame);

    /// <summary>The seven days are over.</summary>
    public static void GameOver() => SceneDirector.Run(SceneEntryMode.Surrender, createFirstScene: () => new TimeIsUpScene());

    /// <summary>Counts down the last stages against the portrait that was beaten last.</summary>
    public static string GetStepsToTheEnd()
    {
        var steps = StageBlockLayouts.CountLevels(Game.ProSv.PrevPort) - Game.GetLevel(Game.ProSv.PrevPort);
        return steps >= 2 ? Texts.StepsMoreToThe2(steps) : Texts.StepsMoreToThe(steps);
    }
}
