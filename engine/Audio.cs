namespace VellowMere.Engine;

/// <summary>Sound output. Sounds and music are named like their files in assets, without extension.</summary>
public interface IAudio
{
    /// <summary>Plays a sound once. A `pitch` of 2 is twice as fast, and an octave higher.</summary>
    void PlaySound(string sound, double volume = 1, double pitch = 1);
    /// <summary>Stops all sounds, but not the music.</summary>
    void StopSounds();
    /// <summary>Plays music in a loop. Null stops the music.</summary>
    void PlayMusic(string? track, double startSeconds = 0);
    /// <summary>Volume from 0 to 1, also of sounds that are already playing.</summary>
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
