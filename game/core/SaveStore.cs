using System.Runtime.InteropServices;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace VellowMere;

/// <summary>Keeps one small file for each key. Whenever the power fails, all files of one save hold their old content, or all their new one at the next start.
/// What was read and makes no sense is set aside under another name. What cannot be read just now is never replaced, and fails with an IOException.</summary>
public sealed class SaveStore(string? folder, Action<string> log)
{
    const int MaxFileLength = 1 << 16;
    /// <summary>What several files are about to say stands in this one first.</summary>
    const string JournalKey = "saving";

    public static readonly JsonSerializerOptions JsonFormat = new()
    {
        PropertyNamingPolicy = new CamelCasePolicy(),
        RespectNullableAnnotations = true,
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,          // players read and change them
    };

    /// <summary>What each file says, or would if it could be written; null: there is none.</summary>
    readonly Dictionary<string, string?> fileTexts = [];
    /// <summary>Files that say something else so far, the longest waiting first.</summary>
    readonly List<string> unsavedKeys = [];
    readonly HashSet<string> protectedKeys = [];
    /// <summary>What was being saved when the power failed is known. Before that, nothing is written over it.</summary>
    bool isJournalRead;

    public string? Folder => folder;
    /// <summary>All files say what they should.</summary>
    public bool IsEverythingSaved => folder == null || unsavedKeys.Count == 0;
    /// <summary>The files that made no sense, and the line in which they stopped to, if it is known.</summary>
    public List<(string File, long? Line)> DamagedFiles { get; } = [];

    string GetPath(string key) => Path.Combine(folder!, key + ".json");

    public bool Exists(string key) => GetText(key) != null;

    /// <summary>From then on these files are known, whatever happens to them. Each has a check, which fails if it cannot say such a text, or null for no file.</summary>
    public void Read(IReadOnlyDictionary<string, Action<string?>> validators)
    {
        FinishInterruptedSave(validators);
        foreach (var key in validators.Keys) GetText(key);
    }

    /// <summary>The power has failed between two files of one save.</summary>
    void FinishInterruptedSave(IReadOnlyDictionary<string, Action<string?>> validators)
    {
        if (folder == null) return;
        var saving = Read(GetPath(JournalKey));
        isJournalRead = true;
        if (saving == null) return;
        try
        {
            var ours = (JsonSerializer.Deserialize<Dictionary<string, string?>>(saving) ?? []).Where(file => validators.ContainsKey(file.Key)).ToList();
            foreach (var (key, text) in ours) validators[key](text);         // all of it makes sense, or none is taken
            foreach (var (key, text) in ours) SetText(key, text);
        }
        catch (Exception e) { log($"{JournalKey} is damaged: {e.Message}"); }
        WriteUnsavedFiles();
    }

    /// <summary>Fails if the text makes no sense.</summary>
    public static T Parse<T>(string text) where T : class, ISaveRecord => Validate(JsonSerializer.Deserialize<T>(T.RepairJson(text), JsonFormat));

    public static T Validate<T>(T? record) where T : class, ISaveRecord => record?.IsValid() == true ? record : throw new InvalidDataException("Its values are out of range.");

    /// <summary>Null if there is none, or none that makes sense.</summary>
    public T? Load<T>(string key) where T : class, ISaveRecord
    {
        if (GetText(key) is not { } text) return null;
        try { return Parse<T>(text); }
        catch (Exception e)
        {
            log($"{key} is damaged: {e.Message}");
            DamagedFiles.Add((key + ".json", (e as JsonException)?.LineNumber + 1));
            RenameDamagedFile(key);
            return null;
        }
    }

    /// <summary>Null deletes. What cannot be written now is written with the next records, or at the end.</summary>
    public void Save(params IEnumerable<(string Key, object? Record)> records)
    {
        foreach (var (key, record) in records)
        {
            var text = record == null ? null : JsonSerializer.Serialize(record, JsonFormat);
            if (GetText(key) != text) SetText(key, text);
        }
        WriteUnsavedFiles();
    }

    void SetText(string key, string? text)
    {
        fileTexts[key] = text;
        if (!unsavedKeys.Contains(key)) unsavedKeys.Add(key);
    }

