using System.Reflection;

namespace VellowMere;

/// <summary>All texts of the game, read from assets/texts/. Their format is described there.</summary>
public static class TextTable
{
    /// <summary>Pages of each text, by ID and language.</summary>
    public static readonly IReadOnlyDictionary<string, Dictionary<string, string[]>> Entries = Load();

    /// <summary>Returns a copy of a text's pages: "error" if they are not translated, or empty in Japanese.</summary>
    public static string[] GetPages(string id, string language)
    {
        if (Entries[id].TryGetValue(language, out var pages)) return [.. pages];
        return [language == Texts.Japanese ? "" : "error"];
    }

    static Dictionary<string, Dictionary<string, string[]>> Load()
    {
        var entries = new Dictionary<string, Dictionary<string, string[]>>();
        var game = Assembly.GetExecutingAssembly();
        foreach (var name in game.GetManifestResourceNames().Where(name => name.StartsWith("texts/")))
        {
            using var file = new StreamReader(game.GetManifestResourceStream(name)!);
            ReadFile(file, name, entries);
        }
        return entries;
    }

    static void ReadFile(TextReader reader, string fileName, Dictionary<string, Dictionary<string, string[]>> entries)
    {
        Dictionary<string, string[]>? entry = null;
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || line[0] == '#')
                continue;
            if (line[0] == '[' && line[^1] == ']')
                entries.Add(line[1..^1], entry = []);
            else if (entry != null && line.Length > 5 && line[3..5] == " \"" && line[^1] == '"')
                entry[line[..3]] = [.. entry.GetValueOrDefault(line[..3], []), line[5..^1].Replace("\\n", "\n")];
            else
                throw new FormatException($"{fileName}: cannot read \"{line}\"");
        }
    }
}
