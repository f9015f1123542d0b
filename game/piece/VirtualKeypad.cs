/*
 * Puts four keys on the screen when the menu setting asks for them; TouchManager reads the same
 * setting and stays idle then, so a tap is not also taken as a gesture.
 */
namespace VellowMere;

/// <summary>Four keys on the screen for players who prefer them to gestures. A key acts when it is let go.</summary>
public class VirtualKeypad : Node
{
    public static readonly Vector2 Left = new(-5.6f, 2.2f), Right = new(-3.4f, 2.2f), Spin = new(20.6f, 2.9f), Drop = new(20.6f, 0.7f);
    const float KeySize = 2;

    DroppingBlock DroppingBlock => field ??= World.Find<DroppingBlock>()!;

    protected override void OnReady()
    {
        if (!Game.MenSv.VirtualKeypad) return;
        Add(Key("key-left", Left, DroppingBlock.LeftArrowKeyDown));
        Add(Key("key-right", Right, DroppingBlock.RightArrowKeyDown));
        Add(Key("key-spin", Spin, DroppingBlock.UpArrowKeyDown));
        Add(Key("key-drop", Drop, DroppingBlock.DownArrowKeyDown));
    }

    Sprite Key(string picture, Vector2 place, Action command)
    {
        var key = new Sprite(picture, KeySize, KeySize) { Position = new(place, 0), HitArea = new(KeySize, KeySize) };
        key.Pressed = () => key.Start(Sink(key));
        key.Released = () =>
        {
            // The turn can end between press and release, so the lock is checked here, when the
            // command is due.
            if (DroppingBlock.UpdateEnable) command();
        };
        return key;
    }

    /// <summary>
    /// Watches the pointer itself instead of Released, so the key rises wherever the pointer is let
    /// go.
    /// </summary>
    Steps Sink(Sprite key)
    {
        key.UniformScale = 0.92f;
        while (World.Input.IsPointerDown) yield return Frame;
        key.UniformScale = 1;
    }
}
