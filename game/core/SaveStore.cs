using System.Runtime.InteropServices;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace VellowMere;

/// <summary>Saves records as JSON files, all or none, even if the power fails. Damaged files are renamed.
/// While another program locks a file, reading it throws an IOException, and writing it is tried again with the next save.</summary>
public sealed class SaveStore(string? folder, bool savesInBackground, Action<string> log)
{
    const int MaxFileLength = 1 << 16;
    /// <summary>Key of the journal, which contains all changes while several files are written.</summary>
    const string JournalKey = "saving";

    public static readonly JsonSerializerOptions JsonFormat = new()
    {
        PropertyNamingPolicy = new CamelCasePolicy(),
        RespectNullableAnnotations = true,
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,          // players read and edit the files
    };

    /// <summary>The newest text of each record. Null: there is none.
    /// A save replaces the whole dictionary, so that the background task never sees half of one.</summary>
    volatile Dictionary<string, string?> recordTexts = [];
    /// <summary>What each file contains, to find those that must be written. Null: there is no file; empty: something that the next save replaces.
    /// Damaged files that cannot be renamed have no entry, and are never overwritten.</summary>
    readonly Dictionary<string, string?> fileTexts = [];
    /// <summary>Whether all files were read. Nothing is saved before.</summary>
    bool areFilesRead;
    /// <summary>The last background task. Each one starts after the one before.</summary>
    Task writing = Task.CompletedTask;

    public string? Folder => folder;
    /// <summary>Whether the last save could be written completely.</summary>
    public bool IsEverythingSaved { get; private set; } = true;
    /// <summary>Damaged files, and the line of the error if it is known.</summary>
    public List<(string File, long? Line)> DamagedFiles { get; } = [];

    string GetPath(string key) => Path.Combine(folder!, key + ".json");

    public bool Exists(string key) => GetText(key) != null;

    /// <summary>Reads all files, then finishes a save that was interrupted, unless the validator of one of its files throws.
    /// A null text stands for a deleted file.</summary>
    public void Read(IReadOnlyDictionary<string, Action<string?>> validators)
    {
        if (folder == null) return;
        WaitUntilSaved();
        var journal = Read(GetPath(JournalKey));
        foreach (var key in validators.Keys) GetText(key);
        areFilesRead = true;
        if (journal == null) return;
        try
        {
            var journalTexts = JsonSerializer.Deserialize<Dictionary<string, string?>>(journal) ?? [];
            var changes = journalTexts.Where(file => fileTexts.ContainsKey(file.Key)).ToList();
            foreach (var (key, text) in changes) validators[key](text);      // all files or none
            foreach (var (key, text) in changes) (recordTexts[key], fileTexts[key]) = (text, "");
        }
        catch (Exception e) { log($"{JournalKey} is damaged: {e.Message}"); }
        WriteChanges();
    }

    /// <summary>Parses a record. Throws if it is invalid.</summary>
    public static T Parse<T>(string text) where T : class, ISaveRecord =>
        Validate(JsonSerializer.Deserialize<T>(T.RepairJson(text), JsonFormat));

    /// <summary>Throws if the record is null or has impossible values.</summary>
    public static T Validate<T>(T? record) where T : class, ISaveRecord =>
        record?.IsValid() == true ? record : throw new InvalidDataException("A value is out of range.");

    /// <summary>Returns a saved record. Null: none, or a damaged one.</summary>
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

    /// <summary>Saves records; null deletes the file. What cannot be written is tried again with the next save.</summary>
    public void Save(params IEnumerable<(string Key, object? Record)> records)
    {
        if (!areFilesRead) return;
        var newTexts = new Dictionary<string, string?>(recordTexts);
        foreach (var (key, record) in records) newTexts[key] = record == null ? null : JsonSerializer.Serialize(record, JsonFormat);
        recordTexts = newTexts;
        if (savesInBackground) writing = writing.ContinueWith(_ => WriteChanges(), TaskScheduler.Default);
        else WriteChanges();
    }

