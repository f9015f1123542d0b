namespace VellowMere;

/// <summary>Previews of battles and special attacks: `./look attack gate`.</summary>
public static class BattlePreviews
{
    /// <summary>Seconds at which `./look` draws a special attack and its effects.</summary>
    public const string AttackMoments = "2.2,3,3.3,3.6,3.9,4.2,4.5,4.8,5.1,5.4,5.7,6,6.5,7,8,9";

    /// <summary>A board with a target for every special attack. `m` is ore, which turns red or gray.</summary>
    const string AttackBoard = """
        g.pr..gr.p..r.g.
        RRmp11PPgprSSrQQ
        RRgr11PPrpgSSmQQ
        """;

    /// <summary>Loads a battle after `level` victories over each portrait.</summary>
    public static Node LoadBattle(PortraitId portraitId, int level)
    {
        var progress = Game.ProSv;
        (progress.SelectedPort, progress.PortNameLvl, progress.EndTime) = (portraitId, [level, level, level], RunClock.NewEndTime);
        return BattleScene.Load();
    }

    /// <summary>Loads a battle and plays on to the player's first turn.</summary>
    public static Grid LoadFirstTurn(PortraitId portraitId, int level)
    {
        var grid = LoadBattle(portraitId, level).Find<Grid>()!;
        while (!grid.DroppingBlock.UpdateEnable)
        {
            if (World.Current.Time > 60)
                throw new InvalidOperationException($"The battle does not begin. {string.Join('\n', World.Current.Errors)}");
            World.Current.Advance(World.StepTime);
        }
        return grid;
    }

    /// <summary>Starts a special attack. Afterwards the player passes every turn, to show how its effects wear off.</summary>
    public static void LoadAttack(PreviewOptions options, PortraitSkill skill)
    {
        var isOre = skill == PortraitSkill.RedOrGray;
        if (isOre && options.PortraitId != PortraitId.Chris) Previews.DefeatAllPortraits(options.PortraitId);
        var grid = LoadBoard(options, isOre ? AttackBoard : AttackBoard.Replace('m', 'r'));
        if (skill == PortraitSkill.ForceDrop) grid.DroppingBlock.Start(grid.DroppingBlock.ForceDrop());
        else
        {
            grid.NextAttackNum = 1;
            grid.PortSAtkCandi.Clear();
            grid.PortSAtkCandi.AddRange([new(skill, 1), new(PortraitSkill.Skip, 0)]);  // some attacks find no target the second time
            PassTurn(grid);
        }
        grid.Start(PassEveryTurn(grid));
    }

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

    /// <summary>Starts a long chain reaction.</summary>
    public static void LoadChain(PreviewOptions options)
    {
        var grid = LoadBoard(options, ChainBoard);
        grid.TurnLight.TurnOffLight();
        grid.Start(grid.DestroyBlocks([grid.Cells[13, 0]!], ChainKind.PlayerTap));
    }

    public static void LoadStunnedPortrait(PreviewOptions options) => LoadBoard(options, AttackBoard.Replace('m', 'r')).Christina.StunOn();

    /// <summary>Loads the first turn of a late battle, with the blocks of a drawing like those in assets/stages/boards.txt.</summary>
    internal static Grid LoadBoard(PreviewOptions options, string board)
    {
        var grid = LoadFirstTurn(options.PortraitId, 20);
        ReplaceBlocks(grid, board);
        return grid;
    }

    /// <summary>Replaces all blocks by those of a drawing like those in assets/stages/boards.txt.</summary>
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
            if (grid.DroppingBlock.UpdateEnable) PassTurn(grid);  // the player may have moved
        }
    }

    static void PassTurn(Grid grid)
    {
        grid.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        grid.Christina.PortraitAttack(PlayerMove.Detonation);
    }

    /// <summary>Wins or loses a battle in the player's first turn.</summary>
    public static void LoadEnd(PreviewOptions options, bool isVictory)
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
