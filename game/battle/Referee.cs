namespace VellowMere;

/// <summary>Opens the battle, decides when it is over, and plays its end. One stands in each battle.</summary>
public partial class Referee : Node
{
    public required BattleRoom Room { get; init; }
    public required Sprite Ink { get; init; }
    public required Sprite MagicTorch { get; init; }
    public required RelicBox RelicBox { get; init; }

    /// <summary>Decided, or a revive is on offer. Shots hurt and heal nobody any more; what a chain does to the portrait counts until it is decided.</summary>
    public bool GameIsEnd { get; private set; }
    /// <summary>Won or lost for good; only the tale of it is still to come.</summary>
    public bool IsDecided { get; private set; }

    bool reviveOffered, boardIsFull;

    Grid Grid => field ??= World.Find<Grid>()!;

    protected override void OnReady() => Start(StageStart());

    Steps StageStart()
    {
        Grid.SetUpStage();
        SoundManager.PlayBgm(BgmId.Ingame, Game.TimeAwaken ? "Awake" : Game.ProSv.SelectedPort switch { PortraitId.Chris => "", var other => $"{other}" });
        yield return Start(PlayStageOpening());
        Grid.PlaceStageBlocks();
        Start(Grid.BigGrayBlockAttack());
        Start(Grid.Spawner.StartUp());
    }

    /// <summary>Without an outcome, a revive is on offer.</summary>
    void EndGame(SceneEntryMode? outcome)
    {
        GameIsEnd = true;
        if (outcome is { } decided) DecideOutcome(decided);
        Grid.DroppingBlock.Preview?.Close();
        Grid.Spawner.Tutorial.IsHidden = true;
        Grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.GameOver);
    }

    /// <summary>Who still has a show to watch has nothing in his pocket yet.</summary>
    void DecideOutcome(SceneEntryMode outcome)
    {
        IsDecided = true;
        if (!owesLanternShow) StageOutcomes.SaveOutcome(outcome);
    }

    /// <summary>Won if the portrait has no health left. Asked after each chain of destructions.</summary>
    public Steps CheckPortraitDeath()
    {
        if (GameIsEnd || Grid.PortHealth > 0) yield break;
        EndGame(SceneEntryMode.Next);
        yield return Start(Grid.Christina.PortraitTalk(Texts.ItSMyMistake));
        Grid.Christina.GameOverAnimateExplosion("portrait");
        Grid.Christina.ShowDefeat();
        Start(VisualEffect.ChangeAlphaElastic(MagicTorch.Find<Flame>()!, 1, 0, 0.05f));
        Grid.Christina.DiscardAttackBlocks();
        Start(StageWon());
    }

    /// <summary>Lost, or a revive on offer, if the hero has no health left. Asked after each shot that hits him.</summary>
    public Steps CheckHeroDeath()
    {
        if (GameIsEnd || Grid.HeroHealth > 0) yield break;
        EndGame(reviveOffered ? SceneEntryMode.Retry : null);
        yield return Start(PlayTaunt());
        if (!reviveOffered)
        {
            reviveOffered = true;
            yield return Start(OpenReviveDialog());
            if (owesLanternShow)
            {
                ResumeAfterRevive();
                yield break;
            }
            DecideOutcome(SceneEntryMode.Retry);
            Grid.Jonathan.GameOverAnimateExplosion("man");
        }
        Start(StageLost());
    }

    /// <summary>Lost because something has come to rest above the play field.</summary>
    public void BoardFull()
    {
        boardIsFull = true;
        if (!GameIsEnd) Start(BoardFullGameOver());
    }

    Steps BoardFullGameOver()
    {
        EndGame(SceneEntryMode.Retry);
        if (Grid.Blocks.LastOrDefault(b => b.Top >= Grid.OverflowRow) is { } guilty) Grid.DangerLine.PlayOverflow(guilty);
        yield return Start(PlayTaunt());
        yield return Start(Grid.Require<GateSkill>().Open());
        Start(StageLost());
    }

    Steps PlayTaunt()
    {
        yield return Start(Grid.Christina.PortraitTalk(Texts.YouAreNothing, Texts.LeaveSomeOfThe, 2));
        Grid.Jonathan.GameOverAnimateExplosion("man");
    }

    /// <summary>Back to life. What came to its end while the offer was open is decided now, and a turn that waited is handed back.</summary>
    void ResumeAfterRevive()
    {
        GameIsEnd = false;
        Grid.Spawner.Tutorial.IsHidden = false;
        Room.FadeCandle(1);
        Grid.DroppingBlock.EnableUserKeyInputMode(InputLockMode.GameOver);
        if (boardIsFull) BoardFull();
        else if (Grid.PortHealth < 1) Start(CheckPortraitDeath());
        else Grid.Christina.FinishPendingTurn();
    }
}
