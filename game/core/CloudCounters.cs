using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using MachineEntries = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string, long>>;

namespace VellowMere;

/// <summary>This part adds up what several machines gain, spend and upgrade. The cloud file has an entry for each machine,
/// with the sums of its own changes and the number of its saves. A value is the sum over all entries.</summary>
public partial class GameManager
{
    /// <summary>Numbers that add up over several machines, and their limits. Relic levels only do so if both machines have the same relic in the slot: `KindName` is the value that says which.</summary>
    static readonly (string Name, int Max, string? KindName)[] cloudCounters =
    [
        ("redFrag", LocalSaveMoney.MaxFragments, null),
        ("blueFrag", LocalSaveMoney.MaxFragments, null),
        ("jewelLvl", Stones.UnlockableSizes.Length, null),
        .. Enumerable.Range(0, 3).Select(i => ($"invenRelicLvl{i}", int.MaxValue, $"invenRelicNum{i}")),
        .. Enumerable.Range(0, Meditation.KindCount).Select(i => ($"mediLvl{i}", Meditation.GetMaxLevel(i), (string?)null)),
    ];

    static Dictionary<string, long> GetCounters(JsonNode cloud) =>
        cloudCounters.ToDictionary(counter => counter.Name, counter => cloud[counter.Name]!.GetValue<long>());

    /// <summary>Returns the newest entry of each machine, from those known here and those in a cloud file.</summary>
    static MachineEntries MergeMachines(MachineEntries known, JsonNode cloud) =>
        ReadMachines(cloud)
            .Concat(known.Where(machine => machine.Value.ContainsKey("saves")))     // others were made from an older closv.json
            .OrderByDescending(machine => machine.Value.GetValueOrDefault("saves"))
            .DistinctBy(machine => machine.Key)
            .ToDictionary();

    /// <summary>Returns the entries of a cloud file, which are a text. Older versions of the game change only the sums,
    /// but keep this text and append an ID to it, by which they know what has arrived. Their changes and IDs get an entry, too.</summary>
    static MachineEntries ReadMachines(JsonNode cloud)
    {
        var saves = $"{cloud["saves"]}";
        if (saves.EndsWith('}')) return JsonSerializer.Deserialize<MachineEntries>(saves)!;
        var idStart = saves.LastIndexOf('}') + 1;
        var machines = idStart > 0 ? JsonSerializer.Deserialize<MachineEntries>(saves[..idStart])! : [];
        machines.TryAdd("older versions", []);
        var older = machines["older versions"];
        foreach (var (name, value) in GetCounters(cloud))
            older[name] = older.GetValueOrDefault(name) + value - machines.Values.Sum(machine => machine.GetValueOrDefault(name));
        foreach (var id in saves[idStart..].Split(' ', StringSplitOptions.RemoveEmptyEntries)) older[id] = 1;
        older["saves"] = older.Count;                           // grows with each ID
        return machines;
    }

    /// <summary>ID of the save folder, made from its path and the computer's name. A copy of the folder has another one.</summary>
    string FolderId => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{Environment.MachineName} {LinuxMachineId} {store.Folder}")))[..8];

    /// <summary>Tells computers with the same name apart: many with Linux are called "fedora". Empty on other systems.</summary>
    static string LinuxMachineId => File.Exists("/etc/machine-id") ? File.ReadAllText("/etc/machine-id") : "";

    /// <summary>Adds what has changed here since `lastSync` to this machine's entry, sets the counters in `cloud` to the sums of all entries, and returns the entries.
    /// `counters` are the values here; `existing` is the cloud file so far, or null.</summary>
    MachineEntries AddChanges(LocalSaveCloud lastSync, Dictionary<string, long> counters, JsonNode cloud, JsonNode? existing)
    {
        var machines = existing == null ? lastSync.Machines : MergeMachines(lastSync.Machines, existing);
        var (folderId, machineName) = (FolderId, $"{lastSync.Machine} {FolderId}");
        // If closv.json was lost, the cloud already contains what is here.
        var hasSavedBefore = machines.Keys.Any(machine => machine.EndsWith(folderId));
        var own = new Dictionary<string, long>(machines.GetValueOrDefault(machineName, []));
        own["saves"] = own.GetValueOrDefault("saves") + 1;
        foreach (var (name, max, kindName) in cloudCounters)
        {
            var sum = machines.Values.Sum(machine => machine.GetValueOrDefault(name));
            var now = counters[name];
            var before = lastSync.Counters.GetValueOrDefault(name, hasSavedBefore ? now : 0);
            var isOtherRelic = kindName != null && (before == 0 || existing != null && !JsonNode.DeepEquals(cloud[kindName], existing[kindName]));
            // If two machines have spent the same money, the sum is negative. Nobody owes it.
            var value = isOtherRelic ? now : Math.Clamp(Math.Max(sum, 0) + now - before, kindName == null ? 0 : now, Math.Max(max, now));
            if (value != sum) own[name] = own.GetValueOrDefault(name) + value - sum;
            cloud[name] = value;
        }
        return new(machines) { [machineName] = own };
    }
}
