namespace VellowMere;

/// <summary>Options of the commands `./look` and `./play`. Each preview uses `Level` in its own way.</summary>
public sealed record PreviewOptions(PortraitId PortraitId = PortraitId.Chris, int Level = 1);

/// <summary>All scenes that `./look NAME` draws and `./play NAME` opens. Add a line for whatever you want to see.</summary>
public static class Previews
{
    public static readonly SortedDictionary<string, Action<PreviewOptions>> All = new()
    {
        // battles; special attacks and single events are added below
        ["battle"] = o => BattlePreviews.LoadBattle(o.PortraitId, o.Level),
        ["cells"] = o => World.Current.Add(new DebugScreen(BattlePreviews.LoadBattle(o.PortraitId, o.Level).Find<Grid>()!)),
        ["chain"] = BattlePreviews.LoadChain,
        ["lost"] = o => BattlePreviews.LoadEnd(o, isVictory: false),
        ["stun"] = BattlePreviews.LoadStunnedPortrait,
        ["won"] = o => BattlePreviews.LoadEnd(o, isVictory: true),

        // between battles
        ["afterwards"] = VictoryPreviews.LoadAfterVictory,
        ["bonus"] = CorridorPreviews.LoadLoginBonus,
        ["corridor"] = CorridorPreviews.Load,
        ["corridor lost"] = CorridorPreviews.LoadAfterDefeat,
        ["day"] = CorridorPreviews.LoadDay,
        ["hall"] = _ => World.Current.LoadScene(new HallWall { Position = Viewport.Centre }),
        ["hour"] = CorridorPreviews.LoadAwakenedPortrait,
        ["last hour"] = CorridorPreviews.LoadLastHour,
        ["speech hall"] = SpeechPreviews.LoadHall,
        ["speech man"] = SpeechPreviews.LoadHeroSpeech,
        ["speech portrait"] = SpeechPreviews.LoadPortraitSpeech,
        ["speech talk"] = SpeechPreviews.LoadTalk,
        ["speech thought"] = SpeechPreviews.LoadThought,
        ["speech waking"] = SpeechPreviews.LoadEndingSpeech,
        ["start"] = _ => Game.Boot(),

        // windows
        ["bag broken"] = o => FeaturePreviews.LoadBag(RelicWindowMode.Damage, o, crackCount: 3),
        ["bag damaged"] = o => FeaturePreviews.LoadBag(RelicWindowMode.Damage, o),
        ["bag found"] = o => FeaturePreviews.LoadBag(RelicWindowMode.Found, o),
        ["bag full"] = FeaturePreviews.LoadFullBag,
        ["bag portrait"] = o => FeaturePreviews.LoadBag(RelicWindowMode.Portrait, o),
        ["bag select"] = o => FeaturePreviews.LoadBag(RelicWindowMode.Select, o, relicCount: 3),
        ["bag upgrade"] = FeaturePreviews.LoadBag,
        ["consent"] = _ => MenuPreviews.LoadLicenceAgreement(),
        ["interlude"] = _ => World.Current.Add(new MagicLanternShow(Texts.TheStageWillNotCount)).Play(),
        ["meditation"] = FeaturePreviews.LoadMeditation,
        ["menu"] = _ => MenuPreviews.LoadCorridorMenu(),
        ["menu battle"] = MenuPreviews.LoadBattleMenu,
        ["menu credits"] = _ => World.Current.Add(new MenuCredits()),
        ["shop"] = o => FeaturePreviews.LoadShop(o, secondsSinceShow: 3600),
        ["shop waiting"] = o => FeaturePreviews.LoadShop(o, secondsSinceShow: 20),
        ["stones"] = FeaturePreviews.LoadStones,
        ["stones award"] = FeaturePreviews.LoadStoneAward,

        // many things of one kind, side by side
        ["boxes"] = _ => MsgBoxSheet.Load(),
        ["effects"] = _ => World.Current.LoadScene(EffectSheet.Build()),
        ["faces"] = _ => World.Current.LoadScene(PortraitSheet.Build()),
        ["letters"] = _ => World.Current.LoadScene(FontSheet.Build()),
        ["relics"] = o => World.Current.LoadScene(RelicSheet.Build(o.Level)),
        ["talk"] = _ => World.Current.LoadScene(BattleTalkSheet.Build()),
    };

    static readonly Dictionary<string, string> momentsByName = new()
    {
        ["afterwards"] = "2,3,5,8",
        ["bag broken"] = "1,1.5,1.7,3",
        ["effects"] = EffectSheet.Moments,
        ["interlude"] = "2",
        ["lost"] = "8,10,12,14",
        ["won"] = "8,10,12,14",
    };

    /// <summary>Returns the seconds at which `./look` draws a scene by default, separated by commas.</summary>
    public static string GetDefaultMoments(string name) => momentsByName.GetValueOrDefault(name, "8");

    /// <summary>Scenes that use level 12 by default: the first levels mostly explain the game.</summary>
    static readonly HashSet<string> lateScenes = ["afterwards", "battle", "cells", "corridor", "corridor lost", "lost", "scene talk", "won"];

    public static PreviewOptions GetDefaultOptions(string name) => new(Level: lateScenes.Contains(name) ? 12 : 1);

    static Previews()
    {
        foreach (var (name, load, moments) in BattleEventPreviews.All) Add($"battle {name}", load, moments);
        foreach (var (name, load, moments) in StoryPreviews.All) Add($"scene {name}", load, moments);
        foreach (var (name, load) in LessonPreviews.All) Add($"lesson {name}", load, "8");
        foreach (var skill in Enum.GetValues<PortraitSkill>().Except([PortraitSkill.Skip]))
            Add($"attack {skill}".ToLowerInvariant(), o => BattlePreviews.LoadAttack(o, skill), BattlePreviews.AttackMoments);
    }

    static void Add(string name, Action<PreviewOptions> load, string moments) => (All[name], momentsByName[name]) = (load, moments);

    /// <summary>Creates a plain background for previews of many things side by side.</summary>
    public static Node EmptySheet() => new() { Children = { new Sprite("", 30, 17) { Position = Viewport.Centre, Tint = Palette.Green } } };

    /// <summary>Records that all portraits are beaten for good, the given one last.</summary>
    public static void DefeatAllPortraits(PortraitId lastPortraitId)
    {
        foreach (var who in Enum.GetValues<PortraitId>().OrderBy(who => who == lastPortraitId)) StageOutcomes.RecordFall(who);
    }
}
