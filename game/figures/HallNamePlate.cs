namespace VellowMere;

/// <summary>The name plate below a portrait in the hall.</summary>
public class HallNamePlate : Sprite
{
    const float PlateWidth = 4.3f, LetterFontSize = 0.5f, LineSpacing = 0.88f, TextY = 0.03f;
    /// <summary>Distance in units from the middle of a portrait to the middle of its plate.</summary>
    public const float DistanceBelowPortrait = 3.95f;

    readonly Label nameLabel = new("", LetterFontSize) { TextColour = Palette.Gold, LineHeight = LineSpacing, Y = TextY };

    /// <summary>Shows the known letters of the name. A newly won one is left to <see cref="VictoryReveal"/>.</summary>
    public HallNamePlate(PortraitId portraitId) : base("hall-plate", PlateWidth, PlateWidth * 160 / 576)
    {
        PortraitId = portraitId;
        Add(nameLabel);
        KnownName = Game.GetKnownName(portraitId, beforeLastVictory: Cracks.HasUnshownVictory(portraitId));
    }

    public PortraitId PortraitId { get; }
    /// <summary>The name, with underscores for unknown letters.</summary>
    public string KnownName { get; set { field = value; nameLabel.Text = SpaceUnderscores(value); } }

    static string SpaceUnderscores(string name) => name.Replace("_", "_\u2009");

    public bool IsHighlighted { set => Picture = value ? "hall-plate-focus" : "hall-plate"; }

    /// <summary>Adds a label with the letter at `index` of a name, in the letter's place on the plate.</summary>
    public Label AddLetter(string name, int index, Colour colour)
    {
        var lines = name.Split('\n');
        var line = name[..index].Count(c => c == '\n');
        var before = name[..index].Split('\n')[^1];
        var letter = Add(new Label($"{name[index]}", LetterFontSize) { TextColour = colour, OutlineWidth = 0.025f, DrawOrder = 2 });
        var x = Width(before) + (Width(letter.Text) - Width(lines[line])) / 2;
        var y = TextY + ((lines.Length - 1) / 2f - line) * LetterFontSize * LineSpacing;
        letter.Position = new(x, y);
        return letter;

        static float Width(string text) => text == "" ? 0 : new Label(SpaceUnderscores(text), LetterFontSize).TextSize.X;
    }
}
