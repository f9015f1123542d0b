namespace VellowMere;

/// <summary>Battles at the moment that one wants to look at: `./look attack gate`.</summary>
public static class BattleShows
{
    /// <summary>From the portrait's last word to when the turn is the player's again.</summary>
    public const string Moments = "2.2,3,3.3,3.6,3.9,4.2,4.5,4.8,5.1,5.4,5.7,6,6.5,7,8,9";

    /// <summary>Something of everything that an attack can fall on; `m` is ore, which goes before all others.</summary>
    const string Board = """
        g.pr..gr.p..r.g.
        RRmp11PPgprSSrQQ
        RRgr11PPrpgSSmQQ
        """;

    /// <summary>Any battle, after as many wins over each of the three.</summary>
    public static Node LoadBattle(PortraitId portrait, int level)
    {
        var progress = Game.ProSv;
        (progress.SelectedPort, progress.PortNameLvl, progress.EndTime) = (portrait, [level, level, level], TimeLimit.InSevenDays);
        return BattleScene.Load();
    }

    /// <summary>The same, in the player's first turn.</summary>
    public static Grid LoadTurn(PortraitId portrait, int level)
    {
        var grid = LoadBattle(portrait, level).Find<Grid>()!;
        while (!grid.DroppingBlock.UpdateEnable)
        {
            if (World.Current.Time > 60) throw new InvalidOperationException($"The battle does not begin. {string.Join('\n', World.Current.Errors)}");
            World.Current.Advance(World.StepTime);
        }
        return grid;
    }

    /// <summary>The attack begins at once. Afterwards the player holds still, so that one sees it wear off.</summary>
    public static void Load(ShowOptions options, PortraitSkill skill)
    {
        var isOre = skill == PortraitSkill.RedOrGray;
        if (isOre && options.Portrait != PortraitId.Chris) Shows.AllFall(options.Portrait);
        var grid = Open(options, isOre ? Board : Board.Replace('m', 'r'));
        if (skill == PortraitSkill.ForceDrop) grid.DroppingBlock.Start(grid.DroppingBlock.ForceDrop());
        else
        {
            grid.NextAttackNum = 1;
            grid.PortSAtkCandi.Clear();
            grid.PortSAtkCandi.AddRange([new(skill, 1), new(PortraitSkill.Skip, 0)]);       // in time there may be nothing left for it to fall on
            Pass(grid);
        }
        grid.Start(HoldStill(grid));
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
        var grid = Open(options, ChainBoard);
        grid.TurnLight.TurnOffLight();
        grid.Start(grid.DestroyBlocks([grid.Cells[13, 0]!], ChainKind.PlayerTap));
    }

    public static void LoadStun(ShowOptions options) => Open(options, Board.Replace('m', 'r')).Christina.StunOn();

    /// <summary>His first turn, on this board.</summary>
    internal static Grid Open(ShowOptions options, string board)
    {
        var grid = LoadTurn(options.Portrait, 20);
        Lay(grid, board);
        return grid;
    }

    /// <summary>Nothing but these blocks, in the signs of assets/stages/boards.txt.</summary>
    public static void Lay(Grid grid, string board)
    {
        foreach (var block in grid.Blocks.ToList()) grid.Remove(block);
        foreach (var block in StageBlockLayouts.ToBlockData(board).SelectMany(Grid.CreateBlocks)) grid.Register(block);
    }

    static Steps HoldStill(Grid grid)
    {
        while (true)
        {
            while (!grid.DroppingBlock.UpdateEnable) yield return Step;
            yield return Seconds(1);
            if (grid.DroppingBlock.UpdateEnable) Pass(grid);            // he may have moved himself
        }
    }

    static void Pass(Grid grid)
    {
        grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        grid.Christina.PortraitAttack(TurnAfter.Destruction);
    }

    /// <summary>As soon as the player may move, the fight is over for one of the two.</summary>
    public static void LoadEnd(ShowOptions options, bool won)
    {
        var battle = LoadBattle(options.Portrait, options.Level);
        battle.Start(End(won));
    }

    static Steps End(bool won)
    {
        var grid = World.Current.Find<Grid>()!;
        while (!grid.DroppingBlock.UpdateEnable) yield return Step;
        if (won) grid.EnemyLifeGauge.GetDamage(grid.PortHealth);
        else grid.HeroLifeGauge.GetDamage(grid.HeroHealth);
        yield return grid.Start(won ? grid.Referee.CheckPortraitDeath() : grid.Referee.CheckHeroDeath());
    }
}
