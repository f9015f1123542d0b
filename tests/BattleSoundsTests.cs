/*
 * Tests which sounds a battle asks for, and at what pitch, with a FakeAudio that keeps a list.
 * LoadBattle puts it in place after loading, so the list starts with the battle itself.
 */
namespace VellowMere;

public class BattleSoundsTests
{
    readonly FakeAudio audio = new();

    Grid LoadBattle(string board)
    {
        var grid = AsciiBoard.LoadBattle(board);
        World.Current.Audio = audio;
        return grid;
    }

    [Fact]
    public void Each_explosion_of_a_chain_sounds_higher_than_the_last()
    {
        var grid = LoadBattle("""
            RR......
            RRrrrrrr
            """);
        grid.Start(grid.DestroyBlocks([grid.Cells[0, 0]!], ChainKind.PlayerTap));
        World.Current.Play(5);
        // Turns sounds into semitones: the digit at the end of the name is the octave, and the
        // pitch adds 12 per doubling. Note 2 at pitch 2 and note 3 at pitch 1 are both 36.
        var notes = audio.PlayedSounds.Where(h => h.Sound.StartsWith("Bump.note-")).Select(h => 12 * (h.Sound[^1] - '0' + Math.Log2(h.Pitch))).ToList();
        Assert.Equal(7, notes.Count);
        // Equal to its own sorted list without duplicates means strictly rising.
        Assert.Equal(notes.Order().Distinct(), notes);
        Assert.Single(audio.PlayedSounds, h => h.Sound == "Bump.end-2");
    }

    [Fact]
    public void A_warning_sounds_once_when_a_stack_comes_close_to_the_danger_line()
    {
        LoadBattle(string.Join('\n', Enumerable.Repeat("g", Grid.OverflowRow - 1)));
        World.Current.Play(3);
        Assert.Single(audio.PlayedSounds, h => h.Sound == "Bump.line");
    }
}
