using System.Text.RegularExpressions;

namespace VellowMere;

/// <summary>What the game needs from the machine. The defaults are for tests, and save nothing.</summary>
public sealed record Device
{
    static readonly DateTime testStartTime = new(2026, 1, 5, 20, 0, 0, DateTimeKind.Local);

    /// <summary>Folder of the saved files. Null: nothing is saved.</summary>
    public string? SaveFolder { get; init; }
    /// <summary>Whether the game goes on while files are written. <see cref="GameManager.WaitUntilSaved"/> must then be called before the process ends.</summary>
    public bool SavesInBackground { get; init; }
    public Func<DateTime> GetSystemTime { get; init; } = () => testStartTime.AddSeconds(World.Current.RealTime);
    /// <summary>Language of the system in two letters, such as "ko".</summary>
    public string LanguageCode { get; init; } = "en";
    public Action Quit { get; init; } = () => { };
    public Action<string> OpenWebPage { get; init; } = _ => { };
    public Action<string> CopyToClipboard { get; init; } = _ => { };
}

/// <summary>Settings that players edit in settings.json.</summary>
public sealed partial class Settings : ISaveRecord
{
    /// <summary>Network time server. Empty: the system clock is used.</summary>
    public string TimeServer { get; set; } = "pool.ntp.org";
    /// <summary>Folder of the cloud save. Empty: a folder beside the other saved files.</summary>
    public string CloudFolder { get; set; } = "";
    public string SupportPage { get; set; } = "";
    public string RatingPage { get; set; } = "";

    public bool IsValid() => IsWebAddress(SupportPage) && IsWebAddress(RatingPage);

    /// <summary>Whether this is a web address, or empty. Others could start programs.</summary>
    static bool IsWebAddress(string url) => url == "" || Uri.TryCreate(url, UriKind.Absolute, out var page) && page.Scheme is "http" or "https";

    /// <summary>Doubles single backslashes in paths, such as "C:\Users\me".</summary>
    public static string RepairJson(string text) => QuotedValueRegex().Replace(text, line =>
        LoneBackslashRegex().IsMatch(line.Value) ? line.Value.Replace(@"\", @"\\") : line.Value);

    [GeneratedRegex("""(?<=^\s*\{?\s*"\w+"\s*:\s*").*(?="\s*[,}]?\s*$)""", RegexOptions.Multiline)]
    private static partial Regex QuotedValueRegex();
    [GeneratedRegex("""(?<!\\)(\\\\)*\\(?!["\\]|u[0-9a-fA-F]{4})""")]
    private static partial Regex LoneBackslashRegex();
}
