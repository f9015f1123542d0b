namespace VellowMere;

/// <summary>The colours of texts, lights and particles. The pictures use the same ones.</summary>
public static class Palette
{
    public static readonly Colour
        Ink = Colour.FromHex("#0b0807"),
        Green = Colour.FromHex("#1a352b"),
        Wood = Colour.FromHex("#20140c"),
        Bronze = Colour.FromHex("#77511f"),
        Straw = Colour.FromHex("#a8875a"),
        Gold = Colour.FromHex("#f0d48a"),
        Parchment = Colour.FromHex("#fff6dc"),
        Wine = Colour.FromHex("#830d1b"),
        Ember = Colour.FromHex("#bd1826"),
        Garnet = Colour.FromHex("#e8483a"),
        Rose = Colour.FromHex("#ffc9a6"),
        Amethyst = Colour.FromHex("#b98ff2"),
        Ash = Colour.FromHex("#5a5d5f"),
        Stone = Colour.FromHex("#b3b1a2"),
        Fire = Colour.FromHex("#ff9a30"),
        Storm = Colour.FromHex("#4f727a"),
        Frost = Colour.FromHex("#7fb4c6"),
        // For faces in a dark room.
        Moonlight = Colour.FromHex("#7fa4b0");
}
