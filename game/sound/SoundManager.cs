namespace VellowMere;

/// <summary>Sound effects. Two names mislead: `Spin` is for moving the piece or the focus, `Move` for pressing a button.</summary>
public enum SfxId { Bump, Move, Spin, Rain, Thunder, Sigh, Locked, Footstep, Strange, Magical, Explosion, HeartBeat, Bats, Laugh, Chain, Gate, Mystic, Ring }

/// <summary>Music between battles (Intro), in battles (Ingame) and when a portrait is beaten for good (Scary).</summary>
public enum BgmId { Intro, Ingame, Scary }

/// <summary>Plays sounds and music, if the player's settings allow.</summary>
public static class SoundManager
{
    const double MinRepeatSeconds = 0.03;
    /// <summary>Within this time, the same `Bump` sound is played at most three times, each time 3 dB softer.</summary>
    const double BumpGroupSeconds = 0.2, BumpVolumeFactor = 0.708;
    const int MaxBumpsPerGroup = 3;
    /// <summary>Largest random change of pitch, as a fraction, to vary frequent sounds.</summary>
    const double MaxDetune = 0.03;

    sealed class Mixer : Node
    {
        public readonly Channel Music = new(PlayNoMusic), Sounds = new(Output.StopSounds);
        public readonly Random Random = new(1);
        public readonly Dictionary<string, PlayHistory> PlayHistories = [];
        public bool IsMusicPlaying;
        public int WaltzCount;
    }

    sealed class PlayHistory
    {
        public double LastTime = double.NegativeInfinity, GroupStartTime = double.NegativeInfinity;
        public int CountInGroup;
    }

    sealed class Channel(Action stop)
    {
        public readonly Action Stop = stop;
        public float FadeVolume = 1, DuckVolume = 1;
        public Coroutine? FadeOutRoutine, DuckRoutine;
    }

    static Mixer CurrentMixer => World.Current.PersistentScene.Find<Mixer>() ?? World.Current.PersistentScene.Add(new Mixer());
    static IAudio Output => World.Current.Audio;
    static bool SoundOn => Game.MenSv.Sound;
    static bool MusicOn => Game.MenSv.Music;

    /// <summary>Whether a sound keeps its exact pitch and length: musical notes, and shots, which must end when they hit.</summary>
    static bool KeepsPitch(string variant) =>
        variant == "shot"
        || variant.StartsWith("line")
        || variant.StartsWith("note")
        || variant.StartsWith("merge")
        || variant.StartsWith("end");

    static readonly int[] noteSemitones = [0, 3, 5, 7, 8];

    /// <summary>Returns the pitch factor of a note that fits all the music: 0 is A (factor 1), then come C, D, E, F and the next A.</summary>
    public static double GetNotePitch(int index) => Math.Pow(2, index / 5 + noteSemitones[index % 5] / 12.0);

    /// <summary>Plays a sound effect. The variant "land" of `Bump` is the file `Bump.land`. A `pitch` of 2 is an octave higher.</summary>
    public static void PlaySound(SfxId id, string variant = "", double volume = 1, double pitch = 1)
    {
        var mixer = CurrentMixer;
        var now = World.Current.RealTime;
        var file = variant == "" ? $"{id}" : $"{id}.{variant}";
        if (!mixer.PlayHistories.TryGetValue(file, out var last)) mixer.PlayHistories[file] = last = new();
        if (!SoundOn || now - last.LastTime < MinRepeatSeconds) return;
        if (now - last.GroupStartTime >= BumpGroupSeconds) (last.GroupStartTime, last.CountInGroup) = (now, 0);
        if (id == SfxId.Bump && last.CountInGroup == MaxBumpsPerGroup) return;
        last.LastTime = now;
        if (id == SfxId.Bump) volume *= Math.Pow(BumpVolumeFactor, last.CountInGroup++);
        var isDetuned = id is SfxId.Spin or SfxId.Move or SfxId.Bump && !KeepsPitch(variant);
        if (isDetuned) pitch *= 1 + MaxDetune * (mixer.Random.NextDouble() * 2 - 1);
        Output.PlaySound(file, volume, pitch);
    }

