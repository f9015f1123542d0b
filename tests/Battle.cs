namespace VellowMere;

/// <summary>A whole battle without a window, played at 60 pictures a second.</summary>
sealed class Battle
{
    const double Picture = 1 / 60.0;

    public World World { get; }
    public Grid Grid => World.Find<Grid>()!;
    public DroppingBlock DroppingBlock => Grid.DroppingBlock;

    /// <summary>With a folder, of a player whose progress is kept there.</summary>
    public Battle(PortraitId portrait = PortraitId.Chris, int level = 5, Action<GameManager>? records = null, string? folder = null)
    {
        World = new World();
        if (folder != null) World.PersistentScene.Add(new GameManager(new() { Folder = folder })).LoadLocalGameData();
        Game.ProSv.SelectedPort = portrait;
        Game.ProSv.PortNameLvl[(int)portrait] = level;
        records?.Invoke(Game);
        BattleScene.Load();
    }

    public Battle(string drawn, bool stunned = true)
    {
        DrawnBoard.Battle(drawn, stunned);
        World = World.Current;
    }

    public void Wait(double seconds)
    {
        for (; seconds > 1e-6; seconds -= Picture) Next();
    }

    /// <summary>False if it has not come true after so many seconds of the player's time.</summary>
    public bool WaitFor(Func<bool> happens, double seconds = 60)
    {
        for (; seconds > 0 && !happens(); seconds -= Picture) Next();
        return happens();
    }

    /// <summary>Goes through whatever is explained before.</summary>
    public Battle UntilMyTurn()
    {
        Assert.True(WaitFor(() =>
        {
            if (World.Find<TutorialOverlay>() != null) Press(Key.Enter);
            return DroppingBlock.UpdateEnable;
        }), "the turn does not come back");
        return this;
    }

    public void Press(params Key[] keys)
    {
        foreach (var key in keys) Next(new(PressedKeys: [key]));
    }

    public void Tap(float x, float y)
    {
        Next(new(new(x, y), IsPressed: true));
        Next(new(IsReleased: true));
    }

    /// <summary>To the question that comes up.</summary>
    public void Answer(int button)
    {
        Assert.True(WaitFor(() => World.Find<MsgBox>() != null));
        Wait(2);
        World.Find<MsgBox>()!.Answer(button).Press();
    }

    public void HeroFalls()
    {
        Grid.HeroLifeGauge.GetDamage(Grid.HeroHealth);
        Grid.Start(Grid.Referee.CheckHeroDeath());
    }

    public void PortraitFalls()
    {
        Grid.EnemyLifeGauge.GetDamage(Grid.PortHealth);
        Grid.Start(Grid.Referee.CheckPortraitDeath());
    }

    public void Next(FrameInput input = default)
    {
        World.Advance(Picture, input);
        Assert.Empty(World.Errors);
    }
}
