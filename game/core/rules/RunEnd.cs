namespace VellowMere;

/// <summary>Ends a run: updates the records, pays a reward and resets the progress.</summary>
public static class RunEnd
{
    /// <summary>Blue fragments for buying back the progress of a lost run.</summary>
    public static int RestorePrice => 1000;

    /// <summary>Returns the reward for the last run in blue fragments.</summary>
    public static int GetBlueFragmentsProgressRewards() => (int)(Game.RecSv.RecordsStageComplete[1] * 1000);

    /// <summary>Ends a run whose seven days are over, and returns its progress. Pays the reward only once, even if repeated.</summary>
    public static LocalSaveProg EndRun()
    {
        if (Game.LostRun == null)
        {
            StageOutcomes.AddStageFragments();
            if (Game.StorySv is { RelicFound: true }) Relics.AddRandomRelic();            // found, but not shown yet
            var falling = Enum.GetValues<PortraitId>()
                .Where(p => Game.GetLevelAfterOpening(p) >= Thresholds.StartLvlDemise)
                .Where(p => Game.ProSv.PortStat[(int)p] == PortraitState.Standing);
            foreach (var portrait in falling) StageOutcomes.RecordFall(portrait);  // time was up during its fall
            UpdateRecords();
            PayProgressReward();
        }
        return ResetGameSave(demoteTopPortrait: true);
    }

    /// <summary>Ends a run that has reached the ending. Pays the reward only once, even if repeated.</summary>
    public static void WinRun()
    {
        if (Game.PendingStory is not { Won: not null })
        {
            StageOutcomes.AddStageFragments();
            RecordClearTime();
            PayProgressReward();
        }
        ResetGameSave(demoteTopPortrait: false);
    }

    static void PayProgressReward()
    {
        Game.RelicForNxtPuz = Relics.InitializeRelicUnselectedData();
        Game.MonSv.BlueFrag += GetBlueFragmentsProgressRewards();
    }

    static void RecordClearTime()
    {
        var (time, share) = (Game.RecSv.RecordsTime, Game.RecSv.RecordsStageComplete);
        var days = RunClock.Duration;
        time[1] = RunClock.Remaining < days ? days - RunClock.Remaining : days;  // the clock was set back: all seven days count
        share[1] = 1;
        if (time[0] == default || time[1] < time[0]) (time[0], share[0]) = (time[1], share[1]);
        Game.RecSv.Round++;
    }

    /// <summary>Enters a lost run into the results of the latest run and, if it was better, of the best.</summary>
    static void UpdateRecords()
    {
        Game.RecSv.RecordsTime[1] = default;
        Game.RecSv.RecordsStageComplete[1] = Game.TotalLevel / (Enum.GetValues<PortraitId>().Sum(Game.GetStageCount) - 20f);
        var (best, last) = (Game.RecSv.RecordsStageComplete[0], Game.RecSv.RecordsStageComplete[1]);
        if (best == 0 || best < 1 && best < last)
        {
            Game.RecSv.RecordsTime[0] = default;
            Game.RecSv.RecordsStageComplete[0] = last;
        }
    }

    public static (string Label, string Value)[] LastRunResults =>
    [
        (Texts.PlayingTime, ChangeTimeSpanFormat(Game.RecSv.RecordsTime[1] == default ? RunClock.Duration : Game.RecSv.RecordsTime[1])),
        (Texts.GameProgress, Texts.Percent((Game.RecSv.RecordsStageComplete[1] * 100).ToLocalString("F1"))),
        (Texts.ProgressRewards, Texts.BlueFragmentReward(GetBlueFragmentsProgressRewards())),
    ];

    /// <summary>Returns a text such as "6 Days 23:59:59".</summary>
    public static string ChangeTimeSpanFormat(TimeSpan time) =>
        $"{time.Days}{(time.Days > 1 ? Texts.Days : Texts.Day)} {time:hh\\:mm\\:ss}";

    /// <summary>Starts a new run from level 0 or, if `demoteTopPortrait`, with only the highest level set back. Returns the old progress, which the player may buy back.</summary>
    public static LocalSaveProg ResetGameSave(bool demoteTopPortrait)
    {
        Game.EtcSv = new() { BuildTime = GameManager.GetBuildStamp(), EulaStr = Game.EtcSv.EulaStr };
        var before = MakeProgressSnapshot();
        if (demoteTopPortrait) Game.LostRun = before;
        else Game.PendingStory = new() { PrevPort = before.PrevPort, Level = Game.GetLevel(before.PrevPort), Won = before };
        if (demoteTopPortrait) DemoteTopPortrait();
        else Game.ProSv = new() { EndTime = Game.Tm.GetCurrentTime() };
        Game.SaveLocalGameData(SaveSection.ALL);
        return before;
    }

    static LocalSaveProg MakeProgressSnapshot() => new()
    {
        EndTime = RunClock.NewEndTime,
        PrevPort = Game.ProSv.PrevPort,
        SelectedPort = Game.ProSv.SelectedPort,
        PortNameLvl = [.. Game.ProSv.PortNameLvl],
        PortStat = [.. Game.ProSv.PortStat],
    };

    static PortraitId HighestPortrait() =>
        Enum.GetValues<PortraitId>().MaxBy(p => (Game.GetLevelAfterOpening(p), Game.ProSv.PortStat[(int)p] == PortraitState.Awakened));

    static void DemoteTopPortrait()
    {
        var top = HighestPortrait();
        Game.ProSv = MakeProgressSnapshot();
        Game.ProSv.PortNameLvl[(int)top] = top == PortraitId.Chris ? 3 : 0;
        Game.ProSv.PortStat[(int)top] = PortraitState.Standing;
    }

    /// <summary>Buys back the progress of a lost run.</summary>
    public static void RestoreProgress(LocalSaveProg progress)
    {
        Game.ProSv = progress;
        Game.MonSv.BlueFrag -= RestorePrice;
        Game.SaveLocalGameData(SaveSection.PROG);
    }

    public static string RestoreQuestion => $"<size=85><color=#1E90FF>{Texts.YouHaveBlueFragments(Game.MonSv.BlueFrag, RestorePrice).Replace('\n', ' ')}</color></size>";
}
