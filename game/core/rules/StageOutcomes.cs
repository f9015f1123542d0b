namespace VellowMere;

/// <summary>What battles change: progress, fragments, relics, and the story scene that follows.</summary>
public static class StageOutcomes
{
    /// <summary>Saves how a battle has ended, in case the game is closed during its last animations.</summary>
    public static void SaveOutcome(SceneEntryMode outcome)
    {
        Game.BattleSv = new()
        {
            Outcome = outcome,
            Port = Game.ProSv.SelectedPort,
            StageRedFrag = Game.StageRedFrag,
            RelicSlot = Game.RelicForNxtPuz.Slot,
            TimeAwaken = Game.TimeAwaken,
        };
        Game.SaveLocalGameData(SaveSection.PROG);
    }

    /// <summary>Counts the last battle if the game was closed during its last animations.</summary>
    public static void ApplySavedOutcome()
    {
        if (Game.BattleSv is not { } battle) return;
        Game.StageRedFrag = battle.StageRedFrag;
        Game.TimeAwaken = battle.TimeAwaken;
        Relics.UseInNextBattle(battle.RelicSlot);
        ApplyOutcome(battle.Outcome, battle.Port);
        if (battle.Outcome != SceneEntryMode.Next) AddStageFragments();
    }

    /// <summary>Counts a battle and prepares what follows it.</summary>
    public static void ApplyOutcome(SceneEntryMode outcome, PortraitId portraitId)
    {
        if (outcome != SceneEntryMode.Surrender) Game.SetWLHistoryAndSave(outcome == SceneEntryMode.Next ? 1 : -1);
        Balance.ApplyStageRedFragModifiers(outcome, portraitId, Game.TimeAwaken);
        Game.BattleSv = null;
        if (outcome == SceneEntryMode.Next)
        {
            Game.PortPrevCrack = true;
            Game.ProSv.PrevPort = portraitId;
            Game.ProSv.PortNameLvl[(int)portraitId] = Math.Min(Game.GetLevel(portraitId) + 1, Game.GetStageCount(portraitId));
        }
        if (outcome != SceneEntryMode.Surrender) PrepareAftermath(hasWon: outcome == SceneEntryMode.Next, portraitId);
    }

    /// <summary>Moves the fragments earned in the last battle into the wallet and saves, so that they are never added twice.</summary>
    public static void AddStageFragments()
    {
        Game.MonSv.RedFrag += Game.StageRedFrag;
        Game.StageRedFrag = 0;
        Game.StorySv?.StageRedFrag = 0;
        Game.SaveLocalGameData(SaveSection.MONEY);
    }

    /// <summary>Whether the portrait beaten last now falls and is never fought again. False for the third portrait, which awakens instead.</summary>
    public static bool IsBeatenForGood =>
        Game.GetLevelAfterOpening(Game.ProSv.PrevPort) == Thresholds.StartLvlDemise && Game.ProSv.Demise < Game.PortraitNum - 1;

    /// <summary>Marks a portrait as fallen (beaten for good), or as awakened if it is the third.</summary>
    public static void RecordFall(PortraitId portraitId)
    {
        var isThird = Game.ProSv.Demise == Game.PortraitNum - 1;
        Game.ProSv.PortStat[(int)portraitId] = isThird ? PortraitState.Awakened : PortraitState.Fallen;
    }

    /// <summary>Decides and saves what happens to relics after a battle, and prepares the story scene after a victory.</summary>
    public static void PrepareAftermath(bool hasWon, PortraitId portraitId)
    {
        var (relicCracks, relicFound) = Relics.RollOutcome(hasWon);
        Game.PendingStory = new()
        {
            IsDefeat = !hasWon,
            PrevPort = portraitId,
            Level = Game.GetLevel(portraitId),
            StageRedFrag = Game.StageRedFrag,
            CorRedfragMulti = Game.CorRedfragMulti,
            RelicSlot = Game.RelicForNxtPuz.Slot,
            RelicCracks = relicCracks,
            RelicFound = relicFound,
        };
    }

    /// <summary>Returns a text with the number of battles left against the awakened last portrait.</summary>
    public static string GetStepsToTheEnd()
    {
        var steps = StageBlockLayouts.CountLevels(Game.ProSv.PrevPort) - Game.GetLevel(Game.ProSv.PrevPort);
        return steps >= 2 ? Texts.StepsMoreToThe2(steps) : Texts.StepsMoreToThe(steps);
    }
}
