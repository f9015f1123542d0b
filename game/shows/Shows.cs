namespace VellowMere;

/// <summary>Options of `./look NAME`. Each scene uses the level in its own way.</summary>
public sealed record ShowOptions(PortraitId PortraitId = PortraitId.Chris, int Level = 1);

/// <summary>All scenes that `./look NAME` draws and `./play NAME` opens. Add a line for whatever you want to see.</summary>
public static class Shows
{
    public static readonly SortedDictionary<string, Action<ShowOptions>> All = new()
    {
        // battles; special attacks and single events are added below
        ["battle"] = o => BattleShows.LoadBattle(o.PortraitId, o.Level),
        ["cells"] = o => World.Current.Add(new DebugScreen(BattleShows.LoadBattle(o.PortraitId, o.Level).Find<Grid>()!)),
        ["chain"] = BattleShows.LoadChain,
        ["lost"] = o => BattleShows.LoadEnd(o, isVictory: false),
        ["stun"] = BattleShows.LoadStun,
        ["won"] = o => BattleShows.LoadEnd(o, isVictory: true),

        // between battles
        ["afterwards"] = HallShows.LoadAfterVictory,
        ["bonus"] = CorridorShows.LoadLoginBonus,
        ["corridor"] = CorridorShows.Load,
        ["corridor lost"] = CorridorShows.LoadAfterDefeat,
        ["day"] = CorridorShows.LoadDay,
        ["hall"] = _ => World.Current.LoadScene(new HallWall { Position = Viewport.Centre }),
        ["hour"] = CorridorShows.LoadAwakenedPortrait,
        ["last hour"] = CorridorShows.LoadLastHour,
        ["speech hall"] = SpeechShows.LoadHall,
        ["speech man"] = SpeechShows.LoadHeroSpeech,
        ["speech portrait"] = SpeechShows.LoadPortraitSpeech,
        ["speech talk"] = SpeechShows.LoadTalk,
        ["speech thought"] = SpeechShows.LoadThought,
        ["speech waking"] = SpeechShows.LoadWaking,
        ["start"] = _ => Game.Boot(),

        // windows
        ["bag broken"] = o => FeatureShows.LoadBag(RelicWindowMode.Damage, o, crackCount: 3),
        ["bag damaged"] = o => FeatureShows.LoadBag(RelicWindowMode.Damage, o),
        ["bag found"] = o => FeatureShows.LoadBag(RelicWindowMode.Found, o),
        ["bag full"] = FeatureShows.LoadFullBag,
        ["bag portrait"] = o => FeatureShows.LoadBag(RelicWindowMode.Portrait, o),
        ["bag select"] = o => FeatureShows.LoadBag(RelicWindowMode.Select, o, relicCount: 3),
        ["bag upgrade"] = FeatureShows.LoadBag,
        ["consent"] = _ => MenuShows.LoadConsent(),
        ["interlude"] = _ => World.Current.Add(new MagicLanternShow(Texts.TheStageWillNotCount)).Play(),
        ["meditation"] = FeatureShows.LoadMeditation,
        ["menu"] = _ => MenuShows.LoadCorridorMenu(),
        ["menu battle"] = MenuShows.LoadBattleMenu,
        ["menu credits"] = _ => World.Current.Add(new MenuCredits()),
        ["shop"] = o => FeatureShows.LoadShop(o, secondsSinceVideo: 3600),
        ["shop waiting"] = o => FeatureShows.LoadShop(o, secondsSinceVideo: 20),
        ["stones"] = FeatureShows.LoadStones,
        ["stones award"] = FeatureShows.LoadStoneAward,

        // many things of one kind, side by side
        ["boxes"] = _ => MsgBoxSheet.Load(),
        ["effects"] = _ => World.Current.LoadScene(EffectSheet.Build()),
        ["faces"] = _ => World.Current.LoadScene(PortraitSheet.Build()),
        ["letters"] = _ => World.Current.LoadScene(FontSheet.Build()),
        ["relics"] = o => World.Current.LoadScene(RelicSheet.Build(o.Level)),
        ["talk"] = _ => World.Current.LoadScene(BattleTalkSheet.Build()),
    };

    /// <summary>Only for scenes that are not drawn after 8 seconds.</summary>
    static readonly Dictionary<string, string> momentsByName = new()
    {
        ["afterwards"] = "2,3,5,8", ["bag broken"] = "1,1.5,1.7,3", ["effects"] = EffectSheet.Moments, ["interlude"] = "2", ["lost"] = "8,10,12,14", ["won"] = "8,10,12,14",
    };

    /// <summary>Returns the seconds at which `./look` draws a scene by default, separated by commas.</summary>
    public static string GetMoments(string name) => momentsByName.GetValueOrDefault(name, "8");

    /// <summary>Scenes that use level 12 by default, because the first levels explain the game and show little else.</summary>
    static readonly HashSet<string> lateShows = ["afterwards", "battle", "cells", "corridor", "corridor lost", "lost", "scene talk", "won"];

    public static ShowOptions GetDefaultOptions(string name) => new(Level: lateShows.Contains(name) ? 12 : 1);

    static Shows()
    {
        foreach (var (name, show, moments) in BattleEventShows.All) Add($"battle {name}", show, moments);
        foreach (var (name, show, moments) in StoryShows.All) Add($"scene {name}", show, moments);
        foreach (var (name, show) in TipShows.All) Add($"tip {name}", show, "8");
        foreach (var skill in Enum.GetValues<PortraitSkill>().Except([PortraitSkill.Skip]))
            Add($"attack {skill}".ToLowerInvariant(), o => BattleShows.LoadAttack(o, skill), BattleShows.AttackMoments);
    }

    static void Add(string name, Action<ShowOptions> show, string moments) => (All[name], momentsByName[name]) = (show, moments);

    /// <summary>Creates an empty background for things side by side.</summary>
    public static Node EmptySheet() => new() { Children = { new Sprite("", 30, 17) { Position = Viewport.Centre with { Z = 1 }, Tint = Palette.Green } } };

    /// <summary>Records that all portraits are beaten for good, the given one last.</summary>
    public static void DefeatAllPortraits(PortraitId lastPortraitId)
    {
        foreach (var who in Enum.GetValues<PortraitId>().OrderBy(who => who == lastPortraitId)) Demise.RecordFall(who);
    }
}
