namespace VellowMere;

/// <summary>The brass under a portrait, with what is known of its name. It stays on the wall when the portrait comes forward.</summary>
public class HallPlate : Sprite
{
    const float PlateWidth = 4.3f, LetterSize = 0.5f, LinePitch = 0.88f, TextY = 0.03f;
    /// <summary>Below the middle of the portrait.</summary>
    public const float Below = 3.95f;

    readonly Label letters = new("", LetterSize) { TextColour = Palette.Gold, LineHeight = LinePitch, Y = TextY };

    /// <summary>While the last victory over the portrait is still to be shown, the letter that it has won is missing.</summary>
    public HallPlate(PortraitId who) : base("hall-plate", PlateWidth, PlateWidth * 160 / 576)
    {
        Who = who;
        Add(letters);
        Known = Game.NameOf(who, before: Cracks.IsNew(who));
    }

    public PortraitId Who { get; }
    public string Known { get; set { field = value; letters.Text = Spaced(value); } }

    /// <summary>Letters that are still to be won are underscores, a little apart so that they can be counted.</summary>
    static string Spaced(string name) => name.Replace("_", "_\u2009");

    public bool Chosen { set => Picture = value ? "hall-plate-focus" : "hall-plate"; }

    /// <summary>One letter alone, exactly where it stands when this is the name.</summary>
    public Label AddLetter(string name, int position, Colour ink)
    {
        var lines = name.Split('\n');
        var line = name[..position].Count(c => c == '\n');
        var before = name[..position].Split('\n')[^1];
        var letter = Add(new Label($"{name[position]}", LetterSize) { TextColour = ink, OutlineWidth = 0.025f, DrawOrder = 2 });
        letter.Position = new(Width(before) + (Width(letter.Text) - Width(lines[line])) / 2, TextY + ((lines.Length - 1) / 2f - line) * LetterSize * LinePitch, 0);
        return letter;

        static float Width(string text) => text == "" ? 0 : new Label(Spaced(text), LetterSize).TextSize.X;
    }
}
