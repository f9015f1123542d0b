namespace VellowMere;

/// <summary>The hall of portraits after a victory. Its method <see cref="PortraitHall"/> shows what the victory has brought.</summary>
public class Hall : Node
{
    const int WaterDrawOrder = 22;

    readonly Node room = new();

    public Hall()
    {
        Add(room);
        room.Add(Wall);
        Portraits = [.. Enum.GetValues<PortraitId>().Select(who => room.Add(new PortraitFigure(who)
        {
            Position = HallWall.PortraitPositions[Game.AllPortraitsHaveFallen ? 1 : (int)who],
        }))];
        foreach (var portrait in Portraits)
        {
            portrait.IsHidden = Game.AllPortraitsHaveFallen && portrait != BeatenPortrait;
            if (portrait.IsHidden) continue;
            portrait.DevilLightOnOff(true);
            portrait.ShowSavedProgress();
            VictoryReveal.ShowPortraitName(portrait);
        }
    }

    public HallWall Wall { get; } = new();
    /// <summary>The three portraits, in the order of <see cref="PortraitId"/>. When all have fallen, only the awakened one is visible.</summary>
    public IReadOnlyList<PortraitFigure> Portraits { get; }
    /// <summary>The portrait beaten last. The end of the run resets it.</summary>
    public PortraitFigure BeatenPortrait => Portraits[(int)Game.ProSv.PrevPort];

    /// <summary>Adds the red water that rises in the hall during the last hour of a run.</summary>
    public void ShowLastHourWater()
    {
        World.Find<ManorScene>()!.IsFlooded = RunClock.IsLastHour;
        room.Add(new LastHourWater(Wall) { DrawOrder = WaterDrawOrder });
    }

    /// <summary>Shows what the victory has brought: a crack or a letter of the portrait's name, then the rewards. `isEnding` leaves out the rewards.</summary>
    public Coroutine PortraitHall(bool isEnding = false) => Start(PortraitHallSteps(isEnding));

    Steps PortraitHallSteps(bool isEnding)
    {
        var manor = World.Find<ManorScene>()!;
        Add(new ScreenCover { DrawOrder = 50, FadesOut = true });
        SoundManager.PlayWaltz();
        yield return Seconds(1);
        yield return Add(new VictoryReveal(room, BeatenPortrait)).CrackAndNameReveal();
        if (isEnding) yield break;
        manor.TimeLimit.ShowTimer();
        yield return Seconds(0.5);
        yield return Start(AskRatingOrOfferReward());
        manor.RedWallet.StartUp(showMultiplier: true);
        if (RelicWindow.PortraitStatsChanged) yield return Add(new RelicWindow(RelicWindowMode.Portrait)).OpenWindow();
        if (Stones.HasNewGrayStone) yield return Add(new StonesWindow()).OpenWindow();
        yield return Start(RelicOutcome.RelicProcess(this));
        Game.PendingStory?.Given = true;
    }

    /// <summary>Asks for a rating of the game, or offers to double the reward. Only once per victory, even if the game is closed in between.</summary>
    Steps AskRatingOrOfferReward()
    {
        if (Game.TotalLevel < Thresholds.StartLvlRedFragMulti || Game.PendingStory is { Asked: true }) yield break;
        yield return Start(RatingQuestion.ShouldAskRating ? RatingQuestion.AskRating(this) : DoubleReward.OfferDoubleRedFrag(this));
        Game.PendingStory?.Asked = true;
    }
}
