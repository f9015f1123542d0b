namespace VellowMere;

public class PortraitTests
{
    /// <summary>Enough of everything for every attack, and a purple jewel to set off.</summary>
    const string Board = """
        .........PP
        rrrrr.pppPP
        """;

    /// <summary>The hero may die and come back while the portrait still speaks, or when its attack is under way.</summary>
    public static TheoryData<PortraitSkill, TurnAfter, double?> Attacks()
    {
        var all = new TheoryData<PortraitSkill, TurnAfter, double?>();
        foreach (var skill in Enum.GetValues<PortraitSkill>())
            foreach (var after in Enum.GetValues<TurnAfter>())
                foreach (var death in (double?[])[null, 0.5, 3.6]) all.Add(skill, after, death);
        return all;
    }

    [Theory]
    [MemberData(nameof(Attacks))]
    public void Every_attack_hands_the_turn_back_once(PortraitSkill skill, TurnAfter after, double? death)
    {
        var battle = new Battle(Board, stunned: false);
        var grid = battle.Grid;
        grid.NextAttackNum = 1;
        grid.PortSAtkCandi.Clear();
        grid.PortSAtkCandi.Add(new(skill, 1));

        Move(battle, after);
        Assert.True(battle.WaitFor(() => grid.NextAttackNum == 0));
        if (death is { } seconds)
        {
            battle.Wait(seconds);
            battle.HeroFalls();
            battle.Answer(1);
        }
        AssertMyTurnComesOnce(battle);
        Assert.Equal(grid.NextAttackNumMax, grid.NextAttackNum);
    }

    [Fact]
    public void An_attack_that_fails_hands_the_turn_back()
    {
        const PortraitSkill unknown = (PortraitSkill)99;
        var battle = new Battle(Board, stunned: false);
        battle.Grid.NextAttackNum = 1;
        battle.Grid.PortSAtkCandi.Clear();
        battle.Grid.PortSAtkCandi.Add(new(unknown, 1));

        Move(battle, TurnAfter.Landing);
        DrawnBoard.Until(() => battle.World.Errors.Count > 0);
        battle.World.Errors.Clear();
        AssertMyTurnComesOnce(battle);
    }

