namespace VellowMere.Engine;

/// <summary>Sound output. Sounds and music are named like their files in assets/sounds and assets/music, without extension. If a sound has several recordings, a random one is played.</summary>
public interface IAudio
{
    void PlaySound(string sound, double volume = 1, double pitch = 1);
    /// <summary>Stops all sounds, but not the music.</summary>
    void StopSounds();
    /// <summary>Plays a piece of music in a loop, starting at the given second. Null stops the music.</summary>
    void PlayMusic(string? track, double startSeconds = 0);
    /// <summary>Volume from 0 to 1. A change also applies to sounds that are already playing.</summary>
    double SoundVolume { get; set; }
    double MusicVolume { get; set; }
}

sealed class SilentAudio : IAudio
{
    public void PlaySound(string sound, double volume, double pitch) { }
    public void StopSounds() { }
    public void PlayMusic(string? track, double startSeconds) { }
    public double SoundVolume { get; set; } = 1;
    public double MusicVolume { get; set; } = 1;
}
