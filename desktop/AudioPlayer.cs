/*
 * Plays sounds and music on one SDL device, where each voice has its own stream. `PlaySound` asks
 * `soundFiles` for a take, and the function that `Load` made for it yields either samples held in
 * memory or a `StreamedSound`; music is a looping `StreamedSound`. SDL fills streamed voices
 * through a callback on the audio thread. Finished sounds stay in `playingSounds` until the next
 * `PlaySound` or `StopSounds` releases them. While `device` is zero, requests to play are ignored.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using NVorbis;
using SDL;
using VellowMere.Engine;
using static SDL.SDL3;

namespace VellowMere.Desktop;

/// <summary>Plays sounds and music. Silent without a sound device.</summary>
sealed unsafe class AudioPlayer : IAudio, IDisposable
{
    /// <summary>Volume factor that leaves room for several loud sounds at once.</summary>
    public const float MasterGain = 0.5f;

    readonly SDL_AudioDeviceID device;
    readonly Action<string> report;
    readonly SoundFiles<Func<PlayingSound>> soundFiles;
    /// <summary>
    /// `Volume` is what the caller asked for, without `soundVolume`, so that a new setting can be
    /// multiplied in afresh.
    /// </summary>
    readonly List<(PlayingSound Voice, float Volume)> playingSounds = [];
    StreamedSound? playingMusic;
    double soundVolume = 1, musicVolume = 1;

    public AudioPlayer(Action<string> report)
    {
        this.report = report;
        soundFiles = new(Load, report);
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (device == 0) report($"No sound: {SDL_GetError()}");
        SDL_SetAudioDeviceGain(device, MasterGain);
    }

    /// <summary>Loads all sounds in the background, so that none is late when first played.</summary>
    public void PreloadSounds()
    {
        if (device != 0) Task.Run(soundFiles.LoadAll);
    }

    public bool IsPaused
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
        DisposeSounds(false);
        if (soundFiles.PickRandomTake(sound)?.Invoke() is not { } voice) return;
        SDL_SetAudioStreamFrequencyRatio(voice.Stream, (float)pitch);
        SDL_SetAudioStreamGain(voice.Stream, (float)(volume * soundVolume));
        // Bound last, because the stream can be heard from here on: pitch and gain must already be
        // set.
        SDL_BindAudioStream(device, voice.Stream);
        playingSounds.Add((voice, (float)volume));
    }

    /// <summary>Returns a function that opens the sound. Short sounds stay in memory; longer ones are read from the file while they play.</summary>
    Func<PlayingSound> Load(string file)
    {
        const double maxSecondsInMemory = 5;
        using var reader = new VorbisReader(file);
        // `reader` closes when this method returns, so each playing opens its own, which also
        // gives overlapping sounds separate positions.
        if (reader.TotalTime.TotalSeconds > maxSecondsInMemory) return () => new StreamedSound(new(file), loops: false, report);
        var format = GetFormat(reader, SDL_AUDIO_S16);
        // Clamped because decoded peaks can pass 1: 1.2 becomes 32767 instead of overflowing the
        // short.
        var samples = Array.ConvertAll(reader.ReadAll(), s => (short)(Math.Clamp(s, -1, 1) * short.MaxValue));
        return () => new PlayingSound(format, samples);
    }

    static SDL_AudioSpec GetFormat(VorbisReader reader, SDL_AudioFormat format) =>
        new() { channels = reader.Channels, freq = reader.SampleRate, format = format };

    public void StopSounds() => DisposeSounds(true);

    void DisposeSounds(bool includePlaying)
    {
        // Runs backwards, so that `RemoveAt` shifts only entries already visited.
        for (var i = playingSounds.Count - 1; i >= 0; i--)
        {
            if (!includePlaying && !playingSounds[i].Voice.HasEnded) continue;
            playingSounds[i].Voice.Dispose();
            playingSounds.RemoveAt(i);
        }
    }

    public void PlayMusic(string? track, double startSeconds = 0)
    {
        playingMusic?.Dispose();
        playingMusic = null;
        if (track == null || device == 0 || OpenMusic(track, startSeconds, report) is not { } reader) return;
        playingMusic = new(reader, loops: true, report) { Volume = (float)musicVolume };
        SDL_BindAudioStream(device, playingMusic.Stream);
    }

    /// <summary>Returns null and reports an error if the file cannot be read.</summary>
    internal static VorbisReader? OpenMusic(string track, double startSeconds, Action<string> report)
    {
        try
        {
            var reader = new VorbisReader(Path.Combine(Assets.GetFolder("music"), track + ".ogg"));
            if (startSeconds == 0) return reader;
            reader.ReadSamples(new float[reader.Channels]);     // seeking only works after a first read
            reader.SeekTo(TimeSpan.FromSeconds(startSeconds));
            return reader;
        }
        catch (Exception e) { report($"Music \"{track}\" cannot be read: {e.Message}"); }
        return null;
    }

    public double SoundVolume
    {
        get => soundVolume;
        set
        {
            soundVolume = value;
            // A sound played at 0.5 under a setting of 0.8 gets a gain of 0.4.
            foreach (var (voice, volume) in playingSounds) SDL_SetAudioStreamGain(voice.Stream, (float)(volume * value));
        }
    }

    public double MusicVolume
    {
        get => musicVolume;
        set
        {
            musicVolume = value;
            if (playingMusic != null) playingMusic.Volume = (float)value;
        }
    }

    public void Dispose()
    {
        PlayMusic(null);
        StopSounds();
        SDL_CloseAudioDevice(device);
    }

    class PlayingSound : IDisposable
    {
        public SDL_AudioStream* Stream { get; }

        protected PlayingSound(SDL_AudioSpec format) => Stream = SDL_CreateAudioStream(&format, &format);

        public PlayingSound(SDL_AudioSpec format, short[] samples) : this(format)
        {
            // Pinned only for this call, since SDL copies the samples; voices can therefore share
            // one array.
            fixed (short* data = samples) SDL_PutAudioStreamData(Stream, (nint)data, samples.Length * sizeof(short));
            // Tells SDL that nothing follows, so that it also plays the tail it would hold back
            // for resampling.
            SDL_FlushAudioStream(Stream);
        }

        public virtual bool HasEnded => SDL_GetAudioStreamQueued(Stream) == 0;
        public virtual void Dispose() => SDL_DestroyAudioStream(Stream);
    }

    /// <summary>A sound that is read from its file while it plays, on the audio thread. Where the file is damaged, the sound ends.</summary>
    sealed class StreamedSound : PlayingSound
    {
        readonly VorbisReader reader;
        readonly bool loops;
        readonly Action<string> report;
        readonly GCHandle selfHandle;
        readonly float[] samples = new float[4096];
        float currentGain;
        /// <summary>
        /// Written on the audio thread and read through `HasEnded` on the caller's, hence volatile.
        /// </summary>
        volatile bool hasReachedEnd;

        public StreamedSound(VorbisReader reader, bool loops, Action<string> report) : base(GetFormat(reader, SDL_AUDIO_F32))
        {
            (this.reader, this.loops, this.report) = (reader, loops, report);
            // Music fades in from silence; a single sound starts at its full level, so that its
            // attack is kept.
            currentGain = loops ? 0 : Volume;
            // The static callback gets only a pointer, which leads back to this object. The handle
            // also keeps the object from being collected until `Dispose` frees it.
            selfHandle = GCHandle.Alloc(this);
            SDL_SetAudioStreamGetCallback(Stream, &FillStream, GCHandle.ToIntPtr(selfHandle));
        }

        /// <summary>Target volume. A sudden change would click.</summary>
        public float Volume { get; set; } = 1;
        /// <summary>
        /// An empty queue alone proves nothing here: it is also empty before the first callback.
        /// </summary>
        public override bool HasEnded => hasReachedEnd && base.HasEnded;

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void FillStream(nint handle, SDL_AudioStream* stream, int missingBytes, int total) =>
            ((StreamedSound)GCHandle.FromIntPtr(handle).Target!).FillStream(missingBytes);

        /// <summary>
        /// Reads whole buffers until the request is covered; the surplus waits in the stream. With
        /// full reads of 4096 floats, or 16384 bytes, a request for 20000 bytes takes two and
        /// leaves `missingBytes` at -12768.
        /// </summary>
        void FillStream(int missingBytes)
        {
            while (missingBytes > 0 && !hasReachedEnd)
            {
                var count = ReadSamples();
                hasReachedEnd = count == 0;
                // Each value closes 0.2% of the gap to `Volume`, so about 63% is closed after 500
                // values.
                for (var i = 0; i < count; i++) samples[i] *= currentGain += (Volume - currentGain) * 0.002f;
                fixed (float* data = samples) SDL_PutAudioStreamData(Stream, (nint)data, count * sizeof(float));
                missingBytes -= count * sizeof(float);
            }
            if (hasReachedEnd) SDL_FlushAudioStream(Stream);
        }

        int ReadSamples()
        {
            // An exception must not leave a callback from native code, as it would end the
            // process. Returning 0 makes `FillStream` treat damage as the end.
            try { return loops ? reader.ReadLooped(samples) : reader.ReadSamples(samples); }
            catch (Exception e) { report($"A sound is damaged: {e.Message}"); }
            return 0;
        }

        public override void Dispose()
        {
            // The stream goes first, because its callback uses both the reader and the handle.
            base.Dispose();
            reader.Dispose();
            selfHandle.Free();
        }
    }
}
