namespace VellowMere;

/// <summary>Plays a whole battle at 60 frames a second, without a window.</summary>
sealed class Battle
{
    const double FrameTime = 1 / 60.0;

    public World World { get; }
    public Grid Grid => World.Find<Grid>()!;
    public DroppingBlock DroppingBlock => Grid.DroppingBlock;

    /// <summary>Starts a battle. With a save folder, the saved game is loaded first.</summary>
    public Battle(PortraitId portraitId = PortraitId.Chris, int level = 5, Action<GameManager>? prepareGame = null, string? saveFolder = null)
    {
        World = new World();
        if (saveFolder != null) World.PersistentScene.Add(new GameManager(new() { SaveFolder = saveFolder })).LoadLocalGameData();
        Game.ProSv.SelectedPort = portraitId;
        Game.ProSv.PortNameLvl[(int)portraitId] = level;
        prepareGame?.Invoke(Game);
        BattleScene.Load();
    }

    /// <summary>Starts a battle in the player's first turn, with only these blocks on the board.</summary>
    public Battle(string board, bool isPortraitStunned = true)
    {
        AsciiBoard.LoadBattle(board, isPortraitStunned);
        World = World.Current;
    }

    public void Wait(double seconds)
    {
        for (; seconds > 1e-6; seconds -= FrameTime) AdvanceFrame();
    }

    /// <summary>Plays until the condition is true. Returns false if that takes too long.</summary>
    public bool WaitFor(Func<bool> condition, double maxSeconds = 60)
    {
        for (; maxSeconds > 0 && !condition(); maxSeconds -= FrameTime) AdvanceFrame();
        return condition();
    }

    /// <summary>Waits until the player can move the piece. Closes all lessons that are shown before.</summary>
    public Battle WaitForPlayerTurn()
    {
        Assert.True(WaitFor(() =>
        {
            if (World.Find<TutorialOverlay>() != null) Press(Key.Enter);
            return DroppingBlock.UpdateEnable;
        }), "the player's turn does not begin");
        return this;
    }

    public void Press(params Key[] keys)
    {
        foreach (var key in keys) AdvanceFrame(new(PressedKeys: [key]));
    }

    public void Tap(float x, float y)
    {
        AdvanceFrame(new(new(x, y), WasPressed: true));
        AdvanceFrame(new(WasReleased: true));
    }

    /// <summary>Waits for a question and answers it. Button 0 is the left one.</summary>
    public void AnswerQuestion(int buttonIndex)
    {
        Assert.True(WaitFor(() => World.Find<MsgBox>() != null));
        Wait(2);
        World.Find<MsgBox>()!.FindAnswerButton(buttonIndex).Press();
    }

    public void DefeatHero()
    {
        Grid.HeroLifeGauge.GetDamage(Grid.HeroHealth);
        Grid.Start(Grid.Referee.CheckHeroDeath());
    }

    public void DefeatPortrait()
    {
        Grid.EnemyLifeGauge.GetDamage(Grid.PortHealth);
        Grid.Start(Grid.Referee.CheckPortraitDeath());
    }

    public void AdvanceFrame(FrameInput input = default)
    {
        World.Advance(FrameTime, input);
        Assert.Empty(World.Errors);
    }
}
