/*
 * Tests the portrait's side of a battle: its special attacks, the attack blocks it throws, the
 * lightning that announces them, its stun and its defeat. Many tests force an attack by setting
 * the counter NextAttackNum to 1 and leaving one candidate in PortSAtkCandi, then make a move and
 * wait for the player's next turn. Others start a skill directly with LaunchAttacks or hand over
 * the turn with SkipPlayerTurn, which leaves the player's piece undropped. The helpers wait until
 * input is off before they wait for the next turn, since otherwise they could mistake the current
 * turn for the next one.
 */
namespace VellowMere;

public class PortraitTests
{
    /// <summary>Has enough targets for every special attack, and a purple jewel to set off.</summary>
    const string Board = """
        .........PP
        rrrrr.pppPP
        """;

    /// <summary>All special attacks after all kinds of moves. With a number, the hero is defeated after so many seconds, and revived.</summary>
    public static TheoryData<PortraitSkill, PlayerMove, double?> AttackCases()
    {
        var all = new TheoryData<PortraitSkill, PlayerMove, double?>();
        // The skills and moves come from the enums, so a new enum value is tested without a change
        // here. Each pair gives three cases: no defeat, a defeat after 0.5 seconds and one after
        // 3.6 seconds.
        foreach (var skill in Enum.GetValues<PortraitSkill>())
            foreach (var after in Enum.GetValues<PlayerMove>())
                foreach (var death in (double?[])[null, 0.5, 3.6]) all.Add(skill, after, death);
        return all;
    }

    [Theory]
    [MemberData(nameof(AttackCases))]
    public void After_each_special_attack_it_is_the_players_turn_once(PortraitSkill attack, PlayerMove playerMove, double? secondsUntilHeroDefeat)
    {
        var battle = new Battle(Board, isPortraitStunned: false);
        var grid = battle.Grid;
        // The portrait's next turn brings the counter from 1 to 0, which makes a special attack
        // due. With a single candidate in the list the random choice can only fall on the attack
        // under test.
        grid.NextAttackNum = 1;
        grid.PortSAtkCandi.Clear();
        grid.PortSAtkCandi.Add(new(attack, 1));

        MakeMove(battle, playerMove);
        // The counter reaches 0 when the special attack is due, so the seconds until the defeat
        // are measured from here and not from the player's move.
        Assert.True(battle.WaitFor(() => grid.NextAttackNum == 0));
        if (secondsUntilHeroDefeat is { } seconds)
        {
            battle.Wait(seconds);
            battle.DefeatHero();
            battle.AnswerQuestion(1);
        }
        AssertPlayerTurnComesOnce(battle);
        // The counter is full again after the special attack. One less would mean that the
        // portrait had taken another, ordinary turn in the meantime.
        Assert.Equal(grid.NextAttackNumMax, grid.NextAttackNum);
    }

    [Fact]
    public void After_an_attack_that_throws_an_exception_it_is_the_players_turn()
    {
        // C# does not check a cast from a number to an enum, so this value gets into the candidate
        // list like a real skill and only fails when the attack is carried out.
        const PortraitSkill unknown = (PortraitSkill)99;
        var battle = new Battle(Board, isPortraitStunned: false);
        battle.Grid.NextAttackNum = 1;
        battle.Grid.PortSAtkCandi.Clear();
        battle.Grid.PortSAtkCandi.Add(new(unknown, 1));

        MakeMove(battle, PlayerMove.Drop);
        AsciiBoard.PlayUntil(() => battle.World.Errors.Count > 0);
        battle.World.Errors.Clear();
        AssertPlayerTurnComesOnce(battle);
    }

