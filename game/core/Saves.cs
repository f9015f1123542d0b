namespace VellowMere;

/// Loading and saving.
public partial class GameManager
{
    (SaveSection Section, string Key, ISaveRecord Record)[] Records =>
    [
        (SaveSection.ETC, "etcsv", EtcSv), (SaveSection.MONEY, "monsv", MonSv), (SaveSection.MENU, "mensv", MenSv), (SaveSection.MEDI, "medsv", MedSv),
        (SaveSection.PROG, "prosv", ProSv), (SaveSection.RELIC, "relsv", RelSv), (SaveSection.SHOP, "shosv", ShoSv), (SaveSection.STONE, "stosv", StoSv),
        (SaveSection.RECORD, "recsv", RecSv), (SaveSection.DAILY, "daisv", DaiSv), (SaveSection.DIFF, "difsv", DifSv),
    ];

    /// The purse, the tally of battles and what is still due go with every section: whatever is bought, given or counted is saved as one, or not at all.
    public void SaveLocalGameData(SaveSection section) => store.Save(
    [
        .. Records.Where(r => section == SaveSection.ALL || r.Section == section || r.Section is SaveSection.MONEY or SaveSection.DIFF).Select(r => (r.Key, (object?)r.Record)),
        ("duesv", DueSv), ("batsv", BatSv), ("closv", CloSv),
    ]);

    /// All that is kept in files. Fails with an IOException when one cannot be read just now: another program may hold it, or the network is away.
    void ReadFiles() => store.Read([.. Records.Select(r => r.Key), "duesv", "batsv", "closv", "settings"]);

    /// What could not be saved so far gets another chance. False: it is lost if the game ends now.
    public bool SaveTheRest()
    {
        store.SaveTheRest();
        return store.IsUpToDate;
    }

    /// All records, brought up to date. The first start ever plays the opening in full.
    public SceneEntryMode LoadLocalGameData()
    {
        ReadFiles();
        var mode = store.Exists("etcsv") ? SceneEntryMode.Start : SceneEntryMode.StartWithOpening;
        EtcSv = store.Load<LocalSaveEtc>("etcsv") ?? new();
        ProSv = store.Load<LocalSaveProg>("prosv") ?? new() { EndTime = Tm.GetCurrentTime() };
        MonSv = store.Load<LocalSaveMoney>("monsv") ?? new();
        StoSv = store.Load<LocalSaveStone>("stosv") ?? new();
        RelSv = store.Load<LocalSaveRelic>("relsv") ?? new();
        MedSv = store.Load<LocalSaveMedi>("medsv") ?? new();
        RecSv = store.Load<LocalSaveRecord>("recsv") ?? new();
        MenSv = store.Load<LocalSaveMenu>("mensv") ?? new();
        ShoSv = store.Load<LocalSaveShop>("shosv") ?? new();
        DaiSv = store.Load<LocalSaveDailyReward>("daisv") ?? new();
        DifSv = store.Load<LocalSaveDiff>("difsv") ?? new();
        DueSv = store.Load<LocalSaveDue>("duesv") ?? (mode == SceneEntryMode.StartWithOpening ? new() : null);
        BatSv = store.Load<LocalSaveBattle>("batsv");
        CloSv = store.Load<LocalSaveCloud>("closv");

        Pad(MonSv.CouponAvailable, Coupons.All.Length, true);
        Pad(MedSv.MediLvl, Meditations.Kinds, 0);
        foreach (var slot in RelSv.Inven.Where(slot => slot[0] >= Relics.Kinds || slot[1] >= Relics.Broken || slot[2] == 0)) slot[0] = (int)RelicKind.EMPTY;
        EtcSv.BuildTime = GetBuildStamp();
        RevealPortraitNames();
        if (mode == SceneEntryMode.StartWithOpening && Consent.IsDue) return mode;       // who does not accept the terms leaves nothing behind
        SaveLocalGameData(SaveSection.ALL);
        store.Save(("settings", Settings));
        return mode;
    }

    /// An older game knew fewer of them.
    static void Pad<T>(List<T> saved, int count, T value)
    {
        while (saved.Count < count) saved.Add(value);
    }

    /// The story scene that was not played to its end, if it belongs to the level that was reached. It is saved with the progress that it belongs to; what changes in it, with the next section.
    public LocalSaveDue? DueStory
    {
        get => DueSv is { } due && (due.Won != null || SavedLevel(due.PrevPort) == due.Level) ? due : null;
        set
        {
            DueSv = value;
            SaveLocalGameData(SaveSection.PROG);
        }
    }
}
