namespace VellowMere;

/// <summary>What `./look NAME` was asked for; a show uses what it needs.</summary>
public sealed record ShowOptions(PortraitId Portrait = PortraitId.Chris, int Level = 1);

/// <summary>What `./look` can draw, by name. Add a line for whatever you want to see: it builds that in an empty world.</summary>
public static class Shows
{
    public static readonly SortedDictionary<string, Action<ShowOptions>> All = new()
    {
        // battles; each attack has a show of its own, and so has what happens again and again
        ["battle"] = o => BattleShows.LoadBattle(o.Portrait, o.Level),
        ["cells"] = o => World.Current.Add(new DebugScreen(BattleShows.LoadBattle(o.Portrait, o.Level).Find<Grid>()!)),
        ["chain"] = BattleShows.LoadChain,
        ["lost"] = o => BattleShows.LoadEnd(o, won: false),
        ["stun"] = BattleShows.LoadStun,
        ["won"] = o => BattleShows.LoadEnd(o, won: true),

        // what lies between them
        ["afterwards"] = HallShows.Afterwards,
        ["bonus"] = CorridorShows.LoadBonus,
        ["corridor"] = CorridorShows.Load,
        ["corridor lost"] = CorridorShows.LoadLost,
        ["day"] = CorridorShows.LoadDay,
        ["hall"] = _ => World.Current.LoadScene(new HallWall { Position = Viewport.Centre }),
        ["hour"] = CorridorShows.LoadHour,
        ["last hour"] = CorridorShows.LoadLastHour,
        ["speech hall"] = SpeechShow.Hall,
        ["speech man"] = SpeechShow.Man,
        ["speech portrait"] = SpeechShow.Portrait,
        ["speech talk"] = SpeechShow.Talk,
        ["speech thought"] = SpeechShow.Thought,
        ["speech waking"] = SpeechShow.Waking,
        ["start"] = _ => Game.Boot(),

        // windows
        ["bag broken"] = o => FeatureShows.Bag(RelicWindowMode.Damage, o, cracks: 3),
        ["bag damaged"] = o => FeatureShows.Bag(RelicWindowMode.Damage, o),
        ["bag found"] = o => FeatureShows.Bag(RelicWindowMode.Found, o),
        ["bag full"] = FeatureShows.FullBag,
        ["bag portrait"] = o => FeatureShows.Bag(RelicWindowMode.Portrait, o),
        ["bag select"] = o => FeatureShows.Bag(RelicWindowMode.Select, o, relics: 3),
        ["bag upgrade"] = FeatureShows.Bag,
        ["consent"] = _ => MenuShows.Consent(),
        ["interlude"] = _ => World.Current.Add(new MagicLantern(Texts.TheStageWillNotCount)).Play(),
        ["meditation"] = FeatureShows.Meditation,
        ["menu"] = _ => MenuShows.Corridor(),
        ["menu battle"] = MenuShows.Battle,
        ["menu credits"] = _ => World.Current.Add(new MenuCredits()),
        ["shop"] = o => FeatureShows.Shop(o, waited: 3600),
        ["shop waiting"] = o => FeatureShows.Shop(o, waited: 20),
        ["stones"] = FeatureShows.Stones,
        ["stones award"] = FeatureShows.Award,

        // much of one kind, side by side
        ["boxes"] = _ => BoxSheet.Load(),
        ["effects"] = _ => World.Current.LoadScene(EffectSheet.Build()),
        ["faces"] = _ => World.Current.LoadScene(FaceSheet.Build()),
        ["letters"] = _ => World.Current.LoadScene(LetterSheet.Build()),
        ["relics"] = o => World.Current.LoadScene(RelicSheet.Build(o.Level)),
        ["talk"] = _ => World.Current.LoadScene(TalkSheet.Build()),
    };

    /// <summary>When to look, if nobody says so; at all others after eight seconds.</summary>
    static readonly Dictionary<string, string> moments = new()
    {
        ["afterwards"] = "2,3,5,8", ["bag broken"] = "1,1.5,1.7,3", ["effects"] = EffectSheet.Moments, ["interlude"] = "2", ["lost"] = "8,10,12,14", ["won"] = "8,10,12,14",
    };

    public static string Moments(string name) => moments.GetValueOrDefault(name, "8");

    /// <summary>These look at the middle of a run, if nobody says so: the first battles and halls are lessons, and hardly furnished.</summary>
    static readonly HashSet<string> late = ["afterwards", "battle", "cells", "corridor", "corridor lost", "lost", "scene talk", "won"];

    public static ShowOptions Usual(string name) => new(Level: late.Contains(name) ? 12 : 1);

    static Shows()
    {
        foreach (var (name, show, when) in BattleMoments.All) Add($"battle {name}", show, when);
        foreach (var (name, show, when) in StoryShows.All) Add($"scene {name}", show, when);
        foreach (var (name, show) in TipShows.All) Add($"tip {name}", show, "8");
        foreach (var skill in Enum.GetValues<PortraitSkill>().Except([PortraitSkill.Skip]))
            Add($"attack {skill}".ToLowerInvariant(), o => BattleShows.Load(o, skill), BattleShows.Moments);
    }

    static void Add(string name, Action<ShowOptions> show, string when) => (All[name], moments[name]) = (show, when);

    /// <summary>A plain ground for things that are to be seen side by side.</summary>
    public static Node Sheet() => new() { Children = { new Sprite("", 30, 17) { Position = Viewport.Centre with { Z = 1 }, Tint = Palette.Green } } };

    /// <summary>In the records: the last stretch, against this one.</summary>
    public static void AllFall(PortraitId last)
    {
        foreach (var who in Enum.GetValues<PortraitId>().OrderBy(who => who == last)) Demise.Count(who);
    }
}