    /// <summary>Plays music from its beginning, in a loop. `arrangement` is a version, such as "Old" for the portrait Old.</summary>
    public static void PlayBgm(BgmId id, string arrangement = "") => PlayBgm(arrangement == "" ? $"{id}" : $"{id}-{arrangement}", 0);

    static readonly double[] waltzStartSeconds = [0, 29.9, 60.9, 122.4, 157.5];

    /// <summary>Plays the waltz heard between battles, starting at another part each time.</summary>
    public static void PlayWaltz() => PlayBgm($"{BgmId.Intro}", waltzStartSeconds[CurrentMixer.WaltzCount++ % waltzStartSeconds.Length]);

    static void PlayBgm(string piece, double from)
    {
        var mixer = CurrentMixer;
        mixer.Music.FadeOutRoutine?.Stop();
        mixer.Music.DuckRoutine?.Stop();
        mixer.Music.FadeVolume = mixer.Music.DuckVolume = 1;
        mixer.IsMusicPlaying = true;
        UpdateVolumes();
        Output.PlayMusic(piece, from);
    }

    static void PlayNoMusic()
    {
        CurrentMixer.IsMusicPlaying = false;
        Output.PlayMusic(null);
    }

    /// <summary>Whether music is playing and not fading out.</summary>
    public static bool IsMusicPlaying => CurrentMixer is { IsMusicPlaying: true, Music.FadeOutRoutine: not { IsRunning: true } };

    /// <summary>Fades out and stops the music. Its volume falls by `volumeStep` each tenth of a second.</summary>
    public static Coroutine FadeOutMusic(float volumeStep = 0.1f) => VolumeFadeOut(CurrentMixer.Music, volumeStep);

    /// <summary>Fades out and stops all sounds. Their volume falls by `volumeStep` each tenth of a second.</summary>
    public static Coroutine FadeOutSounds(float volumeStep = 0.1f) => VolumeFadeOut(CurrentMixer.Sounds, volumeStep);

    static Coroutine VolumeFadeOut(Channel channel, float volumeStep) =>
        CurrentMixer.Restart(ref channel.FadeOutRoutine, FadeOutSteps(channel, volumeStep));

    static Steps FadeOutSteps(Channel channel, float volumeStep)
    {
        do
        {
            channel.FadeVolume -= volumeStep * 10 * (float)World.StepTime;  // ten larger steps a second would be heard
            UpdateVolumes();
            yield return Step;
        } while (channel.FadeVolume > 0.001f);
        channel.Stop();
        channel.FadeVolume = 1;
        UpdateVolumes();
    }

    /// <summary>Fades the music in half a second to a volume from 0 to 1 (full). New music starts at 1.</summary>
    public static void FadeMusicTo(float volume) =>
        CurrentMixer.Restart(ref CurrentMixer.Music.DuckRoutine, FadeMusicSteps(CurrentMixer.Music, volume));

    /// <summary>Plays a sound and lowers the music for three seconds.</summary>
    public static void PlaySoundAndDuckMusic(SfxId id)
    {
        PlaySound(id);
        CurrentMixer.Restart(ref CurrentMixer.Music.DuckRoutine, DuckMusicSteps(CurrentMixer.Music));
    }

    static Steps DuckMusicSteps(Channel music)
    {
        for (var away = FadeMusicSteps(music, 0.2f); away.MoveNext();) yield return away.Current;
        yield return Seconds(2.5);
        for (var back = FadeMusicSteps(music, 1); back.MoveNext();) yield return back.Current;
    }

    static Steps FadeMusicSteps(Channel music, float volume)
    {
        for (var (from, part) = (music.DuckVolume, 0.1f); part < 1.05f; part += 0.1f)
        {
            music.DuckVolume = float.Lerp(from, volume, part);
            UpdateVolumes();
            yield return Seconds(0.05);
        }
    }

    /// <summary>Applies the sound and music settings after a change.</summary>
    public static void UpdateVolumes()
    {
        Output.MusicVolume = MusicOn ? Math.Max(0, CurrentMixer.Music.FadeVolume) * CurrentMixer.Music.DuckVolume : 0;
        Output.SoundVolume = SoundOn ? Math.Max(0, CurrentMixer.Sounds.FadeVolume) : 0;
    }
}
