using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace VellowMere.Desktop;

/// <summary>Keeps a second game from using the same save folder, where both would overwrite each other's progress.</summary>
sealed class SingleInstance : IDisposable
{
    readonly FileStream? lockFile;
    readonly CancellationTokenSource cancellation = new();
    volatile bool isShowRequested;

    SingleInstance(string folder, FileStream? lockFile)
    {
        this.lockFile = lockFile;
        _ = ListenForShowRequests(GetPipeName(folder));
    }

    /// <summary>Locks the save folder. Returns null if another game uses it. A folder that cannot be written needs no lock.</summary>
    public static SingleInstance? TryAcquire(string saveFolder)
    {
        try
        {
            Directory.CreateDirectory(saveFolder);
            var lockPath = Path.Combine(saveFolder, "playing.lock");
            return new(saveFolder, new FileStream(lockPath, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException e) when (IsSharingViolation(e)) { return null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return new(saveFolder, null); }
    }

    /// <summary>Whether another program has locked the file, by the error codes of Windows, Linux and macOS.</summary>
    static bool IsSharingViolation(IOException exception) => exception.HResult is unchecked((int)0x80070020) or 11 or 35;

    /// <summary>Asks the game that uses this save folder to come to the front. Returns false if that game does not answer, perhaps on another machine.</summary>
    public static bool ShowRunningGame(string saveFolder)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", GetPipeName(saveFolder), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(1000);
            return true;
        }
        catch (Exception e) when (e is IOException or TimeoutException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Returns whether <see cref="ShowRunningGame"/> was called since the last check.</summary>
    public bool TakeShowRequest() => Interlocked.Exchange(ref isShowRequested, false);

    async Task ListenForShowRequests(string pipeName)
    {
        using var pipe = new NamedPipeServerStream(
            pipeName, PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        while (true)
        {
            await pipe.WaitForConnectionAsync(cancellation.Token);
            isShowRequested = true;
            pipe.Disconnect();                                  // a new pipe would miss requests in between
        }
    }

    static string GetPipeName(string folder) => "vellow-mere-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..12];

    public void Dispose()
    {
        cancellation.Cancel();
        lockFile?.Dispose();
    }
}
