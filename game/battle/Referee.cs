namespace VellowMere;

/// <summary>Starts the battle, decides who wins, and plays the end.</summary>
public partial class Referee : Node
{
    public required BattleRoom Room { get; init; }
    /// <summary>The ink stain on the wall behind the portrait.</summary>
    public required Sprite Ink { get; init; }
    /// <summary>The torch over which the portrait's next blocks wait.</summary>
    public required Sprite MagicTorch { get; init; }
    public required RelicBox RelicBox { get; init; }

    /// <summary>Whether the battle is over, or stopped while the player is offered a revive.</summary>
    public bool GameIsEnd { get; private set; }
    /// <summary>Whether the battle has ended for good.</summary>
    public bool IsDecided { get; private set; }

    bool reviveOffered, boardIsFull;

    Grid Grid => field ??= World.Find<Grid>()!;

    protected override void OnReady() => Start(StageStart());

    Steps StageStart()
    {
        Grid.SetUpStage();
        var opponentTrack = Game.ProSv.SelectedPort switch { PortraitId.Chris => "", var other => $"{other}" };
        SoundManager.PlayBgm(BgmId.Ingame, Game.TimeAwaken ? "Awake" : opponentTrack);
        yield return Start(PlayStageOpening());
        Grid.PlaceStageBlocks();
        Start(Grid.BigGrayBlockAttack());
        Start(Grid.Spawner.StartUp());
    }

    /// <summary>Stops the battle. An outcome of null means that the player is offered a revive.</summary>
    void EndBattle(SceneEntryMode? outcome)
    {
        GameIsEnd = true;
        if (outcome is { } decided) SaveOutcome(decided);
        Grid.DroppingBlock.Preview?.Close();
        Grid.Spawner.Tutorial.IsHidden = true;
        Grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.GameOver);
    }

    void SaveOutcome(SceneEntryMode outcome)
    {
        IsDecided = true;
        if (!owesLanternShow) StageOutcomes.SaveOutcome(outcome);
    }

    /// <summary>Ends the battle with a victory if the portrait has no health left.</summary>
    public Steps CheckPortraitDeath()
    {
        if (GameIsEnd || Grid.PortHealth > 0) yield break;
        EndBattle(SceneEntryMode.Next);
        yield return Start(Grid.Christina.PortraitTalk(Texts.ItSMyMistake));
        Grid.Christina.GameOverAnimateExplosion("portrait");
        Grid.Christina.ShowDefeat();
        Start(VisualEffect.ChangeAlphaElastic(MagicTorch.Find<Flame>()!, 1, 0, 0.05f));
        Grid.Christina.DiscardAttackBlocks();
        Start(StageWon());
    }

    /// <summary>Ends the battle or offers a revive if the hero has no health left.</summary>
    public Steps CheckHeroDeath()
    {
        if (GameIsEnd || Grid.HeroHealth > 0) yield break;
        EndBattle(reviveOffered ? SceneEntryMode.Retry : null);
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
            SaveOutcome(SceneEntryMode.Retry);
            Grid.Jonathan.GameOverAnimateExplosion("man");
        }
        Start(StageLost());
    }

    /// <summary>Called when a block has come to rest above the play field: the battle is lost.</summary>
    public void BoardFull()
    {
        boardIsFull = true;
        if (!GameIsEnd) Start(BoardFullGameOver());
    }

    Steps BoardFullGameOver()
    {
        EndBattle(SceneEntryMode.Retry);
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
