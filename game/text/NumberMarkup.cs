using System.Text.RegularExpressions;

namespace VellowMere;

public static partial class NumberMarkup
{
    /// <summary>Adds bold tags to numbers, because a thin 1 looks like an I.</summary>
    public static string WithBoldNumbers(this string text) => NumberRegex().Replace(text, "<b>$0</b>");

    [GeneratedRegex(@"(?<!<[^>]*)\d(?:[\d:.]*\d)?%?")]
    private static partial Regex NumberRegex();
}
