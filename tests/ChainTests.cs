namespace VellowMere;

public class ChainTests
{
    /// <summary>What a blast reaches, as stars round the jewel.</summary>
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
    public void Blasts_are_crosses_within_the_gates_and_the_field(int firstOpen, int lastOpen, string before, string reach)
    {
        var grid = DrawnBoard.Battle(before);
        (grid.ActiveMinX, grid.ActiveMaxX) = (firstOpen, lastOpen);
        var jewel = grid.Blocks.Single();
        var reached = grid.BlastRange(jewel).ToHashSet();
        Assert.Equal(reach, DrawnBoard.Draw(reach, (x, y) => grid.Cells[x, y] == jewel ? jewel.IsBig ? 'R' : 'r' : reached.Contains((x, y)) ? '*' : '.'));
    }

    [Fact]
    public void The_largest_jewel_reaches_everything()
    {
        var grid = DrawnBoard.Battle("""
            g.....RRRR
            g.....RRRR
            g.....RRRR
            gg....RRRR
            """);
        Explode(grid, 6, 0, ChainKind.PlayerTap);
        Assert.Empty(grid.Blocks);
    }

    /// <summary>Until all is at rest again and, after a tap, the turn has come back.</summary>
    static void Explode(Grid grid, int x, int y, ChainKind kind)
    {
        grid.Start(grid.DestroyBlocks([grid.Cells[x, y]!], kind));
        DrawnBoard.Until(() => grid.Falling is { IsRunning: false } && (kind != ChainKind.PlayerTap || grid.DroppingBlock.UpdateEnable));
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void Waves_add_up_to_one_blow_and_what_is_above_falls_in()
    {
        var grid = DrawnBoard.Battle("""
            ...k...
            ...1122
            ...1122
            .gRRRrk
            p.RRR.k
            """);
        var health = grid.PortHealth;
        Explode(grid, 2, 0, ChainKind.PlayerTap);
        // First the jewel, then p, g, the left stone and r, whose own blast finishes the upper k. The right stone and the lower k are left.
        Assert.Equal("""
            .....11
            .....11
            ...k..k
            """, DrawnBoard.Draw(grid, "......."));
        Assert.Equal((5, 60, health - 66), (grid.Combo, grid.PortraitDamage, grid.PortHealth));
    }

    /// <summary>Also if the factor grows when the last gray stone has burst, or when its shot has arrived.</summary>
    [Theory]
    [InlineData("...")]
    [InlineData("rrrrrr")]
    [InlineData("rrrrrrrrrrrrrr")]
    public void The_numbers_that_fly_are_what_the_portrait_loses(string others)
    {
        var grid = DrawnBoard.Battle($"ggggg\nRRSS{others[..(others.Length / 2)]}\nRRSS{others[(others.Length / 2)..]}");
        var health = grid.PortHealth;
        var numbers = new Dictionary<Label, int>();
        double? over = null;
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        DrawnBoard.Until(() =>
        {
            foreach (var label in World.Current.ActiveScene.Children.OfType<Label>())
                if (label.Text.StartsWith('-')) numbers[label] = -int.Parse(label.Text);
            return grid.Christina.BStun && grid.PortHealth < health && (over ??= World.Current.Time + 2) < World.Current.Time;
        });
        Assert.Equal(health - grid.PortHealth, numbers.Values.Sum());
    }

    [Fact]
    public void A_chain_takes_its_time()
    {
        var grid = DrawnBoard.Battle("rrr");
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        var steps = DrawnBoard.Until(() => !chain.IsRunning);
        Assert.Equal(3 * (14 + 6), steps);      // 0.28 s of flicker for each, then the pulse of what it has hit
    }

    [Fact]
    public void Fragments_are_earned_before_they_are_counted()
    {
        var grid = DrawnBoard.Battle("""
            RRRR
            RRRR
            RRRR
            RRRR
            """);
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        DrawnBoard.Until(() => !chain.IsRunning);
        Assert.Equal(22, Game.StageRedFrag);      // a battle that is won now would not wait for the count
    }

    [Fact]
    public void A_short_chain_shows_its_total_too_and_the_next_one_does_not_change_it()
    {
        var grid = DrawnBoard.Battle("""
            gRR......r
            gRR......k
            """);
        var home = grid.ComboIndi.X;
        Explode(grid, 1, 0, ChainKind.PlayerTap);
        DrawnBoard.Until(() => grid.ComboIndi.X > home - 0.2f);
        Assert.InRange(grid.ComboIndi.Alpha, 0.75f, 0.8f);
        DrawnBoard.Until(() => grid.ComboIndi.X > home);
        Explode(grid, 9, 1, ChainKind.PlayerTap);
        Assert.Contains(grid.ComboIndi.Children.OfType<Label>(), l => l.Alpha > 0 && l.Text.Contains("22"));
    }

    /// <summary>Unless the man falls first.</summary>
    [Theory]
    [InlineData(44, Mood.Caught)]
    [InlineData(45, Mood.Weary)]
    [InlineData(44, Mood.Weary, true)]
    public void The_portrait_sees_its_end_before_the_chain_is_over(int health, Mood mood, bool manFalls = false)
    {
        var grid = DrawnBoard.Battle("""
            gRRg
            gRRg
            """);
        grid.PortHealth = health;
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[1, 0]!], ChainKind.PlayerTap));
        if (manFalls)
        {
            DrawnBoard.Until(() => grid.Christina.Face.Mood == Mood.Caught);
            grid.HeroHealth = 0;
        }
        DrawnBoard.Until(() => grid.PortHealth < health || !chain.IsRunning);
        Assert.Equal(mood, grid.Christina.Face.Mood);
    }

    [Fact]
    public void Damage_stays_and_shows()
    {
        var grid = DrawnBoard.Battle("""
            r111.
            .111.
            .111r
            """);
        var stone = grid.Cells[1, 0]!;
        Explode(grid, 4, 0, ChainKind.PlayerTap);
        Assert.Equal((6, new Colour(1, 6 / 7f, 6 / 7f)), (stone.Health, stone.Tint));
        Explode(grid, 0, 0, ChainKind.PlayerTap);
        Assert.Equal(5, stone.Health);
    }

    [Fact]
    public void A_blast_frees_a_chained_jewel_and_does_not_hurt_it()
    {
        var grid = DrawnBoard.Battle("""
            SSRR
            SSRR
            """);
        var held = grid.Cells[0, 0]!;
        held.Chained = held.Add(new Node());
        Explode(grid, 2, 0, ChainKind.PlayerTap);
        Assert.Equal([held], grid.Blocks);
        Assert.Null(held.Chained);
    }

    [Theory]
    [InlineData(ChainKind.PortraitDrains, 2, 0)]
    [InlineData(ChainKind.PlayerTap, 0, 20)]
    public void A_drained_jewel_has_no_blast(ChainKind kind, int left, int damage)
    {
        var grid = DrawnBoard.Battle("""
            gRR
            gRR
            """);
        Explode(grid, 1, 0, kind);
        Assert.Equal((left, damage), (grid.Blocks.Count(), grid.PortraitDamage));
    }

    [Fact]
    public void A_trained_man_strikes_harder_and_black_stones_are_weaker()
    {
        var grid = DrawnBoard.Battle("gRR\ngRR");
        Game.MedSv.MediLvl[(int)MediKind.HERO_ATTACK] = Game.MedSv.MediLvl[(int)MediKind.BLACK_STONE] = 2;
        var black = new Block(BlockColor.Black) { Position = new(9, 0, 0) };
        grid.Register(black);
        Assert.Equal(3, black.Health);
        Explode(grid, 1, 0, ChainKind.PlayerTap);
        Assert.Equal(24, grid.PortraitDamage);
    }

    [Fact]
    public void Purple_jewels_heal_whoever_sets_them_off()
    {
        foreach (var (kind, hero, portrait) in new[] { (ChainKind.PlayerTap, 100, 0), (ChainKind.PortraitHeals, 0, 50) })
        {
            var grid = DrawnBoard.Battle("PP\nPP");
            grid.HeroLifeGauge.GetDamage(300);
            grid.EnemyLifeGauge.GetDamage(300);
            var before = (grid.HeroHealth, grid.PortHealth);
            Explode(grid, 0, 0, kind);
            DrawnBoard.Until(() => (grid.HeroHealth, grid.PortHealth) == (before.HeroHealth + hero, before.PortHealth + portrait));
        }
    }

    [Theory]
    [InlineData("rrrrrrrrrrrrrrrr", true)]
    [InlineData("rrrrrrrrrrrrrrr.", false)]
    public void A_long_chain_stuns(string row, bool stuns)
    {
        var grid = DrawnBoard.Battle(row, stunned: false);
        var chain = grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        DrawnBoard.Until(() => !chain.IsRunning);
        Assert.Equal(stuns, grid.Christina.BStun);
    }
}
