using System.Runtime.InteropServices;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace VellowMere;

/// <summary>Keeps one small file for each key. Whenever the power fails, all files of one save hold their old content, or all their new one at the next start.
/// What was read and makes no sense is set aside under another name. What cannot be read just now is never replaced, and fails with an IOException.</summary>
public sealed class SaveStore(string? folder, Action<string> log)
{
    const int MostLetters = 1 << 16;
    /// <summary>What several files are about to say stands in this one first.</summary>
    const string Together = "saving";

    public static readonly JsonSerializerOptions Format = new()
    {
        PropertyNamingPolicy = new FirstLetterSmall(),
        RespectNullableAnnotations = true,
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,          // players read and change them
    };

    /// <summary>What each file says, or would if it could be written; null: there is none.</summary>
    readonly Dictionary<string, string?> texts = [];
    /// <summary>Files that say something else so far, the longest waiting first.</summary>
    readonly List<string> unsaved = [];
    readonly HashSet<string> leftAlone = [];
    /// <summary>What was being saved when the power failed is known. Before that, nothing is written over it.</summary>
    bool isReady;

    public string? Folder => folder;
    /// <summary>All files say what they should.</summary>
    public bool IsUpToDate => folder == null || unsaved.Count == 0;
    /// <summary>The files that made no sense, and the line in which they stopped to, if it is known.</summary>
    public List<(string File, long? Line)> Damaged { get; } = [];

    string PathOf(string key) => Path.Combine(folder!, key + ".json");

    public bool Exists(string key) => TextOf(key) != null;

    /// <summary>From then on these files are known, whatever happens to them. Each has a check, which fails if it cannot say such a text, or null for no file.</summary>
    public void Read(IReadOnlyDictionary<string, Action<string?>> files)
    {
        FinishSaving(files);
        foreach (var key in files.Keys) TextOf(key);
    }

    /// <summary>The power has failed between two files of one save.</summary>
    void FinishSaving(IReadOnlyDictionary<string, Action<string?>> files)
    {
        if (folder == null) return;
        var saving = Read(PathOf(Together));
        isReady = true;
        if (saving == null) return;
        try
        {
            var ours = (JsonSerializer.Deserialize<Dictionary<string, string?>>(saving) ?? []).Where(file => files.ContainsKey(file.Key)).ToList();
            foreach (var (key, text) in ours) files[key](text);         // all of it makes sense, or none is taken
            foreach (var (key, text) in ours) Change(key, text);
        }
        catch (Exception e) { log($"{Together} is damaged: {e.Message}"); }
        SaveTheRest();
    }

    /// <summary>Fails if the text makes no sense.</summary>
    public static T Understand<T>(string text) where T : class, ISaveRecord => Checked(JsonSerializer.Deserialize<T>(T.Meant(text), Format));

    public static T Checked<T>(T? record) where T : class, ISaveRecord => record?.IsSound() == true ? record : throw new InvalidDataException("Its values are out of range.");

    /// <summary>Null if there is none, or none that makes sense.</summary>
    public T? Load<T>(string key) where T : class, ISaveRecord
    {
        if (TextOf(key) is not { } text) return null;
        try { return Understand<T>(text); }
        catch (Exception e)
        {
            log($"{key} is damaged: {e.Message}");
            Damaged.Add((key + ".json", (e as JsonException)?.LineNumber + 1));
            SetAside(key);
            return null;
        }
    }

    /// <summary>Null deletes. What cannot be written now is written with the next records, or at the end.</summary>
    public void Save(params IEnumerable<(string Key, object? Record)> records)
    {
        foreach (var (key, record) in records)
        {
            var text = record == null ? null : JsonSerializer.Serialize(record, Format);
            if (TextOf(key) != text) Change(key, text);
        }
        SaveTheRest();
    }

    void Change(string key, string? text)
    {
        texts[key] = text;
        if (!unsaved.Contains(key)) unsaved.Add(key);
    }

    public void SaveTheRest()
    {
        if (!isReady) return;
        if (!Directory.Exists(folder)) unsaved.AddRange(texts.Keys.Except(unsaved).ToArray());      // it has been removed: half of a game would be no game
        unsaved.RemoveAll(leftAlone.Contains);
        var (together, changes) = (PathOf(Together), unsaved.Count > 0);
        if (unsaved.Count > 1 || File.Exists(together)) Try(() => WriteWhole(together, JsonSerializer.Serialize(unsaved.ToDictionary(key => key, key => texts[key]))), $"{Together} cannot be written");
        unsaved.RemoveAll(key => Try(() => Write(PathOf(key), texts[key]), $"{key} cannot be written"));
        if (unsaved.Count == 0 && File.Exists(together)) Try(() => File.Delete(together), $"{Together} cannot be deleted");
        if (changes) FlushFolder(folder!);
    }

    /// <summary>Flushes a folder's entries to disk (fsync). Without it, a power cut can undo a rename or a deletion of the last 30 seconds. Does nothing on Windows.</summary>
    public static void FlushFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) return;
        var opened = OpenFile(folder, 0);
        if (opened < 0) return;
        _ = Flush(opened);
        _ = Close(opened);
    }

    [DllImport("libc", EntryPoint = "open")] static extern int OpenFile([MarshalAs(UnmanagedType.LPUTF8Str)] string path, int mode);
    [DllImport("libc", EntryPoint = "fsync")] static extern int Flush(int opened);
    [DllImport("libc", EntryPoint = "close")] static extern int Close(int opened);

    static void Write(string path, string? text)
    {
        if (text != null) WriteWhole(path, text);
        else if (File.Exists(path)) File.Delete(path);
    }

    string? TextOf(string key) => texts.TryGetValue(key, out var text) ? text : texts[key] = folder == null ? null : Read(PathOf(key));

    /// <summary>Null if there is none, and no words for what is no file of ours. Only a path that certainly leads nowhere counts as none.</summary>
    static string? Read(string path)
    {
        try { return ReadWhole(path); }
        catch (InvalidDataException) { return ""; }
        catch (Exception) when (Directory.Exists(path)) { return ""; }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException && !Path.Exists(path)) { return null; }
        catch (UnauthorizedAccessException e) { throw new IOException(e.Message, e); }
    }

    /// <summary>Whatever the path leads to, no more is read than a file of ours can hold.</summary>
    public static string ReadWhole(string path)
    {
        if (new FileInfo(path).Length == 0) throw new InvalidDataException("It is empty.");     // a pipe seems so too, and would never end
        using var file = new StreamReader(path);
        var letters = new char[MostLetters];
        var length = file.ReadBlock(letters);
        return length < MostLetters ? new(letters, 0, length) : throw new InvalidDataException("It is too long.");
    }

    /// <summary>The file is there as a whole or, should this be cut short, as it was before.</summary>
    public static void WriteWhole(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.Delete(path + ".new");                             // it may be a link to any file of the player's
        using (var file = new FileStream(path + ".new", FileMode.CreateNew))
        {
            file.Write(System.Text.Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }

    void SetAside(string key)
    {
        texts[key] = null;
        if (folder == null) return;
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
