namespace VellowMere;

/// <summary>Whatever is saved and read again: each test has a folder of its own, and asks no server for the time.</summary>
public abstract class FolderTests : IDisposable
{
    protected readonly string folder = Directory.CreateTempSubdirectory("vellow").FullName;

    protected FolderTests() => WriteSettings("""{"timeServer": ""}""");

    protected void WriteSettings(string text) => File.WriteAllText(Path.Combine(folder, "settings.json"), text);

    public virtual void Dispose() => Directory.Delete(folder, recursive: true);
}