    /// <summary>Gates last three turns, other attacks four, even if all come together. Then everything looks as before.</summary>
    [Fact]
    public void Attacks_that_hinder_the_player_end_after_some_turns()
    {
        var battle = new Battle("""
            .11.PP..kr
            r11rPPr.gp
            """, isPortraitStunned: false);
        var (grid, portrait) = (battle.Grid, battle.Grid.Christina);
        // Destroying the red block in the corner damages the gray stone beside it, which changes
        // its tint. The comparison at the end then proves that the stone gets this tint back, and
        // not just plain white.
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PortraitHeals));
        battle.Wait(4);
        Assert.NotEqual(Colour.White, grid.Cells[1, 0]!.Tint);
        var before = Looks();

        LaunchAttacks(battle, PortraitSkill.Gate, PortraitSkill.Blind, PortraitSkill.SpinLock, PortraitSkill.Chain);
        // All four attacks are launched before the first check, yet none has lost a turn by then.
        // With turnsLeft at 4 the gates have 3 turns to go and the others 4; at 1 the gates are
        // open while the others have their last turn; at 0 everything is over. The turn is skipped
        // four times, not after the last check.
        for (var turnsLeft = 4; turnsLeft >= 0; turnsLeft--)
        {
            battle.Wait(1);
            Assert.Equal((turnsLeft > 1, turnsLeft > 0, turnsLeft > 0, turnsLeft > 0),
                (grid.ActiveMaxX < Grid.Width - 1, grid.IsBlind, grid.DroppingBlock.SpinLock, grid.Blocks.Any(b => b.Chained != null)));
            // The gates start one turn lower and are over one turn earlier, so Max keeps their
            // expected value at 0 in the last round, where it would otherwise be -1.
            Assert.Equal((Math.Max(0, turnsLeft - 1), turnsLeft, turnsLeft, turnsLeft), (grid.GateStay, grid.BlindStay, grid.SpinLockStay, grid.ChainBigBlksStay));
            Assert.All(grid.Blocks, b => Assert.Equal(grid.IsBlind, b.IsCovered));
            if (turnsLeft > 0) SkipPlayerTurn(battle);
        }
        battle.Wait(3);
        Assert.Equal(before, Looks());

        // Turns each block into one line of text with its child nodes, so a leftover chain or
        // cover shows up as a difference. The lists are compared in order, so the blocks must also
        // keep their order in the grid.
        List<string> Looks() =>
            [.. grid.Blocks.Select(b => $"{b.Picture} {b.Position} {b.Tint} {b.Flash} {string.Join(" ", b.Children.Select(c => $"{c} {c.IsHidden}"))}")];
    }

    [Fact]
    public void Damage_to_covered_blocks_is_visible_after_the_blind_attack()
    {
        var battle = new Battle("""
            .11
            r11
            """, isPortraitStunned: false);
        var (grid, stone) = (battle.Grid, battle.Grid.Cells[1, 0]!);
        LaunchAttacks(battle, PortraitSkill.Blind);
        // The stone is hit while the cover hides it. Its health drops at once, but its alpha must
        // stay 0 until the blind attack ends.
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PortraitHeals));
        battle.Wait(4);
        Assert.True(stone is { Health: 2, IsCovered: true, Alpha: 0 });
        // Four skipped turns use up the blind attack. The stone must then show the tint that
        // belongs to 2 health points, although it was covered when it was hit.
        for (var i = 0; i < 4; i++) SkipPlayerTurn(battle);
        battle.Wait(3);
        Assert.Equal(new Colour(1, 2 / 3f, 2 / 3f), stone.Tint);
    }

    [Fact]
    public void A_block_is_visible_after_the_blind_attack_even_if_its_cover_was_still_fading_in()
    {
        var battle = new Battle("r");
        var block = battle.Grid.Blocks.Single();
        // The cover takes 0.2 seconds to fade in and is taken off after 0.1. The way back lasts
        // only 0.05 seconds, so a fade-in that kept running would outlast it and leave the block
        // hidden.
        block.Cover(0.2f);
        battle.Wait(0.1);
        block.Uncover(0.05f);
        battle.Wait(3);
        Assert.Equal(1, block.Alpha);
    }

    [Fact]
    public void Gray_stones_made_from_jewels_count_down_too()
    {
        var battle = new Battle("""
            PP.QQ
            PP.QQ
            """, isPortraitStunned: false);
        LaunchAttacks(battle, PortraitSkill.ChangeColorP);
        // There are two big jewels on the board, and Single requires that exactly one of them has
        // become a gray stone.
        var stone = battle.Grid.Blocks.Single(b => b.Color == BlockColor.Gray);
        Assert.True(stone is { Shape: BlockShape.B2x2, Health: 3 });
        // The test takes no further turn, so the stone's counter has to come down to 1 while time
        // passes, within 20 seconds.
        Assert.True(battle.WaitFor(() => stone.GrayStoneTimer!.CounterText.Text == "1", 20));
    }

    /// <summary>Launches these attacks one after the other, then stuns the portrait.</summary>
    static void LaunchAttacks(Battle battle, params PortraitSkill[] attacks)
    {
        var portrait = battle.Grid.Christina;
        foreach (var attack in attacks)
        {
            // Input is switched off first, so that WaitForPlayerTurn really waits until the skill
            // has given the turn back. Calling UseSkill directly bypasses the random choice, so
            // the attacks come in the order given.
            battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
            portrait.Start(portrait.UseSkill(attack, PlayerMove.Detonation));
            battle.WaitForPlayerTurn();
        }
        // The stun comes last, so that the portrait adds no attacks of its own while a test skips
        // turns and watches the effects run out.
        portrait.StunOn();
    }

    static void SkipPlayerTurn(Battle battle)
    {
        // Passes the turn to the portrait as if the player had set off a jewel. No piece is
        // dropped, so the player's side leaves the board unchanged.
        battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        battle.Grid.Christina.PortraitAttack(PlayerMove.Detonation);
        battle.WaitForPlayerTurn();
    }

    [Theory]
    [InlineData("throws stones", PlayerMove.Drop), InlineData("throws stones", PlayerMove.Detonation)]
    [InlineData("hesitates", PlayerMove.Drop), InlineData("hesitates", PlayerMove.Detonation)]
    [InlineData("is stunned", PlayerMove.Drop), InlineData("is stunned", PlayerMove.Detonation)]
    [InlineData("only looks on", PlayerMove.Drop), InlineData("only looks on", PlayerMove.Detonation)]
    public void After_any_other_action_of_the_portrait_the_player_gets_exactly_one_turn(string portraitAction, PlayerMove playerMove)
    {
        var battle = new Battle(Board, isPortraitStunned: portraitAction == "is stunned");
        if (portraitAction == "hesitates") Game.RelicForNxtPuz = new(RelicKind.GLASS_BALL) { EffectValues = [0, 99, 0] };
        if (portraitAction == "only looks on") Game.ProSv.PortNameLvl = [0, 0, 0];
        // The portrait's waiting blocks are the only group to the right of the board. They have to
        // be looked up before the move, because a throw replaces them, and the test later asks
        // whether this very group still exists.
        var stones = battle.World.ActiveScene.FindAll<BlockGroup>().Single(p => p.WorldPosition.X > Grid.Width);
        MakeMove(battle, playerMove);
        AssertPlayerTurnComesOnce(battle);
        Assert.Equal(portraitAction == "throws stones", !stones.IsAlive);
    }

    static void MakeMove(Battle battle, PlayerMove playerMove)
    {
        // Whole numbers are the centres of cells, so 9.5 and 0.5 is the middle of the purple 2x2
        // jewel in columns 9 and 10 of Board. A tap only works as a move on boards with a jewel
        // there.
        if (playerMove == PlayerMove.Drop) battle.Press(Key.Down);
        else battle.Tap(9.5f, 0.5f);
        Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable));
    }

    static void AssertPlayerTurnComesOnce(Battle battle)
    {
        battle.WaitForPlayerTurn();
        // Eight more seconds give a second portrait action, started by mistake, time to end the
        // player's turn or to add another piece.
        battle.Wait(8);
        Assert.True(battle.DroppingBlock.UpdateEnable, "the player's turn has ended by itself");
        Assert.Equal(3, battle.World.ActiveScene.FindAll<BlockGroup>().Count());  // the player's piece, the next one, and the portrait's attack blocks
    }

    [Fact]
    public void Attack_blocks_fall_where_lightning_has_announced_them()
    {
        var battle = new Battle("r", isPortraitStunned: false);
        // The column must be read before the move, because afterwards it belongs to the next
        // attack.
        var x = battle.Grid.Christina.NextAttackColumn;
        // Seven steps take the player's piece to the side of the board away from the announced
        // column. A block there that is not red must then come from the portrait.
        for (var i = 0; i < 7; i++) battle.Press(x < 8 ? Key.Right : Key.Left);
        battle.Press(Key.Down);
        Assert.True(battle.WaitFor(() => !battle.DroppingBlock.UpdateEnable));
        battle.WaitForPlayerTurn();
        // The attack blocks can cover the announced column and the one to its right, so either
        // will do.
        Assert.Contains(battle.Grid.Blocks, b => b.Color != BlockColor.Red && (b.Column == x || b.Column == x + 1));
        Assert.Equal(battle.Grid.NextAttackNumMax - 1, battle.Grid.NextAttackNum);
    }

    /// <summary>Even if the player has set off a jewel and still has the same piece.</summary>
    [Theory]
    [InlineData(PlayerMove.Drop)]
    [InlineData(PlayerMove.Detonation)]
    public void Lightning_shows_where_the_next_attack_blocks_will_fall(PlayerMove playerMove)
    {
        var battle = new Battle(Board, isPortraitStunned: false);
        var (grid, lightning) = (battle.Grid, battle.Grid.Lightning);
        battle.Wait(1);
        MakeMove(battle, playerMove);
        battle.WaitForPlayerTurn().Wait(0.1);
        Assert.True(battle.WaitFor(() => !lightning.IsHidden, 3));
        // The attack is two columns wide, and lightning strikes between them: for column 4 it is
        // at 4.5.
        Assert.Equal(grid.Christina.NextAttackColumn + 0.5f, lightning.WorldPosition.X);
    }

    /// <summary>The special attack has taken the place of the announced blocks, so lightning announces them again.</summary>
    [Fact]
    public void Lightning_also_strikes_after_a_special_attack()
    {
        var battle = new Battle(Board, isPortraitStunned: false);
        battle.Wait(12);
        Assert.True(battle.Grid.Lightning.IsHidden);            // the lightning of this turn is over
        battle.Grid.NextAttackNum = 1;
        battle.Grid.PortSAtkCandi.Clear();
        // The Skip attack stands in for the throw, so the announced blocks are still waiting when
        // the player's turn comes.
        battle.Grid.PortSAtkCandi.Add(new(PortraitSkill.Skip, 1));
        MakeMove(battle, PlayerMove.Detonation);
        battle.WaitForPlayerTurn();
        Assert.True(battle.WaitFor(() => !battle.Grid.Lightning.IsHidden, 3));
    }

    [Theory]
    [InlineData(PortraitSkill.Consume, "pp", "ppp")]
    [InlineData(PortraitSkill.ChangeColorP, "PP\nPP", "p.p.p")]
    [InlineData(PortraitSkill.DrainRed, "rr", "rrr")]
    [InlineData(PortraitSkill.ChangeColorR, "rr", "rrr")]
    [InlineData(PortraitSkill.Chain, "r.p", "PP\nPP")]
    [InlineData(PortraitSkill.Chain, "r", "rr")]
    public void An_attack_is_not_chosen_without_enough_targets_on_the_board(PortraitSkill attack, string boardWithTooFewTargets, string boardWithEnoughTargets)
    {
        Assert.False(IsOffered(boardWithTooFewTargets));
        Assert.True(IsOffered(boardWithEnoughTargets));

        bool IsOffered(string board)
        {
            // Skip is always the second candidate here, so a count of 2 means that the attack was
            // kept and a count of 1 that it was dropped for lack of targets.
            var grid = AsciiBoard.LoadBattle(board);
            grid.PortSAtkCandi.Clear();
            grid.PortSAtkCandi.AddRange([new(attack, 1), new(PortraitSkill.Skip, 0)]);
            return grid.Christina.BuildAttackCandidates().Count == 2;
        }
    }

    /// <summary>
    /// The weights add up to 4, so a roll of 0.5 becomes 2, which still belongs to the first
    /// attack, while 0.51 becomes 2.04 and passes to the second. A roll of 1 must stop at the
    /// second attack and not reach Skip, whose weight is 0.
    /// </summary>
    [Theory]
    [InlineData(0, PortraitSkill.Critical)]
    [InlineData(0.5f, PortraitSkill.Critical)]
    [InlineData(0.51f, PortraitSkill.Blind)]
    [InlineData(1, PortraitSkill.Blind)]
    public void Attacks_are_chosen_at_random_by_weight(float roll, PortraitSkill attack) =>
        Assert.Equal(attack, Christina.PickSpecialAttack([new(PortraitSkill.Critical, 2), new(PortraitSkill.Blind, 2), new(PortraitSkill.Skip, 0)], roll));

    [Fact]
    public void The_lucky_coin_relic_makes_the_portrait_skip_some_attacks()
    {
        var battle = new Battle(prepareGame: game =>
            game.RelicForNxtPuz = Relics.InitializeSingleRelicData((int)RelicKind.LUCKY_COIN, 10, 0));
        var attacks = battle.Grid.PortSAtkCandi;
        // Skip must be the last candidate and hold a fifth of the total weight: if the other
        // attacks weighed 8 together, it would weigh 2. Rounding removes the small errors of
        // adding floats.
        Assert.Equal((PortraitSkill.Skip, 0.2f), (attacks[^1].Atk, MathF.Round(attacks[^1].Weight / attacks.Sum(a => a.Weight), 3)));
    }

    [Fact]
    public void An_attack_does_not_choose_a_target_twice()
    {
        _ = new World();
        // A share of 1 takes all 50 numbers. Once sorted they must be 0 to 49, so a number drawn
        // twice would push another one out. In the next check a share of 0.6 takes 3 of 5.
        Assert.Equal(Enumerable.Range(0, 50), SpecialAttack.PickRandom(Enumerable.Range(0, 50), 1).Order());
        Assert.Equal(3, SpecialAttack.PickRandom(Enumerable.Range(0, 5), 0.6f).Distinct().Count());
    }

    /// <summary>
    /// A piece at 4.5 covers columns 4 and 5, so the gates leave 3 to 7 open: one column beyond the
    /// piece and then up to the middle. On the other side 10.5 gives 8 to 12. A piece at 7.5 lies
    /// across the middle and gets one free column on both sides, 6 to 9.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 1, 7)]
    [InlineData(4.5f, 3, 7)]
    [InlineData(7.5f, 6, 9)]
    [InlineData(10.5f, 8, 12)]
    [InlineData(12.5f, 8, 14)]
    public void Gates_stay_open_from_the_middle_to_one_column_beyond_the_piece(float pieceX, int firstOpenColumn, int lastOpenColumn) =>
        Assert.Equal((firstOpenColumn, lastOpenColumn), GateSkill.ChooseOpenColumns(pieceX));

    [Fact]
    public void No_blocks_fall_behind_a_gate()
    {
        var battle = new Battle("r", isPortraitStunned: false);
        var grid = battle.Grid;
        (grid.ActiveMinX, grid.ActiveMaxX) = (6, 9);
        battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        grid.Christina.Start(grid.Christina.UseSkill(PortraitSkill.Critical, PlayerMove.Detonation));
        battle.WaitForPlayerTurn();
        // Exactly one gray block lands in each of the four open columns. A 5 or a 10 in the list
        // would be a block behind a gate.
        Assert.Equal([6, 7, 8, 9], grid.Blocks.Where(b => b.Color == BlockColor.Gray).Select(b => b.Column).Order());
    }

    [Fact]
    public void With_the_ore_ability_all_ore_turns_into_jewels()
    {
        var battle = new Battle("m.m.m...m.m.m", isPortraitStunned: false);
        Previews.DefeatAllPortraits(PortraitId.Chris);
        Game.MedSv.MediLvl[(int)MediKind.MIX_STONE] = 50;
        battle.Grid.NextAttackNum = 1;
        battle.Grid.PortSAtkCandi.Clear();
        battle.Grid.PortSAtkCandi.Add(new(PortraitSkill.Skip, 1));
        MakeMove(battle, PlayerMove.Drop);
        battle.WaitForPlayerTurn();
        // These are the six columns marked m in the board.
        Assert.All((int[])[0, 2, 4, 8, 10, 12], x => Assert.Equal(BlockColor.Red, battle.Grid.Cells[x, 0]!.Color));
    }

    /// <summary>Hits at the beginning and end of the stun must not change the portrait's colour for good.</summary>
    [Fact]
    public void A_stunned_portrait_skips_four_turns()
    {
        var battle = new Battle("r", isPortraitStunned: false);
        var (grid, portrait) = (battle.Grid, battle.Grid.Christina);
        // The portrait is hit just before the stun and again in each stunned turn, so that the
        // colour of a hit and the colour of the stun overlap.
        portrait.GetHit(new(18, 9));
        portrait.StunOn();
        var turns = 0;
        // The limit of nine turns ends the loop even if the stun never wears off, so the test
        // fails instead of hanging.
        while (portrait.BStun && turns < 9)
        {
            Assert.Equal(grid.NextAttackNumMax, grid.NextAttackNum);
            portrait.GetHit(new(18, 9));
            SkipPlayerTurn(battle);
            turns++;
        }
        battle.Wait(1);
        // The counter is still full at the start of the fifth round, so four turns were skipped.
        // In the fifth the stun ends and the portrait acts again, which takes one from the
        // counter.
        Assert.Equal(5, turns);
        Assert.Equal(grid.NextAttackNumMax - 1, grid.NextAttackNum);
        Assert.Equal(Colour.White, portrait.Face.Tint);
    }

    [Fact]
    public void A_defeated_portrait_looks_the_same_whether_it_was_stunned_or_not()
    {
        var looks = new List<Colour>();
        foreach (var stunned in (bool[])[false, true])
        {
            var portrait = new Battle("r", stunned).Grid.Christina;
            portrait.ShowDefeat();
            Assert.False(portrait.BStun);
            looks.Add(portrait.Face.Tint);
        }
        Assert.Equal(looks[0], looks[1]);
    }

    /// <summary>Even if its turn comes late because gates have to open first.</summary>
    [Fact]
    public void A_defeated_portrait_throws_no_attack_blocks()
    {
        var battle = new Battle().WaitForPlayerTurn();
        var board = battle.Grid.Blocks.ToList();
        battle.DefeatPortrait();
        Assert.True(battle.WaitFor(() => battle.Grid.Christina.Face.HasFainted));
        battle.Wait(1.7);
        // Calls the portrait's turn by hand after it has fainted, as a delayed turn would. The
        // blocks must then be the same as before the defeat, and in the same order.
        battle.Grid.Christina.PortraitAttack(PlayerMove.Detonation);
        battle.Wait(2);
        Assert.Equal(board, battle.Grid.Blocks);
    }
}
