/*
 * AddText and AddPicture stack parts downwards, and contentHeight remembers where the next one
 * goes. Wheel, keys and dragging all end in Scroll, which moves only scrollTarget. UpdateScroll
 * lets scrollPosition glide after it each frame and shifts the content behind a mask. It counts in
 * real time and frames, which is why it goes on during a pause.
 */
namespace VellowMere;

/// <summary>A sheet of paper that scrolls by dragging, mouse wheel or arrow keys, also during a pause.</summary>
public class PaperScroll : Node
{
    const float Margin = 1.85f, KeyScrollDistance = 4, WheelScrollDistance = 1.5f;
    const float PictureScale = 2;

    readonly float width, top, viewHeight, centreY;
    readonly Node content = new();
    float contentHeight, scrollPosition, scrollTarget;
    float? pointerLast;

    /// <summary>The text is visible between `top` and `bottom`, two heights relative to this node.</summary>
    public PaperScroll(float width, float top, float bottom)
    {
        (this.width, this.top) = (width, top);
        viewHeight = top - bottom;
        centreY = (top + bottom) / 2;
        // Width and height are halved and then scaled by 2: the sheet keeps its full size, while
        // its nine-slice border is drawn twice as large.
        Add(new Sprite("paper-sheet", width / PictureScale, (viewHeight + 1.6f) / PictureScale)
        {
            Y = centreY,
            NineSliceBorder = 48,
            UniformScale = PictureScale,
        });
        Add(new Mask(width, viewHeight) { Y = centreY, Children = { content } });
        Add(CreateRoll(top + 0.75f));
        Add(CreateRoll(bottom - 0.75f));
        HitArea = new(width, viewHeight, 0, centreY);
        Pressed = () => pointerLast = World.Input.PointerPosition.Y;
        Scrolled = notches => Scroll(-WheelScrollDistance * notches);
    }

    Sprite CreateRoll(float y) =>
        new("paper-roll", (width + 1.6f) / PictureScale, 1.5f / PictureScale) { Y = y, NineSliceBorder = 64, UniformScale = PictureScale };

    /// <summary>Speed of automatic scrolling in units per second, from 3 s on until the player scrolls.</summary>
    public float AutoScrollSpeed { get; set; }

    /// <summary>
    /// Content 20 high in a view of 12 can scroll by 8; content that fits cannot scroll.
    /// </summary>
    float MaxScroll => MathF.Max(0, contentHeight - viewHeight);

    public void AddText(string text, float fontSize, Colour colour)
    {
        var label = new Label(text, fontSize)
        {
            Align = Align.Left,
            TextColour = colour,
            PivotY = 1,
            WrapWidth = width - 2 * Margin,
            Position = new(Margin - width / 2, top - contentHeight),
        };
        content.Add(label);
        // An empty text makes a blank line as high as its font size.
        contentHeight += text == "" ? fontSize : label.TextSize.Y;
    }

    public void AddPicture(Sprite picture)
    {
        picture.Position = new(0, top - contentHeight - picture.Height / 2);
        content.Add(picture);
        contentHeight += picture.Height;
    }

    /// <summary>Scrolls if the key is the up or down arrow, and returns whether it is.</summary>
    public bool TryHandleKey(Key key)
    {
        if (key is not (Key.Up or Key.Down)) return false;
        Scroll(key == Key.Down ? KeyScrollDistance : -KeyScrollDistance);
        return true;
    }

    void Scroll(float distance)
    {
        // Any scrolling by the player ends the automatic one, until AutoScrollSpeed is set again.
        AutoScrollSpeed = 0;
        scrollTarget = Math.Clamp(scrollTarget + distance, 0, MaxScroll);
    }

    protected override void OnCreated() => Start(UpdateScroll());

    Steps UpdateScroll()
    {
        var begin = World.RealTime + 3;
        for (var time = World.RealTime; ; time = World.RealTime)
        {
            yield return Frame;
            var passed = (float)(World.RealTime - time);
            if (!World.Input.IsPointerDown) pointerLast = null;
            // Only a press inside HitArea sets pointerLast, so a drag begun elsewhere does
            // nothing. Without the test for 0, a finger held still would call Scroll and stop the
            // automatic scrolling.
            if (pointerLast is { } from && World.Input.PointerPosition.Y - from is var distance && distance != 0)
            {
                Scroll(distance);
                pointerLast = World.Input.PointerPosition.Y;
            }
            if (World.RealTime > begin) scrollTarget = MathF.Min(MaxScroll, scrollTarget + AutoScrollSpeed * passed);
            // Closes a share of the gap that depends on the time passed, not on the frame rate:
            // about 18 % in 1/60 s, 70 % in 0.1 s.
            scrollPosition += (scrollTarget - scrollPosition) * (1 - MathF.Exp(-12 * passed));
            // The mask around the content sits at centreY. Taking that off lets the parts use
            // heights relative to this node, as top does.
            content.Y = scrollPosition - centreY;
            foreach (var part in content.Children) part.IsHidden = part.Y + scrollPosition < top - viewHeight;
        }
    }
}
