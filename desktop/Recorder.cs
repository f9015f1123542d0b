/*
 * Mixes music and sounds into a growing list of samples and saves it as a WAV file. Nothing runs
 * by itself: each call that changes what is heard first lets CatchUp mix everything up to the
 * world's present time, with the song, voices and volumes as they were until then. So a change
 * takes effect at the very sample at which the world made it.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using NVorbis;
using VellowMere.Engine;

namespace VellowMere.Desktop;

/// <summary>Writes into a file what the speakers would play. It keeps to the time of the world, so it needs no sound device and no patience.</summary>
sealed class Recorder : IAudio
{
    const int Rate = 44100;

    sealed class Voice(Vector2[] sound, double speed, double volume)
    {
        /// <summary>
        /// The place in the sound, in samples and parts of one. At speed 0.5 it goes 0, 0.5, 1, and
        /// the second value heard is halfway between samples 0 and 1.
        /// </summary>
        double at;

        /// <summary>False when it is over.</summary>
        public bool AddTo(Span<Vector2> heard, double loud)
        {
            // Each step also reads the sample after `at`, so a voice ends at the last sample, and
            // a sound of fewer than two is over at once.
            for (var i = 0; i < heard.Length && at < sound.Length - 1; i++, at += speed)
                heard[i] += Vector2.Lerp(sound[(int)at], sound[(int)at + 1], (float)(at % 1)) * (float)(volume * loud);
            return at < sound.Length - 1;
        }
    }

    readonly Recordings<Func<double, double, Voice>> recordings = new(Load, Tell);
    readonly List<Voice> voices = [];
    /// <summary>Left and right ear.</summary>
    readonly List<Vector2> heard = [];
    VorbisReader? song;
    double soundVolume = 1, musicVolume = 1;

    /// <summary>What begins when, for who cannot listen.</summary>
    static void Tell(string what) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{World.Current.RealTime,7:0.00} {what}"));

    /// <summary>To be called before anything changes.</summary>
    void CatchUp()
    {
        // What is missing up to now: at 2 seconds with 44100 samples heard, 88200 - 44100 = 44100.
        // They start as zeros, so what nothing fills stays silent.
        var next = new Vector2[Math.Max(0, (int)(World.Current.RealTime * Rate) - heard.Count)];
        // A song can end within the stretch, so reading goes on until the stretch is full or
        // nothing more comes.
        for (var rest = MemoryMarshal.Cast<Vector2, float>(next.AsSpan()); rest.Length > 0 && song?.ReadRound(rest) is > 0 and var count;) rest = rest[count..];
        // This has to come before the voices are added, or the music's volume would change them
        // too.
        foreach (ref var sample in next.AsSpan()) sample *= (float)musicVolume;
        voices.RemoveAll(v => !v.AddTo(next, soundVolume));
        heard.AddRange(next);
    }

    public void PlaySound(string sound, double volume, double pitch)
    {
        CatchUp();
        Tell(volume == 1 ? sound : string.Create(CultureInfo.InvariantCulture, $"{sound} {volume:0.00}"));
        if (recordings.Next(sound)?.Invoke(pitch, volume) is { } voice) voices.Add(voice);
    }

    static Func<double, double, Voice> Load(string path)
    {
        using var reader = new VorbisReader(path);
        // With one channel, first and last are the same value, so both ears get it; with two they
        // are left and right.
        Vector2[] samples = [.. reader.ReadAll().Chunk(reader.Channels).Select(s => new Vector2(s[0], s[^1]))];
        // A file of 22050 samples a second gives 0.5, so it keeps its pitch and length at the
        // recorder's rate.
        var speed = (double)reader.SampleRate / Rate;
        return (pitch, volume) => new(samples, pitch * speed, volume);
    }

    public void StopSounds()
    {
        CatchUp();
        voices.Clear();
    }

    public void PlayMusic(string? piece, double from)
    {
        CatchUp();
        Tell(piece == null ? "no music" : string.Create(CultureInfo.InvariantCulture, $"music: {piece} {from}"));
        song?.Dispose();
        song = piece == null ? null : Speakers.Open(piece, from, Tell);
    }

    public double SoundVolume { get => soundVolume; set { CatchUp(); soundVolume = value; } }
    public double MusicVolume { get => musicVolume; set { CatchUp(); musicVolume = value; } }

    public void Save(string path)
    {
        CatchUp();
        using var file = new BinaryWriter(File.Create(path));
        // Two ears of 16 bits make 4 bytes a sample: one second is 176400 bytes, and the size
        // after RIFF is 176436.
        var bytes = heard.Count * 4;
        file.Write("RIFF"u8); file.Write(36 + bytes); file.Write("WAVEfmt "u8); file.Write(16);
        file.Write((short)1); file.Write((short)2); file.Write(Rate); file.Write(Rate * 4); file.Write((short)4); file.Write((short)16);
        file.Write("data"u8); file.Write(bytes);
        foreach (var sample in heard)
        {
            var (left, right) = (sample.X * Speakers.Headroom, sample.Y * Speakers.Headroom);
            // Voices add up without limit, so the sum is clamped before the cast to 16 bits.
            file.Write((short)(Math.Clamp(left, -1, 1) * 32767));
            file.Write((short)(Math.Clamp(right, -1, 1) * 32767));
        }
    }
}
