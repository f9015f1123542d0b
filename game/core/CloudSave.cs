using System.Text.Json;
using System.Text.Json.Nodes;

namespace VellowMere;

/// <summary>A save in the cloud. In a damaged one, the variables and the action that loads them are null.</summary>
public sealed record CloudSave(DateTime SaveTime, JsonNode? Variables, Action? LoadCloudGameData);

/// <summary>Tells the player why the cloud folder cannot be used.</summary>
public sealed class CloudException(Func<string> getMessage, Exception cause) : Exception("", cause)
{
    /// <summary>Translated when shown: background threads don't know the language.</summary>
    public override string Message => getMessage();
}

/// <summary>This part saves to the cloud: a file in a folder that another program synchronises between machines.</summary>
public partial class GameManager
{
    /// <summary>Names of values in the cloud file, with the record (`Key`) and JSON path that contain them here.</summary>
    static readonly (string Name, string Key, string Path)[] cloudVariables =
    [
        ("endTime", "prosv", "endTime"),
        ("prevPort", "prosv", "prevPort"),
        ("selectedPort", "prosv", "selectedPort"),
        .. CreateVariables(3, i => ($"portNameLvl{i}", "prosv", $"portNameLvl.{i}")),
        .. CreateVariables(3, i => ($"portName{i}", "prosv", $"portName.{i}")),
        ("demise", "prosv", "demise"),
        .. CreateVariables(3, i => ($"portStat{i}", "prosv", $"portStat.{i}")),
        ("redFrag", "monsv", "redFrag"),
        ("blueFrag", "monsv", "blueFrag"),
        .. CreateVariables(2, i => ($"couponAvail{i}", "monsv", $"couponAvailable.{i}")),
        ("jewelLvl", "stosv", "jewelLvl"),
        .. CreateVariables(3, i => ($"invenRelicNum{i}", "relsv", $"inven.{i}.0")),
        .. CreateVariables(3, i => ($"invenRelicCrack{i}", "relsv", $"inven.{i}.1")),
        .. CreateVariables(3, i => ($"invenRelicLvl{i}", "relsv", $"inven.{i}.2")),
        ("startInven", "relsv", "startInven"),
        .. CreateVariables(Meditation.KindCount, i => ($"mediLvl{i}", "medsv", $"mediLvl.{i}")),
        ("mediSlotIndex", "medsv", "mediSlotIndex"),
        .. CreateVariables(3, i => ($"mediUpTime{i}", "medsv", $"mediUpTime.{i}")),
        .. CreateVariables(3, i => ($"mediUpTimeNum{i}", "medsv", $"mediUpTimeNum.{i}")),
        .. CreateVariables(2, i => ($"recordsTime{i}", "recsv", $"recordsTime.{i}")),
        .. CreateVariables(2, i => ($"recordsStageComplete{i}", "recsv", $"recordsStageComplete.{i}")),
        ("round", "recsv", "round"),
        ("lastLoginTime", "daisv", "lastLoginTime"),
        ("consecutiveDays", "daisv", "consecutiveDays"),
        ("wLHistory", "difsv", "wLHistory"),
    ];

    static IEnumerable<(string, string, string)> CreateVariables(int count, Func<int, (string, string, string)> createVariable) =>
        Enumerable.Range(0, count).Select(createVariable);

