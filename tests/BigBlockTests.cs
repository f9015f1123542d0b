/*
 * Tests what a tap on a jewel does: a red one first shows which blocks its blast would destroy and
 * goes off at the second tap, a purple one goes off at once. The tests share one board and drive
 * it through Battle with taps and keys. Preview, At, Tap and Flashing then read the outcome from
 * the board and its blocks.
 */
namespace VellowMere;

public class BigBlockTests
{
    /// <summary>
    /// Columns count from the left and rows from the bottom, both from 0. R and S are two red
    /// jewels, at 2,0 and 14,2. K is a big black stone, and the small letters are single blocks.
    /// </summary>
    readonly Battle battle = new(
        """
        ..............SS
        ....rr........SS
        KKRRgg..PP....gg
        KKRRgg..PP....gg
        """);

    /// <summary>
    /// Null also when a preview exists but is closed.
    /// </summary>
    BlastPreview? Preview => battle.DroppingBlock.Preview is { IsOpen: true } open ? open : null;

    /// <summary>
    /// Expects a block in the cell. Blocks are fetched before the taps, as their cells may be empty
    /// afterwards.
    /// </summary>
    Block At(int x, int y) => battle.Grid.Cells[x, y]!;

    void Tap(Block block)
    {
        battle.Tap(block.X, block.Y);
        battle.Wait(0.7);
    }

    [Fact]
    public void A_red_jewel_shows_its_blast_first_and_goes_off_at_the_second_tap()
    {
        var (jewel, weak, strong, corner) = (At(2, 0), At(4, 0), At(0, 0), At(4, 2));
        Tap(jewel);
        Assert.Equal((jewel, true), (Preview?.Jewel, battle.DroppingBlock.UpdateEnable));
        // The black stone lies within the blast but would survive it, so it does not flash. The
        // block at 4,2 lies diagonally to the jewel, outside the cross.
        Assert.Equal([true, true, false, false], Flashing(jewel, weak, strong, corner));

        Tap(jewel);
        Assert.False(battle.DroppingBlock.UpdateEnable);
        battle.UntilMyTurn();
        Assert.Equal([false, false, true, true], new[] { jewel, weak, strong, corner }.Select(battle.Grid.IsOnBoard));
    }

    [Fact]
    public void Without_a_mouse_the_piece_aims_at_the_jewel_below_it()
    {
        // These presses carry no mouse position, so the aim depends on the piece alone.
        battle.Press([.. Enumerable.Repeat(Key.Left, 5)]);
        Assert.InRange(battle.Grid.EnterCap.X, 2, 4);
        battle.Press(Key.Enter);
        battle.Wait(0.7);
        Assert.Equal(At(2, 0), Preview?.Jewel);
        battle.Press([.. Enumerable.Repeat(Key.Right, 10)]);
        battle.Press(Key.Enter);
        battle.Wait(0.7);
        Assert.Equal(At(14, 2), Preview?.Jewel);
    }

    bool[] Flashing(params Block[] blocks)
    {
        // Flash may be 0 at a given moment, so a block counts once it was above 0 in any of the 60
        // rounds.
        var flashed = new bool[blocks.Length];
        for (var i = 0; i < 60; i++)
        {
            battle.Next();
            for (var b = 0; b < blocks.Length; b++) flashed[b] |= blocks[b].Flash > 0;
        }
        return flashed;
    }

    [Fact]
    public void Only_one_blast_is_shown_and_any_command_closes_it()
    {
        var (one, other) = (At(2, 0), At(14, 2));
        Tap(one);
        Tap(other);
        Assert.Equal(other, Preview?.Jewel);
        Assert.Equal([false, true], Flashing(one, other));
        // A move of the piece is enough to close the preview.
        battle.Press(Key.Left);
        Assert.Null(Preview);
        Assert.Equal([false, false], Flashing(one, other));
        Tap(other);
        Assert.Equal(other, Preview?.Jewel);
    }

    [Fact]
    public void In_the_dark_the_covers_flash()
    {
        var (jewel, weak, strong) = (At(2, 0), At(4, 0), At(0, 0));
        foreach (var block in battle.Grid.Blocks) block.Cover(0.5f);
        Tap(jewel);
        var seen = new HashSet<Sprite>();
        // The condition is used to look at every frame: it returns false each time, so WaitFor
        // runs for the full second.
        battle.WaitFor(() => { seen.UnionWith(battle.Grid.Blocks.Select(b => b.Seen).Where(s => s.Flash > 0)); return false; }, 1);
        Assert.Equal([true, true, false], new[] { jewel, weak, strong }.Select(b => seen.Contains(b.Seen)));
    }

    [Fact]
    public void Nothing_is_shown_to_who_has_fallen()
    {
        Tap(At(2, 0));
        battle.HeroFalls();
        Assert.Null(Preview);
    }

    [Fact]
    public void A_purple_jewel_goes_off_at_once()
    {
        var jewel = At(8, 0);
        Tap(jewel);
        Assert.False(battle.Grid.IsOnBoard(jewel));
    }

    /// <summary>Each keeps the player's turn.</summary>
    [Theory]
    [InlineData("chained"), InlineData("under a gate"), InlineData("not his turn")]
    public void Some_jewels_cannot_be_set_off(string why)
    {
        // A purple jewel goes off at the first tap when nothing hinders it, so its survival shows
        // that the obstacle works.
        var jewel = At(8, 0);
        if (why == "chained") jewel.Chained = jewel.Add(new Node());
        // The jewel covers columns 8 and 9, so the gate closes just half of it.
        if (why == "under a gate") battle.Grid.ActiveMinX = 9;
        if (why == "not his turn") battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        Tap(jewel);
        // Unlocked again before the check, or UpdateEnable would be false because of the lock and
        // not because of the tap.
        if (why == "not his turn") battle.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        Assert.True(battle.DroppingBlock.UpdateEnable && jewel.IsAlive);
    }
}
