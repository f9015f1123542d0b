namespace VellowMere;

/// What `./look NAME` was asked for; a show uses what it needs.
public sealed record ShowOptions(PortraitId Portrait = PortraitId.Chris, int Level = 1);

/// What `./look` can draw, by name. Add a line for whatever you want to see: it builds that in an empty world.
public static class Shows
{
    public static readonly SortedDictionary<string, Action<ShowOptions>> All = new()
    {
        ["won"] = o => BattleShows.LoadEnd(o, won: true),
        ["lost"] = o => BattleShows.LoadEnd(o, won: false),
        ["battle"] = o => BattleShows.LoadBattle(o.Portrait, o.Level),
        ["afterwards"] = HallShows.Afterwards,
        ["afterwards talk"] = HallShows.Talk,
        ["boxes"] = _ => BoxSheet.Load(),
        ["cells"] = o =>
        {
            BattleShows.LoadBattle(o.Portrait, o.Level);
            World.Current.Add(new DebugScreen(World.Current.Find<Grid>()!));
        },
        ["chain"] = BattleShows.LoadChain,
        ["bonus"] = CorridorShows.LoadBonus,
        ["consent"] = _ => EndShows.Consent(),
        ["corridor"] = CorridorShows.Load,
        ["corridor lost"] = CorridorShows.LoadLost,
        ["day"] = CorridorShows.LoadDay,
        ["effects"] = _ => World.Current.Load(EffectSheet.Build()),
        ["faces"] = _ => World.Current.Load(FaceSheet.Build()),
        ["hall"] = _ => World.Current.Load(new HallWall { Place = Picture.Middle }),
        ["hour"] = CorridorShows.LoadHour,
        ["interlude"] = _ => World.Current.Add(new Interlude(Texts.TheStageWillNotCount)).Play(),
        ["last hour"] = CorridorShows.LoadLastHour,
        ["letters"] = _ => World.Current.Load(LetterSheet.Build()),
        ["meditation"] = MeditationShow.Open,
        ["menu"] = _ => MenuShows.Corridor(),
        ["menu battle"] = MenuShows.Battle,
        ["menu credits"] = _ => World.Current.Add(new MenuCredits()),
        ["speech hall"] = SpeechShow.Hall,
        ["speech man"] = SpeechShow.Man,
        ["speech portrait"] = SpeechShow.Portrait,
        ["speech talk"] = SpeechShow.Talk,
        ["speech thought"] = SpeechShow.Thought,
        ["speech waking"] = SpeechShow.Waking,
        ["stun"] = BattleShows.LoadStun,
        ["start"] = _ => Game.Boot(),
        ["bag broken"] = o => BagShows.Show(RelicWindowMode.Damage, o, cracks: 3),
        ["bag damaged"] = o => BagShows.Show(RelicWindowMode.Damage, o),
        ["bag found"] = o => BagShows.Show(RelicWindowMode.Found, o),
        ["bag full"] = o => BagShows.Show(RelicWindowMode.Found, o, relics: 3),
        ["bag portrait"] = o => BagShows.Show(RelicWindowMode.Portrait, o),
        ["bag select"] = o => BagShows.Show(RelicWindowMode.Select, o, relics: 3),
        ["bag upgrade"] = o => BagShows.Open(o),
        ["pass"] = CorridorShows.LoadPass,
        ["relics"] = o => World.Current.Load(RelicSheet.Build(o.Level)),
        ["scene time is up"] = EndShows.TimeIsUp,
        ["shop"] = CasketShows.Shop,
        ["shop waiting"] = CasketShows.ShopWaiting,
        ["stones"] = CasketShows.Stones,
        ["stones award"] = CasketShows.Award,
        ["talk"] = _ => World.Current.Load(TalkSheet.Build()),
    };

    static Shows()
    {
        foreach (var (name, show) in BattleMoments.All) All[$"battle {name}"] = show;
        foreach (var (name, build, victories, _) in StoryShow.Scenes) All[$"scene {name}"] = _ => StoryShow.Play(build, victories);
        foreach (var (name, show) in TipShows.All) All[$"tip {name}"] = show;
        foreach (var (name, show) in FallShows.All) All[$"scene {name}"] = show;
        foreach (var skill in Enum.GetValues<PortraitSkill>().Except([PortraitSkill.Skip]))
            All[$"attack {skill}".ToLowerInvariant()] = o => BattleShows.Load(o, skill);
    }

    /// When to look, if nobody says so.
    public static string Moments(string name) => name switch
    {
        "effects" => EffectSheet.Moments,
        "interlude" => "2",
        "scene time is up" => EndShows.TimeIsUpMoments,
        "scene ending" => FallShows.EndingMoments,
        "scene opening" => StoryShow.OpeningMoments,
        "scene short opening" => "0.5,1.04,1.1,1.2,1.5,2.4,3.24,3.34",
        _ => name.StartsWith("scene fall") ? FallShows.Moments : name.StartsWith("scene ") ? StoryShow.Moments(name[6..]) : name.StartsWith("battle ") ? BattleMoments.Moments : name.StartsWith("attack") ? BattleShows.Moments : "8",
    };

    /// A plain ground for things that are to be seen side by side.
    public static Node Sheet() => new() { Children = { new Sprite("", 30, 17) { Place = Picture.Middle with { Z = 1 }, Tint = Palette.Green } } };
}
