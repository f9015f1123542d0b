using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace VellowMere;

/// <summary>What to save: one record, or ALL. Fragments and story are always included.</summary>
public enum SaveSection { ALL, ETC, PROG, MONEY, STONE, RELIC, MEDI, RECORD, MENU, SHOP, DAILY, DIFF }

/// <summary>Data saved as one JSON file. [JsonRequired] is only for properties that all older files have.</summary>
public interface ISaveRecord
{
    /// <summary>Whether all values are within their limits. Otherwise the file counts as damaged.</summary>
    bool IsValid() => true;
    /// <summary>Corrects mistakes that players make when they edit the file.</summary>
    static virtual string RepairJson(string text) => text;
}

/// <summary>The build used last, and the accepted terms.</summary>
public sealed class LocalSaveEtc : ISaveRecord
{
    [JsonRequired] public string BuildTime { get; set; } = "";
    /// <summary>Date of the accepted terms. Empty: none were accepted.</summary>
    [JsonRequired] public string EulaStr { get; set; } = "";
    /// <summary>Not used.</summary>
    [JsonRequired] public bool NoMore { get; set; }
}

/// <summary>A portrait stands until its whole name is known, then falls for good. Only the last of the three awakens instead, and fights on until the ending.</summary>
public enum PortraitState { Standing, Fallen, Awakened }

/// <summary>Progress of the current run.</summary>
public sealed class LocalSaveProg : ISaveRecord
{
    /// <summary>End of the run's seven days, once they have begun.</summary>
    [JsonRequired] public DateTime EndTime { get; set; }
    /// <summary>The portrait beaten last.</summary>
    [JsonRequired] public PortraitId PrevPort { get; set; }
    /// <summary>The opponent in the current or last battle.</summary>
    [JsonRequired] public PortraitId SelectedPort { get; set; }
    /// <summary>Level of each portrait: the number of stages won against it.</summary>
    [JsonRequired] public List<int> PortNameLvl { get; set; } = [0, 0, 0];
    /// <summary>Names with underscores for unknown letters. Saved, but never loaded.</summary>
    public List<string> PortName => GameManager.RevealPortraitNames(PortNameLvl);
    /// <summary>Number of portraits beaten for good.</summary>
    public int Demise => PortStat.Count(fate => fate != PortraitState.Standing);
    [JsonRequired] public List<PortraitState> PortStat { get; set; } = [PortraitState.Standing, PortraitState.Standing, PortraitState.Standing];

    public bool IsValid() =>
        Enum.IsDefined(PrevPort) && Enum.IsDefined(SelectedPort)
        && PortNameLvl is { Count: 3 }
        && PortNameLvl.Select((level, p) => level >= 0 && level <= StageBlockLayouts.CountLevels((PortraitId)p)).All(fits => fits)
        && PortStat is { Count: 3 } && PortStat.All(Enum.IsDefined);
}

/// <summary>Fragments (the currency) and coupons.</summary>
public sealed class LocalSaveMoney : ISaveRecord
{
    /// <summary>Most fragments that a player can own. Adding a reward cannot overflow.</summary>
    public const int MaxFragments = 999_999_999;

    [JsonRequired] public int RedFrag { get; set => field = Math.Min(value, MaxFragments); }
    [JsonRequired] public int BlueFrag { get; set => field = Math.Min(value, MaxFragments); }
    /// <summary>Whether each coupon can still be redeemed.</summary>
    [JsonRequired] public List<bool> CouponAvailable { get; set; } = [true, true];

    public bool IsValid() => RedFrag >= 0 && BlueFrag >= 0;
}

public sealed class LocalSaveStone : ISaveRecord
{
    /// <summary>Number of jewel sizes bought.</summary>
    [JsonRequired] public int JewelLvl { get; set; }

    public bool IsValid() => JewelLvl >= 0;
}

/// <summary>A relic in the bag. Saved as an array of three numbers.</summary>
[JsonConverter(typeof(NumberArrayConverter))]
public sealed record BagRelic(RelicKind Kind = RelicKind.EMPTY)
{
    public int Cracks { get; set; }
    public int Level { get; set; }