    /// <summary>Full path of the cloud folder. In the settings, "~" stands for the home folder.</summary>
    public string CloudFolder
    {
        get
        {
            if (store.Folder == null) throw new DirectoryNotFoundException();
            var folder = Settings.CloudFolder == "" ? "cloud" : Settings.CloudFolder;
            if (folder == "~" || folder.StartsWith("~/") || folder.StartsWith(@"~\"))
                folder = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + folder[1..];
            return Path.Combine(store.Folder, folder);
        }
    }

    // ---- used in the background, as the folder may be slow

    Task? signInTask;

    /// <summary>Whether the cloud folder is in use and was writable. There are no accounts.</summary>
    public bool IsSignedIn => signInTask is { IsCompletedSuccessfully: true };
    /// <summary>Signs in, unless that was tried before or the player has signed out.</summary>
    public void SignInAutomatically() => signInTask ??= CheckCloudFolder();
    /// <summary>Starts to use the cloud folder, if it is writable. Never runs twice at once.</summary>
    public Task SignIn() => signInTask = signInTask is { IsCompleted: false } ? signInTask : CheckCloudFolder();
    /// <summary>Stops using the cloud folder until the player signs in again.</summary>
    public void SignOut() => signInTask = Task.FromCanceled(new(canceled: true));

    Task CheckCloudFolder() => RunInCloudFolder(folder =>
    {
        var isNew = !Directory.Exists(folder);
        var trial = Path.Combine(folder, "vellow-mere.trial");
        SaveStore.WriteAtomically(trial, "");
        File.Delete(trial);
        if (isNew) Directory.Delete(folder);
        return true;
    });

    /// <summary>Reads the save in the cloud. Null: there is none.</summary>
    public Task<CloudSave?> FetchCloudSave()
    {
        var records = SerializeSyncedRecords();
        return RunInCloudFolder(folder => ReadCloudFile(folder, records));
    }

    CloudSave? ReadCloudFile(string folder, Dictionary<string, JsonNode> records) =>
        File.Exists(GetCloudFilePath(folder)) ? ParseCloudSave(() => SaveStore.ReadTextFile(GetCloudFilePath(folder)), records) : null;

    /// <summary>Saves the progress to the cloud, and adds up counters with those of other machines.</summary>
    public Task SaveCloudGameData()
    {
        var (records, lastSync) = (SerializeSyncedRecords(), CloudSv ?? new());
        var cloud = new JsonObject { ["saveTime"] = Tm.GetCurrentTime() };
        foreach (var (name, key, path) in cloudVariables) cloud[name] = ToCloudValue(name, FindValue(records[key], path));
        if (PendingStory is { } story) cloud["dueStory"] = JsonSerializer.SerializeToNode(story, SaveStore.JsonFormat);
        var counters = GetCounters(cloud);
        var sync = CloudSv = lastSync with { Counters = counters, Machines = AddChanges(lastSync, counters, cloud, existing: null) };
        SaveLocalGameData(SaveSection.ALL);
        SaveChanges();                                          // before the cloud has it: if the game is closed then, the next save must not add it again
        return RunInCloudFolder(folder =>
        {
            if (CloudSv != sync) return true;                   // the folder did not answer in time, and the player has saved or loaded again
            var existing = ReadCloudFile(folder, records)?.Variables;
            sync.Machines = AddChanges(lastSync, counters, cloud, existing);    // a new dictionary: the main thread may be saving the old one
            cloud["saves"] = JsonSerializer.Serialize(sync.Machines);
            if (existing?["endTime"]!.GetValue<DateTime>() > cloud["endTime"]!.GetValue<DateTime>())
                cloud["endTime"] = existing["endTime"]!.DeepClone();
            SaveStore.WriteAtomically(GetCloudFilePath(folder), cloud.ToJsonString(SaveStore.JsonFormat));
            SaveStore.FlushFolder(folder);
            return true;
        });
    }

    static string GetCloudFilePath(string folder) => Path.Combine(folder, "vellow-mere.json");

    async Task<T> RunInCloudFolder<T>(Func<string, T> work)
    {
        const int maxSeconds = 30;
        var shownFolder = Settings.CloudFolder;
        try
        {
            var folder = shownFolder = CloudFolder;
            return await Task.Run(() =>
            {
                // If the disk is not mounted, a folder created in its place would be lost again.
                var parent = Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(folder));
                if (parent != null && !Directory.Exists(parent)) throw new DirectoryNotFoundException();
                return work(folder);
            }).WaitAsync(TimeSpan.FromSeconds(maxSeconds)).ConfigureAwait(false);
        }
        catch (DirectoryNotFoundException e) { throw new CloudException(() => Texts.NoCloudFolder(shownFolder), e); }
        catch (UnauthorizedAccessException e) { throw new CloudException(() => Texts.CloudIsClosed(shownFolder), e); }
        catch (TimeoutException e) { throw new CloudException(() => Texts.CloudIsSilent(shownFolder), e); }
        catch (IOException e) { throw new CloudException(() => Texts.CloudHasFailed(e.Message), e); }
    }

    CloudSave ParseCloudSave(Func<string> readText, Dictionary<string, JsonNode> records)
    {
        try
        {
            var cloud = JsonNode.Parse(readText())!;
            foreach (var (name, key, path) in cloudVariables) FindValue(records[key], path).ReplaceWith(FromCloudValue(name, cloud[name]!));
            var replaceActions = SyncedFiles.Select(file => file.PrepareLoad(records[file.Key])).ToList();
            var pendingStory = cloud["dueStory"]?.Deserialize<LocalSaveStory>(SaveStore.JsonFormat);
            if (pendingStory != null) SaveStore.Validate(pendingStory);
            var lastSync = CloudSv ?? new();
            var sync = lastSync with { Counters = GetCounters(cloud), Machines = MergeMachines(lastSync.Machines, cloud) };
            return new(cloud["saveTime"]!.GetValue<DateTime>(), cloud, () =>
            {
                replaceActions.ForEach(replace => replace());
                (StorySv, CloudSv) = (pendingStory, sync);
                SaveLocalGameData(SaveSection.ALL);
            });
        }
        catch (Exception e) when (e is not (IOException or UnauthorizedAccessException)) { return new(default, null, null); }
    }

    // Time spans are saved as dates after DateTime.MinValue.
    // Older files may contain negative time spans, which are no dates.
    static JsonNode ToCloudValue(string name, JsonNode value) =>
        name.StartsWith("recordsTime")
            ? JsonValue.Create(DateTime.MinValue.AddTicks(Math.Max(0, value.Deserialize<TimeSpan>().Ticks)))
            : value.DeepClone();

    static JsonNode FromCloudValue(string name, JsonNode value) =>
        name.StartsWith("recordsTime")
            ? JsonSerializer.SerializeToNode(value.GetValue<DateTime>() - DateTime.MinValue)!
            : value.DeepClone();

    IEnumerable<SaveFile> SyncedFiles => SaveFiles.Where(file => cloudVariables.Any(variable => variable.Key == file.Key));

    Dictionary<string, JsonNode> SerializeSyncedRecords() =>
        SyncedFiles.ToDictionary(file => file.Key, file => JsonSerializer.SerializeToNode<object?>(file.GetRecord(), SaveStore.JsonFormat)!);

    /// <summary>Returns the value at a path, such as "inven.0.2".</summary>
    static JsonNode FindValue(JsonNode record, string path) =>
        path.Split('.').Aggregate(record, (node, step) => int.TryParse(step, out var i) ? node[i]! : node[step]!);
}
