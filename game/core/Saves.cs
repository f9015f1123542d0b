using System.Text.Json;
using System.Text.Json.Nodes;

namespace VellowMere;

/// <summary>Loading and saving.</summary>
public partial class GameManager
{
    /// <summary>A record and its file: what it is saved with, and how it is taken out of there or out of the cloud.</summary>
    sealed record SaveFile(string Key, SaveSection Section, Func<ISaveRecord?> GetRecord, Action Load, Action<string?> Validate, Func<JsonNode, Action> PrepareLoad);

    /// <summary>All that is saved. What belongs to ALL goes with every section.</summary>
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

    /// <summary>Without a file it is new, if nothing else is said.</summary>
    SaveFile CreateSaveFile<T>(string key, SaveSection section, Func<T?> getRecord, Action<T> setRecord, Func<T?>? createDefault = null) where T : class, ISaveRecord, new()
    {
        createDefault ??= () => new();
        return new(key, section, getRecord,
            Load: () => setRecord((store.Load<T>(key) ?? createDefault())!),
            Validate: text => { if (text != null || createDefault() != null) SaveStore.Parse<T>(text ?? "null"); },
            PrepareLoad: json =>
            {
                var read = SaveStore.Validate(json.Deserialize<T>(SaveStore.JsonFormat));
                return () => setRecord(read);
            });
    }

    readonly HashSet<SaveFile> changedFiles = [];

    /// <summary>When the frame is over, with all else that it has changed: whatever is bought, given or counted is saved as one, or not at all.</summary>
    public void SaveLocalGameData(SaveSection section)
    {
        changedFiles.UnionWith(SaveFiles.Where(file => section == SaveSection.ALL || file.Section == section || file.Section == SaveSection.ALL));
        World.RunAtEndOfFrame(() => SaveChanges());
    }

    /// <summary>A stage won or lost.</summary>
    public void SetWLHistoryAndSave(int delta)
    {
        DifSv.WLHistory = Math.Clamp(DifSv.WLHistory + delta, -10, 10);
        SaveLocalGameData(SaveSection.DIFF);
    }

    /// <summary>All that is kept in files. Fails with an IOException when one cannot be read just now: another program may hold it, or the network is away.</summary>
    void ReadFiles() => store.Read(SaveFiles.ToDictionary(file => file.Key, file => file.Validate));

    /// <summary>What could not be saved so far gets another chance. False: it is lost if the game ends now.</summary>
    public bool SaveChanges()
    {
        store.Save(changedFiles.Select(file => (file.Key, (object?)file.GetRecord())));
        changedFiles.Clear();
        return store.IsEverythingSaved;
    }

    /// <summary>All records, brought up to date. The first start ever plays the opening in full.</summary>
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
        if (mode == SceneEntryMode.StartWithOpening && Consent.IsRequired) return mode;       // who does not accept the terms leaves nothing behind
        SaveLocalGameData(SaveSection.ALL);
        return mode;
    }

    /// <summary>An older game knew fewer of them.</summary>
    static void PadWithDefaults<T>(List<T> saved, int count, T value)
    {
        while (saved.Count < count) saved.Add(value);
    }

    /// <summary>The story scene that was not played to its end, if it belongs to the level that was reached. It is saved with the progress that it belongs to; what changes in it, with the next section.</summary>
    public LocalSaveStory? PendingStory
    {
        get => StorySv is { Lost: null } due && (due.Won != null || GetLevel(due.PrevPort) == due.Level) ? due : null;
        set
        {
            StorySv = value;
            SaveLocalGameData(SaveSection.PROG);
        }
    }

    /// <summary>The run as it was when its time was up. It is counted, but he has not been asked yet whether he wants it back.</summary>
    public LocalSaveProg? LostRun
    {
        get => StorySv?.Lost;
        set => PendingStory = value == null ? null : new() { Lost = value };
    }
}
