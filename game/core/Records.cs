using System.Text.Json;
using System.Text.Json.Serialization;

namespace VellowMere;

/// What is saved together. ALL is every record.
public enum SaveSection { ALL, ETC, PROG, MONEY, STONE, RELIC, MEDI, RECORD, MENU, SHOP, DAILY, DIFF }

/// What is saved as one file: plain values, and the limits beyond which a stored file cannot be ours.
/// A field that a file does not need to have, because it is younger than the first players' files, is not [JsonRequired].
public interface ISaveRecord
{
    bool IsSound() => true;
    /// What a file's text means, where players may have written it themselves.
    static virtual string Meant(string text) => text;
}

/// The build that last ran, and the consent that was given.
public sealed class LocalSaveEtc : ISaveRecord
{
    [JsonRequired] public string BuildTime { get; set; } = "";
    /// The date line of the accepted text; empty: never accepted.
    [JsonRequired] public string EulaStr { get; set; } = "";
    [JsonRequired] public bool NoMore { get; set; }
}

/// What has become of a portrait. The third to fall rises at once, and shows its true face.
public enum Fate { Stands, Fallen, Risen }

/// How far the current run has come.
public sealed class LocalSaveProg : ISaveRecord
{
    [JsonRequired] public DateTime EndTime { get; set; }
    /// The portrait that was beaten last.
    [JsonRequired] public PortraitId PrevPort { get; set; }
    [JsonRequired] public PortraitId SelectedPort { get; set; }
    /// Stages won against each portrait. The lady's first three are the opening stages.
    [JsonRequired] public List<int> PortNameLvl { get; set; } = [0, 0, 0];
    /// As far as the names are known, hidden letters as '_'. Only written.
    public List<string> PortName => GameManager.RevealPortraitNames(PortNameLvl);
    /// How many portraits have fallen. Only written.
    public int Demise => PortStat.Count(fate => fate != Fate.Stands);
    [JsonRequired] public List<Fate> PortStat { get; set; } = [Fate.Stands, Fate.Stands, Fate.Stands];

    public bool IsSound() =>
        Enum.IsDefined(PrevPort) && Enum.IsDefined(SelectedPort)
        && PortNameLvl is { Count: 3 } && PortNameLvl.Select((level, p) => level >= 0 && level <= StageLayouts.Levels((PortraitId)p)).All(fits => fits)
        && PortStat is { Count: 3 } && PortStat.All(Enum.IsDefined);
}

public sealed class LocalSaveMoney : ISaveRecord
{
    /// Where a purse is full. Far enough from the largest number that nothing earned at once leads past that.
    public const int Most = 999_999_999;

    [JsonRequired] public int RedFrag { get; set => field = Math.Min(value, Most); }
    [JsonRequired] public int BlueFrag { get; set => field = Math.Min(value, Most); }
    /// One for each coupon; false once it is redeemed.
    [JsonRequired] public List<bool> CouponAvailable { get; set; } = [true, true];

    public bool IsSound() => RedFrag >= 0 && BlueFrag >= 0;
}

public sealed class LocalSaveStone : ISaveRecord
{
    /// Red stones bought.
    [JsonRequired] public int JewelLvl { get; set; }

    public bool IsSound() => JewelLvl >= 0;
}

/// What lies in one place of the bag. Its file has only the three numbers.
[JsonConverter(typeof(Numbers))]
public sealed record BagRelic(RelicKind Kind = RelicKind.EMPTY)
{
    public int Cracks { get; set; }
    public int Level { get; set; }

    sealed class Numbers : JsonConverter<BagRelic>
    {
        public override BagRelic Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<int[]>(ref reader, options) is [var kind, var cracks, var level] ? new((RelicKind)kind) { Cracks = cracks, Level = level } : throw new JsonException("A relic has three numbers.");

        public override void Write(Utf8JsonWriter writer, BagRelic relic, JsonSerializerOptions options) =>
            JsonSerializer.Serialize<int[]>(writer, [(int)relic.Kind, relic.Cracks, relic.Level], options);
    }
}

public sealed class LocalSaveRelic : ISaveRecord
{
    /// The bag.
    [JsonRequired] public List<BagRelic> Inven { get; set; } = [new(), new(), new()];
    /// True once the first relic was found.
    [JsonRequired] public bool StartInven { get; set; }

    public bool IsSound() => Inven is { Count: 3 } && Inven.All(relic => relic is { Kind: >= RelicKind.EMPTY, Cracks: >= 0 and <= Relics.Broken, Level: >= 0 });
}

