namespace VellowMere;

/// <summary>The hall of portraits after a victory: the beaten one first, then all that the victory has brought. <code>
///     var hall = Add(new Hall());
///     yield return hall.PortraitHall(); </code>
/// Wall and portraits stay as they are then, for the scene to go on with.</summary>
public class Hall : Node
{
    /// <summary>Before all that hangs there, and behind whatever comes nearer.</summary>
    const int WaterDrawOrder = 22;

    readonly Node room = new();

    public Hall()
    {
        Add(room);
        room.Add(Wall);
        Portraits = [.. Enum.GetValues<PortraitId>().Select(who => room.Add(new PortraitFigure(who) { Position = HallWall.PortraitPositions[Game.AllPortraitsHaveFallen ? 1 : (int)who] }))];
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
    /// <summary>By PortraitId. On the last stretch, only the last one is to be seen.</summary>
    public IReadOnlyList<PortraitFigure> Portraits { get; }
    /// <summary>The one of the last battle.</summary>
    public PortraitFigure BeatenPortrait => Portraits[(int)Game.ProSv.PrevPort];

    /// <summary>In the last hour, as in the corridor from which he went into the battle, and to which he comes back.</summary>
    public void ShowLastHourWater()
    {
        World.Find<ManorScene>()!.IsFlooded = TimeLimit.IsLastHour;
        room.Add(new LastHourWater(Wall) { DrawOrder = WaterDrawOrder });
    }

    /// <summary>At the very end, nothing is counted any more.</summary>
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
        if (Stones.HasPortraitNewStone) yield return Add(new StonesWindow()).OpenWindow();
        yield return Start(RelicOutcome.RelicProcess(this, won: true));
        Game.PendingStory?.Given = true;
    }

    /// <summary>One question at the most, and none again if the game was closed after its answer.</summary>
    Steps AskRatingOrOfferReward()
    {
        if (Game.TotalLevel < Thresholds.StartLvlRedFragMulti || Game.PendingStory is { Asked: true }) yield break;
        yield return Start(RatingQuestion.ShouldAskRating ? RatingQuestion.AskRating(this) : DoubleReward.OfferDoubleRedFrag(this));
        Game.PendingStory?.Asked = true;
    }
}
