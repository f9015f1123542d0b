namespace VellowMere;

/// <summary>Writes down what is played.</summary>
sealed class Ear : IAudio
{
    public readonly List<(string Sound, double Volume, double Pitch)> Heard = [];
    public string? Music;
    public double MusicFrom;
    public double SoundVolume { get; set; } = 1;
    public double MusicVolume { get; set; } = 1;
    public void PlaySound(string sound, double volume, double pitch) => Heard.Add((sound, volume, pitch));
    public void StopSounds() { }
    public void PlayMusic(string? piece, double from) => (Music, MusicFrom) = (piece, from);

    /// <summary>All that there is to hear, by the names that the game uses.</summary>
    public static IEnumerable<string> Files(string folder) =>
        Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", folder)).Select(f => Path.GetFileNameWithoutExtension(f));
}
