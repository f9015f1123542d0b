namespace VellowMere;

/// <summary>Whatever is saved and read again: each test has a folder of its own, and asks no server for the time.</summary>
public abstract class TestWithSaveFolder : IDisposable
{
    protected readonly string saveFolder = Directory.CreateTempSubdirectory("vellow").FullName;

    protected TestWithSaveFolder() => WriteSettings("""{"timeServer": ""}""");

    protected void WriteSettings(string text) => File.WriteAllText(Path.Combine(saveFolder, "settings.json"), text);

    public virtual void Dispose() => Directory.Delete(saveFolder, recursive: true);
}