    sealed class NumberArrayConverter : JsonConverter<BagRelic>
    {
        public override BagRelic Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<int[]>(ref reader, options) is [var kind, var cracks, var level]
                ? new((RelicKind)kind) { Cracks = cracks, Level = level }
                : throw new JsonException("A relic has three numbers.");

        public override void Write(Utf8JsonWriter writer, BagRelic relic, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<int[]>(writer, [(int)relic.Kind, relic.Cracks, relic.Level], options);
    }
}

public sealed class LocalSaveRelic : ISaveRecord
{
    /// <summary>The three slots of the bag.</summary>
    [JsonRequired] public List<BagRelic> Inven { get; set; } = [new(), new(), new()];
    /// <summary>Whether a relic was ever found.</summary>
    [JsonRequired] public bool StartInven { get; set; }

    public bool IsValid() =>
        Inven is { Count: 3 }
        && Inven.All(relic => relic is { Kind: >= RelicKind.EMPTY, Cracks: >= 0 and <= Relics.CracksToBreak, Level: >= 0 });
}

/// <summary>Levels of the meditations (upgrades of the hero), and timers of running upgrades.</summary>
public sealed class LocalSaveMedi : ISaveRecord
{
    /// <summary>Level of each meditation.</summary>
    [JsonRequired] public List<int> MediLvl { get; set; } = [.. new int[Meditation.KindCount]];
    /// <summary>Number of unlocked meditations.</summary>
    [JsonRequired] public int MediSlotIndex { get; set; } = 2;
    /// <summary>When each of the three upgrade timers ends.</summary>
    [JsonRequired] public List<DateTime> MediUpTime { get; set; } = [default, default, default];
    /// <summary>The meditation that each timer upgrades. -1: none.</summary>
    [JsonRequired] public List<int> MediUpTimeNum { get; set; } = [-1, -1, -1];

    public bool IsValid() =>
        MediLvl.All(l => l >= 0)
        && MediSlotIndex >= 0 && MediSlotIndex <= Math.Max(MediLvl.Count, Meditation.KindCount)
        && MediUpTime is { Count: 3 }
        && MediUpTimeNum is { Count: 3 };
}

/// <summary>Results of two runs: the best, then the latest.</summary>
public sealed class LocalSaveRecord : ISaveRecord
{
    /// <summary>Playing times of the best and of the latest run. Zero: the ending was not reached.</summary>
    [JsonRequired] public List<TimeSpan> RecordsTime { get; set; } = [default, default];
    /// <summary>Shares of the stages won in the best and in the latest run, from 0 to 1.</summary>
    [JsonRequired] public List<float> RecordsStageComplete { get; set; } = [0, 0];
    /// <summary>Number of runs won, plus one.</summary>
    [JsonRequired] public int Round { get; set; } = 1;

    public bool IsValid() =>
        RecordsTime is { Count: 2 }
        && RecordsStageComplete is { Count: 2 } && RecordsStageComplete.All(s => s is >= 0 and <= 3)
        && Round >= 1;
}

public sealed class LocalSaveMenu : ISaveRecord
{
    /// <summary>Index in <see cref="Texts.Languages"/>. -1: not chosen yet.</summary>
    [JsonRequired] public int Lang { get; set; } = -1;
    [JsonRequired] public bool Music { get; set; } = true;
    [JsonRequired] public bool Sound { get; set; } = true;
    [JsonRequired] public bool VirtualKeypad { get; set; }
}

public sealed class LocalSaveShop : ISaveRecord
{
    /// <summary>When the player last took the free fragments of the shop.</summary>
    [JsonRequired] public DateTime ShopAdTime { get; set; }
}

public sealed class LocalSaveDailyReward : ISaveRecord
{
    [JsonRequired] public DateTime LastLoginTime { get; set; }
    [JsonRequired] public int ConsecutiveDays { get; set; }

    public bool IsValid() => ConsecutiveDays >= 0;
}

/// <summary>Wins and losses, for the difficulty.</summary>
public sealed class LocalSaveDiff : ISaveRecord
{
    /// <summary>Stages won minus stages lost, kept within -10 and 10.</summary>
    [JsonRequired] public int WLHistory { get; set; }

