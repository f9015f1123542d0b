using System.Text.RegularExpressions;

namespace VellowMere;

public static partial class NumberMarkup
{
    /// <summary>In the light letters of running text a 1 looks like an I, so numbers stand in strong ones.</summary>
    public static string WithBoldNumbers(this string text) => NumberRegex().Replace(text, "<b>$0</b>");

    [GeneratedRegex(@"(?<!<[^>]*)\d(?:[\d:.]*\d)?%?")]
    private static partial Regex NumberRegex();
}
