namespace VellowMere;

public enum SfxId { Bump, Move, Spin, Rain, Thunder, Sigh, Locked, Footstep, Strange, Magical, Explosion, HeartBeat, Bats, Laugh, Chain, Gate, Mystic, Ring }

public enum BgmId { Intro, Ingame, Scary }

/// <summary>The only place that makes sound. It obeys the two switches of the settings menu, so nobody else asks for them.</summary>
public static class SoundManager
{
    /// <summary>The same sound never starts twice within this time.</summary>
    const double MinRepeatSeconds = 0.03;
    /// <summary>Of the stones that land within this time, three are heard, each 3 dB softer than the last.</summary>
    const double BumpGroupSeconds = 0.2, BumpVolumeFactor = 0.708;
    const int MaxBumpsPerGroup = 3;
    /// <summary>What is heard all the time never sounds quite the same.</summary>
    const double MaxDetune = 0.03;

    /// <summary>What the sound of a world remembers.</summary>
    sealed class Mixer : Node
    {
        public readonly Channel Music = new(PlayNoMusic), Sounds = new(Output.StopSounds);
        public readonly Random Random = new(1);
        public readonly Dictionary<string, PlayHistory> PlayHistories = [];
        public bool IsMusicPlaying;
        public int WaltzCount;
    }

    /// <summary>One of the files: when it was last begun, and how often in this moment.</summary>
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

    /// <summary>These have a note, and keep it; a shot has to arrive in time.</summary>
    static bool IsTuned(string variant) => variant == "shot" || variant.StartsWith("line") || variant.StartsWith("note") || variant.StartsWith("merge") || variant.StartsWith("end");

    static readonly int[] noteSemitones = [0, 3, 5, 7, 8];

    /// <summary>The pitch of something that climbs: A C D E F, and again an octave higher. These notes fit over all the music.</summary>
    public static double GetNotePitch(int index) => Math.Pow(2, index / 5 + noteSemitones[index % 5] / 12.0);

    /// <summary>A sound has a file for each use, such as Bump.land.</summary>
    public static void PlaySound(SfxId id, string variant = "", double volume = 1, double pitch = 1)
    {
        var (mixer, now, file) = (CurrentMixer, World.Current.RealTime, variant == "" ? $"{id}" : $"{id}.{variant}");
        if (!mixer.PlayHistories.TryGetValue(file, out var last)) mixer.PlayHistories[file] = last = new();
        if (!SoundOn || now - last.LastTime < MinRepeatSeconds) return;
        if (now - last.GroupStartTime >= BumpGroupSeconds) (last.GroupStartTime, last.CountInGroup) = (now, 0);
        if (id == SfxId.Bump && last.CountInGroup == MaxBumpsPerGroup) return;
        last.LastTime = now;
        if (id == SfxId.Bump) volume *= Math.Pow(BumpVolumeFactor, last.CountInGroup++);
        if (id is SfxId.Spin or SfxId.Move or SfxId.Bump && !IsTuned(variant)) pitch *= 1 + MaxDetune * (mixer.Random.NextDouble() * 2 - 1);
        Output.PlaySound(file, volume, pitch);
    }

    /// <summary>Loops from its beginning at full volume, also if it plays already. With the music switched off, it is not heard until it is
    /// switched on again. An arrangement is a file of its own, such as Ingame-Old.</summary>
    public static void PlayBgm(BgmId id, string arrangement = "") => PlayBgm(arrangement == "" ? $"{id}" : $"{id}-{arrangement}", 0);

    /// <summary>Where some parts of the house's waltz begin, in seconds.</summary>
    static readonly double[] waltzStartSeconds = [0, 29.9, 60.9, 122.4, 157.5];

    /// <summary>The waltz between two battles. Nobody stays for all of its three minutes, so each time it begins with another part.</summary>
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

    /// <summary>A piece that is fading out counts as gone.</summary>
    public static bool IsMusicPlaying => CurrentMixer is { IsMusicPlaying: true, Music.FadeOutRoutine: not { IsRunning: true } };

    /// <summary>Takes the step off the volume in each tenth of a second, then stops the piece. Wait for it or not; it ends in any case.</summary>
    public static Coroutine FadeOutMusic(float volumeStep = 0.1f) => VolumeFadeOut(CurrentMixer.Music, volumeStep);

    /// <summary>The same for all that is still heard: rain, bats, an echo.</summary>
    public static Coroutine FadeOutSounds(float volumeStep = 0.1f) => VolumeFadeOut(CurrentMixer.Sounds, volumeStep);

    static Coroutine VolumeFadeOut(Channel channel, float volumeStep) => CurrentMixer.Restart(ref channel.FadeOutRoutine, FadeOutSteps(channel, volumeStep));

    static Steps FadeOutSteps(Channel channel, float volumeStep)
    {
        do
        {
            channel.FadeVolume -= volumeStep * 10 * (float)World.StepTime;         // bit by bit, or one hears the steps
            UpdateVolumes();
            yield return Step;
        } while (channel.FadeVolume > 0.001f);
        channel.Stop();
        channel.FadeVolume = 1;
        UpdateVolumes();
    }

    /// <summary>The music steps back, to a part of its volume, for what is to be heard alone. 1 calls it back, and so does the next piece.</summary>
    public static void FadeMusicTo(float volume) => CurrentMixer.Restart(ref CurrentMixer.Music.DuckRoutine, FadeMusicSteps(CurrentMixer.Music, volume));

    /// <summary>The music makes room for it, and comes back by itself.</summary>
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

    /// <summary>To be called when the player has changed a switch: counts at once, and music goes on from where it has got to.</summary>
    public static void UpdateVolumes()
    {
        Output.MusicVolume = MusicOn ? Math.Max(0, CurrentMixer.Music.FadeVolume) * CurrentMixer.Music.DuckVolume : 0;
        Output.SoundVolume = SoundOn ? Math.Max(0, CurrentMixer.Sounds.FadeVolume) : 0;
    }
}
