/*
 * Feeds the path of a finger to a battle, one point per frame, and reads from the falling piece
 * what the gesture did. The piece starts at X = 7.5 without rotation, and its UpdateEnable turns
 * false when it is dropped.
 */
namespace VellowMere;

public class TouchManagerTests
{
    /// <summary>The path is relative to where the finger touches the screen. Commands are the columns moved, "spin" and "drop".</summary>
    [Theory]
    [InlineData("0,0 0,0", "spin")]
    [InlineData("0,0 0.3,0.3", "spin")]
    [InlineData("0,0 0.5,0", "")]
    [InlineData("0,0 1,0 2,0 3,0 3,0", "3")]
    [InlineData("0,0 -1.2,0 -1.2,0", "-1")]
    [InlineData("0,0 2.5,0 2.5,0", "1")]
    [InlineData("0,0 1,-1 1,-1", "")]
    [InlineData("0,0 0,-1 0,-2.5", "")]
    [InlineData("0,0 0,-1 0,-2.6", "drop")]
    [InlineData("0,0 4,-3 4,-3", "drop")]
    [InlineData("0,0 1,0 0.2,0", "1 spin")]
    public void Drags_move_taps_turn_and_swipes_drop_the_piece(string path, string commands)
    {
        var battle = new Battle().WaitForPlayerTurn();
        var points = path.Split(' ').Select(p => p.Split(',')).Select(p => new Vector2(5 + float.Parse(p[0]), 9 + float.Parse(p[1]))).ToList();
        // The first point presses and the last releases. Many paths repeat their last point, so
        // that the finger is lifted without moving in that frame.
        for (var i = 0; i < points.Count; i++) battle.AdvanceFrame(new(points[i], WasPressed: i == 0, WasReleased: i == points.Count - 1));
        var moved = battle.DroppingBlock.X - 7.5f;
        var done = new[] { moved == 0 ? "" : $"{moved}", battle.DroppingBlock.Rotation == 0 ? "" : "spin", battle.DroppingBlock.UpdateEnable ? "" : "drop" };
        Assert.Equal(commands, string.Join(' ', done.Where(d => d != "")));
    }

    [Fact]
    public void A_gesture_ends_with_the_players_turn()
    {
        var battle = new Battle().WaitForPlayerTurn();
        battle.AdvanceFrame(new(new(5, 9), WasPressed: true));
        // The lock ends the gesture while the finger is still down. Otherwise the drag to the
        // right would move the piece and the final swipe, four units down, would drop it.
        battle.DroppingBlock.DisableUserKeyInputMode(InputLockMode.Normal);
        battle.AdvanceFrame(new(new(7, 9)));
        battle.DroppingBlock.EnableUserKeyInputMode(InputLockMode.Normal);
        battle.AdvanceFrame(new(new(7, 5), WasReleased: true));
        Assert.Equal((7.5f, true), (battle.DroppingBlock.X, battle.DroppingBlock.UpdateEnable));
    }
}
