/*
 * Checks the numbers that balance the game against fixed expectations: health, healing, attacks,
 * rewards, prices, relic finds and what levels unlock. The setters at the top write levels, a
 * relic or an ability straight into the game's state, and the formulas in Balance, Relics and
 * Meditation read them from there. A test therefore has to set everything up before it calls a
 * formula. Random results are checked over many rolls.
 */
using static VellowMere.PortraitId;

namespace VellowMere;

public class BalanceTests
{
    readonly GameManager game;

    /// <summary>
    /// xUnit creates a new instance for each test case, so every case starts with a new world. Game
    /// is read after that, to get the manager that belongs to this world.
    /// </summary>
    public BalanceTests()
    {
        _ = new World();
        game = Game;
    }

    /// <summary>
    /// The order is lady, old man, knight, the same as in the expected arrays of names further
    /// down.
    /// </summary>
    void SetLevels(int ladyLevel, int oldManLevel, int knightLevel) => game.ProSv.PortNameLvl = [ladyLevel, oldManLevel, knightLevel];
    /// <summary>
    /// There is room for one relic here, so a second call in a test replaces the first relic and
    /// ends its effect.
    /// </summary>
    void SetRelic(RelicKind kind, int level) => game.RelicForNxtPuz = Relics.InitializeSingleRelicData((int)kind, level, 0);
    void SetAbilityLevel(MediKind kind, int level) => game.MedSv.MediLvl[(int)kind] = level;

    [Fact]
    public void The_lady_portrait_has_a_fixed_health_at_each_of_her_first_levels()
    {
        int[] healths = [100, 350, 450, 550, 583];
        for (var level = 0; level < healths.Length; level++)
        {
            SetLevels(level, 0, 0);
            Assert.Equal(healths[level], Balance.PortHealthManager(Chris, game.GetLevelAfterOpening(Chris), false));
            // With previousLevel the method must return the health of one level lower. Level 0 has
            // no such level and is skipped.
            if (level > 0) Assert.Equal(healths[level - 1], Balance.PortHealthManager(Chris, game.GetLevelAfterOpening(Chris), false, previousLevel: true));
        }
    }

    [Fact]
    public void Portrait_health_is_rounded_after_each_modifier()
    {
        Assert.Equal(2530, Balance.PortHealthManager(Old, 70, false));
        // 583 x 0.94 = 548.02, x 1.5 = 822, x 1.6 = 1315.2
        SetRelic(RelicKind.BROKEN_DAGGER, 3);
        game.RecSv.Round = 2;
        Assert.Equal(1315, Balance.PortHealthManager(Old, 1, true));
        // 616 x 0.97 = 597.52 -> 598, x 2.25 = 1345.5 -> 1346, x 1.6 = 2153.6
        game.RecSv.Round = 3;
        SetLevels(10, 0, 0);
        // This case proves the rounding at each step: in one go, 616 x 0.97 x 2.25 x 1.6 = 2151.07
        // would give 2151. The case before comes to 1315 either way.
        Assert.Equal(2154, Balance.PortHealthManager(Chris, 2, true));
    }

    [Fact]
    public void Relics_and_abilities_change_health_and_healing()
    {
        Assert.Equal(900, Balance.HeroHealthManager(Chris));
        SetAbilityLevel(MediKind.HERO_HEALTH, 3);
        SetRelic(RelicKind.DUSTY_DIARY, 3);
        Assert.Equal(1080, Balance.HeroHealthManager(Chris));      // 915 x 1.18 = 1079.7
        // The diary raises the hero's health against the lady but not against the knight, where
        // 900 + 15 from the ability remains.
        Assert.Equal(915, Balance.HeroHealthManager(Knight));
        SetAbilityLevel(MediKind.PURPLE_STONE, 1);
        Assert.Equal((110, 6), (Balance.HeroBigHealAmountManager(), Balance.HeroSmallHealAmountManager()));
        SetAbilityLevel(MediKind.PORT_HEAL, 2);
        Assert.Equal((30, 6), (Balance.PortBigHealAmountManager(), Balance.PortSmallHealAmountManager()));
        Assert.Equal(150, Balance.MinAddHealthManager());
    }