    public void WriteUnsavedFiles()
    {
        if (!isJournalRead) return;
        if (!Directory.Exists(folder)) unsavedKeys.AddRange(fileTexts.Keys.Except(unsavedKeys).ToArray());      // it has been removed: half of a game would be no game
        unsavedKeys.RemoveAll(protectedKeys.Contains);
        var (together, changes) = (GetPath(JournalKey), unsavedKeys.Count > 0);
        if (unsavedKeys.Count > 1 || File.Exists(together)) TryOrLog(() => WriteAtomically(together, JsonSerializer.Serialize(unsavedKeys.ToDictionary(key => key, key => fileTexts[key]))), $"{JournalKey} cannot be written");
        unsavedKeys.RemoveAll(key => TryOrLog(() => WriteOrDelete(GetPath(key), fileTexts[key]), $"{key} cannot be written"));
        if (unsavedKeys.Count == 0 && File.Exists(together)) TryOrLog(() => File.Delete(together), $"{JournalKey} cannot be deleted");
        if (changes) FlushFolder(folder!);
    }

    /// <summary>Flushes a folder's entries to disk (fsync). Without it, a power cut can undo a rename or a deletion of the last 30 seconds. Does nothing on Windows.</summary>
    public static void FlushFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) return;
        var opened = OpenDescriptor(folder, 0);
        if (opened < 0) return;
        _ = Flush(opened);
        _ = Close(opened);
    }

    [DllImport("libc", EntryPoint = "open")] static extern int OpenDescriptor([MarshalAs(UnmanagedType.LPUTF8Str)] string path, int mode);
    [DllImport("libc", EntryPoint = "fsync")] static extern int Flush(int fileDescriptor);
    [DllImport("libc", EntryPoint = "close")] static extern int Close(int fileDescriptor);

    static void WriteOrDelete(string path, string? text)
    {
        if (text != null) WriteAtomically(path, text);
        else if (File.Exists(path)) File.Delete(path);
    }

    string? GetText(string key) => fileTexts.TryGetValue(key, out var text) ? text : fileTexts[key] = folder == null ? null : Read(GetPath(key));

    /// <summary>Null if there is none, and no words for what is no file of ours. Only a path that certainly leads nowhere counts as none.</summary>
    static string? Read(string path)
    {
        try { return ReadTextFile(path); }
        catch (InvalidDataException) { return ""; }
        catch (Exception) when (Directory.Exists(path)) { return ""; }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException && !Path.Exists(path)) { return null; }
        catch (UnauthorizedAccessException e) { throw new IOException(e.Message, e); }
    }

    /// <summary>Whatever the path leads to, no more is read than a file of ours can hold.</summary>
    public static string ReadTextFile(string path)
    {
        if (new FileInfo(path).Length == 0) throw new InvalidDataException("It is empty.");     // a pipe seems so too, and would never end
        using var file = new StreamReader(path);
        var letters = new char[MaxFileLength];
        var length = file.ReadBlock(letters);
        return length < MaxFileLength ? new(letters, 0, length) : throw new InvalidDataException("It is too long.");
    }

    /// <summary>The file is there as a whole or, should this be cut short, as it was before.</summary>
    public static void WriteAtomically(string path, string text)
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

    void RenameDamagedFile(string key)
    {
        fileTexts[key] = null;
        if (folder == null) return;
        var number = 1;
        while (Path.Exists(Aside())) number++;
        if (TryOrLog(() => Directory.Move(GetPath(key), Aside()), $"{key} cannot be set aside and stays as it is")) log($"{key} was set aside as {Aside()}");
        else protectedKeys.Add(key);

        string Aside() => GetPath($"{key}.unreadable{number}");
    }

    bool TryOrLog(Action action, string errorMessage)
    {
        try { action(); return true; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { log($"{errorMessage}: {e.Message}"); return false; }
    }

    sealed class CamelCasePolicy : JsonNamingPolicy
    {
        public override string ConvertName(string name) => char.ToLowerInvariant(name[0]) + name[1..];
    }
}
