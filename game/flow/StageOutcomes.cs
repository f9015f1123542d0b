namespace VellowMere;

/// <summary>What follows when a stage or a run is over. Each leaves the scene for good.</summary>
public static class StageOutcomes
{
    /// <summary>The portrait is beaten.</summary>
    public static void NextStage(PortraitId port) => Leave(SceneEntryMode.Next, port);
    /// <summary>The stage is lost.</summary>
    public static void RetryPuzzle() => Leave(SceneEntryMode.Retry, Game.ProSv.SelectedPort);
    public static void SurrenderStage() => Leave(SceneEntryMode.Surrender, Game.ProSv.SelectedPort);

    static void Leave(SceneEntryMode outcome, PortraitId port) => SceneDirector.Run(outcome, () => Count(outcome, port));

    /// <summary>Decided, though the battle goes on to tell of it: from now on it counts, whatever happens to the machine.</summary>
    public static void Decide(SceneEntryMode outcome)
    {
        Game.BatSv = new() { Outcome = outcome, Port = Game.ProSv.SelectedPort, StageRedFrag = Game.StageRedFrag, RelicSlot = Game.RelicForNxtPuz.Slot, TimeAwaken = Game.TimeAwaken };
        Game.SaveLocalGameData(SaveSection.PROG);
    }

    /// <summary>The game was cut off while it told of a battle's end.</summary>
    public static void CountWhatWasDecided()
    {
        if (Game.BatSv is not { } battle) return;
        (Game.StageRedFrag, Game.TimeAwaken) = (battle.StageRedFrag, battle.TimeAwaken);
        Relics.UseInNextBattle(battle.RelicSlot);
        Count(battle.Outcome, battle.Port);
        if (battle.Outcome != SceneEntryMode.Next) RedWallet.AddStageFragments();
    }

    /// <summary>What a victory brings is due from here on. What else a battle has brought, the corridor counts in at once.</summary>
    static void Count(SceneEntryMode outcome, PortraitId port)
    {
        if (outcome != SceneEntryMode.Surrender) Game.SetWLHistoryAndSave(outcome == SceneEntryMode.Next ? 1 : -1);
        Balance.ApplyStageRedFragModifiers(outcome, port, Game.TimeAwaken);
        Game.BatSv = null;
        if (outcome != SceneEntryMode.Next) return;
        Game.PortPrevCrack = true;
        Game.ProSv.PrevPort = port;
        Game.ProSv.PortNameLvl[(int)port] = Math.Min(Game.SavedLevel(port) + 1, Game.Stages(port));
        var (relicCracks, relicFound) = RelicOutcome.Roll(won: true);
        Game.DueStory = new()
        {
            PrevPort = port, Level = Game.SavedLevel(port), StageRedFrag = Game.StageRedFrag, CorRedfragMulti = Game.CorRedfragMulti,
            RelicSlot = Game.RelicForNxtPuz.Slot, RelicCracks = relicCracks, RelicFound = relicFound,
        };
    }

    /// <summary>After the ending: from the opening on.</summary>
    public static void ResetGame() => SceneDirector.Run(SceneEntryMode.StartWithOpening, () => Game.DueStory = LocalSaveDue.Waking);

    /// <summary>The seven days are over.</summary>
    public static void GameOver() => SceneDirector.Run(SceneEntryMode.Surrender, first: () => new TimeIsUp());

    /// <summary>Counts down the last stages against the portrait that was beaten last.</summary>
    public static string GetStepsToTheEnd()
    {
        var steps = StageBlockLayouts.Levels(Game.ProSv.PrevPort) - Game.SavedLevel(Game.ProSv.PrevPort);
        return steps >= 2 ? Texts.StepsMoreToThe2(steps) : Texts.StepsMoreToThe(steps);
    }
}