    /// <summary>
    /// The rows 14 and 15, and 30 and 31, stand on either side of a step: endurance goes from 16 to
    /// 18 and from 18 to 20, and the turns between attacks drop from 6 to 5 at the first of them.
    /// </summary>
    [Theory]
    [InlineData(14, 16, 6)]
    [InlineData(15, 18, 5)]
    [InlineData(30, 18, 5)]
    [InlineData(31, 20, 5)]
    [InlineData(45, 22, 5)]
    public void Portraits_of_higher_levels_attack_sooner_and_are_harder_to_stun(int level, int comboEndurance, int turnsBetweenAttacks)
    {
        Assert.Equal(comboEndurance, Balance.ComboEnduranceManager(Old, level));
        Assert.Equal(turnsBetweenAttacks, Balance.PortSpecialAtkNumManager(Old, level));
        SetRelic(RelicKind.GAUNTLET, 50);
        // Such a strong gauntlet brings endurance down to 2 in every row, whether it began at 16
        // or at 22. OriginalEndurance leaves the relic out and still returns the table's value.
        Assert.Equal(2, Balance.ComboEnduranceManager(Chris, level));
        Assert.Equal(comboEndurance, Balance.OriginalEndurance(level));
        SetRelic(RelicKind.DEVIL_STATUE, 3);
        // The statue has replaced the gauntlet by now and adds two turns.
        Assert.Equal(turnsBetweenAttacks + 2, Balance.PortSpecialAtkNumManager(Old, level));
    }

    /// <summary>
    /// The levels at which larger stones begin differ: 9 for the lady, 6 for the old man. A time
    /// other than 0 is expected just for the knight from level 13 on, and it shrinks from 8 to 6
    /// seconds.
    /// </summary>
    [Theory]
    [InlineData(Chris, 8, 0, 0)]
    [InlineData(Chris, 9, 1, 0)]
    [InlineData(Old, 5, 0, 0)]
    [InlineData(Old, 6, 1, 0)]
    [InlineData(Old, 40, 9, 0)]
    [InlineData(Knight, 12, 3, 0)]
    [InlineData(Knight, 13, 3, 8)]
    [InlineData(Knight, 18, 5, 7)]
    [InlineData(Knight, 33, 9, 6)]
    public void Portraits_of_higher_levels_get_larger_gray_stones_and_leave_less_time_per_turn(PortraitId portraitId, int savedLevel, int grayMergeLevel, int secondsPerTurn)
    {
        // All three get the same level, so the row's level applies whichever portrait is asked
        // for.
        SetLevels(savedLevel, savedLevel, savedLevel);
        Assert.Equal(grayMergeLevel, Balance.PortGaryBlkLvlManager(portraitId, 9));
        Assert.Equal(secondsPerTurn, Balance.TimeLimitManager(portraitId));
    }

    [Theory]
    [InlineData(-10, 2.5f)]
    [InlineData(-3, 2.3f)]
    [InlineData(0, 1.7f)]
    [InlineData(2, 1.3f)]
    [InlineData(10, 1.2f)]
    public void Big_gray_stones_shoot_less_often_after_defeats(int winsMinusDefeats, float seconds)
    {
        game.DifSv.WLHistory = winsMinusDefeats;
        Assert.Equal(seconds, Balance.GetBigGrayBlkAtkIntervalManager());
        game.TimeAwaken = true;
        // Halving a float is exact, so the comparison needs no tolerance.
        Assert.Equal(seconds / 2, Balance.GetBigGrayBlkAtkIntervalManager());
    }

    [Fact]
    public void Earned_fragments_are_rounded_after_each_factor()
    {
        game.StageRedFrag = 5;
        SetRelic(RelicKind.RED_RING, 5);
        SetAbilityLevel(MediKind.RED_FRAG, 4);
        Balance.ApplyStageRedFragModifiers(SceneEntryMode.Retry, Old, true);
        Assert.Equal(2, game.StageRedFrag);         // 2.5 -> 2, 2.2 -> 2, 2.48 -> 2, 2.4 -> 2; in one go it would be 4
        // The multiplier itself is kept unrounded: 0.5 x 1.1 x 1.24 x 1.2 = 0.8184. It is compared
        // to five decimal places, because the order of float multiplications may change the last
        // digits.
        Assert.Equal(0.5f * 1.1f * 1.24f * 1.2f, game.CorRedfragMulti, 5);

        // Surrender clears both the fragments and the multiplier, even though the call before has
        // left values in them.
        Balance.ApplyStageRedFragModifiers(SceneEntryMode.Surrender, Old, true);
        Assert.Equal((0, 0f), (game.StageRedFrag, game.CorRedfragMulti));
    }

