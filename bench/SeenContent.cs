namespace VellowMere;

/// <summary>Scenes, windows and texts that simulated players have seen.</summary>
public class SeenContent
{
    static readonly Type[] allScreens = [.. typeof(SceneDirector).Assembly.GetTypes().Where(IsScreen).OrderBy(t => t.Name)];

    readonly HashSet<Type> seenScreens = [];
    readonly HashSet<string> seenTexts = [];

    static bool IsScreen(Type type) =>
        (type.IsSubclassOf(typeof(StoryScene)) || type.IsSubclassOf(typeof(Window))) && !type.IsAbstract && !type.IsNested;

    /// <summary>Adds everything that is visible. Returns whether the run has ended.</summary>
    public bool AddVisible(World world)
    {
        var over = false;
        foreach (var scene in world.Scenes) AddVisible(scene, ref over);
        return over;
    }

    void AddVisible(Node n, ref bool over)
    {
        if (n.IsHidden) return;
        if (n is StoryScene or Window) seenScreens.Add(n.GetType());
        if (n is Label { Text: not "" } words) seenTexts.Add(words.Text);
        over |= n is TimeIsUpScene or SceneEnding;
        foreach (var child in n.Children) AddVisible(child, ref over);
    }

    /// <summary>Returns the name of the front window, or of the scene.</summary>
    public static string GetScreenName(World world) =>
        Window.Top?.GetType().Name ?? world.Find<StoryScene>()?.GetType().Name ?? (world.Find<Grid>() != null ? "a battle" : "the manor");

    public void Add(SeenContent other)
    {
        seenScreens.UnionWith(other.seenScreens);
        seenTexts.UnionWith(other.seenTexts);
    }

    public IEnumerable<string> UnseenScreens => allScreens.Except(seenScreens).Select(t => t.Name);
    public static int TotalScreenCount => allScreens.Length;

    /// <summary>Returns the keys of the texts that nobody has seen in any language. Seeing the beginning of a page is enough.</summary>
    public string[] FindUnseenTexts()
    {
        static string Bare(string text) => string.Concat(Markup.StripTags(text).Where(char.IsLetter));
        var all = string.Join('\n', seenTexts.Select(Bare));
        return [.. TextTable.Entries.Where(entry => !entry.Value.Values.Any(pages => pages.Any(IsSeen))).Select(entry => entry.Key)];

        bool IsSeen(string page)
        {
            var part = Markup.StripTags(page).Split('{', '}').Select(Bare).MaxBy(part => part.Length)!;
            return all.Contains(part[..Math.Min(12, part.Length)]);
        }
    }
}
