namespace VellowMere.Engine;

/// Sound out. Names are files in assets/sounds and assets/music without ending.
public interface IAudio
{
    void Play(string sound, double volume = 1, double pitch = 1);
    /// Loops from first sample to last; null stops.
    void PlayMusic(string? piece);
    double MusicVolume { get; set; }
}

sealed class Silence : IAudio
{
    public void Play(string sound, double volume, double pitch) { }
    public void PlayMusic(string? piece) { }
    public double MusicVolume { get; set; } = 1;
}