    /// <summary>Waits until the background task has written all saves. Returns false if something could not be written.</summary>
    public bool WaitUntilSaved()
    {
        writing.Wait();
        return IsEverythingSaved;
    }

    /// <summary>Writes the files that differ from their records. If there are several, a journal with all of them comes first:
    /// after a power failure, <see cref="Read(IReadOnlyDictionary{string, Action{string?}})"/> finishes the save with it.</summary>
    void WriteChanges()
    {
        if (!Directory.Exists(folder)) foreach (var key in fileTexts.Keys) fileTexts[key] = null;       // it was deleted
        var changes = recordTexts.Where(record => fileTexts.TryGetValue(record.Key, out var text) && text != record.Value).ToDictionary();
        var journalPath = GetPath(JournalKey);
        var hasOlderJournal = File.Exists(journalPath);
        var isJournalWritten = (changes.Count > 1 || hasOlderJournal)
            && TryOrLog(() => WriteAtomically(journalPath, JsonSerializer.Serialize(changes)), $"{JournalKey} cannot be written");
        if (hasOlderJournal && !isJournalWritten)               // at the next start, it would undo what is written now
        {
            IsEverythingSaved = changes.Count == 0;
            return;
        }
        foreach (var (key, text) in changes)
            fileTexts[key] = TryOrLog(() => WriteOrDelete(GetPath(key), text), $"{key} cannot be written") ? text : "";
        IsEverythingSaved = changes.All(file => fileTexts[file.Key] == file.Value);
        if (IsEverythingSaved && File.Exists(journalPath)) TryOrLog(() => File.Delete(journalPath), $"{JournalKey} cannot be deleted");
        if (changes.Count > 0) FlushFolder(folder!);
    }

    /// <summary>Makes renames and deletions in a folder safe from power failures (fsync). Not on Windows.</summary>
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

    string? GetText(string key)
    {
        if (!recordTexts.ContainsKey(key)) recordTexts[key] = fileTexts[key] = folder == null ? null : Read(GetPath(key));
        return recordTexts[key];
    }

    /// <summary>Returns a file's text. Null: there is no file; empty: it is empty, too long or a folder.</summary>
    static string? Read(string path)
    {
        try { return ReadTextFile(path); }
        catch (InvalidDataException) { return ""; }
        catch (Exception) when (Directory.Exists(path)) { return ""; }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException && !Path.Exists(path)) { return null; }
        catch (UnauthorizedAccessException e) { throw new IOException(e.Message, e); }
    }

    /// <summary>Returns a file's text. Throws if the file is empty or too long for a record.</summary>
    public static string ReadTextFile(string path)
    {
        if (new FileInfo(path).Length == 0) throw new InvalidDataException("It is empty.");     // so are pipes, which would never end
        using var file = new StreamReader(path);
        var letters = new char[MaxFileLength];
        var length = file.ReadBlock(letters);
        return length < MaxFileLength ? new(letters, 0, length) : throw new InvalidDataException("It is too long.");
    }

    /// <summary>Atomic write: the old file stays until the new one is complete.</summary>
    public static void WriteAtomically(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.Delete(path + ".new");                             // it may be a link to another file
        using (var file = new FileStream(path + ".new", FileMode.CreateNew))
        {
            file.Write(System.Text.Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }

    void RenameDamagedFile(string key)
    {
        recordTexts[key] = fileTexts[key] = null;
        var number = 1;
        while (Path.Exists(GetNewPath())) number++;
        if (TryOrLog(() => Directory.Move(GetPath(key), GetNewPath()), $"{key} cannot be renamed and stays as it is"))
            log($"{key} was renamed to {GetNewPath()}");
        else fileTexts.Remove(key);

        string GetNewPath() => GetPath($"{key}.unreadable{number}");
    }

    bool TryOrLog(Action action, string errorMessage)
    {
        try { action(); return true; }
        catch (Exception e) { log($"{errorMessage}: {e.Message}"); return false; }
    }

    sealed class CamelCasePolicy : JsonNamingPolicy
    {
        public override string ConvertName(string name) => char.ToLowerInvariant(name[0]) + name[1..];
    }
}
