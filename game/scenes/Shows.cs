/*
 * Maps each name to an action that replaces or fills the current world with one thing to look at.
 * Most of the table is written out in All; the static constructor adds an attack for each portrait
 * skill except Skip. A caller picks an action by its key, passes it the options, and asks Moments
 * at which times to look. Battle and Relics first write the game state that their scenes then
 * read.
 */
namespace VellowMere;

/// What `./look NAME` was asked for; a show uses what it needs.
public sealed record ShowOptions(PortraitId Portrait = PortraitId.Chris, int Level = 1);

/// What `./look` can draw, by name. Add a line for whatever you want to see: it builds that in an empty world.
public static class Shows
{
    /// <summary>
    /// Keys are in lower case and kept sorted. An action that takes `_` ignores portrait and level.
    /// </summary>
    public static readonly SortedDictionary<string, Action<ShowOptions>> All = new()
    {
        ["won"] = o => AttackShow.LoadEnd(o, won: true),
        ["lost"] = o => AttackShow.LoadEnd(o, won: false),
        ["battle"] = Battle,
        ["boxes"] = _ => World.Current.Load(BoxSheet.Build()),
        ["cells"] = o =>
        {
            // The battle has to be loaded first, since the debug screen needs the grid that is
            // found in it.
            Battle(o);
            World.Current.Add(new DebugScreen(World.Current.Find<Grid>()!));
        },
        ["chain"] = AttackShow.LoadChain,
        ["effects"] = _ => World.Current.Load(EffectSheet.Build()),
        ["interlude"] = _ => World.Current.Add(new Interlude()).Play(),
        ["letters"] = _ => World.Current.Load(Letters()),
        ["stun"] = AttackShow.LoadStun,
        ["start"] = _ => GameManager.Boot(new()),
        ["relics"] = o => World.Current.Load(Relics(o.Level)),
        ["talk"] = _ => World.Current.Load(TalkSheet.Build()),
    };

    /// <summary>
    /// Runs after the initialiser of All, so the table exists by now. Each turn of the loop has its
    /// own `skill`, which its action keeps. ForceDrop, for example, becomes "attack forcedrop".
    /// </summary>
    static Shows()
    {
        foreach (var skill in Enum.GetValues<PortraitSkill>().Except([PortraitSkill.Skip]))
            All[$"attack {skill}".ToLowerInvariant()] = o => AttackShow.Load(o, skill);
    }

    /// When to look, if nobody says so.
    public static string Moments(string name) => name.StartsWith("attack") ? AttackShow.Moments : "0";

    static void Battle(ShowOptions o)
    {
        // Set before loading, with the same level for all three portraits.
        GameManager.Current.ProSv.PortNameLvl = [o.Level, o.Level, o.Level];
        BattleScene.Load(o.Portrait, o.Level);
    }

    /// Every face, size and colour of letters beside each other.
    static Node Letters() => new()
    {
        Children =
        {
            new Sprite("", 29, 17) { Place = new(7.5f, 6.5f, 1), Tint = Colour.Hex("#0c1512") },
            new Label("Vellow Mere 1234567890", 1.6f) { Place = new(7.5f, 13, 0), Font = Font.Title, Ink = Colour.Hex("#f0d48a"), Outline = 0.09f },
            new Label("I had a name, and it was taken from me. Office, fjord, waffle: 10 of 17.") { Place = new(7.5f, 11, 0) },
            new Label("Ich hatte einen Namen. Er wurde mir geraubt, süß und grässlich: 10 von 17.") { Place = new(7.5f, 10, 0) },
            new Label("나에게는 이름이 있었다. 그 이름을 빼앗겼다: 17개 중 10개.") { Place = new(7.5f, 9, 0) },
            new Label("<color=red>Red</color>, <b>strong</b>, <size=150>large</size> and <color=#7fb4c6>cold</color>; 3 < 5") { Place = new(7.5f, 7.5f, 0), Outline = 0.08f },
            new Label("A long line is broken where the balloon ends, and every line of it begins at the left, as one would write a letter.", 0.6f) { Place = new(-5, 6, 0), Align = Align.Left, Below = 1, WrapWidth = 10 },
            new Label("나는 오래전부터 너를 기다리고 있었다. 이제 네 이름을 걸고 겨루자.", 0.6f) { Place = new(20, 6, 0), Align = Align.Right, Below = 1, WrapWidth = 8 },
            new Label("gM", 0.05f) { Place = new(7.5f, 1.5f, 0), Size = 100, Tint = Colour.Hex("#5a8fd0") },
        },
    };

    /// <summary>
    /// Shows a box for each kind of relic, five to a row, and one more for the relic chosen for the
    /// next puzzle.
    /// </summary>
    static Node Relics(int level)
    {
        var game = GameManager.Current;
        // The middle numbers are the crack stages that RelicBox looks up by slot, so this must
        // stand before the boxes are made.
        game.RelSv.Inven = [[0, 1, 0], [0, 2, 0], [0, 3, 0]];
        var show = new Node { Children = { new Sprite("", 29, 17) { Place = new(7.5f, 6.5f, 1), Tint = Colour.Hex("#0c1512") } } };
        // The last argument runs through -1, 0, 1, 2: no slot, which is drawn whole and tagged as
        // new, then the three slots with cracks 1 to 3. Relic 6 gets slot 1, thus crack 2, at x =
        // 2, y = 3.5.
        for (var i = 0; i < GameManager.RelicKinds; i++)
            show.Add(new RelicBox(game.InitializeSingleRelicData(i, level, i % 4 - 1), i % 4 == 0 ? Texts.New : "") { Place = new(-3 + i % 5 * 5, 9.5f - i / 5 * 6, 0) });
        // This is the place that index 9 would have in the loop, the end of the second row; a
        // tenth kind of relic would cover it.
        show.Add(new RelicBox(game.RelicForNxtPuz) { Place = new(17, 3.5f, 0) });
        return show;
    }
}
