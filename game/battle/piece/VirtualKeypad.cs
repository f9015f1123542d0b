/*
 * Creates the buttons if the setting asks for them and links each to an arrow-key command of
 * DroppingBlock. TouchManager and DroppingBlock.HandleKey check the same setting and stand back,
 * so one kind of input is active at a time.
 */
namespace VellowMere;

/// <summary>Four buttons on the screen to move, turn and drop the piece, instead of gestures.</summary>
public class VirtualKeypad : Node
{
    /// <summary>
    /// The keys of each pair are 2.2 apart, which leaves a gap of 0.2 between keys of size 2.
    /// </summary>
    public static readonly Vector2
        LeftKeyPosition = new(-5.6f, 2.2f),
        RightKeyPosition = new(-3.4f, 2.2f),
        SpinKeyPosition = new(20.6f, 2.9f),
        DropKeyPosition = new(20.6f, 0.7f);
    const float KeySize = 2;

    DroppingBlock DroppingBlock => field ??= World.Find<DroppingBlock>()!;

    protected override void OnReady()
    {
        if (!Game.MenSv.VirtualKeypad) return;
        Add(CreateKey("key-left", LeftKeyPosition, DroppingBlock.LeftArrowKeyDown));
        Add(CreateKey("key-right", RightKeyPosition, DroppingBlock.RightArrowKeyDown));
        Add(CreateKey("key-spin", SpinKeyPosition, DroppingBlock.UpArrowKeyDown));
        Add(CreateKey("key-drop", DropKeyPosition, DroppingBlock.DownArrowKeyDown));
    }

    Sprite CreateKey(string picture, Vector2 position, Action action)
    {
        var key = new Sprite(picture, KeySize, KeySize) { Position = position, HitArea = new(KeySize, KeySize) };
        key.Pressed = () => key.Start(PlayPress(key));
        key.Released = () =>
        {
            // Checked on release, because control may have ended while the key was held.
            if (DroppingBlock.UpdateEnable) action();
        };
        return key;
    }

    Steps PlayPress(Sprite key)
    {
        // Waits for the pointer, not for this key's release, so the key regains its size wherever
        // the finger is lifted.
        key.UniformScale = 0.92f;
        while (World.Input.IsPointerDown) yield return Frame;
        key.UniformScale = 1;
    }
}
