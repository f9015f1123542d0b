namespace VellowMere;

/// <summary>What a player has seen of the game: its scenes, windows and lessons, and every text.</summary>
public class SeenContent
{
    static readonly Type[] allPlaces = [.. typeof(SceneDirector).Assembly.GetTypes().Where(IsPlace).OrderBy(t => t.Name)];

    readonly HashSet<Type> seenPlaces = [];
    readonly HashSet<string> seenTexts = [];

    static bool IsPlace(Type type) => !type.IsAbstract && (type.IsSubclassOf(typeof(StoryScene)) || type.IsSubclassOf(typeof(Window))) && !type.Name.Contains("Show") && !type.IsNested;

    /// <summary>True where a run is over.</summary>
    public bool AddVisible(World world)
    {
        var over = false;
        foreach (var scene in world.Scenes) AddVisible(scene, ref over);
        return over;
    }

    void AddVisible(Node n, ref bool over)
    {
        if (n.IsHidden) return;
        if (n is StoryScene or Window) seenPlaces.Add(n.GetType());
        if (n is Label { Text: not "" } words) seenTexts.Add(words.Text);
        over |= n is TimeIsUpScene or SceneEnding;
        foreach (var child in n.Children) AddVisible(child, ref over);
    }

    public static string GetPlaceName(World world) =>
        Window.Top?.GetType().Name ?? world.Find<StoryScene>()?.GetType().Name ?? (world.Find<Grid>() != null ? "a battle" : "the manor");

    public void Add(SeenContent other)
    {
        seenPlaces.UnionWith(other.seenPlaces);
        seenTexts.UnionWith(other.seenTexts);
    }

    public IEnumerable<string> MissedPlaces => allPlaces.Except(seenPlaces).Select(t => t.Name);
    public static int PlaceCount => allPlaces.Length;

    /// <summary>Of all texts those of which no page was read in any language. Pages may be turned before their end, and have numbers filled in.</summary>
    public string[] FindMissedTexts()
    {
        static string Bare(string text) => string.Concat(Markup.StripTags(text).Where(char.IsLetter));
        var all = string.Join('\n', seenTexts.Select(Bare));
        return [.. TextTable.Entries.Where(entry => !entry.Value.Values.Any(pages => pages.Any(page =>
            Markup.StripTags(page).Split('{', '}').Select(Bare).MaxBy(part => part.Length)! is var part && all.Contains(part[..Math.Min(12, part.Length)])))).Select(entry => entry.Key)];
    }
}
