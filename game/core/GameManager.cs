namespace VellowMere;

/// <summary>The state of the game, there from the first picture to the last: the records, saved and loaded, the clock and the language.
/// Rules and prices stand with the screen or the battle that they belong to, and read the records here.</summary>
public partial class GameManager : Node
{
    [ThreadStatic] static GameManager? current;

    /// <summary>`Game`, wherever it is asked for: the one of the world that is playing. A world without one gets one that keeps nothing, so that any piece of the game plays by itself.</summary>
    public static GameManager Game
    {
        get
        {
            if (current?.World != World.Current) current = World.Current.Find<GameManager>() ?? World.Current.PersistentScene.Add(new GameManager());
            return current;
        }
    }

    readonly SaveStore store;

    public GameManager(Device? device = null)
    {
        Device = device ?? new();
        KeyPressed = TryHandleKey;
        store = new(Device.SaveFolder, line => World.ReportError(line));
        Language = GetLanguageFor(Device.LanguageCode);
        Add(Tm = new(Device, () => Device.SaveFolder == null ? "" : Settings.TimeServer));
        Uam = new(this, Device.SaveFolder is { } folder ? Path.Combine(folder, "events.jsonl") : null);
        ProSv = new() { EndTime = Tm.GetCurrentTime() };
    }

    protected override void OnReady() => Start(WatchForSaveErrors());

    // ---- the saved records; a load or a reset replaces them, so nobody keeps one

    public LocalSaveEtc EtcSv { get; set; } = new();
    public LocalSaveProg ProSv { get; set; }
    public LocalSaveMoney MonSv { get; set; } = new();
    public LocalSaveStone StoSv { get; set; } = new();
    public LocalSaveRelic RelSv { get; set; } = new();
    public LocalSaveMedi MedSv { get; set; } = new();
    public LocalSaveRecord RecSv { get; set; } = new();
    public LocalSaveMenu MenSv { get; set; } = new();
    public LocalSaveShop ShoSv { get; set; } = new();
    public LocalSaveDailyReward DaiSv { get; set; } = new();
    public LocalSaveDiff DifSv { get; set; } = new();
    public LocalSaveStory? StorySv { get; set; }
    public LocalSaveBattle? BattleSv { get; set; }
    public LocalSaveCloud? CloudSv { get; set; }

    // ---- services

    public Device Device { get; }
    /// <summary>Read when first asked for: the clock needs them before the records are loaded.</summary>
    public Settings Settings { get => field ??= store.Load<Settings>("settings") ?? new(); private set; }
    public TimeManager Tm { get; }
    public AnalyticsReporter Uam { get; }

    // ---- switches of the build

    /// <summary>A shorter game, in which everything appears sooner.</summary>
    public bool DemoMode { get; set; }
    public bool PortraitHealthOne { get; set; }
    public string CompanyName => "Brindlecroft Games";
    public int PortraitNum => 3;

    // ---- handed from the corridor to the battle and back: where the man stands, the portrait and the relic that he has chosen, what he has earned

    public Vector2 HeroScale { get; set; } = Vector2.One;
    public Vector3 HeroPos { get; set; } = new(-2.2f, 3, 0);
    public Vector2 PortScale { get; set; } = Vector2.One;
    public Vector3 PortPos { get; set; } = new(7.5f, 7.5f, 0);
    public int PortCrack { get; set; }
    /// <summary>The portrait choice still shows the crack from before the last win.</summary>
    public bool PortPrevCrack { get; set; }
    /// <summary>The battle is against the portrait that time has awakened.</summary>
    public bool TimeAwaken { get; set; }
    public PortraitId? TimeAwakenPortrait { get; set; }
    public RelicData RelicForNxtPuz { get; set; } = Relics.InitializeRelicUnselectedData();
    /// <summary>Red fragments earned in the current stage.</summary>
    public int StageRedFrag { get; set => field = Math.Min(value, LocalSaveMoney.MaxFragments); }
    /// <summary>All that they were multiplied by.</summary>
    public float CorRedfragMulti { get; set; } = 1;
    public Colour TimeAwakenPortColor => new(1, 0.3f, 0.3f);

    /// <summary>Stages won against a portrait.</summary>
    public int GetLevel(PortraitId portraitId) => ProSv.PortNameLvl[(int)portraitId];
    /// <summary>The same without the lady's three opening stages.</summary>
    public int GetLevelAfterOpening(PortraitId portraitId) => GetLevel(portraitId) - (portraitId == PortraitId.Chris ? 3 : 0);
    /// <summary>Stages that there are against a portrait.</summary>
    public int GetStageCount(PortraitId portraitId) => StageBlockLayouts.CountLevels(portraitId) - (DemoMode ? 30 : 0);
    /// <summary>Stages won against all three.</summary>
    public int TotalLevel => ProSv.PortNameLvl.Sum();
    /// <summary>The last stretch: the portraits show their true faces.</summary>
    public bool AllPortraitsHaveFallen => ProSv.Demise == PortraitNum;
}
