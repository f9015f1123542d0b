using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using NVorbis;
using SDL;
using VellowMere.Engine;
using static SDL.SDL3;

namespace VellowMere.Desktop;

/// Sound out. Without a sound device it is silent, and nobody notices.
sealed unsafe class Speakers : IAudio, IDisposable
{
    /// Room for thunder over music over a falling wall.
    public const float Headroom = 0.5f;

    readonly SDL_AudioDeviceID device;
    readonly Recordings<Recording> recordings = new(Load);
    readonly List<Playing> playing = [];
    Song? song;
    double soundVolume = 1, musicVolume = 1;

    readonly record struct Recording(SDL_AudioSpec Format, nint Data, int Length);
    readonly record struct Playing(nint Stream, float Volume);

    public Speakers(Action<string> report)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || (device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null)) == 0)
            report($"No sound: {SDL_GetError()}");
        SDL_SetAudioDeviceGain(device, Headroom);
    }

    /// While the window is put away.
    public bool Paused
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            if (value) SDL_PauseAudioDevice(device); else SDL_ResumeAudioDevice(device);
        }
    }

    public void Play(string sound, double volume, double pitch)
    {
        if (device == 0) return;
        ForgetSounds(false);
        var r = recordings.Next(sound);
        var format = r.Format;
        var stream = SDL_CreateAudioStream(&format, null);
        SDL_SetAudioStreamFrequencyRatio(stream, (float)pitch);
        SDL_SetAudioStreamGain(stream, (float)(volume * soundVolume));
        SDL_BindAudioStream(device, stream);            // first, for it takes nothing before it knows where that goes
        SDL_PutAudioStreamData(stream, r.Data, r.Length);
        SDL_FlushAudioStream(stream);
        playing.Add(new((nint)stream, (float)volume));
    }

    static Recording Load(string file)
    {
        SDL_AudioSpec format;
        byte* data;
        uint length;
        if (!SDL_LoadWAV(file, &format, &data, &length)) throw new IOException($"{file}: {SDL_GetError()}");
        return new(format, (nint)data, (int)length);
    }

    public void StopSounds() => ForgetSounds(true);

    void ForgetSounds(bool all)
    {
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            var stream = (SDL_AudioStream*)playing[i].Stream;
            if (!all && SDL_GetAudioStreamQueued(stream) > 0) continue;
            SDL_DestroyAudioStream(stream);
            playing.RemoveAt(i);
        }
    }

    public void PlayMusic(string? piece, double from = 0)
    {
        song?.Dispose();
        song = piece == null || device == 0 ? null : new Song(device, Open(piece, from), (float)musicVolume);
    }

    internal static VorbisReader Open(string piece, double from)
    {
        var song = new VorbisReader(Path.Combine(Assets.Folder("music"), piece + ".ogg"));
        if (from == 0) return song;
        song.ReadSamples(new float[song.Channels]);             // only then it knows its pages
        song.SeekTo(TimeSpan.FromSeconds(from));
        return song;
    }

    public double SoundVolume
    {
        get => soundVolume;
        set
        {
            soundVolume = value;
            foreach (var p in playing) SDL_SetAudioStreamGain((SDL_AudioStream*)p.Stream, (float)(p.Volume * value));
        }
    }

    public double MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = value;
            if (song != null) song.Volume = (float)value;
        }
    }

    public void Dispose()
    {
        PlayMusic(null);
        StopSounds();
        foreach (var r in recordings.All) SDL_free((void*)r.Data);
        SDL_CloseAudioDevice(device);
    }

    /// A piece of music that begins anew with its first sample right after its last. The sound device asks for it, on its own thread.
    sealed class Song : IDisposable
    {
        readonly VorbisReader reader;
        readonly SDL_AudioStream* stream;
        readonly GCHandle me;
        readonly float[] samples = new float[4096];
        float gain;

        public Song(SDL_AudioDeviceID device, VorbisReader song, float volume)
        {
            reader = song;
            me = GCHandle.Alloc(this);
            var format = new SDL_AudioSpec { channels = reader.Channels, freq = reader.SampleRate, format = SDL_AUDIO_F32 };
            stream = SDL_CreateAudioStream(&format, null);
            Volume = volume;
            SDL_SetAudioStreamGetCallback(stream, &Feed, GCHandle.ToIntPtr(me));
            SDL_BindAudioStream(device, stream);
        }

        /// Reached within some milliseconds, for a sudden change would click, and so would a loop that begins in the middle of a sound.
        public float Volume { get; set; }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Feed(nint song, SDL_AudioStream* stream, int missing, int total) => ((Song)GCHandle.FromIntPtr(song).Target!).Feed(missing);

        void Feed(int missing)
        {
            while (missing > 0)
            {
                var count = reader.ReadSamples(samples, 0, samples.Length);
                if (count == 0) { reader.SeekTo(0); continue; }
                for (var i = 0; i < count; i++) samples[i] *= gain += (Volume - gain) * 0.002f;
                fixed (float* data = samples) SDL_PutAudioStreamData(stream, (nint)data, count * sizeof(float));
                missing -= count * sizeof(float);
            }
        }

        public void Dispose()
        {
            SDL_DestroyAudioStream(stream);
            reader.Dispose();
            me.Free();
        }
    }
}
