using System.Text.Json;
using System.Text.Json.Nodes;

namespace VellowMere;

/// <summary>Loading and saving.</summary>
public partial class GameManager
{
    /// <summary>A record and its file: what it is saved with, and how it is taken out of there or out of the cloud.</summary>
    sealed record Saved(string Key, SaveSection Section, Func<ISaveRecord?> Record, Action Load, Action<string?> Check, Func<JsonNode, Action> Read);

    /// <summary>All that is saved. What belongs to ALL goes with every section.</summary>
    Saved[] Files => field ??=
    [
        Kept("etcsv", SaveSection.ETC, () => EtcSv, record => EtcSv = record),
        Kept("prosv", SaveSection.PROG, () => ProSv, record => ProSv = record, () => new() { EndTime = Tm.GetCurrentTime() }),
        Kept("monsv", SaveSection.ALL, () => MonSv, record => MonSv = record),
        Kept("stosv", SaveSection.STONE, () => StoSv, record => StoSv = record),
        Kept("relsv", SaveSection.RELIC, () => RelSv, record => RelSv = record),
        Kept("medsv", SaveSection.MEDI, () => MedSv, record => MedSv = record),
        Kept("recsv", SaveSection.RECORD, () => RecSv, record => RecSv = record),
        Kept("mensv", SaveSection.MENU, () => MenSv, record => MenSv = record),
        Kept("shosv", SaveSection.SHOP, () => ShoSv, record => ShoSv = record),
        Kept("daisv", SaveSection.DAILY, () => DaiSv, record => DaiSv = record),
        Kept("difsv", SaveSection.ALL, () => DifSv, record => DifSv = record),
        Kept("duesv", SaveSection.ALL, () => DueSv, record => DueSv = record, () => null),
        Kept("batsv", SaveSection.ALL, () => BatSv, record => BatSv = record, () => null),
        Kept("closv", SaveSection.ALL, () => CloSv, record => CloSv = record, () => null),
        Kept("settings", SaveSection.ALL, () => Settings, record => Settings = record),
    ];

    /// <summary>Without a file it is new, if nothing else is said.</summary>
    Saved Kept<T>(string key, SaveSection section, Func<T?> record, Action<T> set, Func<T?>? without = null) where T : class, ISaveRecord, new()
    {
        without ??= () => new();
        return new(key, section, record,
            Load: () => set((store.Load<T>(key) ?? without())!),
            Check: text => { if (text != null || without() != null) SaveStore.Understand<T>(text ?? "null"); },
            Read: json =>
            {
                var read = SaveStore.Checked(json.Deserialize<T>(SaveStore.Format));
                return () => set(read);
            });
    }

    readonly HashSet<Saved> changed = [];

    /// <summary>When the frame is over, with all else that it has changed: whatever is bought, given or counted is saved as one, or not at all.</summary>
    public void SaveLocalGameData(SaveSection section)
    {
        changed.UnionWith(Files.Where(file => section == SaveSection.ALL || file.Section == section || file.Section == SaveSection.ALL));
        World.RunAtEndOfFrame(() => SaveTheRest());
    }

    /// <summary>A stage won or lost.</summary>
    public void SetWLHistoryAndSave(int delta)
    {
        DifSv.WLHistory = Math.Clamp(DifSv.WLHistory + delta, -10, 10);
        SaveLocalGameData(SaveSection.DIFF);
    }

    /// <summary>All that is kept in files. Fails with an IOException when one cannot be read just now: another program may hold it, or the network is away.</summary>
    void ReadFiles() => store.Read(Files.ToDictionary(file => file.Key, file => file.Check));

    /// <summary>What could not be saved so far gets another chance. False: it is lost if the game ends now.</summary>
    public bool SaveTheRest()
    {
        store.Save(changed.Select(file => (file.Key, (object?)file.Record())));
        changed.Clear();
        return store.IsUpToDate;
    }

    /// <summary>All records, brought up to date. The first start ever plays the opening in full.</summary>
    public SceneEntryMode LoadLocalGameData()
    {
        ReadFiles();
        var mode = store.Exists("etcsv") ? SceneEntryMode.Start : SceneEntryMode.StartWithOpening;
        foreach (var file in Files) file.Load();
        if (mode == SceneEntryMode.StartWithOpening) DueSv ??= LocalSaveDue.Waking;

        PadWithDefaults(MonSv.CouponAvailable, Coupons.All.Length, true);
        PadWithDefaults(MedSv.MediLvl, Meditation.KindCount, 0);
        Meditation.FreeInvalidTimers();
        RelSv.Inven = [.. RelSv.Inven.Select(relic => Relics.IsValid(relic) ? relic : relic with { Kind = RelicKind.EMPTY })];
        EtcSv.BuildTime = GetBuildStamp();
        if (mode == SceneEntryMode.StartWithOpening && Consent.IsDue) return mode;       // who does not accept the terms leaves nothing behind
        SaveLocalGameData(SaveSection.ALL);
        return mode;
    }

    /// <summary>An older game knew fewer of them.</summary>
    static void PadWithDefaults<T>(List<T> saved, int count, T value)
    {
        while (saved.Count < count) saved.Add(value);
    }

    /// <summary>The story scene that was not played to its end, if it belongs to the level that was reached. It is saved with the progress that it belongs to; what changes in it, with the next section.</summary>
    public LocalSaveDue? DueStory
    {
        get => DueSv is { Lost: null } due && (due.Won != null || SavedLevel(due.PrevPort) == due.Level) ? due : null;
        set
        {
            DueSv = value;
            SaveLocalGameData(SaveSection.PROG);
        }
    }

    /// <summary>The run as it was when its time was up. It is counted, but he has not been asked yet whether he wants it back.</summary>
    public LocalSaveProg? LostRun
    {
        get => DueSv?.Lost;
        set => DueStory = value == null ? null : new() { Lost = value };
    }
}
