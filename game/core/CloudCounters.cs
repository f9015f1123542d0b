using System.Text.Json.Nodes;

namespace VellowMere;

/// <summary>Merges cloud saves of several machines: what each has earned, spent and upgraded adds up, and the run ends as late as on any. All else is as in the last save.</summary>
public partial class GameManager
{
    /// <summary>Values whose changes on several machines are added up in the cloud, with their limits. The level of a relic only counts if its kind, saved as `KindName`, is the same on both machines.</summary>
    static readonly (string Name, int Min, int Max, string? KindName)[] cloudCounters =
    [
        ("redFrag", 0, LocalSaveMoney.MaxFragments, null), ("blueFrag", 0, LocalSaveMoney.MaxFragments, null), ("jewelLvl", 0, Stones.UnlockableSizes.Length, null),
        .. Enumerable.Range(0, 3).Select(i => ($"invenRelicLvl{i}", 1, int.MaxValue, $"invenRelicNum{i}")),
        .. Enumerable.Range(0, Meditation.KindCount).Select(i => ($"mediLvl{i}", 0, Meditation.GetMaxLevel(i), (string?)null)),
    ];

    Dictionary<string, int> GetCounters()
    {
        var records = SerializeSyncedRecords();
        return cloudCounters.Select(c => cloudVariables.First(v => v.Name == c.Name)).ToDictionary(v => v.Name, v => FindValue(records[v.Key], v.Path).GetValue<int>());
    }

    void SetCounterBaseline(Dictionary<string, int> baseline)
    {
        CloudSv = new() { Counters = baseline };
        SaveLocalGameData(SaveSection.ALL);
    }

    /// <summary>Sets the counters in `local` to those of the cloud, plus what was gained or spent here since the last exchange.</summary>
    static void MergeCounters(JsonObject local, JsonNode cloud, LocalSaveCloud? lastSync)
    {
        var baseline = lastSync?.Sent.LastOrDefault(save => $"{cloud["saves"]}".Contains(save.Mark))?.Counters ?? lastSync?.Counters;
        if (baseline is not { Count: > 0 }) return;
        foreach (var (name, min, max, kindName) in cloudCounters)
            if (baseline.TryGetValue(name, out var before) && (kindName == null || JsonNode.DeepEquals(local[kindName], cloud[kindName])))
                local[name] = (int)Math.Clamp((long)cloud[name]!.GetValue<int>() + local[name]!.GetValue<int>() - before, min, max);
        if (cloud["endTime"]!.GetValue<DateTime>() > local["endTime"]!.GetValue<DateTime>()) local["endTime"] = cloud["endTime"]!.DeepClone();
    }
}
