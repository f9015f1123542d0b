/*
 * Mixes audio in memory as stereo samples, timed by the world's clock, and writes them out in
 * `Save`. Nothing is mixed between calls: `RecordUntilNow` catches up to `RealTime` with the
 * sounds, music and volumes in force until then. Each method that changes one of these therefore
 * calls it first, or the change would reach back into time already past.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using NVorbis;
using VellowMere.Engine;

namespace VellowMere.Desktop;

/// <summary>Records sounds and music into a WAV file, as fast as the world advances. Needs no sound device.</summary>
sealed class AudioRecorder : IAudio
{
    const int SampleRate = 44100;

    sealed class PlayingSound(Vector2[] sound, double speed, double volume)
    {
        double position;

        /// <summary>Adds the next part of the sound to the samples. Returns false at its end.</summary>
        public bool MixInto(Span<Vector2> samples, double soundVolume)
        {
            // Blends two neighbouring samples, so the last one only serves as a neighbour.
            // Position 2.25 gives 75% of sample 2 and 25% of sample 3.
            for (var i = 0; i < samples.Length && position < sound.Length - 1; i++, position += speed)
                samples[i] += Vector2.Lerp(sound[(int)position], sound[(int)position + 1], (float)(position % 1)) * (float)(volume * soundVolume);
            return position < sound.Length - 1;
        }
    }

    readonly SoundFiles<Func<double, double, PlayingSound>> soundFiles = new(Load, PrintEvent);
    readonly List<PlayingSound> playingSounds = [];
    readonly List<Vector2> recordedSamples = [];
    VorbisReader? musicReader;
    double soundVolume = 1, musicVolume = 1;

    static void PrintEvent(string text) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{World.Current.RealTime,7:0.00} {text}"));

    /// <summary>Records everything since the last call. Call it before a sound, the music or a volume changes.</summary>
    void RecordUntilNow()
    {
        // Counted from the total time, so that rounding errors do not add up: at 2 s, 88200
        // samples are due, and those already recorded are subtracted.
        var newSamples = new Vector2[Math.Max(0, (int)(World.Current.RealTime * SampleRate) - recordedSamples.Count)];
        // A view of the same memory as left and right floats. What the music does not fill stays
        // zero, which is silence.
        var remaining = MemoryMarshal.Cast<Vector2, float>(newSamples.AsSpan());
        while (remaining.Length > 0 && musicReader?.ReadLooped(remaining) is > 0 and var count) remaining = remaining[count..];
        // Must come before the sounds are mixed in, or the music volume would change them too.
        foreach (ref var sample in newSamples.AsSpan()) sample *= (float)musicVolume;
        // The condition does the mixing itself and drops each sound that has reached its end.
        playingSounds.RemoveAll(v => !v.MixInto(newSamples, soundVolume));
        recordedSamples.AddRange(newSamples);
    }

    public void PlaySound(string sound, double volume, double pitch)
    {
        RecordUntilNow();
        PrintEvent(volume == 1 ? sound : string.Create(CultureInfo.InvariantCulture, $"{sound} {volume:0.00}"));
        if (soundFiles.PickRandomTake(sound)?.Invoke(pitch, volume) is { } voice) playingSounds.Add(voice);
    }

    static Func<double, double, PlayingSound> Load(string path)
    {
        using var reader = new VorbisReader(path);
        // First and last channel: a mono sound gives the same value on both sides.
        Vector2[] samples = [.. reader.ReadAll().Chunk(reader.Channels).Select(s => new Vector2(s[0], s[^1]))];
        // A file at 22050 Hz gives 0.5, so each of its samples spans two recorded ones.
        var speed = (double)reader.SampleRate / SampleRate;
        return (pitch, volume) => new(samples, pitch * speed, volume);
    }

    public void StopSounds()
    {
        RecordUntilNow();
        playingSounds.Clear();
    }

    public void PlayMusic(string? track, double startSeconds)
    {
        RecordUntilNow();
        PrintEvent(track == null ? "no music" : string.Create(CultureInfo.InvariantCulture, $"music: {track} {startSeconds}"));
        musicReader?.Dispose();
        musicReader = track == null ? null : AudioPlayer.OpenMusic(track, startSeconds, PrintEvent);
    }

    public double SoundVolume { get => soundVolume; set { RecordUntilNow(); soundVolume = value; } }
    public double MusicVolume { get => musicVolume; set { RecordUntilNow(); musicVolume = value; } }

    public void Save(string path)
    {
        RecordUntilNow();
        using var file = new BinaryWriter(File.Create(path));
        var bytes = recordedSamples.Count * 4;
        file.Write("RIFF"u8);
        // 36 is the rest of the header: 4 bytes for WAVE, 24 for the format chunk, 8 before the
        // samples.
        file.Write(36 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);                                         // size of the format, which follows
        file.Write((short)1);                                   // PCM
        file.Write((short)2);                                   // channels
        file.Write(SampleRate);
        file.Write(SampleRate * 4);                             // bytes per second
        file.Write((short)4);                                   // bytes per sample of both channels
        file.Write((short)16);                                  // bits per sample of one channel
        file.Write("data"u8);
        file.Write(bytes);
        foreach (var sample in recordedSamples)
        {
            // Same gain as on the device. Sounds add up without limit until here: a sum of 2.4
            // becomes 1.2 and is clamped to 1.
            var (left, right) = (sample.X * AudioPlayer.MasterGain, sample.Y * AudioPlayer.MasterGain);
            file.Write((short)(Math.Clamp(left, -1, 1) * 32767));
            file.Write((short)(Math.Clamp(right, -1, 1) * 32767));
        }
    }
}
