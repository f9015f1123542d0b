namespace VellowMere;

/// <summary>Records which sounds and music are played.</summary>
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

    /// <summary>Returns the names of all files in a folder of `assets`, without extension.</summary>
    public static IEnumerable<string> FindAssetNames(string folder) =>
        Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", folder)).Select(f => Path.GetFileNameWithoutExtension(f));
}
