using System.Text.RegularExpressions;

namespace VellowMere;

/// <summary>What the game asks of the machine that it runs on. As it stands, for tests: an evening that begins anew each time, and nothing kept.</summary>
public sealed record Device
{
    static readonly DateTime testStartTime = new(2026, 1, 5, 20, 0, 0, DateTimeKind.Local);

    /// <summary>The folder with the player's records; null keeps them only while the game runs.</summary>
    public string? SaveFolder { get; init; }
    public Func<DateTime> Clock { get; init; } = () => testStartTime.AddSeconds(World.Current.RealTime);
    /// <summary>Two letters, as in "ko".</summary>
    public string LanguageCode { get; init; } = "en";
    public Action Quit { get; init; } = () => { };
    public Action<string> OpenWebPage { get; init; } = _ => { };
    public Action<string> CopyText { get; init; } = _ => { };
}

/// <summary>What a player may change with a text editor: settings.json, beside the records.</summary>
public sealed partial class Settings : ISaveRecord
{
    /// <summary>Asked for the time of day. Empty: the device's own clock counts.</summary>
    public string TimeServer { get; set; } = "pool.ntp.org";
    /// <summary>Where the cloud save lies. In a folder that is synchronised, it carries progress from one machine to another. Empty: beside the records.</summary>
    public string CloudFolder { get; set; } = "";
    public string SupportPage { get; set; } = "";
    public string RatingPage { get; set; } = "";

    public bool IsValid() => IsWebAddress(SupportPage) && IsWebAddress(RatingPage);

    /// <summary>Or empty. The system would open anything else, too, and a program by running it.</summary>
    static bool IsWebAddress(string url) => url == "" || Uri.TryCreate(url, UriKind.Absolute, out var page) && page.Scheme is "http" or "https";

    /// <summary>A line whose value has a backslash that stands for nothing else means the backslashes of a path: "C:\Users\me\Dropbox".</summary>
    public static string RepairJson(string text) => QuotedValueRegex().Replace(text, line =>
        LoneBackslashRegex().IsMatch(line.Value) ? line.Value.Replace(@"\", @"\\") : line.Value);

    [GeneratedRegex("""(?<=^\s*\{?\s*"\w+"\s*:\s*").*(?="\s*[,}]?\s*$)""", RegexOptions.Multiline)]
    private static partial Regex QuotedValueRegex();
    [GeneratedRegex("""(?<!\\)(\\\\)*\\(?!["\\]|u[0-9a-fA-F]{4})""")]
    private static partial Regex LoneBackslashRegex();
}
