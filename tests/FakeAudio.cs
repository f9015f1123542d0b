namespace VellowMere;

/// <summary>Writes down what is played.</summary>
sealed class FakeAudio : IAudio
{
    public readonly List<(string Sound, double Volume, double Pitch)> PlayedSounds = [];
    public string? MusicTrack;
    public double MusicStartSeconds;
    public double SoundVolume { get; set; } = 1;
    public double MusicVolume { get; set; } = 1;
    public void PlaySound(string sound, double volume, double pitch) => PlayedSounds.Add((sound, volume, pitch));
    public void StopSounds() { }
    public void PlayMusic(string? track, double startSeconds) => (MusicTrack, MusicStartSeconds) = (track, startSeconds);

    /// <summary>All that there is to hear, by the names that the game uses.</summary>
    public static IEnumerable<string> FindAssetNames(string folder) =>
        Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", folder)).Select(f => Path.GetFileNameWithoutExtension(f));
}
