using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using NVorbis;
using SDL;
using VellowMere.Engine;
using static SDL.SDL3;

namespace VellowMere.Desktop;

/// <summary>Sound out. Without a sound device it is silent, and nobody notices.</summary>
sealed unsafe class Speakers : IAudio, IDisposable
{
    /// <summary>Room for thunder over music over a falling wall.</summary>
    public const float Headroom = 0.5f;

    readonly SDL_AudioDeviceID device;
    readonly Action<string> report;
    readonly Recordings<Func<Voice>> recordings;
    readonly List<(Voice Voice, float Volume)> playing = [];
    Track? song;
    double soundVolume = 1, musicVolume = 1;

    public Speakers(Action<string> report)
    {
        (this.report, recordings) = (report, new(Load, report));
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || (device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null)) == 0)
            report($"No sound: {SDL_GetError()}");
        SDL_SetAudioDeviceGain(device, Headroom);
    }

    /// <summary>Beside whatever else is going on, so that no sound is late when it is first heard.</summary>
    public void ReadAhead()
    {
        if (device != 0) Task.Run(recordings.LoadAll);
    }

    /// <summary>While the window is put away.</summary>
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

    public void PlaySound(string sound, double volume, double pitch)
    {
        if (device == 0) return;
        ForgetSounds(false);
        if (recordings.Next(sound)?.Invoke() is not { } voice) return;
        SDL_SetAudioStreamFrequencyRatio(voice.Stream, (float)pitch);
        SDL_SetAudioStreamGain(voice.Stream, (float)(volume * soundVolume));
        SDL_BindAudioStream(device, voice.Stream);
        playing.Add((voice, (float)volume));
    }

    /// <summary>What is short is kept. A long sound is read again while it plays: rain alone would take as much room as all the short ones.</summary>
    Func<Voice> Load(string file)
    {
        const double Long = 5;
        using var reader = new VorbisReader(file);
        if (reader.TotalTime.TotalSeconds > Long) return () => new Track(new(file), loops: false, report);
        var format = FormatOf(reader, SDL_AUDIO_S16);
        var samples = Array.ConvertAll(reader.ReadAll(), s => (short)(Math.Clamp(s, -1, 1) * short.MaxValue));
        return () => new Voice(format, samples);
    }

    static SDL_AudioSpec FormatOf(VorbisReader reader, SDL_AudioFormat format) => new() { channels = reader.Channels, freq = reader.SampleRate, format = format };

    public void StopSounds() => ForgetSounds(true);

    void ForgetSounds(bool all)
    {
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            if (!all && !playing[i].Voice.IsOver) continue;
            playing[i].Voice.Dispose();
            playing.RemoveAt(i);
        }
    }

    public void PlayMusic(string? piece, double from = 0)
    {
        song?.Dispose();
        song = null;
        if (piece == null || device == 0 || Open(piece, from, report) is not { } reader) return;
        song = new(reader, loops: true, report) { Volume = (float)musicVolume };
        SDL_BindAudioStream(device, song.Stream);
    }

    /// <summary>Null: there is none, or it cannot be read.</summary>
    internal static VorbisReader? Open(string piece, double from, Action<string> report)
    {
        try
        {
            var song = new VorbisReader(Path.Combine(Assets.Folder("music"), piece + ".ogg"));
            if (from == 0) return song;
            song.ReadSamples(new float[song.Channels]);         // only then it knows its pages
            song.SeekTo(TimeSpan.FromSeconds(from));
            return song;
        }
        catch (Exception e) { report($"Music \"{piece}\" cannot be read: {e.Message}"); }
        return null;
    }

    public double SoundVolume
    {
        get => soundVolume;
        set
        {
            soundVolume = value;
            foreach (var (voice, volume) in playing) SDL_SetAudioStreamGain(voice.Stream, (float)(volume * value));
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
        SDL_CloseAudioDevice(device);
    }

    /// <summary>Something that is heard.</summary>
    class Voice : IDisposable
    {
        public SDL_AudioStream* Stream { get; }

        protected Voice(SDL_AudioSpec format) => Stream = SDL_CreateAudioStream(&format, &format);

        public Voice(SDL_AudioSpec format, short[] samples) : this(format)
        {
            fixed (short* data = samples) SDL_PutAudioStreamData(Stream, (nint)data, samples.Length * sizeof(short));
            SDL_FlushAudioStream(Stream);
        }

        public virtual bool IsOver => SDL_GetAudioStreamQueued(Stream) == 0;
        public virtual void Dispose() => SDL_DestroyAudioStream(Stream);
    }

    /// <summary>A file that is read while it is heard: the sound device asks for it, on its own thread. Music goes round. Where a file is damaged, it is over.</summary>
    sealed class Track : Voice
    {
        readonly VorbisReader reader;
        readonly bool loops;
        readonly Action<string> report;
        readonly GCHandle me;
        readonly float[] samples = new float[4096];
        float gain;
        volatile bool isRead;

        public Track(VorbisReader reader, bool loops, Action<string> report) : base(FormatOf(reader, SDL_AUDIO_F32))
        {
            (this.reader, this.loops, this.report) = (reader, loops, report);
            gain = loops ? 0 : Volume;
            me = GCHandle.Alloc(this);
            SDL_SetAudioStreamGetCallback(Stream, &Feed, GCHandle.ToIntPtr(me));
        }

        /// <summary>Reached within some milliseconds, for a sudden change would click, and so would a loop that begins in the middle of a sound.</summary>
        public float Volume { get; set; } = 1;
        public override bool IsOver => isRead && base.IsOver;

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Feed(nint track, SDL_AudioStream* stream, int missing, int total) => ((Track)GCHandle.FromIntPtr(track).Target!).Feed(missing);

        void Feed(int missing)
        {
            while (missing > 0 && !isRead)
            {
                var count = Read();
                isRead = count == 0;
                for (var i = 0; i < count; i++) samples[i] *= gain += (Volume - gain) * 0.002f;
                fixed (float* data = samples) SDL_PutAudioStreamData(Stream, (nint)data, count * sizeof(float));
                missing -= count * sizeof(float);
            }
            if (isRead) SDL_FlushAudioStream(Stream);
        }

        int Read()
        {
            try { return loops ? reader.ReadRound(samples) : reader.ReadSamples(samples); }
            catch (Exception e) { report($"A sound is damaged: {e.Message}"); }
            return 0;
        }

        public override void Dispose()
        {
            base.Dispose();
            reader.Dispose();
            me.Free();
        }
    }
}
