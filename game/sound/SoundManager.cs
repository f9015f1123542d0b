namespace VellowMere;

public enum SfxId { Bump, Move, Spin, Rain, Thunder, Sigh, Locked, Footstep, Strange, Magical, Explosion, HeartBeat, Bats, Laugh, Chain, Gate, Mystic, Ring }

public enum BgmId { Intro, Ingame, Scary }

/// <summary>The only place that makes sound. It obeys the two switches of the settings menu, so nobody else asks for them.</summary>
public static class SoundManager
{
    /// <summary>The same sound never starts twice within this time.</summary>
    const double Apart = 0.03;
    /// <summary>Of the stones that land within this time, three are heard, each 3 dB softer than the last.</summary>
    const double AtOnce = 0.2, Softer = 0.708;
    const int MostBumps = 3;
    /// <summary>What is heard all the time never sounds quite the same.</summary>
    const double Detune = 0.03;

    /// <summary>What the sound of a world remembers.</summary>
    sealed class Mixer : Node
    {
        public readonly Channel Music = new(PlayNoMusic), Sounds = new(Out.StopSounds);
        public readonly Random Dice = new(1);
        public readonly Dictionary<string, Use> Uses = [];
        public bool MusicPlays;
        public int Dances;
    }

    /// <summary>One of the files: when it was last begun, and how often in this moment.</summary>
    sealed class Use
    {
        public double Last = double.NegativeInfinity, First = double.NegativeInfinity;
        public int Times;
    }

    sealed class Channel(Action stop)
    {
        public readonly Action Stop = stop;
        public float Level = 1, Presence = 1;
        public Coroutine? Fade, Stepping;
    }

    static Mixer Here => World.Current.PersistentScene.Find<Mixer>() ?? World.Current.PersistentScene.Add(new Mixer());
    static IAudio Out => World.Current.Audio;
    static bool SoundOn => Game.MenSv.Sound;
    static bool MusicOn => Game.MenSv.Music;

    /// <summary>These have a note, and keep it; a shot has to arrive in time.</summary>
    static bool IsTuned(string use) => use == "shot" || use.StartsWith("line") || use.StartsWith("note") || use.StartsWith("merge") || use.StartsWith("end");

    static readonly int[] stairs = [0, 3, 5, 7, 8];

    /// <summary>The pitch of something that climbs: A C D E F, and again an octave higher. These notes fit over all the music.</summary>
    public static double Stair(int step) => Math.Pow(2, step / 5 + stairs[step % 5] / 12.0);

    /// <summary>A sound has a file for each use, such as Bump.land.</summary>
    public static void PlaySound(SfxId id, string use = "", double volume = 1, double pitch = 1)
    {
        var (mixer, now, file) = (Here, World.Current.RealTime, use == "" ? $"{id}" : $"{id}.{use}");
        if (!mixer.Uses.TryGetValue(file, out var last)) mixer.Uses[file] = last = new();
        if (!SoundOn || now - last.Last < Apart) return;
        if (now - last.First >= AtOnce) (last.First, last.Times) = (now, 0);
        if (id == SfxId.Bump && last.Times == MostBumps) return;
        last.Last = now;
        if (id == SfxId.Bump) volume *= Math.Pow(Softer, last.Times++);
        if (id is SfxId.Spin or SfxId.Move or SfxId.Bump && !IsTuned(use)) pitch *= 1 + Detune * (mixer.Dice.NextDouble() * 2 - 1);
        Out.PlaySound(file, volume, pitch);
    }

    /// <summary>Loops from its beginning at full volume, also if it plays already. With the music switched off, it is not heard until it is
    /// switched on again. An arrangement is a file of its own, such as Ingame-Old.</summary>
    public static void PlayBgm(BgmId id, string arrangement = "") => PlayBgm(arrangement == "" ? $"{id}" : $"{id}-{arrangement}", 0);

    /// <summary>Where some parts of the house's waltz begin, in seconds.</summary>
    static readonly double[] dances = [0, 29.9, 60.9, 122.4, 157.5];

    /// <summary>The waltz between two battles. Nobody stays for all of its three minutes, so each time it begins with another part.</summary>
    public static void PlayWaltz() => PlayBgm($"{BgmId.Intro}", dances[Here.Dances++ % dances.Length]);

    static void PlayBgm(string piece, double from)
    {
        var mixer = Here;
        mixer.Music.Fade?.Stop();
        mixer.Music.Stepping?.Stop();
        mixer.Music.Level = mixer.Music.Presence = 1;
        mixer.MusicPlays = true;
        ObeySwitches();
        Out.PlayMusic(piece, from);
    }

    static void PlayNoMusic()
    {
        Here.MusicPlays = false;
        Out.PlayMusic(null);
    }

    /// <summary>A piece that is fading out counts as gone.</summary>
    public static bool MusicPlays => Here is { MusicPlays: true, Music.Fade: not { IsRunning: true } };

    /// <summary>Takes the step off the volume in each tenth of a second, then stops the piece. Wait for it or not; it ends in any case.</summary>
    public static Coroutine FadeOutMusic(float step = 0.1f) => VolumeFadeOut(Here.Music, step);

    /// <summary>The same for all that is still heard: rain, bats, an echo.</summary>
    public static Coroutine FadeOutSounds(float step = 0.1f) => VolumeFadeOut(Here.Sounds, step);

    static Coroutine VolumeFadeOut(Channel channel, float step) => Here.Restart(ref channel.Fade, FadingOut(channel, step));

    static Steps FadingOut(Channel channel, float step)
    {
        do
        {
            channel.Level -= step * 10 * (float)World.StepTime;         // bit by bit, or one hears the steps
            ObeySwitches();
            yield return Step;
        } while (channel.Level > 0.001f);
        channel.Stop();
        channel.Level = 1;
        ObeySwitches();
    }

    /// <summary>The music steps back, to a part of its volume, for what is to be heard alone. 1 calls it back, and so does the next piece.</summary>
    public static void LetMusicStepBack(float to) => Here.Restart(ref Here.Music.Stepping, StepTo(Here.Music, to));

    /// <summary>The music makes room for it, and comes back by itself.</summary>
    public static void PlayAlone(SfxId id)
    {
        PlaySound(id);
        Here.Restart(ref Here.Music.Stepping, MakeRoom(Here.Music));
    }

    static Steps MakeRoom(Channel music)
    {
        for (var away = StepTo(music, 0.2f); away.MoveNext();) yield return away.Current;
        yield return Seconds(2.5);
        for (var back = StepTo(music, 1); back.MoveNext();) yield return back.Current;
    }

    static Steps StepTo(Channel music, float to)
    {
        for (var (from, part) = (music.Presence, 0.1f); part < 1.05f; part += 0.1f)
        {
            music.Presence = float.Lerp(from, to, part);
            ObeySwitches();
            yield return Seconds(0.05);
        }
    }

    /// <summary>To be called when the player has changed a switch: counts at once, and music goes on from where it has got to.</summary>
    public static void ObeySwitches()
    {
        Out.MusicVolume = MusicOn ? Math.Max(0, Here.Music.Level) * Here.Music.Presence : 0;
        Out.SoundVolume = SoundOn ? Math.Max(0, Here.Sounds.Level) : 0;
    }
}
