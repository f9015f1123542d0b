using System.Text.Json;
using System.Text.Json.Nodes;

namespace VellowMere;

/// Carries progress from one machine to another: one file of named variables, in a folder that the player's own service keeps in step.
public partial class GameManager
{
    /// Each variable and the place in the records where its value stands.
    static readonly (string Name, string Key, string Place)[] cloudVariables =
    [
        ("endTime", "prosv", "endTime"),
        ("prevPort", "prosv", "prevPort"),
        ("selectedPort", "prosv", "selectedPort"),
        .. Each(3, i => ($"portNameLvl{i}", "prosv", $"portNameLvl.{i}")),
        .. Each(3, i => ($"portName{i}", "prosv", $"portName.{i}")),
        ("demise", "prosv", "demise"),
        .. Each(3, i => ($"portStat{i}", "prosv", $"portStat.{i}")),
        ("redFrag", "monsv", "redFrag"),
        ("blueFrag", "monsv", "blueFrag"),
        .. Each(2, i => ($"couponAvail{i}", "monsv", $"couponAvailable.{i}")),
        ("jewelLvl", "stosv", "jewelLvl"),
        .. Each(3, i => ($"invenRelicNum{i}", "relsv", $"inven.{i}.0")),
        .. Each(3, i => ($"invenRelicCrack{i}", "relsv", $"inven.{i}.1")),
        .. Each(3, i => ($"invenRelicLvl{i}", "relsv", $"inven.{i}.2")),
        ("startInven", "relsv", "startInven"),
        .. Each(12, i => ($"mediLvl{i}", "medsv", $"mediLvl.{i}")),
        ("mediSlotIndex", "medsv", "mediSlotIndex"),
        .. Each(3, i => ($"mediUpTime{i}", "medsv", $"mediUpTime.{i}")),
        .. Each(3, i => ($"mediUpTimeNum{i}", "medsv", $"mediUpTimeNum.{i}")),
        .. Each(2, i => ($"recordsTime{i}", "recsv", $"recordsTime.{i}")),
        .. Each(2, i => ($"recordsStageComplete{i}", "recsv", $"recordsStageComplete.{i}")),
        ("round", "recsv", "round"),
        ("lastLoginTime", "daisv", "lastLoginTime"),
        ("consecutiveDays", "daisv", "consecutiveDays"),
        ("wLHistory", "difsv", "wLHistory"),
    ];

    static IEnumerable<(string, string, string)> Each(int count, Func<int, (string, string, string)> variable) => Enumerable.Range(0, count).Select(variable);

    /// The folder of the settings, "~" being the player's own one, or else one beside the records.
    public string CloudFolder
    {
        get
        {
            if (store.Folder == null) throw new IOException("There is no folder for a cloud save.");
            var folder = Settings.CloudFolder == "" ? "cloud" : Settings.CloudFolder;
            if (folder == "~" || folder.StartsWith("~/") || folder.StartsWith(@"~\"))
                folder = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + folder[1..];
            return Path.Combine(store.Folder, folder);
        }
    }
    string CloudFile => Path.Combine(CloudFolder, "vellow-mere.json");

    /// When the cloud save was made; the earliest date of all if there is none. Fails with a reason if there is one that cannot be read.
    public DateTime CloudSaveTime() => File.Exists(CloudFile) ? ReadCloud(cloud => cloud["saveTime"]!.GetValue<DateTime>()) : default;

    /// Fails with a reason when the folder cannot be written.
    public void SaveCloudGameData()
    {
        var records = RecordsAsJson();
        var cloud = new JsonObject { ["saveTime"] = Tm.GetCurrentTime() };
        foreach (var (name, key, place) in cloudVariables) cloud[name] = ToCloud(name, At(records[key], place));
        if (DueStory is { } due) cloud["dueStory"] = JsonSerializer.SerializeToNode(due, SaveStore.Format);
        SaveStore.WriteWhole(CloudFile, cloud.ToJsonString(SaveStore.Format));
    }

    /// Takes the cloud's progress in place of what is here, or fails with a reason and changes nothing.
    public void LoadCloudGameData()
    {
        var records = RecordsAsJson();
        T Read<T>(string key) where T : class, ISaveRecord => Sound(records[key].Deserialize<T>(SaveStore.Format));
        T Sound<T>(T? record) where T : class, ISaveRecord => record?.IsSound() == true ? record : throw new InvalidDataException("Its values are out of range.");

        (ProSv, MonSv, StoSv, RelSv, MedSv, RecSv, DaiSv, DifSv, var due) = ReadCloud(cloud =>
        {
            foreach (var (name, key, place) in cloudVariables) At(records[key], place).ReplaceWith(FromCloud(name, cloud[name]!));
            return (
                Read<LocalSaveProg>("prosv"), Read<LocalSaveMoney>("monsv"), Read<LocalSaveStone>("stosv"), Read<LocalSaveRelic>("relsv"),
                Read<LocalSaveMedi>("medsv"), Read<LocalSaveRecord>("recsv"), Read<LocalSaveDailyReward>("daisv"), Read<LocalSaveDiff>("difsv"),
                cloud["dueStory"] is { } story ? Sound(story.Deserialize<LocalSaveDue>(SaveStore.Format)) : null);
        });
        DueStory = due;
        SaveLocalGameData(SaveSection.ALL);
    }

    // The cloud knows no spans of time, only dates: a span is the date that lies so long after the first of all.
    // A clock that was set back during a run may leave one below zero, and no date lies there.
    static JsonNode ToCloud(string name, JsonNode value) =>
        name.StartsWith("recordsTime") ? JsonValue.Create(DateTime.MinValue.AddTicks(Math.Max(0, value.Deserialize<TimeSpan>().Ticks))) : value.DeepClone();
    static JsonNode FromCloud(string name, JsonNode value) =>
        name.StartsWith("recordsTime") ? JsonSerializer.SerializeToNode(value.GetValue<DateTime>() - DateTime.MinValue)! : value.DeepClone();

    /// Whatever is wrong in the file, players are told in words that they understand.
    T ReadCloud<T>(Func<JsonNode, T> take)
    {
        try { return take(JsonNode.Parse(SaveStore.ReadWhole(CloudFile))!); }
        catch (Exception e) when (e is not (IOException or UnauthorizedAccessException))
        {
            throw new InvalidDataException("The cloud save is damaged, or of another game.", e);
        }
    }

    Dictionary<string, JsonNode> RecordsAsJson() =>
        Records.ToDictionary(r => r.Key, r => JsonSerializer.SerializeToNode(r.Record, r.Record.GetType(), SaveStore.Format)!);

    /// "inven.0.2" is the third number of the first slot.
    static JsonNode At(JsonNode record, string place) =>
        place.Split('.').Aggregate(record, (node, step) => int.TryParse(step, out var i) ? node[i]! : node[step]!);
}
