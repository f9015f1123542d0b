namespace VellowMere;

/// <summary>A portrait's name and the order in which its letters are revealed.</summary>
public sealed record PortraitNameData(string FullName, int[] RevealOrder)
{
    /// <summary>Returns the name with underscores for unknown letters.</summary>
    public string RevealLetters(int knownLetterCount)
    {
        var won = RevealOrder.Take(knownLetterCount).ToHashSet();
        var letter = 0;
        return string.Concat(FullName.Select(c => char.IsLetter(c) && !won.Contains(letter++) ? '_' : c));
    }
}

/// <summary>This part reveals the portraits' names, letter by letter.</summary>
public partial class GameManager
{
    public static readonly PortraitNameData[] PortNameData =
    [
        new("Christina\nHalvane", [0, 4, 7, 9, 14, 2, 8, 10, 13, 3, 6, 1, 5, 11, 12, 15]),
        new("Dazadeze F.\nDorrik", [0, 13, 5, 2, 11, 14, 12, 3, 4, 10, 6, 1, 7, 9, 8]),
        new("Ridezi\nWexbridge", [0, 10, 9, 5, 8, 13, 6, 1, 7, 14, 12, 3, 2, 4, 11]),
    ];

    public static int CountKnownLetters(PortraitId portraitId, int level) =>
        portraitId != PortraitId.Chris ? level / 2
        : level == 1 ? 1 : (level - 3) / 2 + 1;

    /// <summary>Returns a portrait's name with underscores for unknown letters.</summary>
    public string GetKnownName(PortraitId portraitId, bool beforeLastVictory = false) =>
        GetKnownNameAt(portraitId, GetLevel(portraitId) - (beforeLastVictory ? 1 : 0));

    static string GetKnownNameAt(PortraitId portraitId, int level) =>
        PortNameData[(int)portraitId].RevealLetters(CountKnownLetters(portraitId, level));

    /// <summary>Returns all names at these levels, with underscores for unknown letters.</summary>
    public static List<string> RevealPortraitNames(List<int> levels) => [.. levels.Select((level, port) => GetKnownNameAt((PortraitId)port, level))];
}
