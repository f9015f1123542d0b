using System.Globalization;
using System.Text.RegularExpressions;

namespace VellowMere;

public static partial class NumberMarkup
{
    /// <summary>Adds bold tags to numbers, because a thin 1 looks like an I.</summary>
    public static string WithBoldNumbers(this string text) => NumberRegex().Replace(text, "<b>$0</b>");

    /// <summary>Writes a number with the decimal sign of the current language.</summary>
    public static string ToLocalString(this float number, string format)
    {
        var text = number.ToString(format, CultureInfo.InvariantCulture);
        return Texts.Language == Texts.German ? text.Replace('.', ',') : text;
    }

    [GeneratedRegex(@"(?<!<[^>]*)\d(?:[\d:.,]*\d)?(?:\u00A0?%)?")]
    private static partial Regex NumberRegex();
}
