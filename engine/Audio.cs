namespace VellowMere.Engine;

/// <summary>Sound out. Names are files in assets/sounds and assets/music without ending; of a sound with several takes, any of them is heard.</summary>
public interface IAudio
{
    void PlaySound(string sound, double volume = 1, double pitch = 1);
    /// <summary>Cuts off every sound, but not the music.</summary>
    void StopSounds();
    /// <summary>Loops from first sample to last, beginning at this second; null stops.</summary>
    void PlayMusic(string? piece, double from = 0);
    /// <summary>Counts at once, also for what is being heard.</summary>
    double SoundVolume { get; set; }
    double MusicVolume { get; set; }
}

sealed class SilentAudio : IAudio
{
    public void PlaySound(string sound, double volume, double pitch) { }
    public void StopSounds() { }
    public void PlayMusic(string? piece, double from) { }
    public double SoundVolume { get; set; } = 1;
    public double MusicVolume { get; set; } = 1;
}
