namespace VellowMere;

/// <summary>The brass under a portrait, with what is known of its name. It stays on the wall when the portrait comes forward.</summary>
public class HallNamePlate : Sprite
{
    const float PlateWidth = 4.3f, LetterFontSize = 0.5f, LineSpacing = 0.88f, TextY = 0.03f;
    /// <summary>Below the middle of the portrait.</summary>
    public const float DistanceBelowPortrait = 3.95f;

    readonly Label nameLabel = new("", LetterFontSize) { TextColour = Palette.Gold, LineHeight = LineSpacing, Y = TextY };

    /// <summary>While the last victory over the portrait is still to be shown, the letter that it has won is missing.</summary>
    public HallNamePlate(PortraitId who) : base("hall-plate", PlateWidth, PlateWidth * 160 / 576)
    {
        PortraitId = who;
        Add(nameLabel);
        KnownName = Game.GetKnownName(who, beforeLastVictory: Cracks.HasUnshownVictory(who));
    }

    public PortraitId PortraitId { get; }
    public string KnownName { get; set { field = value; nameLabel.Text = SpaceUnderscores(value); } }

    /// <summary>Letters that are still to be won are underscores, a little apart so that they can be counted.</summary>
    static string SpaceUnderscores(string name) => name.Replace("_", "_\u2009");

    public bool IsHighlighted { set => Picture = value ? "hall-plate-focus" : "hall-plate"; }

    /// <summary>One letter alone, exactly where it stands when this is the name.</summary>
    public Label AddLetter(string name, int index, Colour colour)
    {
        var lines = name.Split('\n');
        var line = name[..index].Count(c => c == '\n');
        var before = name[..index].Split('\n')[^1];
        var letter = Add(new Label($"{name[index]}", LetterFontSize) { TextColour = colour, OutlineWidth = 0.025f, DrawOrder = 2 });
        letter.Position = new(Width(before) + (Width(letter.Text) - Width(lines[line])) / 2, TextY + ((lines.Length - 1) / 2f - line) * LetterFontSize * LineSpacing, 0);
        return letter;

        static float Width(string text) => text == "" ? 0 : new Label(SpaceUnderscores(text), LetterFontSize).TextSize.X;
    }
}
