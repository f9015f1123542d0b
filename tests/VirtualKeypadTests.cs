/*
 * Starts battles with the virtual keypad switched on and presses its keys by tapping at their
 * positions. The keys are the children of the keypad, in the order left, right, spin and drop, on
 * which the tests rely. Results are read from the falling piece, or from the hand of the tutorial.
 */
namespace VellowMere;

public class VirtualKeypadTests
{
    [Fact]
    public void The_virtual_keypad_replaces_keyboard_and_gestures()
    {
        var battle = new Battle(prepareGame: game => game.MenSv.VirtualKeypad = true).WaitForPlayerTurn();
        var keys = battle.World.Find<VirtualKeypad>()!.Children;
        var (left, right, spin, drop) = (keys[0], keys[1], keys[2], keys[3]);
        // Without the keypad, these keys would move and drop the piece and the tap would turn it.
        battle.Press(Key.Left, Key.Down);
        battle.Tap(5, 9);
        Assert.Equal((7.5f, 0, true), (battle.DroppingBlock.X, battle.DroppingBlock.Rotation, battle.DroppingBlock.UpdateEnable));

        Tap(left);
        Tap(left);
        Tap(right);
        // Two steps left and one right: 7.5 - 2 + 1 = 6.5.
        Assert.Equal(6.5f, battle.DroppingBlock.X);
        Tap(spin);
        // The turn takes a moment, so its final angle can only be read after a wait.
        battle.Wait(0.2);
        Assert.Equal(-90, battle.DroppingBlock.Rotation);
        Tap(drop);
        Assert.False(battle.DroppingBlock.UpdateEnable);

        void Tap(Node key) => battle.Tap(key.X, key.Y);
    }

    [Fact]
    public void A_virtual_key_is_released_when_a_question_opens()
    {
        var battle = new Battle(prepareGame: game => game.MenSv.VirtualKeypad = true).WaitForPlayerTurn();
        var key = battle.World.Find<VirtualKeypad>()!.Children[0];
        battle.AdvanceFrame(new(key.Position, WasPressed: true));
        // A key shrinks while it is held. The question opens before the finger is lifted, and the
        // key must still return to full size without moving the piece.
        Assert.True(key.Scale.X < 1);
        battle.Press(Key.Escape);
        battle.AdvanceFrame(new(WasReleased: true));
        Assert.Equal((1, 7.5f), (key.Scale.X, battle.DroppingBlock.X));
    }

    [Fact]
    public void In_the_first_battle_a_hand_points_at_the_virtual_key_to_press_next()
    {
        var battle = new Battle(level: 0, prepareGame: game => game.MenSv.VirtualKeypad = true).WaitForPlayerTurn();
        var keys = battle.World.Find<VirtualKeypad>()!.Children.OfType<Sprite>();
        Assert.True(battle.WaitFor(() => FindPointedKey() != null, 10));
        // The hand asks for two turns and then for a step to the right, and goes on only as the
        // player obeys.
        for (var turns = 0; turns < 2; turns++)
        {
            Assert.Equal("key-spin", FindPointedKey()!.Picture);
            battle.Tap(FindPointedKey()!.X, FindPointedKey()!.Y);
            battle.Wait(0.2);
        }
        Assert.True(battle.WaitFor(() => FindPointedKey()?.Picture == "key-right", 10));

        Sprite? FindPointedKey()
        {
            // Hands whose parent is hidden are skipped. The result is null while no hand is shown
            // or it points at no key.
            var hand = battle.Grid.Spawner.Tutorial.FindAll<Sprite>().LastOrDefault(part => part.Picture == "hand" && !part.Parent!.IsHidden);
            return hand == null ? null : keys.FirstOrDefault(key => key.HitTest(hand.WorldPosition));
        }
    }
}
