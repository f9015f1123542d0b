using System.Text.Json;
using System.Text.Json.Serialization;

namespace VellowMere;

/// <summary>What is saved together. ALL is every record.</summary>
public enum SaveSection { ALL, ETC, PROG, MONEY, STONE, RELIC, MEDI, RECORD, MENU, SHOP, DAILY, DIFF }

/// <summary>What is saved as one file: plain values, and the limits beyond which a stored file cannot be ours.
/// A field that a file does not need to have, because it is younger than the first players' files, is not [JsonRequired].</summary>
public interface ISaveRecord
{
    bool IsValid() => true;
    /// <summary>What a file's text means, where players may have written it themselves.</summary>
    static virtual string RepairJson(string text) => text;
}

/// <summary>The build that last ran, and the consent that was given.</summary>
public sealed class LocalSaveEtc : ISaveRecord
{
    [JsonRequired] public string BuildTime { get; set; } = "";
    /// <summary>The date line of the accepted text; empty: never accepted.</summary>
    [JsonRequired] public string EulaStr { get; set; } = "";
    [JsonRequired] public bool NoMore { get; set; }
}

/// <summary>What has become of a portrait. The third to fall rises at once, and shows its true face.</summary>
public enum PortraitState { Standing, Fallen, Awakened }

/// <summary>How far the current run has come.</summary>
public sealed class LocalSaveProg : ISaveRecord
{
    [JsonRequired] public DateTime EndTime { get; set; }
    /// <summary>The portrait that was beaten last.</summary>
    [JsonRequired] public PortraitId PrevPort { get; set; }
    [JsonRequired] public PortraitId SelectedPort { get; set; }
    /// <summary>Stages won against each portrait. The lady's first three are the opening stages.</summary>
    [JsonRequired] public List<int> PortNameLvl { get; set; } = [0, 0, 0];
    /// <summary>As far as the names are known, hidden letters as '_'. Only written.</summary>
    public List<string> PortName => GameManager.RevealPortraitNames(PortNameLvl);
    /// <summary>How many portraits have fallen. Only written.</summary>
    public int Demise => PortStat.Count(fate => fate != PortraitState.Standing);
    [JsonRequired] public List<PortraitState> PortStat { get; set; } = [PortraitState.Standing, PortraitState.Standing, PortraitState.Standing];

    public bool IsValid() =>
        Enum.IsDefined(PrevPort) && Enum.IsDefined(SelectedPort)
        && PortNameLvl is { Count: 3 } && PortNameLvl.Select((level, p) => level >= 0 && level <= StageBlockLayouts.CountLevels((PortraitId)p)).All(fits => fits)
        && PortStat is { Count: 3 } && PortStat.All(Enum.IsDefined);
}

public sealed class LocalSaveMoney : ISaveRecord
{
    /// <summary>Where a purse is full. Far enough from the largest number that nothing earned at once leads past that.</summary>
    public const int MaxFragments = 999_999_999;

    [JsonRequired] public int RedFrag { get; set => field = Math.Min(value, MaxFragments); }
    [JsonRequired] public int BlueFrag { get; set => field = Math.Min(value, MaxFragments); }
    /// <summary>One for each coupon; false once it is redeemed.</summary>
    [JsonRequired] public List<bool> CouponAvailable { get; set; } = [true, true];

    public bool IsValid() => RedFrag >= 0 && BlueFrag >= 0;
}

public sealed class LocalSaveStone : ISaveRecord
{
    /// <summary>Red stones bought.</summary>
    [JsonRequired] public int JewelLvl { get; set; }

    public bool IsValid() => JewelLvl >= 0;
}

/// <summary>What lies in one place of the bag. Its file has only the three numbers.</summary>
[JsonConverter(typeof(NumberArrayConverter))]
public sealed record BagRelic(RelicKind Kind = RelicKind.EMPTY)
{
    public int Cracks { get; set; }
    public int Level { get; set; }

    sealed class NumberArrayConverter : JsonConverter<BagRelic>
    {
        public override BagRelic Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<int[]>(ref reader, options) is [var kind, var cracks, var level] ? new((RelicKind)kind) { Cracks = cracks, Level = level } : throw new JsonException("A relic has three numbers.");

        public override void Write(Utf8JsonWriter writer, BagRelic relic, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<int[]>(writer, [(int)relic.Kind, relic.Cracks, relic.Level], options);
    }
}

public sealed class LocalSaveRelic : ISaveRecord
{
    /// <summary>The bag.</summary>
    [JsonRequired] public List<BagRelic> Inven { get; set; } = [new(), new(), new()];
    /// <summary>True once the first relic was found.</summary>
    [JsonRequired] public bool StartInven { get; set; }

    public bool IsValid() => Inven is { Count: 3 } && Inven.All(relic => relic is { Kind: >= RelicKind.EMPTY, Cracks: >= 0 and <= Relics.CracksToBreak, Level: >= 0 });
}

public sealed class LocalSaveMedi : ISaveRecord
{
    [JsonRequired] public List<int> MediLvl { get; set; } = [.. new int[Meditation.KindCount]];
    /// <summary>How many kinds are open.</summary>
    [JsonRequired] public int MediSlotIndex { get; set; } = 2;
    /// <summary>When the upgrade in each timer slot is done.</summary>
    [JsonRequired] public List<DateTime> MediUpTime { get; set; } = [default, default, default];
    /// <summary>The kind that each timer slot upgrades; -1: none.</summary>
    [JsonRequired] public List<int> MediUpTimeNum { get; set; } = [-1, -1, -1];

