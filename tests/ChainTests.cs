/*
 * Tests chain reactions: how far blasts reach, what they destroy, how damage, healing, fragments
 * and stuns follow, and what the player sees meanwhile. Most tests draw a board as text, start
 * DestroyBlocks on one block and play fixed steps until the chain, or the fall of the blocks after
 * it, has ended. ExplodeBlock does this for tests that need just the final state. Unless a test
 * says otherwise, the portrait is stunned and cannot interfere.
 */
namespace VellowMere;

public class ChainTests
{
    /// <summary>Stars are the cells that a blast reaches around the jewel.</summary>
    [Theory]
    [InlineData(0, 15, """
        .r.
        ...
        """, """
        .*.
        *r*
        .*.
        """)]
    [InlineData(0, 15, """
        ...RRR...
        ...RRR...
        .........
        """, """
        ...***...
        .**RRR**.
        .**RRR**.
        ...***...
        """)]
    [InlineData(1, 12, """
        ....RRRR........
        ....RRRR........
        ....RRRR........
        """, """
        ....****........
        .***RRRR*****...
        .***RRRR*****...
        .***RRRR*****...
        """)]
    [InlineData(0, 15, """
        .RRR.
        .RRR.
        .RRR.
        .RRR.
        .....
        .....
        """, """
        .***.
        .***.
        .***.
        .***.
        .***.
        .***.
        *RRR*
        *RRR*
        *RRR*
        *RRR*
        .***.
        .***.
        """)]
    public void A_blast_has_the_shape_of_a_cross_and_ends_at_gates_and_walls(int firstOpenColumn, int lastOpenColumn, string board, string expectedRange)
    {
        var grid = AsciiBoard.LoadBattle(board);
        (grid.ActiveMinX, grid.ActiveMaxX) = (firstOpenColumn, lastOpenColumn);
        var jewel = grid.Blocks.Single();
        // The arms differ in length with the jewel's shape: one 3 wide and 2 high reaches two
        // columns to each side but one row up, while one 3 wide and 4 high reaches six rows up.
        var reached = grid.GetBlastCells(jewel).ToHashSet();
        var sign = jewel.IsBig ? 'R' : 'r';
        // The jewel is drawn first, so it makes no difference whether its own cells belong to the
        // blast. Rows above the expected drawing would appear as additional lines and fail the
        // test.
        Assert.Equal(expectedRange, AsciiBoard.Draw(expectedRange, (x, y) =>
            grid.Cells[x, y] == jewel ? sign
            : reached.Contains((x, y)) ? '*'
            : '.'));
    }

    [Fact]
    public void The_blast_of_the_largest_jewel_hits_every_block_on_the_board()
    {
        var grid = AsciiBoard.LoadBattle("""
            g.....RRRR
            g.....RRRR
            g.....RRRR
            gg....RRRR
            """);
        // The jewel begins in column 6, so the blast has to travel all the way to the stones in
        // column 0.
        ExplodeBlock(grid, 6, 0, ChainKind.PlayerTap);
        Assert.Empty(grid.Blocks);
    }

