using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace VellowMere.Desktop;

/// <summary>Two games on one folder would overwrite what the other has won. So only one has it; whoever comes later may knock, and it comes to the front.</summary>
sealed class SingleInstance : IDisposable
{
    readonly FileStream? lockFile;
    readonly CancellationTokenSource cancellation = new();
    volatile bool isShowRequested;

    SingleInstance(string folder, FileStream? hold)
    {
        this.lockFile = hold;
        _ = ListenForShowRequests(GetPipeName(folder));
    }

    /// <summary>Null if another game has the folder. One that cannot be written cannot be spoilt by two either.</summary>
    public static SingleInstance? TryAcquire(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return new(folder, new FileStream(Path.Combine(folder, "playing.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException e) when (IsSharingViolation(e)) { return null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return new(folder, null); }
    }

    /// <summary>A sharing violation, as Windows, Linux and macOS number it.</summary>
    static bool IsSharingViolation(IOException exception) => exception.HResult is unchecked((int)0x80070020) or 11 or 35;

    /// <summary>False if the other game does not hear it: it may run on another machine.</summary>
    public static bool ShowRunningGame(string folder)
    {
        try
        {
            using var door = new NamedPipeClientStream(".", GetPipeName(folder), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            door.Connect(1000);
            return true;
        }
        catch (Exception e) when (e is IOException or TimeoutException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>True once after each knock.</summary>
    public bool TakeShowRequest() => Interlocked.Exchange(ref isShowRequested, false);

    async Task ListenForShowRequests(string pipeName)
    {
        using var door = new NamedPipeServerStream(pipeName, PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        while (true)
        {
            await door.WaitForConnectionAsync(cancellation.Token);
            isShowRequested = true;
            door.Disconnect();                                  // the same door stays, or who knocks in between is not heard
        }
    }

    static string GetPipeName(string folder) => "vellow-mere-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..12];

    public void Dispose()
    {
        cancellation.Cancel();
        lockFile?.Dispose();
    }
}
