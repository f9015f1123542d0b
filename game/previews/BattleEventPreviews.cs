/*
 * Brings a battle into a chosen state and plays a single event in it, to be drawn at fixed
 * seconds. The table All ties each name to a loader and its moments, with one blast entry for each
 * shape from B1x1 to B4x4. The loaders let BattlePreviews play on to the player's first turn and
 * replace the blocks by a drawing. Events that need a time go to PlayCues, which runs them on the
 * grid after the loader has returned. The battle goes on meanwhile, so some cues first check that
 * the player's turn is still open.
 */
namespace VellowMere;

/// <summary>Previews of single events in a battle, such as an explosion: `./look battle blast 3x3 --at 0.5,0.8`.</summary>
public static class BattleEventPreviews
{
    const string DefaultMoments = "0.5,0.6,0.7,0.8,0.9,1,1.2,1.5,2";

    /// <summary>The previews: name, scene, and the seconds at which `./look` draws it.</summary>
    public static IEnumerable<(string Name, Action<PreviewOptions> Show, string Moments)> All =>
    [
        ("beam", LoadBeam, DefaultMoments),
        ("deadly", LoadDeadlyChain, "2,6,9.5,14,18,21,21.5,22,23"),
        ("fall", LoadFall, DefaultMoments),
        ("full", LoadFullBoard, "0.5,2,4,6,7.3,8,10,12,14"),
        ("hits", LoadHeroHits, "0.4,0.5,0.6,1,1.5,1.6,4,4.5,5"),
        ("merge", LoadMerge, DefaultMoments),
        ("near", LoadAttackCountdown, DefaultMoments),
        ("numbers", LoadDamageNumbers, DefaultMoments),
        ("stones", LoadDamagedStones, DefaultMoments),
        .. Enum.GetValues<BlockShape>().Where(s => s is >= BlockShape.B1x1 and <= BlockShape.B4x4)
            .Select(s => ($"blast {s.Width()}x{s.Height()}", (Action<PreviewOptions>)(o => LoadBlast(o, s)), DefaultMoments)),
    ];

    /// <summary>
    /// Each delay counts from the cue before it, not from the start: delays of 0.5, 1 and 3 act at
    /// 0.5, 1.5 and 4.5 seconds.
    /// </summary>
    static void PlayCues(Grid grid, params (double Delay, Action Action)[] cues)
    {
        grid.Start(Play());

        Steps Play()
        {
            foreach (var (delay, action) in cues)
            {
                yield return Seconds(delay);
                action();
            }
        }
    }

    /// <summary>
    /// Draws one red jewel of the given shape with its lowest row at 3, in a filled board ten rows
    /// high, and sets it off after half a second.
    /// </summary>
    static void LoadBlast(PreviewOptions options, BlockShape shape)
    {
        var (w, h) = (shape.Width(), shape.Height());
        // Keeps the jewel near the middle: a width of 4 gives columns 5 to 8, a width of 1 gives
        // column 7.
        var left = 7 - w / 2;
        var jewel = shape == BlockShape.B1x1 ? 'r' : 'R';
        // A drawing begins with its top row, so the rows are built from 9 down to 0.
        var rows = Enumerable.Range(0, 10).Reverse().Select(y => string.Concat(Enumerable.Range(0, Grid.Width).Select(x => GetCell(x, y))));
        var grid = BattlePreviews.LoadBoard(options, string.Join('\n', rows));
        PlayCues(grid, (0.5, SetOffJewel));

        // The filling looks mixed but is the same on every run. Steps of 7 modulo 10 reach all ten
        // letters within ten columns, and each row repeats the one below it, shifted one column to
        // the right. Cell (1, 0) takes letter 7, a p, and so does cell (2, 1), since 14 + 3 is 17.
        char GetCell(int x, int y) => x >= left && x < left + w && y >= 3 && y < 3 + h ? jewel : "ggpgkggprg"[(x * 7 + y * 3) % 10];

        void SetOffJewel()
        {
            if (!grid.DroppingBlock.UpdateEnable) return;       // the player may have moved
            // Column left and row 3 are the jewel's lower left cell. Calling DestroyBlocks
            // directly passes over the range preview that BigBlock.Tap shows on a first tap.
            grid.Start(grid.DestroyBlocks([grid.Cells[left, 3]!], ChainKind.PlayerTap));
        }
    }

    /// <summary>Shows the beam of light below the piece, over stacks of different heights.</summary>
    static void LoadBeam(PreviewOptions options) => BattlePreviews.LoadBoard(options, """
        ..........g.....
        .....g....r.....
        ..p..gr...pp....
        .rg..gg..rrp..g.
        .gg.rpg.ggprg.rg
        ggrgprggprggrggp
        """);

    static void LoadDeadlyChain(PreviewOptions options)
    {
        BattlePreviews.LoadChain(options);
        var grid = World.Current.Find<Grid>()!;
        // The chain has been started by LoadChain; this damage is all but 180 of the portrait's
        // health, which leaves little for the chain to take.
        grid.EnemyLifeGauge.GetDamage(grid.PortHealth - 180);
    }

