using System.Reflection;

namespace VellowMere;

/// <summary>The table in assets/texts/moods.tsv: the facial expression for each page of speech.</summary>
public static class Moods
{
    static readonly Dictionary<(bool IsHero, string Page), Mood> moodByText = Load();

    /// <summary>Returns the speaker's facial expression for a page of speech. Neutral if the table has none.</summary>
    public static Mood GetMood(string text, bool isHero) => moodByText.GetValueOrDefault((isHero, text));

    /// <summary>Reads the table. A mood applies from `Page` (1 is the first) on, until another line changes it.</summary>
    public static IEnumerable<(string Text, int Page, string Speaker, Mood Mood)> ReadTable()
    {
        using var file = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream("moods")!);
        file.ReadLine();
        while (file.ReadLine() is { } line)
        {
            var cells = line.Split('\t');
            yield return (cells[0], cells[1] == "" ? 1 : int.Parse(cells[1]), cells[2], Enum.Parse<Mood>(cells[3], ignoreCase: true));
        }
    }

    static Dictionary<(bool, string), Mood> Load()
    {
        var table = new Dictionary<(bool, string), Mood>();
        foreach (var (text, from, speaker, mood) in ReadTable())
            foreach (var pages in TextTable.Entries[text].Values)
                foreach (var page in pages.Skip(from - 1)) table[(speaker == "man", page)] = mood;
        return table;
    }
}
