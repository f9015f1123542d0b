namespace VellowMere;

/// <summary>The state of the game in all scenes: saved records, clock and language.</summary>
public partial class GameManager : Node
{
    [ThreadStatic] static GameManager? current;

    /// <summary>The manager of the current world. If there is none, creates one that saves nothing.</summary>
    public static GameManager Game
    {
        get
        {
            if (current?.World != World.Current)
                current = World.Current.Find<GameManager>() ?? World.Current.PersistentScene.Add(new GameManager());
            return current;
        }
    }

    readonly SaveStore store;

    public GameManager(Device? device = null)
    {
        Device = device ?? new();
        store = new(Device.SaveFolder, Device.SavesInBackground, line => World.ReportError(line));
        if (device != null) Texts.Language = GetLanguageFor(device.LanguageCode);  // one created in passing keeps the language
        Add(Tm = new(Device, () => Device.SaveFolder == null ? "" : Settings.TimeServer));
        Uam = new(this, Device.SaveFolder is { } folder ? Path.Combine(folder, "events.jsonl") : null);
        ProSv = new() { EndTime = Tm.GetCurrentTime() };
    }

    // ---- saved records. Don't keep references: loading and resetting replace them

    /// <summary>The build used last, and the accepted terms.</summary>
    public LocalSaveEtc EtcSv { get; set; } = new();
    /// <summary>Progress of the run.</summary>
    public LocalSaveProg ProSv { get; set; }
    /// <summary>Fragments and coupons.</summary>
    public LocalSaveMoney MonSv { get; set; } = new();
    /// <summary>Unlocked jewels.</summary>
    public LocalSaveStone StoSv { get; set; } = new();
    /// <summary>Relics in the bag.</summary>
    public LocalSaveRelic RelSv { get; set; } = new();
    /// <summary>Upgrades of the hero.</summary>
    public LocalSaveMedi MedSv { get; set; } = new();
    /// <summary>Results of past runs.</summary>
    public LocalSaveRecord RecSv { get; set; } = new();
    /// <summary>Options of the menu.</summary>
    public LocalSaveMenu MenSv { get; set; } = new();
    /// <summary>Time of the last shop reward.</summary>
    public LocalSaveShop ShoSv { get; set; } = new();
    /// <summary>Streak of daily logins.</summary>
    public LocalSaveDailyReward DaiSv { get; set; } = new();
    /// <summary>Wins and losses, for the difficulty.</summary>
    public LocalSaveDiff DifSv { get; set; } = new();
    /// <summary>What still follows the last battle, such as <see cref="PendingStory"/> or <see cref="LostRun"/>.</summary>
    public LocalSaveStory? StorySv { get; set; }
    /// <summary>A decided battle whose last animations still play, or null.</summary>
    public LocalSaveBattle? BattleSv { get; set; }
    /// <summary>What this machine knows of the cloud save, or null if it has never used one.</summary>
    public LocalSaveCloud? CloudSv { get; set; }

    // ---- services

    public Device Device { get; }
    /// <summary>Settings that players edit. Loaded first, because the clock needs them.</summary>
    public Settings Settings { get => field ??= store.Load<Settings>("settings") ?? new(); private set; }
    /// <summary>The game's clock.</summary>
    public TimeManager Tm { get; }
    /// <summary>The event log.</summary>
    public AnalyticsReporter Uam { get; }

    // ---- variants and constants

    public const string Version = "1.0";

    /// <summary>Returns the time of the build as MMddHHmm.</summary>
    public static string GetBuildStamp() => buildStamp;
    static readonly string buildStamp = File.GetLastWriteTimeUtc(Path.Combine(AppContext.BaseDirectory, "game.dll")).ToString("MMddHHmm");

    /// <summary>Whether the game is shorter, and features unlock sooner.</summary>
    public bool DemoMode { get; set; }
    /// <summary>For tests: any hit beats a portrait.</summary>
    public bool PortraitHealthOne { get; set; }
    public string CompanyName => "Brindlecroft Games";
    public int PortraitNum => 3;

    // ---- from the corridor to the battle and back

    /// <summary>Hero's scale at the start of a battle.</summary>
    public Vector2 HeroScale { get; set; } = Vector2.One;
    /// <summary>Hero's position at the start of a battle.</summary>
    public Vector2 HeroPos { get; set; } = new(-2.2f, 3);
    /// <summary>Portrait's scale at the start of a battle.</summary>
    public Vector2 PortScale { get; set; } = Vector2.One;
    /// <summary>Portrait's position at the start of a battle.</summary>
    public Vector2 PortPos { get; set; } = new(7.5f, 7.5f);
    /// <summary>Size of the crack in the opponent, from 0 (none) to 3.</summary>
    public int PortCrack { get; set; }
    /// <summary>Whether the player has yet to see what the last victory did to the portrait.</summary>
    public bool PortPrevCrack { get; set; }
    /// <summary>Whether the opponent is awakened (stronger) this hour.</summary>
    public bool TimeAwaken { get; set; }
    /// <summary>The portrait awakened (stronger) this hour, even if it has fallen for good. Null: none.</summary>
    public PortraitId? TimeAwakenPortrait { get; set; }
    /// <summary>The relic used in the current or next battle.</summary>
    public RelicData RelicForNxtPuz { get; set; } = Relics.InitializeRelicUnselectedData();
    /// <summary>Red fragments of the current or last battle, until they are in the wallet.</summary>
    public int StageRedFrag { get; set => field = Math.Min(value, LocalSaveMoney.MaxFragments); }
    /// <summary>Factor by which bonuses and penalties have changed the last battle's red fragments.</summary>
    public float CorRedfragMulti { get; set; } = 1;
    /// <summary>Tint of the portrait awakened this hour.</summary>
    public Colour TimeAwakenPortColor => new(1, 0.3f, 0.3f);

    /// <summary>Returns a portrait's level: the number of stages won against it.</summary>
    public int GetLevel(PortraitId portraitId) => ProSv.PortNameLvl[(int)portraitId];
    /// <summary>Returns a portrait's level without the lady's three opening stages.</summary>
    public int GetLevelAfterOpening(PortraitId portraitId) => GetLevel(portraitId) - (portraitId == PortraitId.Chris ? 3 : 0);
    /// <summary>Returns how many stages there are against a portrait, won or not.</summary>
    public int GetStageCount(PortraitId portraitId) => StageBlockLayouts.CountLevels(portraitId) - (DemoMode ? 30 : 0);
    /// <summary>Number of victories: the sum of the portraits' levels.</summary>
    public int TotalLevel => ProSv.PortNameLvl.Sum();
    /// <summary>Whether only one portrait is left, awakened: the last part of the run.</summary>
    public bool AllPortraitsHaveFallen => ProSv.Demise == PortraitNum;
}