    static void LoadFall(PreviewOptions options)
    {
        var grid = BattlePreviews.LoadBoard(options, """
            ...RR...........
            ...RR...........
            ................
            ................
            ................
            ............111.
            ............111.
            .gg.r.g..p......
            rggprgrg.gpkgg.g
            """);
        // The second cue follows the first without a pause, so the piece and the big blocks come
        // down together. The red block has five empty rows beneath it and the block of 1s has one,
        // so the falls differ in length.
        PlayCues(grid,
            (0.5, grid.DroppingBlock.DownArrowKeyDown),
            (0, () => grid.Start(grid.DropBlocks(grid.Blocks.Where(b => b.IsBig).ToList()))));
    }

    static void LoadFullBoard(PreviewOptions options)
    {
        var grid = BattlePreviews.LoadBoard(options, """
            .......g........
            ...g...rp.......
            ..rg...pg.......
            ..gg...rg.......
            ..gr..gpg....g..
            .pgg..grg....gg.
            .grg..gpr...rgg.
            ggrgg.grgp..gpgg
            gprggrgpgg.grggp
            """);
        // One try a second, thirty in all. A try that comes while the turn is closed does nothing
        // and is not made up for, so fewer than thirty pieces may drop.
        PlayCues(grid, [.. Enumerable.Repeat((1.0, (Action)DropPiece), 30)]);

        void DropPiece()
        {
            if (grid.DroppingBlock.UpdateEnable) grid.DroppingBlock.DownArrowKeyDown();
        }
    }

    static void LoadHeroHits(PreviewOptions options)
    {
        var grid = BattlePreviews.LoadBoard(options, "rrggprrgg.ppgrgg");
        // HeroHealth is read when the second cue runs, after the first hit, so that hit is
        // measured by the health then left and not by the health at loading.
        PlayCues(grid, (0.5, () => Hit(44)), (1, () => Hit(grid.HeroHealth - 180)), (3, () => Hit(44)));

        void Hit(int damage)
        {
            grid.Jonathan.GetHit(new(-2.2f, 3.4f));
            grid.HeroLifeGauge.GetDamage(damage);
        }
    }

    static void LoadMerge(PreviewOptions options)
    {
        Game.StoSv.JewelLvl = 8;
        var grid = BattlePreviews.LoadBoard(options, """
            rr..............
            rr...gg....rrrr.
            ppp..gg.rrrrrrrr
            ppkkgggprrrrrrrr
            gpkkgggprrrgrrrr
            """);
        // The red area holds overlapping rectangles, such as columns 12 to 15 in rows 0 to 2 and
        // columns 11 to 14 in rows 1 to 3, so the result shows how MergeBlocks chooses.
        PlayCues(grid, (0.5, grid.MergeBlocks));
    }

    static void LoadAttackCountdown(PreviewOptions options)
    {
        var grid = BattlePreviews.LoadBoard(options, "rrggprrgg.ppgrgg");
        // Shows 2 first, so that the cue has a change to 1 to play. Only the view is called;
        // grid.NextAttackNum is not set here.
        grid.NextAttackNumView.UpdateNumber(2);
        PlayCues(grid, (0.5, () => grid.NextAttackNumView.UpdateNumber(1)));
    }

    static void LoadDamageNumbers(PreviewOptions options)
    {
        var grid = BattlePreviews.LoadBoard(options, "rrggprrgg.ppgrgg");
        // Seven hits, 0.14 seconds apart, the last at 0.98 seconds, so that the numbers crowd each
        // other. The text starts at the point of its hit, and its size is worked out from the
        // damage.
        PlayCues(grid, [.. new[] { 10, 10, 50, 10, 80, 10, 10 }.Select(damage => (0.14, (Action)(() =>
        {
            var at = VisualEffect.GetRandomPointNear(grid.Christina.WorldPosition, 1, 2);
            grid.Christina.GetHit(at);
            FloatingTexts.Show($"-{damage}", at, 2, FloatingTexts.ScaledSize(0.08f, damage));
        })))]);
    }

    static void LoadDamagedStones(PreviewOptions options)
    {
        var grid = BattlePreviews.LoadBoard(options, """
            ...g.5555.444...
            kkgg.5555.444.22
            ggkk.5555.444.22
            gkgk.5555.333322
            9911..kk..3333KK
            9911666777.888KK
            gkgg666777g888gg
            gkgg..k777g.k.gg
            """);
        foreach (var (stone, i) in grid.Blocks.Where(b => b.Color is BlockColor.Gray or BlockColor.Black).Select((b, i) => (b, i)).ToList())
        {
            // Goes through full, three quarters, half and a quarter of MaxHealth by turns,
            // counting gray and black stones together. The lower bound of 1 keeps a stone with
            // little health from dropping to nothing.
            stone.Health = Math.Max(1, stone.MaxHealth * (4 - i % 4) / 4);
            // Has to follow the change of Health, so that the look is chosen for the new value.
            grid.ColorDamagedBlock(stone);
        }
    }
}
