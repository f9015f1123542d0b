namespace VellowMere;

/// <summary>Gives each test its own save folder, with settings that use no time server.</summary>
public abstract class TestWithSaveFolder : IDisposable
{
    protected readonly string SaveFolder = Directory.CreateTempSubdirectory("vellow").FullName;

    protected TestWithSaveFolder() => WriteSettings("""{"timeServer": ""}""");

    protected void WriteSettings(string text) => File.WriteAllText(Path.Combine(SaveFolder, "settings.json"), text);

    public virtual void Dispose() => Directory.Delete(SaveFolder, recursive: true);
}