    /// <summary>Gates for three turns, all else for four, also if all of it comes together and the portrait sleeps. Then everything is as it was.</summary>
    [Fact]
    public void What_holds_the_player_wears_off()
    {
        var battle = new Battle("""
            .11.PP..kr
            r11rPPr.gp
            """, stunned: false);
        var (grid, portrait) = (battle.Grid, battle.Grid.Christina);
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PortraitHeals));
        battle.Wait(4);
        Assert.NotEqual(Colour.White, grid.Cells[1, 0]!.Tint);
        var before = Looks();

        Suffer(battle, PortraitSkill.Gate, PortraitSkill.Blind, PortraitSkill.SpinLock, PortraitSkill.Chain);
        for (var turnsLeft = 4; turnsLeft >= 0; turnsLeft--)
        {
            battle.Wait(1);
            Assert.Equal((turnsLeft > 1, turnsLeft > 0, turnsLeft > 0, turnsLeft > 0),
                (grid.ActiveMaxX < Grid.W - 1, grid.IsBlind, grid.DroppingBlock.SpinLock, grid.Blocks.Any(b => b.Chained != null)));
            Assert.Equal((Math.Max(0, turnsLeft - 1), turnsLeft, turnsLeft, turnsLeft), (grid.GateStay, grid.BlindStay, grid.SpinLockStay, grid.ChainBigBlksStay));
            Assert.All(grid.Blocks, b => Assert.Equal(grid.IsBlind, b.IsCovered));
            if (turnsLeft > 0) Pass(battle);
        }
        battle.Wait(3);
        Assert.Equal(before, Looks());

        List<string> Looks() =>
            [.. grid.Blocks.Select(b => $"{b.Picture} {b.Position} {b.Tint} {b.Flash} {string.Join(" ", b.Children.Select(c => $"{c} {c.IsHidden}"))}")];
    }

    [Fact]
    public void What_is_hurt_in_the_dark_shows_it_afterwards()
    {
        var battle = new Battle("""
            .11
            r11
            """, stunned: false);
        var (grid, stone) = (battle.Grid, battle.Grid.Cells[1, 0]!);
        Suffer(battle, PortraitSkill.Blind);
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PortraitHeals));
        battle.Wait(4);
        Assert.True(stone is { Health: 2, IsCovered: true, Alpha: 0 });
        for (var i = 0; i < 4; i++) Pass(battle);
        battle.Wait(3);
        Assert.Equal(new Colour(1, 2 / 3f, 2 / 3f), stone.Tint);
    }

    [Fact]
    public void Gravestones_that_bats_have_brought_count_down_too()
    {
        var battle = new Battle("""
            PP.QQ
            PP.QQ
            """, stunned: false);
        Suffer(battle, PortraitSkill.ChangeColorP);
        var stone = battle.Grid.Blocks.Single(b => b.Color == BlockColor.Gray);
        Assert.True(stone is { Shape: BlockShape.B2x2, Health: 3 });
        Assert.True(battle.WaitFor(() => stone.GrayStoneTimer!.CounterText.Text == "1", 20));
    }

    /// <summary>One attack after the other, and then a sleeping portrait.</summary>
    static void Suffer(Battle battle, params PortraitSkill[] attacks)
    {
        var portrait = battle.Grid.Christina;
        foreach (var attack in attacks)
        {
            battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
            portrait.Start(portrait.Skill(attack, TurnAfter.Destruction));
            battle.UntilMyTurn();
        }
        portrait.StunOn();
    }

    static void Pass(Battle battle)
    {
        battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        battle.Grid.Christina.PortraitAttack(TurnAfter.Destruction);
        battle.UntilMyTurn();
    }

    [Theory]
    [InlineData("throws stones", TurnAfter.Landing), InlineData("throws stones", TurnAfter.Destruction)]
    [InlineData("hesitates", TurnAfter.Landing), InlineData("hesitates", TurnAfter.Destruction)]
    [InlineData("is stunned", TurnAfter.Landing), InlineData("is stunned", TurnAfter.Destruction)]
    [InlineData("only looks on", TurnAfter.Landing), InlineData("only looks on", TurnAfter.Destruction)]
    public void Every_other_turn_of_the_portrait_ends_too(string portrait, TurnAfter after)
    {
        var battle = new Battle(Board, stunned: portrait == "is stunned");
        if (portrait == "hesitates") Game.RelicForNxtPuz = new(RelicKind.GLASS_BALL) { EffectValues = [0, 99, 0] };
        if (portrait == "only looks on") Game.ProSv.PortNameLvl = [0, 0, 0];
        var stones = battle.World.ActiveScene.FindAll<BlockGroup>().Single(p => p.WorldPosition.X > Grid.W);
        Move(battle, after);
        AssertMyTurnComesOnce(battle);
        Assert.Equal(portrait == "throws stones", !stones.IsAlive);
    }

    static void Move(Battle battle, TurnAfter after)
    {
        if (after == TurnAfter.Landing) battle.Press(Key.Down);
        else battle.Tap(9.5f, 0.5f);
        Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable));
    }

    static void AssertMyTurnComesOnce(Battle battle)
    {
        battle.UntilMyTurn();
        battle.Wait(8);
        Assert.True(battle.DroppingBlock.UpdateEnable, "closed again");
        Assert.Equal(3, battle.World.ActiveScene.FindAll<BlockGroup>().Count());       // in play, in the man's hand, at the portrait's
    }

    [Fact]
    public void An_attack_stone_falls_where_the_lightning_has_shown()
    {
        var battle = new Battle("r", stunned: false);
        var x = battle.Grid.Christina.NextAttackColumn;
        for (var i = 0; i < 7; i++) battle.Press(x < 8 ? Key.Right : Key.Left);
        battle.Press(Key.Down);
        Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable));
        battle.UntilMyTurn();
        Assert.Contains(battle.Grid.Blocks, b => b.Color != BlockColor.Red && (b.Column == x || b.Column == x + 1));
        Assert.Equal(battle.Grid.NextAttackNumMax - 1, battle.Grid.NextAttackNum);
    }

    /// <summary>Also when the player keeps the piece that he has.</summary>
    [Theory]
    [InlineData(TurnAfter.Landing)]
    [InlineData(TurnAfter.Destruction)]
    public void Lightning_shows_where_the_next_stones_fall(TurnAfter after)
    {
        var battle = new Battle(Board, stunned: false);
        var (grid, lightning) = (battle.Grid, battle.Grid.Lightning);
        battle.Wait(1);
        Move(battle, after);
        battle.UntilMyTurn().Wait(0.1);
        Assert.True(battle.WaitFor(() => !lightning.IsHidden, 3));
        Assert.Equal(grid.Christina.NextAttackColumn + 0.5f, lightning.WorldPosition.X);
    }

    /// <summary>No new stones have been made then, and it is foretold all the same.</summary>
    [Fact]
    public void Lightning_comes_also_after_a_special_attack()
    {
        var battle = new Battle(Board, stunned: false);
        battle.Wait(12);
        Assert.True(battle.Grid.Lightning.IsHidden);              // what it had to say of this turn is over
        battle.Grid.NextAttackNum = 1;
        battle.Grid.PortSAtkCandi.Clear();
        battle.Grid.PortSAtkCandi.Add(new(PortraitSkill.Skip, 1));
        Move(battle, TurnAfter.Destruction);
        battle.UntilMyTurn();
        Assert.True(battle.WaitFor(() => !battle.Grid.Lightning.IsHidden, 3));
    }

    [Theory]
    [InlineData(PortraitSkill.Consume, "pp", "ppp")]
    [InlineData(PortraitSkill.ChangeColorP, "PP\nPP", "p.p.p")]
    [InlineData(PortraitSkill.DrainRed, "rr", "rrr")]
    [InlineData(PortraitSkill.ChangeColorR, "rr", "rrr")]
    [InlineData(PortraitSkill.Chain, "r.p", "PP\nPP")]
    [InlineData(PortraitSkill.Chain, "r", "rr")]
    public void An_attack_needs_something_to_work_on(PortraitSkill skill, string tooLittle, string enough)
    {
        Assert.False(IsOffered(tooLittle));
        Assert.True(IsOffered(enough));

        bool IsOffered(string board)
        {
            var grid = DrawnBoard.Battle(board);
            grid.PortSAtkCandi.Clear();
            grid.PortSAtkCandi.AddRange([new(skill, 1), new(PortraitSkill.Skip, 0)]);
            return grid.Christina.BuildAttackCandidates().Count == 2;
        }
    }

    [Theory]
    [InlineData(0, PortraitSkill.Critical)]
    [InlineData(0.5f, PortraitSkill.Critical)]
    [InlineData(0.51f, PortraitSkill.Blind)]
    [InlineData(1, PortraitSkill.Blind)]
    public void Attacks_are_drawn_by_weight(float draw, PortraitSkill drawn) =>
        Assert.Equal(drawn, Christina.PickSpecialAttack([new(PortraitSkill.Critical, 2), new(PortraitSkill.Blind, 2), new(PortraitSkill.Skip, 0)], draw));

    [Fact]
    public void A_lucky_coin_makes_the_portrait_hesitate()
    {
        var attacks = new Battle(records: game => game.RelicForNxtPuz = Relics.InitializeSingleRelicData((int)RelicKind.LUCKY_COIN, 10, 0)).Grid.PortSAtkCandi;
        Assert.Equal((PortraitSkill.Skip, 0.2f), (attacks[^1].Atk, MathF.Round(attacks[^1].Weight / attacks.Sum(a => a.Weight), 3)));
    }

    [Fact]
    public void Nobody_is_drawn_twice_for_an_attack()
    {
        _ = new World();
        Assert.Equal(Enumerable.Range(0, 50), Attack.Share(Enumerable.Range(0, 50), 1).Order());
        Assert.Equal(3, Attack.Share(Enumerable.Range(0, 5), 0.6f).Distinct().Count());
    }

    [Theory]
    [InlineData(2.5f, 1, 7)]
    [InlineData(4.5f, 3, 7)]
    [InlineData(7.5f, 6, 9)]
    [InlineData(10.5f, 8, 12)]
    [InlineData(12.5f, 8, 14)]
    public void Gates_leave_room_for_one_step_outwards(float pieceX, int first, int last) => Assert.Equal((first, last), GateSkill.OpenColumns(pieceX));

    [Fact]
    public void Nothing_falls_behind_a_gate()
    {
        var battle = new Battle("r", stunned: false);
        var grid = battle.Grid;
        (grid.ActiveMinX, grid.ActiveMaxX) = (6, 9);
        battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        grid.Christina.Start(grid.Christina.Skill(PortraitSkill.Critical, TurnAfter.Destruction));
        battle.UntilMyTurn();
        Assert.Equal([6, 7, 8, 9], grid.Blocks.Where(b => b.Color == BlockColor.Gray).Select(b => b.Column).Order());
    }

    [Fact]
    public void Who_has_meditated_on_ore_finds_nothing_but_jewels_in_it()
    {
        var battle = new Battle("m.m.m...m.m.m", stunned: false);
        Shows.AllFall(PortraitId.Chris);
        (Game.MedSv.MediLvl[(int)MediKind.MIX_STONE], battle.Grid.NextAttackNum) = (50, 1);
        battle.Grid.PortSAtkCandi.Clear();
        battle.Grid.PortSAtkCandi.Add(new(PortraitSkill.Skip, 1));
        Move(battle, TurnAfter.Landing);
        battle.UntilMyTurn();
        Assert.All((int[])[0, 2, 4, 8, 10, 12], x => Assert.Equal(BlockColor.Red, battle.Grid.Cells[x, 0]!.Color));
    }

    /// <summary>Hits that cross the beginning and the end of a stun leave no trace of themselves.</summary>
    [Fact]
    public void A_stunned_portrait_sleeps_for_four_turns()
    {
        var battle = new Battle("r", stunned: false);
        var (grid, portrait) = (battle.Grid, battle.Grid.Christina);
        portrait.GetHit(new(18, 9, 0));
        portrait.StunOn();
        var turns = 0;
        while (portrait.BStun && turns < 9)
        {
            Assert.Equal(grid.NextAttackNumMax, grid.NextAttackNum);
            portrait.GetHit(new(18, 9, 0));
            Pass(battle);
            turns++;
        }
        battle.Wait(1);
        Assert.Equal(5, turns);
        Assert.Equal(grid.NextAttackNumMax - 1, grid.NextAttackNum);
        Assert.Equal(Colour.White, portrait.Face.Tint);
    }

    [Fact]
    public void A_beaten_portrait_looks_the_same_whether_it_was_stunned_or_not()
    {
        var looks = new List<Colour>();
        foreach (var stunned in (bool[])[false, true])
        {
            var portrait = new Battle("r", stunned).Grid.Christina;
            portrait.Fall();
            Assert.False(portrait.BStun);
            looks.Add(portrait.Face.Tint);
        }
        Assert.Equal(looks[0], looks[1]);
    }

    /// <summary>In a turn that began late, for example because gates had to open first.</summary>
    [Fact]
    public void A_fallen_portrait_throws_no_stones()
    {
        var battle = new Battle().UntilMyTurn();
        var board = battle.Grid.Blocks.ToList();
        battle.PortraitFalls();
        Assert.True(battle.WaitFor(() => battle.Grid.Christina.Face.Faint));
        battle.Wait(1.7);
        battle.Grid.Christina.PortraitAttack(TurnAfter.Destruction);
        battle.Wait(2);
        Assert.Equal(board, battle.Grid.Blocks);
    }
}
