using System.Text.Json.Nodes;

namespace VellowMere;

/// <summary>This part merges cloud saves of several machines: gains, purchases and upgrades add up, and the later end of the run counts. All else is as in the last save.</summary>
public partial class GameManager
{
    /// <summary>Numbers that add up over several machines, with their limits. Relic levels only do so for the same relic, whose kind is the value `KindName`.</summary>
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

    void SetCounterBaseline(Dictionary<string, int> baseline, string cloudMarks)
    {
        const int maxLength = 899;                              // a hundred marks
        CloudSv = new() { Counters = baseline, LoadedMarks = cloudMarks[^Math.Min(cloudMarks.Length, maxLength)..] };
        SaveLocalGameData(SaveSection.ALL);
    }

    /// <summary>Sets the numbers in `local` to those of the cloud plus what was gained or spent here since `lastSync`.</summary>
    static void MergeCounters(JsonObject local, JsonNode cloud, LocalSaveCloud? lastSync)
    {
        var marks = $"{cloud["saves"]}";
        var baseline = lastSync?.Sent.LastOrDefault(save => marks == "" || marks.Contains(save.Mark))?.Counters;      // older versions write no marks
        if (baseline == null && marks != "" && lastSync?.LoadedMarks.Contains(marks.Split(' ')[^1]) == true) return;     // an older file has come back, and all of it is already here
        baseline ??= lastSync?.Counters;
        if (baseline is not { Count: > 0 }) return;
        foreach (var (name, min, max, kindName) in cloudCounters)
            if (baseline.TryGetValue(name, out var before) && (kindName == null || local[kindName]!.GetValue<int>() >= 0 && JsonNode.DeepEquals(local[kindName], cloud[kindName])))
                local[name] = (int)Math.Clamp((long)cloud[name]!.GetValue<int>() + local[name]!.GetValue<int>() - before, min, max);
        if (cloud["endTime"]!.GetValue<DateTime>() > local["endTime"]!.GetValue<DateTime>()) local["endTime"] = cloud["endTime"]!.DeepClone();
    }
}