    /// <summary>Explodes a block and waits until all blocks have landed or, after a tap, until the player can move again.</summary>
    static void ExplodeBlock(Grid grid, int x, int y, ChainKind kind)
    {
        grid.Start(grid.DestroyBlocks([grid.Cells[x, y]!], kind));
        // FallAfterChain may still be null while the chain runs, and the pattern does not match
        // null, so the wait goes on. Chains set off by the portrait do not wait for the player's
        // turn.
        AsciiBoard.PlayUntil(() => grid.FallAfterChain is { IsRunning: false } && (kind != ChainKind.PlayerTap || grid.DroppingBlock.UpdateEnable));
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void A_chain_adds_up_its_damage_and_the_blocks_above_fall()
    {
        var grid = AsciiBoard.LoadBattle("""
            ...k...
            ...1122
            ...1122
            .gRRRrk
            p.RRR.k
            """);
        // Kept from before the chain, as the health depends on the portrait's level.
        var health = grid.PortHealth;
        ExplodeBlock(grid, 2, 0, ChainKind.PlayerTap);
        // The jewel destroys p, g, the left stone and r. The blast of r finishes the upper k beside it.
        Assert.Equal("""
            .....11
            .....11
            ...k..k
            """, AsciiBoard.Draw(grid, "......."));
        // The portrait loses 66 and not 60, because the combo multiplies the damage, here by 1.1.
        Assert.Equal((5, 60, health - 66), (grid.Combo, grid.PortraitDamage, grid.PortHealth));
    }

    /// <summary>The damage multiplier may still rise after the last gray stone has exploded.</summary>
    [Theory]
    [InlineData("...")]
    [InlineData("rrrrrr")]
    [InlineData("rrrrrrrrrrrrrr")]
    public void The_damage_numbers_add_up_to_the_health_that_the_portrait_loses(string otherBlocks)
    {
        // Half of the other blocks go into each of the two lower rows, beside the jewels. An odd
        // one goes to the bottom row.
        var grid = AsciiBoard.LoadBattle($"ggggg\nRRSS{otherBlocks[..(otherBlocks.Length / 2)]}\nRRSS{otherBlocks[(otherBlocks.Length / 2)..]}");
        var health = grid.PortHealth;
        // Labels disappear again, so they are collected at every step. With the label as key, a
        // number that changes on the screen counts once, with its last value.
        var numbers = new Dictionary<Label, int>();
        double? over = null;
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        AsciiBoard.PlayUntil(() =>
        {
            foreach (var label in World.Current.ActiveScene.Children.OfType<Label>())
                if (label.Text.StartsWith('-')) numbers[label] = -int.Parse(label.Text);
            // The time is fixed once, when the health has first dropped, and the test plays on for
            // two more seconds to catch late numbers.
            return grid.Christina.BStun && grid.PortHealth < health && (over ??= World.Current.Time + 2) < World.Current.Time;
        });
        Assert.Equal(health - grid.PortHealth, numbers.Values.Sum());
    }

    [Fact]
    public void Three_explosions_one_after_the_other_take_sixty_fixed_steps()
    {
        var grid = AsciiBoard.LoadBattle("rrr");
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        var steps = AsciiBoard.PlayUntil(() => !chain.IsRunning);
        // The blocks go off one after another, not together, so the steps add up: 3 x 20 = 60.
        Assert.Equal(3 * (14 + 6), steps);                      // flicker, then red glow of the blocks that were hit
    }

    [Fact]
    public void Fragments_are_earned_as_soon_as_the_chain_ends()
    {
        var grid = AsciiBoard.LoadBattle("""
            RRRR
            RRRR
            RRRR
            RRRR
            """);
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        // Waits for the chain alone, not for the blocks to fall or for the player's turn.
        AsciiBoard.PlayUntil(() => !chain.IsRunning);
        Assert.Equal(22, Game.StageRedFrag);                    // not later, for the battle may end here
    }

    [Fact]
    public void The_damage_of_a_short_chain_stays_on_the_screen_when_the_next_chain_begins()
    {
        foreach (var isLeaving in (bool[])[false, true])        // first the panel blinks, then it slides out
        {
            var grid = AsciiBoard.LoadBattle("""
                gRR......r
                gRR......k
                """);
            var home = grid.ComboIndi.X;
            ExplodeBlock(grid, 1, 0, ChainKind.PlayerTap);
            AsciiBoard.PlayUntil(() => grid.ComboIndi.X > home - 0.2f);
            Assert.InRange(grid.ComboIndi.Alpha, 0.75f, 0.8f);
            // Past its place at home, the panel is already on its way out.
            if (isLeaving) AsciiBoard.PlayUntil(() => grid.ComboIndi.X > home);
            ExplodeBlock(grid, 9, 1, ChainKind.PlayerTap);
            // The first chain destroys two gray stones of 10 damage each, and 20 x 1.1 = 22. This
            // number must still be visible although the second chain has begun.
            Assert.Contains(grid.ComboIndi.Children.OfType<Label>(), l => l.Alpha > 0 && l.Text.Contains("22"));
        }
    }

    /// <summary>
    /// Four gray stones make 40 damage, and 40 x 1.1 = 44. A health of 44 is thus just used up,
    /// while at 45 the portrait survives with 1.
    /// </summary>
    [Theory]
    [InlineData(44, Mood.Caught)]
    [InlineData(45, Mood.Weary)]
    [InlineData(44, Mood.Weary, true)]
    public void The_portrait_despairs_as_soon_as_a_chain_will_defeat_it(int portraitHealth, Mood mood, bool isHeroDefeated = false)
    {
        var grid = AsciiBoard.LoadBattle("""
            gRRg
            gRRg
            """);
        grid.PortHealth = portraitHealth;
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[1, 0]!], ChainKind.PlayerTap));
        // In the third row the portrait has despaired already when the hero's health drops to 0,
        // and its face must then change back.
        if (isHeroDefeated)
        {
            AsciiBoard.PlayUntil(() => grid.Christina.Face.Mood == Mood.Caught);
            grid.HeroHealth = 0;
        }
        // Stops as soon as the health drops, so the mood is checked at that moment. The end of the
        // chain is the way out if no damage arrives.
        AsciiBoard.PlayUntil(() => grid.PortHealth < portraitHealth || !chain.IsRunning);
        Assert.Equal(mood, grid.Christina.Face.Mood);
    }

    [Fact]
    public void Damaged_gray_stones_turn_red_and_do_not_heal()
    {
        var grid = AsciiBoard.LoadBattle("""
            r111.
            .111.
            .111r
            """);
        var stone = grid.Cells[1, 0]!;
        ExplodeBlock(grid, 4, 0, ChainKind.PlayerTap);
        // The stone starts with 7 health and loses 1 to each red block beside it. Green and blue
        // fall to the share that is left, 6/7, which leaves a red tint.
        Assert.Equal((6, new Colour(1, 6 / 7f, 6 / 7f)), (stone.Health, stone.Tint));
        ExplodeBlock(grid, 0, 0, ChainKind.PlayerTap);
        // The second chain starts after the player's turn has come round again, so 5 also shows
        // that nothing was regained.
        Assert.Equal(5, stone.Health);
    }

    [Fact]
    public void A_blast_breaks_the_iron_chain_of_a_jewel_but_not_the_jewel()
    {
        var grid = AsciiBoard.LoadBattle("""
            SSRR
            SSRR
            """);
        var jewel = grid.Cells[0, 0]!;
        // Any node will do as the chain.
        jewel.Chained = jewel.Add(new Node());
        ExplodeBlock(grid, 2, 0, ChainKind.PlayerTap);
        // Without its chain the jewel would have gone off in the blast. The chain takes the hit in
        // its place.
        Assert.Equal([jewel], grid.Blocks);
        Assert.Null(jewel.Chained);
    }

    /// <summary>
    /// Drained, the jewel vanishes alone and both gray stones stay. Tapped, it takes them along for
    /// 2 x 10 = 20 damage.
    /// </summary>
    [Theory]
    [InlineData(ChainKind.PortraitDrains, 2, 0)]
    [InlineData(ChainKind.PlayerTap, 0, 20)]
    public void A_jewel_that_the_portrait_drains_has_no_blast(ChainKind kind, int blocksLeft, int damage)
    {
        var grid = AsciiBoard.LoadBattle("""
            gRR
            gRR
            """);
        ExplodeBlock(grid, 1, 0, kind);
        Assert.Equal((blocksLeft, damage), (grid.Blocks.Count(), grid.PortraitDamage));
    }

    [Fact]
    public void Abilities_raise_the_heros_damage_and_weaken_black_stones()
    {
        var grid = AsciiBoard.LoadBattle("gRR\ngRR");
        // Set before the black stone is created and the blast begins, as both are to feel the
        // abilities.
        Game.MedSv.MediLvl[(int)MediKind.HERO_ATTACK] = Game.MedSv.MediLvl[(int)MediKind.BLACK_STONE] = 2;
        var black = new Block(BlockColor.Black) { Position = new(9, 0) };
        grid.Register(black);
        Assert.Equal(3, black.Health);
        ExplodeBlock(grid, 1, 0, ChainKind.PlayerTap);
        // The same board gives 20 damage without the ability, so level 2 adds a fifth.
        Assert.Equal(24, grid.PortraitDamage);
    }

    [Fact]
    public void Purple_jewels_heal_whoever_sets_them_off()
    {
        // Each entry names who sets the jewel off and how much health the hero and the portrait
        // should gain.
        foreach (var (kind, hero, portrait) in new[] { (ChainKind.PlayerTap, 100, 0), (ChainKind.PortraitHeals, 0, 50) })
        {
            var grid = AsciiBoard.LoadBattle("PP\nPP");
            // Both are hurt first, so that there is health to win back.
            grid.HeroLifeGauge.GetDamage(300);
            grid.EnemyLifeGauge.GetDamage(300);
            var before = (grid.HeroHealth, grid.PortHealth);
            ExplodeBlock(grid, 0, 0, kind);
            // This wait is the check itself: PlayUntil throws if the expected healths do not come
            // about in time.
            AsciiBoard.PlayUntil(() => (grid.HeroHealth, grid.PortHealth) == (before.HeroHealth + hero, before.PortHealth + portrait));
        }
    }

    [Theory]
    [InlineData("rrrrrrrrrrrrrrrr", true)]
    [InlineData("rrrrrrrrrrrrrrr.", false)]
    public void A_long_chain_stuns_the_portrait(string board, bool isStunned)
    {
        // The portrait must start unstunned here, or BStun would be true before the chain begins.
        // Sixteen explosions stun it, fifteen do not.
        var grid = AsciiBoard.LoadBattle(board, isPortraitStunned: false);
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        AsciiBoard.PlayUntil(() => !chain.IsRunning);
        Assert.Equal(isStunned, grid.Christina.BStun);
    }
}