    public bool IsValid() => WLHistory is >= -10 and <= 10;
}

/// <summary>What this machine knows of the cloud save. The next save adds what has changed since.</summary>
public sealed record LocalSaveCloud : ISaveRecord
{
    /// <summary>Random ID of this machine.</summary>
    public string Machine { get; set; } = Guid.NewGuid().ToString("N")[..8];
    /// <summary>Local values at the last save to the cloud or load from it.</summary>
    [JsonRequired] public Dictionary<string, long> Counters { get; set; } = [];
    /// <summary>The newest known entry of each machine in the cloud file. Restores what a damaged file has lost.</summary>
    public Dictionary<string, Dictionary<string, long>> Machines { get; set; } = [];
    /// <summary>The last saves to the cloud by an older version of the game, with their values.</summary>
    public JsonArray Sent
    {
        set => Machines["older versions"] = Counters = value.LastOrDefault()?["counters"].Deserialize<Dictionary<string, long>>() ?? Counters;
    }

    public bool IsValid() => Machines.Values.All(machine => machine != null);
}

/// <summary>A decided battle whose last animations still play. The result counts even if the game is closed meanwhile.</summary>
public sealed class LocalSaveBattle : ISaveRecord
{
    /// <summary>Next (won), Retry (lost) or Surrender.</summary>
    [JsonRequired] public SceneEntryMode Outcome { get; set; }
    /// <summary>The opponent.</summary>
    [JsonRequired] public PortraitId Port { get; set; }
    /// <summary>Red fragments earned in the battle.</summary>
    [JsonRequired] public int StageRedFrag { get; set; }
    /// <summary>Slot of the relic in use. -1: none.</summary>
    [JsonRequired] public int RelicSlot { get; set; }
    /// <summary>Whether the opponent was awakened (stronger) in that hour.</summary>
    [JsonRequired] public bool TimeAwaken { get; set; }

    public bool IsValid() =>
        Outcome is SceneEntryMode.Next or SceneEntryMode.Retry or SceneEntryMode.Surrender
        && Enum.IsDefined(Port)
        && RelicSlot is >= -1 and < 3
        && StageRedFrag >= 0;
}

/// <summary>What follows a battle: a story scene and its rewards, what a defeat does to relics, or a lost run. Begins again if the game was closed.</summary>
public sealed class LocalSaveStory : ISaveRecord
{
    /// <summary>The first scene, in which the hero wakes up.</summary>
    public static LocalSaveStory ForNewGame => new();

    /// <summary>The portrait that was beaten before the scene.</summary>
    [JsonRequired] public PortraitId PrevPort { get; set; }
    /// <summary>Level of the beaten portrait after this victory.</summary>
    [JsonRequired] public int Level { get; set; }
    /// <summary>Red fragments of the battle that are not in the wallet yet.</summary>
    [JsonRequired] public int StageRedFrag { get; set; }
    /// <summary>Factor by which bonuses and penalties have changed the red fragments.</summary>
    [JsonRequired] public float CorRedfragMulti { get; set; } = 1;
    /// <summary>Whether the player has answered the question that follows a victory.</summary>
    public bool Asked { get; set; }
    /// <summary>Slot of the relic used in the battle. -1: none.</summary>
    public int RelicSlot { get; set; } = -1;
    /// <summary>Whether the relic used in the battle will crack.</summary>
    public bool RelicCracks { get; set; }
    /// <summary>Whether the player will find a new relic in the scene.</summary>
    public bool RelicFound { get; set; }
    /// <summary>Whether the player has seen the portrait's new, larger gray stones.</summary>
    public bool StoneShown { get; set; }
    /// <summary>Whether the player has received all rewards of the victory.</summary>
    public bool Given { get; set; }
    /// <summary>Whether the battle was lost. Then only relics are pending, no scene.</summary>
    public bool IsDefeat { get; set; }
    /// <summary>Progress of a won run whose ending must still play, or null.</summary>
    public LocalSaveProg? Won { get; set; }
    /// <summary>Progress of a lost run that can be bought back, or null.</summary>
    public LocalSaveProg? Lost { get; set; }

    public bool IsValid() =>
        Won?.IsValid() != false
        && Lost?.IsValid() != false
        && Enum.IsDefined(PrevPort)
        && RelicSlot is >= -1 and < 3
        && StageRedFrag >= 0
        && CorRedfragMulti is >= 0 and < 1000;
}