    public bool IsValid() =>
        MediLvl.All(l => l >= 0)
        && MediSlotIndex >= 0 && MediSlotIndex <= Math.Max(MediLvl.Count, Meditation.KindCount)
        && MediUpTime is { Count: 3 }
        && MediUpTimeNum is { Count: 3 };
}

/// <summary>Times and shares of stages cleared: the best run first, then the last one.</summary>
public sealed class LocalSaveRecord : ISaveRecord
{
    /// <summary>Zero: the run did not reach its end.</summary>
    [JsonRequired] public List<TimeSpan> RecordsTime { get; set; } = [default, default];
    [JsonRequired] public List<float> RecordsStageComplete { get; set; } = [0, 0];
    [JsonRequired] public int Round { get; set; } = 1;

    public bool IsValid() =>
        RecordsTime is { Count: 2 }
        && RecordsStageComplete is { Count: 2 } && RecordsStageComplete.All(s => s is >= 0 and <= 3)
        && Round >= 1;
}

public sealed class LocalSaveMenu : ISaveRecord
{
    /// <summary>An index into Texts.Languages; -1: not chosen yet.</summary>
    [JsonRequired] public int Lang { get; set; } = -1;
    [JsonRequired] public bool Music { get; set; } = true;
    [JsonRequired] public bool Sound { get; set; } = true;
    [JsonRequired] public bool VirtualKeypad { get; set; }
}

public sealed class LocalSaveShop : ISaveRecord
{
    /// <summary>When the last free offer was taken.</summary>
    [JsonRequired] public DateTime ShopAdTime { get; set; }
}

public sealed class LocalSaveDailyReward : ISaveRecord
{
    [JsonRequired] public DateTime LastLoginTime { get; set; }
    [JsonRequired] public int ConsecutiveDays { get; set; }

    public bool IsValid() => ConsecutiveDays >= 0;
}

public sealed class LocalSaveDiff : ISaveRecord
{
    /// <summary>Stages won less stages lost, -10 to 10.</summary>
    [JsonRequired] public int WLHistory { get; set; }

    public bool IsValid() => WLHistory is >= -10 and <= 10;
}

/// <summary>The counters (fragments, stones, levels) that this machine last had in common with the cloud.</summary>
public sealed class LocalSaveCloud : ISaveRecord
{
    /// <summary>At the last load from the cloud.</summary>
    [JsonRequired] public Dictionary<string, int> Counters { get; set; } = [];
    /// <summary>At the last saves to the cloud, oldest first. Only the cloud file tells which of them have arrived.</summary>
    public List<SentCloudSave> Sent { get; set; } = [];

    public bool IsValid() => Sent.All(save => save is { Mark: not null, Counters: not null });
}

/// <summary>The counters of one save, and the mark that it leaves in the cloud file.</summary>
public sealed record SentCloudSave(string Mark, Dictionary<string, int> Counters);

/// <summary>A battle that is decided, and still being told of. Should the power fail meanwhile, it counts at the next start.</summary>
public sealed class LocalSaveBattle : ISaveRecord
{
    [JsonRequired] public SceneEntryMode Outcome { get; set; }
    [JsonRequired] public PortraitId Port { get; set; }
    [JsonRequired] public int StageRedFrag { get; set; }
    [JsonRequired] public int RelicSlot { get; set; }
    [JsonRequired] public bool TimeAwaken { get; set; }

    public bool IsValid() => Outcome is SceneEntryMode.Next or SceneEntryMode.Retry or SceneEntryMode.Surrender && Enum.IsDefined(Port) && RelicSlot is >= -1 and < 3 && StageRedFrag >= 0;
}

/// <summary>What a victory has still to give in its story scene. Each thing goes from here when it is given; should the game be closed in between, the rest follows at its next start.</summary>
public sealed class LocalSaveStory : ISaveRecord
{
    /// <summary>Nobody has won yet, and the man is about to wake.</summary>
    public static LocalSaveStory ForNewGame => new();

    [JsonRequired] public PortraitId PrevPort { get; set; }
    [JsonRequired] public int Level { get; set; }
    [JsonRequired] public int StageRedFrag { get; set; }
    [JsonRequired] public float CorRedfragMulti { get; set; } = 1;
    /// <summary>The hall's question has been answered.</summary>
    public bool Asked { get; set; }
    /// <summary>Where in the bag the relic is that was in the battle; -1: there was none.</summary>
    public int RelicSlot { get; set; } = -1;
    /// <summary>It will crack.</summary>
    public bool RelicCracks { get; set; }
    /// <summary>Another one will be found.</summary>
    public bool RelicFound { get; set; }
    /// <summary>The player has seen what larger stone the portrait has learnt to throw.</summary>
    public bool StoneShown { get; set; }
    /// <summary>The hall has given all of it.</summary>
    public bool Given { get; set; }
    /// <summary>The run as it was won: it is over and paid for, and only its ending is still to be told.</summary>
    public LocalSaveProg? Won { get; set; }
    /// <summary>No story at all: Game.LostRun.</summary>
    public LocalSaveProg? Lost { get; set; }

    public bool IsValid() => Won?.IsValid() != false && Lost?.IsValid() != false && Enum.IsDefined(PrevPort) && RelicSlot is >= -1 and < 3 && StageRedFrag >= 0 && CorRedfragMulti is >= 0 and < 1000;
}
