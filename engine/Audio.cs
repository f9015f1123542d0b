namespace VellowMere.Engine;

/// Sound out. Names are files in assets/sounds and assets/music without ending; of a sound with several takes, any of them is heard.
public interface IAudio
{
    void Play(string sound, double volume = 1, double pitch = 1);
    /// Cuts off every sound, but not the music.
    void StopSounds();
    /// Loops from first sample to last, beginning at this second; null stops.
    void PlayMusic(string? piece, double from = 0);
    /// Counts at once, also for what is being heard.
    double SoundVolume { get; set; }
    double MusicVolume { get; set; }
}

sealed class Silence : IAudio
{
    public void Play(string sound, double volume, double pitch) { }
    public void StopSounds() { }
    public void PlayMusic(string? piece, double from) { }
    public double SoundVolume { get; set; } = 1;
    public double MusicVolume { get; set; } = 1;
}
