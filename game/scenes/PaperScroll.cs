namespace VellowMere;

/// <summary>A long paper between two rolls. What does not fit is still rolled up: it is pulled out with mouse or finger, with the wheel or the arrow keys.
/// Works in the pause, too.</summary>
public class PaperScroll : Node
{
    const float Rim = 1.85f, KeyWay = 4, WheelWay = 1.5f;
    /// <summary>Its pictures are drawn for a paper half as large.</summary>
    const float Thick = 2;

    readonly float width, top, room, middle;
    readonly Node words = new();
    float length, at, goal;
    float? pointerLast;

    /// <summary>Words stand between these heights.</summary>
    public PaperScroll(float width, float top, float bottom)
    {
        (this.width, this.top, room) = (width, top, top - bottom);
        middle = (top + bottom) / 2;
        Add(new Sprite("paper-sheet", width / Thick, (room + 1.6f) / Thick) { Y = middle, NineSliceBorder = 48, UniformScale = Thick });
        Add(new Mask(width, room) { Y = middle, Children = { words } });
        Add(Roll(top + 0.75f));
        Add(Roll(bottom - 0.75f));
        HitArea = new(width, room, 0, middle);
        Pressed = () => pointerLast = World.Input.PointerPosition.Y;
        Scrolled = notches => Scroll(-WheelWay * notches);
    }

    Sprite Roll(float y) => new("paper-roll", (width + 1.6f) / Thick, 1.5f / Thick) { Y = y, NineSliceBorder = 64, UniformScale = Thick };

    /// <summary>So many units a second of itself, when the first words can have been read.</summary>
    public float Pace { get; set; }

    float Most => MathF.Max(0, length - room);

    /// <summary>Below all that is written already; from then on it is to be had by pulling.</summary>
    public void Write(string text, float letters, Colour ink)
    {
        var label = new Label(text, letters) { Align = Align.Left, TextColour = ink, PivotY = 1, WrapWidth = width - 2 * Rim, Position = new(Rim - width / 2, top - length, 0) };
        words.Add(label);
        length += text == "" ? letters : label.TextSize.Y;
    }

    public void Draw(Sprite picture)
    {
        picture.Position = new(0, top - length - picture.Height / 2, 0);
        words.Add(picture);
        length += picture.Height;
    }

    /// <summary>True if it was one of the two that pull.</summary>
    public bool Take(Key key)
    {
        if (key is not (Key.Up or Key.Down)) return false;
        Scroll(key == Key.Down ? KeyWay : -KeyWay);
        return true;
    }

    /// <summary>Who pulls wants to read at his own pace.</summary>
    void Scroll(float way)
    {
        Pace = 0;
        goal = Math.Clamp(goal + way, 0, Most);
    }

    protected override void OnCreated() => Start(Unroll());

    Steps Unroll()
    {
        var begin = World.RealTime + 3;
        for (var time = World.RealTime; ; time = World.RealTime)
        {
            yield return Frame;
            var passed = (float)(World.RealTime - time);
            if (!World.Input.IsPointerDown) pointerLast = null;
            if (pointerLast is { } from && World.Input.PointerPosition.Y - from is var way && way != 0)
            {
                Scroll(way);
                pointerLast = World.Input.PointerPosition.Y;
            }
            if (World.RealTime > begin) goal = MathF.Min(Most, goal + Pace * passed);
            at += (goal - at) * (1 - MathF.Exp(-12 * passed));
            words.Y = at - middle;
            foreach (var part in words.Children) part.IsHidden = part.Y + at < top - room;
        }
    }
}
