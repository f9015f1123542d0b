using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace VellowMere.Desktop;

/// <summary>Two games on one folder would overwrite what the other has won. So only one has it; whoever comes later may knock, and it comes to the front.</summary>
sealed class OnlyGame : IDisposable
{
    readonly FileStream? hold;
    readonly CancellationTokenSource end = new();
    volatile bool knocked;

    OnlyGame(string folder, FileStream? hold)
    {
        this.hold = hold;
        _ = Listen(NameOf(folder));
    }

    /// <summary>Null if another game has the folder. One that cannot be written cannot be spoilt by two either.</summary>
    public static OnlyGame? On(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return new(folder, new FileStream(Path.Combine(folder, "playing.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException e) when (IsHeld(e)) { return null; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return new(folder, null); }
    }

    /// <summary>A sharing violation, as Windows, Linux and macOS number it.</summary>
    static bool IsHeld(IOException e) => e.HResult is unchecked((int)0x80070020) or 11 or 35;

    /// <summary>False if the other game does not hear it: it may run on another machine.</summary>
    public static bool Knock(string folder)
    {
        try
        {
            using var door = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            door.Connect(1000);
            return true;
        }
        catch (Exception e) when (e is IOException or TimeoutException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>True once after each knock.</summary>
    public bool WasKnocked() => Interlocked.Exchange(ref knocked, false);

    async Task Listen(string name)
    {
        using var door = new NamedPipeServerStream(name, PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        while (true)
        {
            await door.WaitForConnectionAsync(end.Token);
            knocked = true;
            door.Disconnect();                                  // the same door stays, or who knocks in between is not heard
        }
    }

    static string NameOf(string folder) => "vellow-mere-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..12];

    public void Dispose()
    {
        end.Cancel();
        hold?.Dispose();
    }
}