    [Theory]
    [InlineData(Chris, 4, "Blind")]
    [InlineData(Chris, 5, "Blind Critical")]
    [InlineData(Old, 12, "ChangeColorR Critical")]
    [InlineData(Knight, 18, "Gate Chain ChangeColorR")]
    [InlineData(Old, 24, "ChangeColorP Consume ChangeColorR Critical HighGround")]
    [InlineData(Knight, 31, "Critical Blind HighGround ChangeColorR Consume SpinLock Chain")]
    public void Portraits_learn_special_attacks_at_higher_levels(PortraitId portraitId, int level, string attacks)
    {
        var list = Balance.PortSAtkManager(portraitId, level);
        // Skip ends every list. Its weight of 0 is checked below.
        Assert.Equal(attacks + " Skip", string.Join(" ", list.Select(c => c.Atk)));
        Assert.Equal(0, list[^1].Weight);
        // Asking for the previous level of level + 1 must give the same attacks as asking for the
        // level itself.
        Assert.Equal(list, Balance.PortSAtkManager(portraitId, level + 1, previousLevel: true));
    }

    /// <summary>
    /// The ability lowers the upgrade price, here from 95 to 83, and leaves the repair price alone.
    /// At level 40 both prices are int.MaxValue instead of a number that has overflowed.
    /// </summary>
    [Theory]
    [InlineData(RelicKind.RED_RING, 1, 0, 95, 15)]
    [InlineData(RelicKind.RED_RING, 1, 2, 83, 15)]
    [InlineData(RelicKind.DUSTY_DIARY, 2, 0, 361, 58)]
    [InlineData(RelicKind.DUSTY_DIARY, 40, 0, int.MaxValue, int.MaxValue)]
    public void Relic_prices_depend_on_the_relics_level_and_on_an_ability(RelicKind kind, int level, int abilityLevel, int upgradePrice, int repairPrice)
    {
        SetAbilityLevel(MediKind.RELIC_UPGRADE, abilityLevel);
        var relic = Relics.InitializeSingleRelicData((int)kind, level, 0);
        Assert.Equal((upgradePrice, repairPrice), (Relics.GetUpgradeCost(relic), Relics.GetRepairCost(relic)));
    }

    [Fact]
    public void Found_relics_mostly_have_a_low_level()
    {
        // Rolls 4000 relics and returns how many had each level, lowest level first. A level that
        // did not turn up has no entry, not a zero.
        int[] Count(RelicKind kind)
        {
            var levels = Enumerable.Range(0, 4000).Select(_ => Relics.InitializeSingleRelicData((int)kind, 0, -1).Level);
            return [.. levels.CountBy(level => level).OrderBy(count => count.Key).Select(count => count.Value)];
        }

        Assert.Equal([4000], Count(RelicKind.OLD_WATCH));
        var glassBall = Count(RelicKind.GLASS_BALL);
        // The shares are percentages of 4000 rolls, so 34 means 34 x 40 = 1360 relics. The
        // tolerance of 120 is about four standard deviations for that share, which makes a chance
        // failure rare.
        foreach (var (share, count) in new[] { 34, 26, 20, 14, 6 }.Zip(glassBall, (s, c) => (s, c)))
            Assert.InRange(count, share * 40 - 120, share * 40 + 120);
        // Zip stops at the shorter list, so a missing or additional level would go unnoticed
        // without this check.
        Assert.Equal(5, glassBall.Length);
    }

