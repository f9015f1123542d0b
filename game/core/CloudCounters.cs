using System.Text.Json.Nodes;

namespace VellowMere;

/// <summary>Several machines may play on one cloud save. What can be counted adds up there: each of them brings what it has gained or spent since it last saved or loaded.
/// The run ends on the latest day that is known; all else is as it was saved last.</summary>
public partial class GameManager
{
    /// <summary>How far each of these variables can go, and the one that says what it belongs to: a level of another relic is not added to this one's.</summary>
    static readonly (string Name, int Least, int Most, string? Of)[] cloudCounters =
    [
        ("redFrag", 0, LocalSaveMoney.MaxFragments, null), ("blueFrag", 0, LocalSaveMoney.MaxFragments, null), ("jewelLvl", 0, Stones.UnlockableSizes.Length, null),
        .. Enumerable.Range(0, 3).Select(i => ($"invenRelicLvl{i}", 1, int.MaxValue, $"invenRelicNum{i}")),
        .. Enumerable.Range(0, Meditation.KindCount).Select(i => ($"mediLvl{i}", 0, Meditation.GetMaxLevel(i), (string?)null)),
    ];

    Dictionary<string, int> GetCounters()
    {
        var records = SerializeSyncedRecords();
        return cloudCounters.Select(c => cloudVariables.First(v => v.Name == c.Name)).ToDictionary(v => v.Name, v => FindValue(records[v.Key], v.Place).GetValue<int>());
    }

    /// <summary>This is what machine and cloud both know of: only what is gained or spent from here on is still to be told.</summary>
    void SetCounterBaseline(Dictionary<string, int> baseline)
    {
        CloudSv = new() { Counters = baseline };
        SaveLocalGameData(SaveSection.ALL);
    }

    /// <summary>Adds to the cloud's counters what this machine has gained or spent since its last save that arrived there. A machine that has never saved or loaded replaces them.</summary>
    static void MergeCounters(JsonObject local, JsonNode cloud, LocalSaveCloud? lastSync)
    {
        var known = lastSync?.Sent.LastOrDefault(save => $"{cloud["saves"]}".Contains(save.Mark))?.Counters ?? lastSync?.Counters;
        if (known is not { Count: > 0 }) return;
        foreach (var (name, least, most, of) in cloudCounters)
            if (known.TryGetValue(name, out var before) && (of == null || JsonNode.DeepEquals(local[of], cloud[of])))
                local[name] = (int)Math.Clamp((long)cloud[name]!.GetValue<int>() + local[name]!.GetValue<int>() - before, least, most);
        if (cloud["endTime"]!.GetValue<DateTime>() > local["endTime"]!.GetValue<DateTime>()) local["endTime"] = cloud["endTime"]!.DeepClone();
    }
}
