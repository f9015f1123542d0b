namespace VellowMere;

/// <summary>The seven days are over: what the run was worth, what it takes, and what can be bought back.</summary>
public static class RunEnd
{
    /// <summary>Blue fragments that keep a run's progress at its end.</summary>
    public static int RestorePrice => 1000;

    /// <summary>What the last run's progress is worth.</summary>
    public static int GetBlueFragmentsProgressRewards() => (int)(Game.RecSv.RecordsStageComplete[1] * 1000);

    /// <summary>Writes the run into the records, pays for its progress and sets the highest portrait back. Returns the progress as it was. Should the game be closed before he has answered whether he wants it back, he is told and asked again, and nothing more.</summary>
    public static LocalSaveProg EndRun()
    {
        if (Game.LostRun == null)
        {
            RedWallet.AddStageFragments();
            if (Game.PendingStory is { RelicFound: true }) Relics.AddRandomRelic();            // time was up before he saw it
            foreach (var who in Enum.GetValues<PortraitId>().Where(who => Game.GetLevelAfterOpening(who) >= Thresholds.StartLvlDemise && Game.ProSv.PortStat[(int)who] == PortraitState.Standing)) Demise.RecordFall(who);     // time was up while it fell
            UpdateRecords();
            PayProgressReward();
        }
        return ResetGameSave(demote: true);
    }

    /// <summary>The run has reached its ending: into the records, paid, and a new one begins. Should the game be closed before the ending is over, it is told again, and nothing more.</summary>
    public static void WinRun()
    {
        if (Game.PendingStory is not { Won: not null })
        {
            RedWallet.AddStageFragments();
            RecordClearTime();
            PayProgressReward();
        }
        ResetGameSave(demote: false);
    }

    /// <summary>The relic at hand is put back.</summary>
    static void PayProgressReward()
    {
        Game.RelicForNxtPuz = Relics.InitializeRelicUnselectedData();
        Game.MonSv.BlueFrag += GetBlueFragmentsProgressRewards();
    }

    static void RecordClearTime()
    {
        var (time, share) = (Game.RecSv.RecordsTime, Game.RecSv.RecordsStageComplete);
        var days = TimeLimit.RunDuration;
        (time[1], share[1]) = (TimeLimit.Remaining < days ? days - TimeLimit.Remaining : days, 1);        // who has set his clock back has needed them all
        if (time[0] == default || time[1] < time[0]) (time[0], share[0]) = (time[1], share[1]);
        Game.RecSv.Round++;
    }

    /// <summary>A run that ended without its ending has no time, only a share of the stages.</summary>
    static void UpdateRecords()
    {
        Game.RecSv.RecordsTime[1] = default;
        Game.RecSv.RecordsStageComplete[1] = Game.TotalLevel / (Enum.GetValues<PortraitId>().Sum(Game.GetStageCount) - 20f);
        var (best, last) = (Game.RecSv.RecordsStageComplete[0], Game.RecSv.RecordsStageComplete[1]);
        if (best == 0 || best < 1 && best < last) (Game.RecSv.RecordsTime[0], Game.RecSv.RecordsStageComplete[0]) = (default, last);
    }

    /// <summary>What there is to say of the last run.</summary>
    public static (string What, string Much)[] LastRunResults =>
    [
        (Texts.PlayingTime, ChangeTimeSpanFormat(Game.RecSv.RecordsTime[1] == default ? TimeLimit.RunDuration : Game.RecSv.RecordsTime[1])),
        (Texts.GameProgress, $"{Game.RecSv.RecordsStageComplete[1] * 100:F1}%"),
        (Texts.ProgressRewards, $"{GetBlueFragmentsProgressRewards()} {Texts.BlueFragments}"),
    ];

    public static string ChangeTimeSpanFormat(TimeSpan time) =>
        $"{time.Days}{(time.Days > 1 ? Texts.Days : Texts.Day)} {time:hh\\:mm\\:ss}";

    /// <summary>A new run's progress: from the start, with the ending still to be told, or what there was, with the highest portrait set back. Returns what there was, for who wants to buy it back.</summary>
    public static LocalSaveProg ResetGameSave(bool demote)
    {
        Game.EtcSv = new() { BuildTime = GameManager.GetBuildStamp(), EulaStr = Game.EtcSv.EulaStr };
        var before = MakeProgressSnapshot();
        if (demote) Game.LostRun = before;
        else Game.PendingStory = new() { PrevPort = before.PrevPort, Level = Game.GetLevel(before.PrevPort), Won = before };
        if (demote) DemoteTopPortrait();
        else Game.ProSv = new() { EndTime = Game.Tm.GetCurrentTime() };
        Game.SaveLocalGameData(SaveSection.ALL);
        return before;
    }

    /// <summary>The progress as it is, with seven new days.</summary>
    static LocalSaveProg MakeProgressSnapshot() => new()
    {
        EndTime = TimeLimit.NewEndTime,
        PrevPort = Game.ProSv.PrevPort,
        SelectedPort = Game.ProSv.SelectedPort,
        PortNameLvl = [.. Game.ProSv.PortNameLvl],
        PortStat = [.. Game.ProSv.PortStat],
    };

    /// <summary>The one against which most stages were won; of equals an awakened one, then the first.</summary>
    static PortraitId HighestPortrait() => Enum.GetValues<PortraitId>().MaxBy(p => (Game.GetLevelAfterOpening(p), Game.ProSv.PortStat[(int)p] == PortraitState.Awakened));

    static void DemoteTopPortrait()
    {
        var top = HighestPortrait();
        Game.ProSv = MakeProgressSnapshot();
        Game.ProSv.PortNameLvl[(int)top] = top == PortraitId.Chris ? 3 : 0;
        Game.ProSv.PortStat[(int)top] = PortraitState.Standing;
    }

    /// <summary>Buys back what the end of a run took.</summary>
    public static void RestoreProgress(LocalSaveProg progress)
    {
        Game.ProSv = progress;
        Game.MonSv.BlueFrag -= RestorePrice;
        Game.SaveLocalGameData(SaveSection.PROG);
    }

    public static string RestoreQuestion => $"<size=85><color=#1E90FF>{Texts.YouHaveBlueFragments(Game.MonSv.BlueFrag, RestorePrice).Replace('\n', ' ')}</color></size>";
}
