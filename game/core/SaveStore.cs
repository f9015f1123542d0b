using System.Text.Json;
using System.Text.Json.Serialization;

namespace VellowMere;

/// Keeps one small file for each key. Whenever the power fails, a file holds its old content or its new one.
/// A file that cannot be read is never overwritten, but set aside under another name.
public sealed class SaveStore(string? folder, Action<string> log)
{
    const int MostBytes = 1 << 20;

    public static readonly JsonSerializerOptions Format = new()
    {
        PropertyNamingPolicy = new FirstLetterSmall(),
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        WriteIndented = true,
    };

    /// What stands in the files, as far as it was read or written.
    readonly Dictionary<string, string> texts = [];
    readonly HashSet<string> leftAlone = [];

    public string? Folder => folder;

    string PathOf(string key) => Path.Combine(folder!, key + ".json");

    public bool Exists(string key) => texts.ContainsKey(key) || folder != null && File.Exists(PathOf(key));

    /// Null if there is none, or none that makes sense.
    public T? Load<T>(string key, Func<T, bool>? isSound = null) where T : class
    {
        if (!Exists(key)) return null;
        try
        {
            if (!texts.TryGetValue(key, out var text)) text = Read(PathOf(key));
            var record = JsonSerializer.Deserialize<T>(text, Format);
            if (record == null || isSound?.Invoke(record) == false) throw new InvalidDataException("Its values are out of range.");
            texts[key] = text;
            return record;
        }
        catch (Exception e)
        {
            log($"{key} cannot be read: {e.Message}");
            if (folder != null) SetAside(key);
            return null;
        }
    }

    /// False if it could not be written.
    public bool Save(string key, object record)
    {
        var text = JsonSerializer.Serialize(record, Format);
        if (texts.GetValueOrDefault(key) == text) return true;
        if (folder != null && !Write(key, text)) return false;
        texts[key] = text;
        return true;
    }

    public void Delete(string key)
    {
        texts.Remove(key);
        if (folder != null) Try(() => File.Delete(PathOf(key)), $"{key} cannot be deleted");
    }

    static string Read(string path) =>
        new FileInfo(path).Length <= MostBytes ? File.ReadAllText(path) : throw new InvalidDataException("It is too long.");

    bool Write(string key, string text) => !leftAlone.Contains(key) && Try(() => WriteWhole(PathOf(key), text), $"{key} cannot be written");

    /// The file is there as a whole or, should this be cut short, as it was before.
    public static void WriteWhole(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".new"))
        {
            file.Write(System.Text.Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }

    void SetAside(string key)
    {
        var number = 1;
        while (File.Exists(Aside())) number++;
        if (Try(() => File.Move(PathOf(key), Aside()), $"{key} cannot be set aside and stays as it is")) log($"{key} was set aside as {Aside()}");
        else leftAlone.Add(key);

        string Aside() => PathOf($"{key}.unreadable{number}");
    }

    bool Try(Action action, string otherwise)
    {
        try { action(); return true; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { log($"{otherwise}: {e.Message}"); return false; }
    }

    sealed class FirstLetterSmall : JsonNamingPolicy
    {
        public override string ConvertName(string name) => char.ToLowerInvariant(name[0]) + name[1..];
    }
}
