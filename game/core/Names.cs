namespace VellowMere;

/// <summary>A portrait's name and the order in which its letters are won back.</summary>
public sealed record PortraitNameData(string FullName, int[] RevealOrder)
{
    /// <summary>The name with its first letters in that order, the others as underscores.</summary>
    public string RevealLetters(int letterCount)
    {
        var won = RevealOrder.Take(letterCount).ToHashSet();
        var letter = 0;
        return string.Concat(FullName.Select(c => char.IsLetter(c) && !won.Contains(letter++) ? '_' : c));
    }
}

public partial class GameManager
{
    public static readonly PortraitNameData[] PortNameData =
    [
        new("Christina\nHalvane", [0, 4, 7, 9, 14, 2, 8, 10, 13, 3, 6, 1, 5, 11, 12, 15]),
        new("Dazadeze F.\nDorrik", [0, 13, 5, 2, 11, 14, 12, 3, 4, 10, 6, 1, 7, 9, 8]),
        new("Ridezi\nWexbridge", [0, 10, 9, 5, 8, 13, 6, 1, 7, 14, 12, 3, 2, 4, 11]),
    ];

    /// <summary>How many letters of its name a portrait has lost at a level.</summary>
    public static int CountLettersWon(PortraitId portraitId, int level) =>
        portraitId != PortraitId.Chris ? level / 2
        : level == 1 ? 1 : (level - 3) / 2 + 1;

    /// <summary>What is known of a name, or was before the last victory over its portrait.</summary>
    public string GetKnownName(PortraitId portraitId, bool beforeLastVictory = false) =>
        GetKnownNameAt(portraitId, GetLevel(portraitId) - (beforeLastVictory ? 1 : 0));

    static string GetKnownNameAt(PortraitId portraitId, int level) => PortNameData[(int)portraitId].RevealLetters(CountLettersWon(portraitId, level));

    public static List<string> RevealPortraitNames(List<int> levels) => [.. levels.Select((level, port) => GetKnownNameAt((PortraitId)port, level))];
}
