/*
 * Appends lines to log.txt and to the error stream under a lock, puts a header with version and
 * system before the first one, and ignores write errors so that logging does not stop the game.
 */
using System.Runtime.InteropServices;

namespace VellowMere.Desktop;

/// <summary>Writes errors to the terminal and to log.txt in the save folder.</summary>
sealed class Log(string folder)
{
    bool hasWrittenHeader;

    /// <summary>
    /// Enters the header once, so it must be set before the first Write to show up there.
    /// </summary>
    public string RendererName { private get; set; } = "nothing yet";

    public void Write(string line)
    {
        lock (this)
        {
            if (!hasWrittenHeader)
                AppendLine($"Vellow Mere {GameManager.Version}, built {GameManager.GetBuildStamp()}, on {RuntimeInformation.OSDescription}, "
                    + $"{RuntimeInformation.FrameworkDescription}, drawn by {RendererName}");
            hasWrittenHeader = true;
            AppendLine(line);
        }
    }

    void AppendLine(string line)
    {
        // Tried separately, so a failing terminal does not keep the line out of the file.
        IgnoreWriteErrors(() => Console.Error.WriteLine(line));
        IgnoreWriteErrors(() =>
        {
            Directory.CreateDirectory(folder);
            File.AppendAllText(Path.Combine(folder, "log.txt"), $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}\n");
        });
    }

    /// <summary>A full disk must not end the game.</summary>
    static void IgnoreWriteErrors(Action write)
    {
        try { write(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }
}
