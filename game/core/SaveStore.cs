using System.Text.Json;
using System.Text.Json.Serialization;

namespace VellowMere;

/// Keeps one small file for each key. Whenever the power fails, a file holds its old content or its new one.
/// A file that cannot be read is never overwritten, but set aside under another name.
public sealed class SaveStore(string? folder, Action<string> log)
{
    const int MostLetters = 1 << 16;

    public static readonly JsonSerializerOptions Format = new()
    {
        PropertyNamingPolicy = new FirstLetterSmall(),
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        WriteIndented = true,
    };

    /// What stands in the files, as far as it was read or written.
    readonly Dictionary<string, string> texts = [];
    readonly HashSet<string> leftAlone = [];

    public string? Folder => folder;

    string PathOf(string key) => Path.Combine(folder!, key + ".json");

    public bool Exists(string key) => texts.ContainsKey(key) || folder != null && Path.Exists(PathOf(key));

    /// Null if there is none, or none that makes sense.
    public T? Load<T>(string key) where T : class, ISaveRecord
    {
        if (!Exists(key)) return null;
        try
        {
            var text = texts.GetValueOrDefault(key) ?? ReadWhole(PathOf(key));
            var record = JsonSerializer.Deserialize<T>(text, Format);
            if (record?.IsSound() != true) throw new InvalidDataException("Its values are out of range.");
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

    public void Save(string key, object record)
    {
        var text = JsonSerializer.Serialize(record, Format);
        if (texts.GetValueOrDefault(key) != text && Write(key, text)) texts[key] = text;
    }

    public void Delete(string key)
    {
        texts.Remove(key);
        if (folder != null) Try(() => File.Delete(PathOf(key)), $"{key} cannot be deleted");
    }

    bool Write(string key, string text) => folder == null || !leftAlone.Contains(key) && Try(() => WriteWhole(PathOf(key), text), $"{key} cannot be written");

    /// Whatever the path leads to, no more is read than a file of ours can hold.
    public static string ReadWhole(string path)
    {
        if (new FileInfo(path).Length == 0) throw new InvalidDataException("It is empty.");     // a pipe seems so too, and would never end
        using var file = new StreamReader(path);
        var letters = new char[MostLetters];
        var length = file.ReadBlock(letters);
        return length < MostLetters ? new(letters, 0, length) : throw new InvalidDataException("It is too long.");
    }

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
        while (Path.Exists(Aside())) number++;
        if (Try(() => Directory.Move(PathOf(key), Aside()), $"{key} cannot be set aside and stays as it is")) log($"{key} was set aside as {Aside()}");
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
