namespace VellowMere;

/// Four keys on the screen for players who prefer them to gestures. A key acts when it is let go.
public class VirtualKeypad : Node
{
    const float KeySize = 2;

    DroppingBlock piece = null!;

    protected override void Begin()
    {
        piece = World.Find<DroppingBlock>()!;
        if (!GameManager.Current.MenSv.VirtualKeypad) return;
        Add(Key("key-left", -5.6f, 2.2f, piece.LeftArrowKeyDown));
        Add(Key("key-right", -3.4f, 2.2f, piece.RightArrowKeyDown));
        Add(Key("key-spin", 20.6f, 2.9f, piece.UpArrowKeyDown));
        Add(Key("key-drop", 20.6f, 0.7f, piece.DownArrowKeyDown));
    }

    Sprite Key(string picture, float x, float y, Action command)
    {
        var key = new Sprite(picture, KeySize, KeySize) { Place = new(x, y, 0), Area = new(KeySize, KeySize) };
        key.Pressed = () => key.Size = 0.92f;
        key.Released = () =>
        {
            key.Size = 1;
            if (piece.UpdateEnable) command();
        };
        return key;
    }
}
