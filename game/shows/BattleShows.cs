namespace VellowMere;

/// <summary>Battles at the moment that one wants to look at: `./look attack gate`.</summary>
public static class BattleShows
{
    /// <summary>From the portrait's last word to when the turn is the player's again.</summary>
    public const string AttackMoments = "2.2,3,3.3,3.6,3.9,4.2,4.5,4.8,5.1,5.4,5.7,6,6.5,7,8,9";

    /// <summary>Something of everything that an attack can fall on; `m` is ore, which goes before all others.</summary>
    const string AttackBoard = """
        g.pr..gr.p..r.g.
        RRmp11PPgprSSrQQ
        RRgr11PPrpgSSmQQ
        """;

    /// <summary>Any battle, after as many wins over each of the three.</summary>
    public static Node LoadBattle(PortraitId portraitId, int level)
    {
        var progress = Game.ProSv;
        (progress.SelectedPort, progress.PortNameLvl, progress.EndTime) = (portraitId, [level, level, level], TimeLimit.NewEndTime);
        return BattleScene.Load();
    }

    /// <summary>The same, in the player's first turn.</summary>
    public static Grid LoadFirstTurn(PortraitId portraitId, int level)
    {
        var grid = LoadBattle(portraitId, level).Find<Grid>()!;
        while (!grid.DroppingBlock.UpdateEnable)
        {
            if (World.Current.Time > 60) throw new InvalidOperationException($"The battle does not begin. {string.Join('\n', World.Current.Errors)}");
            World.Current.Advance(World.StepTime);
        }
        return grid;
    }

    /// <summary>The attack begins at once. Afterwards the player holds still, so that one sees it wear off.</summary>
    public static void LoadAttack(ShowOptions options, PortraitSkill skill)
    {
        var isOre = skill == PortraitSkill.RedOrGray;
        if (isOre && options.PortraitId != PortraitId.Chris) Shows.DefeatAllPortraits(options.PortraitId);
        var grid = LoadBoard(options, isOre ? AttackBoard : AttackBoard.Replace('m', 'r'));
        if (skill == PortraitSkill.ForceDrop) grid.DroppingBlock.Start(grid.DroppingBlock.ForceDrop());
        else
        {
            grid.NextAttackNum = 1;
            grid.PortSAtkCandi.Clear();
            grid.PortSAtkCandi.AddRange([new(skill, 1), new(PortraitSkill.Skip, 0)]);       // in time there may be nothing left for it to fall on
            PassTurn(grid);
        }
        grid.Start(PassEveryTurn(grid));
    }

    /// <summary>Jewels of all sizes that set each other off.</summary>
    const string ChainBoard = """
        gpkggkrr22ppp.gg
        gkggkgrr22pkkggg
        111TTTTrgg33KKrg
        111TTTTrgg33KKrg
        111TTTTggkkgrrrr
        rrgTTTTgSSSSrRRR
        PPrgg44gSSSSrRRR
        PPrgg44gSSSSgRRR
        """;

    /// <summary>A long chain, from its first flicker on.</summary>
    public static void LoadChain(ShowOptions options)
    {
        var grid = LoadBoard(options, ChainBoard);
        grid.TurnLight.TurnOffLight();
        grid.Start(grid.DestroyBlocks([grid.Cells[13, 0]!], ChainKind.PlayerTap));
    }

    public static void LoadStun(ShowOptions options) => LoadBoard(options, AttackBoard.Replace('m', 'r')).Christina.StunOn();

    /// <summary>His first turn, on this board.</summary>
    internal static Grid LoadBoard(ShowOptions options, string board)
    {
        var grid = LoadFirstTurn(options.PortraitId, 20);
        ReplaceBlocks(grid, board);
        return grid;
    }

    /// <summary>Nothing but these blocks, in the signs of assets/stages/boards.txt.</summary>
    public static void ReplaceBlocks(Grid grid, string board)
    {
        foreach (var block in grid.Blocks.ToList()) grid.Remove(block);
        foreach (var block in StageBlockLayouts.ToBlockData(board).SelectMany(Grid.CreateBlocks)) grid.Register(block);
    }

    static Steps PassEveryTurn(Grid grid)
    {
        while (true)
        {
            while (!grid.DroppingBlock.UpdateEnable) yield return Step;
            yield return Seconds(1);
            if (grid.DroppingBlock.UpdateEnable) PassTurn(grid);            // he may have moved himself
        }
    }

    static void PassTurn(Grid grid)
    {
        grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        grid.Christina.PortraitAttack(PlayerMove.Detonation);
    }

    /// <summary>As soon as the player may move, the fight is over for one of the two.</summary>
    public static void LoadEnd(ShowOptions options, bool isVictory)
    {
        var battle = LoadBattle(options.PortraitId, options.Level);
        battle.Start(EndBattle(isVictory));
    }

    static Steps EndBattle(bool isVictory)
    {
        var grid = World.Current.Find<Grid>()!;
        while (!grid.DroppingBlock.UpdateEnable) yield return Step;
        if (isVictory) grid.EnemyLifeGauge.GetDamage(grid.PortHealth);
        else grid.HeroLifeGauge.GetDamage(grid.HeroHealth);
        yield return grid.Start(isVictory ? grid.Referee.CheckPortraitDeath() : grid.Referee.CheckHeroDeath());
    }
}
