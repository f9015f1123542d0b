using System.Reflection;

namespace VellowMere;

/// <summary>Who says what with which face: assets/texts/moods.tsv. A page without its own line keeps the mood of the one before.</summary>
public static class Moods
{
    static readonly Dictionary<(bool OfMan, string Page), Mood> moodByText = Load();

    /// <summary>The face for a page, found by its words, so whoever says it need not know; neutral where none is set.</summary>
    public static Mood GetMood(string text, bool isHero) => moodByText.GetValueOrDefault((isHero, text));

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
