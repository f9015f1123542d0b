namespace VellowMere;

/// <summary>The colours of the house, for words, light and particles. The pictures are painted with the same.</summary>
public static class Palette
{
    public static readonly Colour
        Ink = Colour.Hex("#0b0807"),
        Green = Colour.Hex("#1a352b"),
        Wood = Colour.Hex("#20140c"),
        Bronze = Colour.Hex("#77511f"),
        Straw = Colour.Hex("#a8875a"),
        Gold = Colour.Hex("#f0d48a"),
        Parchment = Colour.Hex("#fff6dc"),
        Wine = Colour.Hex("#830d1b"),
        Ember = Colour.Hex("#bd1826"),
        Garnet = Colour.Hex("#e8483a"),
        Rose = Colour.Hex("#ffc9a6"),
        Amethyst = Colour.Hex("#b98ff2"),
        Ash = Colour.Hex("#5a5d5f"),
        Stone = Colour.Hex("#b3b1a2"),
        Fire = Colour.Hex("#ff9a30"),
        Storm = Colour.Hex("#4f727a"),
        Frost = Colour.Hex("#7fb4c6"),
        // On a face in a dark room.
        Moonlight = Colour.Hex("#7fa4b0");
}
