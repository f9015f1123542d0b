namespace VellowMere;

/// <summary>What a player has seen of the game: its scenes, windows and lessons, and every text.</summary>
public class Seen
{
    static readonly Type[] places = [.. typeof(SceneDirector).Assembly.GetTypes().Where(IsPlace).OrderBy(t => t.Name)];

    readonly HashSet<Type> been = [];
    readonly HashSet<string> read = [];

    static bool IsPlace(Type t) => !t.IsAbstract && (t.IsSubclassOf(typeof(StoryScene)) || t.IsSubclassOf(typeof(Window))) && !t.Name.Contains("Show") && !t.IsNested;

    /// <summary>True where a run is over.</summary>
    public bool Look(World world)
    {
        var over = false;
        foreach (var scene in world.Scenes) Look(scene, ref over);
        return over;
    }

    void Look(Node n, ref bool over)
    {
        if (n.IsHidden) return;
        if (n is StoryScene or Window) been.Add(n.GetType());
        if (n is Label { Text: not "" } words) read.Add(words.Text);
        over |= n is TimeIsUp or SceneEnding;
        foreach (var child in n.Children) Look(child, ref over);
    }

    public static string Here(World world) =>
        Window.Top?.GetType().Name ?? world.Find<StoryScene>()?.GetType().Name ?? (world.Find<Grid>() != null ? "a battle" : "the manor");

    public void Add(Seen other)
    {
        been.UnionWith(other.been);
        read.UnionWith(other.read);
    }

    public IEnumerable<string> PlacesMissed => places.Except(been).Select(t => t.Name);
    public static int Places => places.Length;

    /// <summary>Of all texts those of which no page was read in any language. Pages may be turned before their end, and have numbers filled in.</summary>
    public string[] TextsMissed()
    {
        static string Bare(string text) => string.Concat(Markup.StripTags(text).Where(char.IsLetter));
        var all = string.Join('\n', read.Select(Bare));
        return [.. TextTable.Entries.Where(entry => !entry.Value.Values.Any(pages => pages.Any(page =>
            Markup.StripTags(page).Split('{', '}').Select(Bare).MaxBy(part => part.Length)! is var part && all.Contains(part[..Math.Min(12, part.Length)])))).Select(entry => entry.Key)];
    }
}