    /// <summary>The opponent of this battle counts, not the one beaten last. A candle that breaks does not help.</summary>
    [Fact]
    public void The_red_candle_relic_helps_to_find_relics_after_fighting_the_knight()
    {
        SetLevels(10, 10, 10);
        SetRelic(RelicKind.RED_CANDLE, 10);                     // makes it certain after a defeat by the knight
        // The two opponents differ on purpose: the rolls below would fail if the candle looked at
        // PrevPort.
        game.ProSv.PrevPort = Old;
        game.ProSv.SelectedPort = Knight;
        Assert.All(Enumerable.Range(0, 50), _ => Assert.True(Relics.RollOutcome(hasWon: false).Found));
        game.RelSv.Inven[0].Cracks = 3;
        // Breaking is a matter of chance, so one roll in fifty that ends with nothing found is
        // enough.
        Assert.Contains((true, false), Enumerable.Range(0, 50).Select(_ => Relics.RollOutcome(hasWon: false)));
    }

    [Fact]
    public void Descriptions_contain_current_values_and_an_unknown_relic_counts_as_none()
    {
        var watch = Relics.InitializeSingleRelicData((int)RelicKind.OLD_WATCH, 3, 1);
        // The values stand for lady, old man and knight. The 0 for the old man gets no lines in
        // the description.
        Assert.Equal([2, 0, 3], watch.EffectValues);
        Assert.Equal("""
            <color=red>Vs. The knight portrait</color>
            3s added to gray stone timers
            <color=red>Vs. The lady portrait</color>
            2s added to gray stone timers
            """, watch.Description);
        var combos = Meditation.InitializeSingleMediData((int)MediKind.COMBO_MULTIPLER, 2);
        Assert.Equal("The combo damage multiplier is increased by\n20 → <color=red>30</color>%.", combos.Description);

        // No relic kind has the number 99. The slot must read as empty but keep its index, and the
        // problem must be recorded as one error instead of being thrown.
        game.RelSv.Inven[1] = new((RelicKind)99) { Level = 1 };
        var slot = Relics.InvenRelicData[1];
        Assert.Equal((RelicKind.EMPTY, 1), (slot.Kind, slot.Slot));
        Assert.Single(World.Current.Errors);
    }

    [Fact]
    public void The_demo_is_shorter_and_unlocks_features_earlier()
    {
        // Must be set before the run ends and before thresholds and prices are read, as all of
        // them depend on it.
        game.DemoMode = true;
        SetLevels(13, 4, 9);
        RunEnd.EndRun();
        // 26 is the sum of the three levels, 13 + 4 + 9.
        Assert.Equal(26 / 13f, game.RecSv.RecordsStageComplete[1]);
        Assert.Equal((3, 6, 4, 5), (Thresholds.StartAllLvlStones, Thresholds.StartAllLvlMedi, Thresholds.StartAllLvlRelic, Thresholds.StartAllLvlTimeAwaken));
        // The same relic costs 50 x 1.9 = 95 in the full game. The fraction of 62.7 is cut off,
        // not rounded up.
        Assert.Equal(62, Relics.GetUpgradeCost(Relics.InitializeSingleRelicData((int)RelicKind.RED_RING, 1, 0)));       // 50 x 0.66 = 33, x 1.9 = 62.7
    }

    /// <summary>
    /// Time grows in steps and not in proportion to the price: 150 and 250 both take 8 minutes.
    /// </summary>
    [Theory]
    [InlineData(49, 1)]
    [InlineData(90, 4)]
    [InlineData(150, 8)]
    [InlineData(250, 8)]
    [InlineData(994, 40)]
    public void Expensive_meditation_upgrades_take_longer(int price, int minutes) => Assert.Equal(minutes, Meditation.GetMediUpgradeTargetTime(price));

    /// <summary>
    /// Hidden letters are underscores, while spaces, dots and line breaks show from the start. Each
    /// name follows its own portrait's level, and at level 1 the lady's first letter is visible but
    /// nothing of the other two names.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "_________\n_______", "________ _.\n______", "______\n_________")]
    [InlineData(1, 1, 1, "C________\n_______", "________ _.\n______", "______\n_________")]
    [InlineData(7, 4, 9, "C___s__n_\n_______", "D_______ _.\n____i_", "R____i\n___br____")]
    [InlineData(40, 30, 35, "Christina\nHalvane", "Dazadeze F.\nDorrik", "Ridezi\nWexbridge")]
    public void Victories_reveal_the_portraits_names_letter_by_letter(int ladyLevel, int oldManLevel, int knightLevel, params string[] names)
    {
        SetLevels(ladyLevel, oldManLevel, knightLevel);
        Assert.Equal(names, game.ProSv.PortName);
    }
}
