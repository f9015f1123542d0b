namespace VellowMere;

/// Four keys on the screen for players who prefer them to gestures. A key acts when it is let go.
public class VirtualKeypad : Node
{
    const float KeySize = 2;

    DroppingBlock Piece => field ??= World.Find<DroppingBlock>()!;

    protected override void Begin()
    {
        if (!Game.MenSv.VirtualKeypad) return;
        Add(Key("key-left", -5.6f, 2.2f, Piece.LeftArrowKeyDown));
        Add(Key("key-right", -3.4f, 2.2f, Piece.RightArrowKeyDown));
        Add(Key("key-spin", 20.6f, 2.9f, Piece.UpArrowKeyDown));
        Add(Key("key-drop", 20.6f, 0.7f, Piece.DownArrowKeyDown));
    }

    Sprite Key(string picture, float x, float y, Action command)
    {
        var key = new Sprite(picture, KeySize, KeySize) { Place = new(x, y, 0), Area = new(KeySize, KeySize) };
        key.Pressed = () => key.Size = 0.92f;
        key.Released = () =>
        {
            key.Size = 1;
            if (Piece.UpdateEnable) command();
        };
        return key;
    }
}