public sealed class LocalSaveMedi : ISaveRecord
{
    [JsonRequired] public List<int> MediLvl { get; set; } = [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0];
    /// How many kinds are open.
    [JsonRequired] public int MediSlotIndex { get; set; } = 2;
    /// When the upgrade in each timer slot is done.
    [JsonRequired] public List<DateTime> MediUpTime { get; set; } = [default, default, default];
    /// The kind that each timer slot upgrades; -1: none.
    [JsonRequired] public List<int> MediUpTimeNum { get; set; } = [-1, -1, -1];

    public bool IsSound() =>
        MediLvl.All(l => l >= 0)
        && MediSlotIndex >= 0 && MediSlotIndex <= Math.Max(MediLvl.Count, 12)
        && MediUpTime is { Count: 3 }
        && MediUpTimeNum is { Count: 3 };
}

/// Times and shares of stages cleared: the best run first, then the last one.
public sealed class LocalSaveRecord : ISaveRecord
{
    /// Zero: the run did not reach its end.
    [JsonRequired] public List<TimeSpan> RecordsTime { get; set; } = [default, default];
    [JsonRequired] public List<float> RecordsStageComplete { get; set; } = [0, 0];
    [JsonRequired] public int Round { get; set; } = 1;

    public bool IsSound() =>
        RecordsTime is { Count: 2 }
        && RecordsStageComplete is { Count: 2 } && RecordsStageComplete.All(s => s is >= 0 and <= 3)
        && Round >= 1;
}

public sealed class LocalSaveMenu : ISaveRecord
{
    /// An index into Texts.Languages; -1: not chosen yet.
    [JsonRequired] public int Lang { get; set; } = -1;
    [JsonRequired] public bool Music { get; set; } = true;
    [JsonRequired] public bool Sound { get; set; } = true;
    [JsonRequired] public bool VirtualKeypad { get; set; }
}

public sealed class LocalSaveShop : ISaveRecord
{
    /// When the last free offer was taken.
    [JsonRequired] public DateTime ShopAdTime { get; set; }
}

public sealed class LocalSaveDailyReward : ISaveRecord
{
    [JsonRequired] public DateTime LastLoginTime { get; set; }
    [JsonRequired] public int ConsecutiveDays { get; set; }

    public bool IsSound() => ConsecutiveDays >= 0;
}

public sealed class LocalSaveDiff : ISaveRecord
{
    /// Stages won less stages lost, -10 to 10.
    [JsonRequired] public int WLHistory { get; set; }

    public bool IsSound() => WLHistory is >= -10 and <= 10;
}

/// What this machine had of all that is counted when it last saved to the cloud or loaded from there.
public sealed class LocalSaveCloud : ISaveRecord
{
    [JsonRequired] public Dictionary<string, int> Counters { get; set; } = [];
}

/// A battle that is decided, and still being told of. Should the power fail meanwhile, it counts at the next start.
public sealed class LocalSaveBattle : ISaveRecord
{
    [JsonRequired] public SceneEntryMode Outcome { get; set; }
    [JsonRequired] public PortraitId Port { get; set; }
    [JsonRequired] public int StageRedFrag { get; set; }
    [JsonRequired] public int RelicSlot { get; set; }
    [JsonRequired] public bool TimeAwaken { get; set; }

    public bool IsSound() => Outcome is SceneEntryMode.Next or SceneEntryMode.Retry or SceneEntryMode.Surrender && Enum.IsDefined(Port) && RelicSlot is >= -1 and < 3 && StageRedFrag >= 0;
}

/// What a victory has still to give in its story scene. As it stands: nobody has won yet, and the man is about to wake. Each thing goes from here when it is given; should the game be closed in between, the rest follows at its next start.
public sealed class LocalSaveDue : ISaveRecord
{
    [JsonRequired] public PortraitId PrevPort { get; set; }
    [JsonRequired] public int Level { get; set; }
    [JsonRequired] public int StageRedFrag { get; set; }
    [JsonRequired] public float CorRedfragMulti { get; set; } = 1;
    /// The hall's question has been answered.
    public bool Asked { get; set; }
    /// Where in the bag the relic is that was in the battle; -1: there was none.
    public int RelicSlot { get; set; } = -1;
    /// It will crack.
    public bool RelicCracks { get; set; }
    /// Another one will be found.
    public bool RelicFound { get; set; }
    /// The player has seen what larger stone the portrait has learnt to throw.
    public bool StoneShown { get; set; }
    /// The hall has given all of it.
    public bool Given { get; set; }
    /// The run as it was won: it is over and paid for, and only its ending is still to be told.
    public LocalSaveProg? Won { get; set; }
    /// The run as it was when its time was up: that is counted, but he has not been asked yet whether he wants it back.
    public LocalSaveProg? Lost { get; set; }

    public bool IsSound() => Won?.IsSound() != false && Lost?.IsSound() != false && Enum.IsDefined(PrevPort) && RelicSlot is >= -1 and < 3 && StageRedFrag >= 0 && CorRedfragMulti is >= 0 and < 1000;
}
