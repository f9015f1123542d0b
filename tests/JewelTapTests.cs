/*
 * Checks how the player sets off big jewels by tapping or with Enter. Each test gets its own
 * battle on the same board, finds blocks by their cell and taps them through the helper, which
 * waits for the effect. A red jewel first opens a preview that flashes on the blocks it would
 * destroy, and explodes at the second tap; a purple one goes off at once. The tests watch the open
 * preview, the flashes and whether the turn goes on.
 */
namespace VellowMere;

public class JewelTapTests
{
    readonly Battle battle = new(
        """
        ..............SS
        ....rr........SS
        KKRRgg..PP....gg
        KKRRgg..PP....gg
        """);

    /// <summary>
    /// Null when no preview is open, so comparing its jewel checks both at once.
    /// </summary>
    BlastPreview? Preview => battle.DroppingBlock.Preview is { IsOpen: true } open ? open : null;

    /// <summary>
    /// Columns count from the left and rows from the bottom, so 2, 0 is the lower left cell of the
    /// red jewel R.
    /// </summary>
    Block BlockAt(int x, int y) => battle.Grid.Cells[x, y]!;

    void Tap(Block block)
    {
        battle.Tap(block.X, block.Y);
        battle.Wait(0.7);
    }

    [Fact]
    public void A_red_jewel_previews_its_blast_at_the_first_tap_and_explodes_at_the_second()
    {
        // The small r at 4, 2 touches the jewel only at a corner, and K lies right beside it.
        // Neither may flash or be destroyed.
        var (jewel, weak, strong, corner) = (BlockAt(2, 0), BlockAt(4, 0), BlockAt(0, 0), BlockAt(4, 2));
        Tap(jewel);
        Assert.Equal((jewel, true), (Preview?.Jewel, battle.DroppingBlock.UpdateEnable));
        Assert.Equal([true, true, false, false], WatchFlashes(jewel, weak, strong, corner));

        Tap(jewel);
        // The explosion ends the player's turn, while the first tap left it open.
        Assert.False(battle.DroppingBlock.UpdateEnable);
        battle.WaitForPlayerTurn();
        Assert.Equal([false, false, true, true], new[] { jewel, weak, strong, corner }.Select(battle.Grid.IsOnBoard));
    }

    [Fact]
    public void Enter_taps_the_big_jewel_below_the_piece()
    {
        battle.Press([.. Enumerable.Repeat(Key.Left, 5)]);
        // Five steps to the left bring the piece above columns 2 and 3, where the red jewel lies,
        // and the hint must follow.
        Assert.InRange(battle.Grid.EnterKeyHint.X, 2, 4);
        battle.Press(Key.Enter);
        battle.Wait(0.7);
        Assert.Equal(BlockAt(2, 0), Preview?.Jewel);
        battle.Press([.. Enumerable.Repeat(Key.Right, 10)]);
        battle.Press(Key.Enter);
        battle.Wait(0.7);
        Assert.Equal(BlockAt(14, 2), Preview?.Jewel);
    }

    /// <summary>
    /// Tells for each block whether it flashed at least once in 60 frames. A single frame is not
    /// enough, as the light comes and goes.
    /// </summary>
    bool[] WatchFlashes(params Block[] blocks)
    {
        var flashed = new bool[blocks.Length];
        for (var i = 0; i < 60; i++)
        {
            battle.AdvanceFrame();
            for (var b = 0; b < blocks.Length; b++) flashed[b] |= blocks[b].Flash > 0;
        }
        return flashed;
    }

    [Fact]
    public void Only_one_blast_preview_is_open_and_any_move_closes_it()
    {
        var (one, other) = (BlockAt(2, 0), BlockAt(14, 2));
        Tap(one);
        // A tap on another jewel moves the preview there; it does not count as the second tap and
        // sets nothing off.
        Tap(other);
        Assert.Equal(other, Preview?.Jewel);
        Assert.Equal([false, true], WatchFlashes(one, other));
        foreach (var key in (Key[])[Key.Left, Key.Right, Key.Up, Key.Down])
        {
            battle.Press(key);
            Assert.Null(Preview);
            if (key == Key.Down) break;                         // ends the turn
            Assert.Equal([false, false], WatchFlashes(one, other));
            // The move has closed the preview, so it is opened again for the next key to close.
            Tap(other);
            Assert.Equal(other, Preview?.Jewel);
        }
    }

    [Fact]
    public void A_blast_preview_flashes_on_covered_blocks_too()
    {
        var (jewel, weak, strong) = (BlockAt(2, 0), BlockAt(4, 0), BlockAt(0, 0));
        foreach (var block in battle.Grid.Blocks) block.Cover(0.5f);
        Tap(jewel);
        var seen = new HashSet<Sprite>();
        // Returning false keeps the wait going for its full time, so that sprites flashing at
        // different moments are all collected. VisibleSprite is read because a covered block shows
        // another sprite than its own.
        battle.WaitFor(() => { seen.UnionWith(battle.Grid.Blocks.Select(b => b.VisibleSprite).Where(s => s.Flash > 0)); return false; }, 1);
        Assert.Equal([true, true, false], new[] { jewel, weak, strong }.Select(b => seen.Contains(b.VisibleSprite)));
    }

    [Fact]
    public void A_blast_preview_closes_when_the_hero_is_defeated()
    {
        Tap(BlockAt(2, 0));
        battle.DefeatHero();
        Assert.Null(Preview);
    }

    [Fact]
    public void The_first_tap_on_a_purple_jewel_sets_it_off()
    {
        var jewel = BlockAt(8, 0);
        Tap(jewel);
        Assert.False(battle.Grid.IsOnBoard(jewel));
    }

    [Theory]
    [InlineData("chained"), InlineData("under a gate"), InlineData("not the player's turn")]
    public void A_tap_on_a_blocked_jewel_does_nothing(string reason)
    {
        var jewel = BlockAt(8, 0);
        if (reason == "chained") jewel.Chained = jewel.Add(new Node());
        // The jewel covers columns 8 and 9, so the gate needs to cut off only its left half.
        if (reason == "under a gate") battle.Grid.ActiveMinX = 9;
        if (reason == "not the player's turn") battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        Tap(jewel);
        // The lock itself turns the player's control off, so it has to be lifted before the
        // assertion can read from it that the tap did not end the turn.
        if (reason == "not the player's turn") battle.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        Assert.True(battle.DroppingBlock.UpdateEnable && jewel.IsAlive);
    }
}
