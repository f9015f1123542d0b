using System.Text.Json;
using System.Text.Json.Nodes;

namespace VellowMere;

/// <summary>This part loads and saves the game's data.</summary>
public partial class GameManager
{
    /// <summary>A record and its file. `PrepareLoad` parses a record from the cloud and returns the action that replaces the current one.</summary>
    sealed record SaveFile(
        string Key, SaveSection Section, Func<ISaveRecord?> GetRecord, Action Load, Action<string?> Validate, Func<JsonNode, Action> PrepareLoad);

    /// <summary>All records. Those of section ALL are saved with every section.</summary>
    SaveFile[] SaveFiles => field ??=
    [
        CreateSaveFile("etcsv", SaveSection.ETC, () => EtcSv, record => EtcSv = record),
        CreateSaveFile("prosv", SaveSection.PROG, () => ProSv, record => ProSv = record, () => new() { EndTime = Tm.GetCurrentTime() }),
        CreateSaveFile("monsv", SaveSection.ALL, () => MonSv, record => MonSv = record),
        CreateSaveFile("stosv", SaveSection.STONE, () => StoSv, record => StoSv = record),
        CreateSaveFile("relsv", SaveSection.RELIC, () => RelSv, record => RelSv = record),
        CreateSaveFile("medsv", SaveSection.MEDI, () => MedSv, record => MedSv = record),
        CreateSaveFile("recsv", SaveSection.RECORD, () => RecSv, record => RecSv = record),
        CreateSaveFile("mensv", SaveSection.MENU, () => MenSv, record => MenSv = record),
        CreateSaveFile("shosv", SaveSection.SHOP, () => ShoSv, record => ShoSv = record),
        CreateSaveFile("daisv", SaveSection.DAILY, () => DaiSv, record => DaiSv = record),
        CreateSaveFile("difsv", SaveSection.ALL, () => DifSv, record => DifSv = record),
        CreateSaveFile("duesv", SaveSection.ALL, () => StorySv, record => StorySv = record, () => null),
        CreateSaveFile("batsv", SaveSection.ALL, () => BattleSv, record => BattleSv = record, () => null),
        CreateSaveFile("closv", SaveSection.ALL, () => CloudSv, record => CloudSv = record, () => null),
        CreateSaveFile("settings", SaveSection.ALL, () => Settings, record => Settings = record),
    ];

    SaveFile CreateSaveFile<T>(string key, SaveSection section, Func<T?> getRecord, Action<T> setRecord, Func<T?>? createDefault = null) where T : class, ISaveRecord, new()
    {
        createDefault ??= () => new();
        return new(key, section, getRecord,
            Load: () => setRecord((store.Load<T>(key) ?? createDefault())!),
            Validate: text => { if (text != null || createDefault() != null) SaveStore.Parse<T>(text ?? "null"); },
            PrepareLoad: json =>
            {
                var record = SaveStore.Validate(json.Deserialize<T>(SaveStore.JsonFormat));
                return () => setRecord(record);
            });
    }

    readonly HashSet<SaveFile> changedFiles = [];

    /// <summary>Saves records at the end of the frame, so that a price and what it buys are saved together.</summary>
    public void SaveLocalGameData(SaveSection section)
    {
        changedFiles.UnionWith(SaveFiles.Where(file => section == SaveSection.ALL || file.Section == section || file.Section == SaveSection.ALL));
        World.RunAtEndOfFrame(StartSaving);
    }

    /// <summary>Counts a stage as won (1) or lost (-1).</summary>
    public void SetWLHistoryAndSave(int delta)
    {
        DifSv.WLHistory = Math.Clamp(DifSv.WLHistory + delta, -10, 10);
        SaveLocalGameData(SaveSection.DIFF);
    }

    void ReadFiles() => store.Read(SaveFiles.ToDictionary(file => file.Key, file => file.Validate));

    void StartSaving()
    {
        store.Save(changedFiles.Select(file => (file.Key, (object?)file.GetRecord())));
        changedFiles.Clear();
    }

    /// <summary>Writes all changes now. Returns false if some cannot be written.</summary>
    public bool SaveChanges()
    {
        StartSaving();
        return WaitUntilSaved();
    }

    /// <summary>Waits until the changes of all past frames are written. Returns false if some cannot be written.</summary>
    public bool WaitUntilSaved() => store.WaitUntilSaved();

    /// <summary>Loads all records. Returns StartWithOpening if there are none, otherwise Start.</summary>
    public SceneEntryMode LoadLocalGameData()
    {
        ReadFiles();
        var mode = store.Exists("etcsv") ? SceneEntryMode.Start : SceneEntryMode.StartWithOpening;
        foreach (var file in SaveFiles) file.Load();
        if (mode == SceneEntryMode.StartWithOpening) StorySv ??= LocalSaveStory.ForNewGame;

        PadWithDefaults(MonSv.CouponAvailable, Coupons.All.Length, true);
        PadWithDefaults(MedSv.MediLvl, Meditation.KindCount, 0);
        Meditation.FreeInvalidTimers();
        RelSv.Inven = [.. RelSv.Inven.Select(relic => Relics.IsValid(relic) ? relic : relic with { Kind = RelicKind.EMPTY })];
        EtcSv.BuildTime = GetBuildStamp();
        if (mode == SceneEntryMode.StartWithOpening && Consent.IsRequired) return mode;       // nothing is saved before the terms are accepted
        SaveLocalGameData(SaveSection.ALL);
        return mode;
    }

    static void PadWithDefaults<T>(List<T> saved, int count, T value)
    {
        while (saved.Count < count) saved.Add(value);
    }

    /// <summary>The story scene that was not played to its end, or null. The setter also saves the progress.</summary>
    public LocalSaveStory? PendingStory
    {
        get => StorySv is { Lost: null, IsDefeat: false } story && (story.Won != null || GetLevel(story.PrevPort) == story.Level)
            ? story
            : null;
        set
        {
            StorySv = value;
            SaveLocalGameData(SaveSection.PROG);
        }
    }

    /// <summary>Progress of a lost run that can still be bought back, or null.</summary>
    public LocalSaveProg? LostRun
    {
        get => StorySv?.Lost;
        set => PendingStory = value == null ? null : new() { Lost = value };
    }
}
