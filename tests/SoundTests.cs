/*
 * Tests the static Sound class through Ear, a small audio that writes down what it is asked to
 * play. Creating a world with this Ear connects the two, and world.Play moves the time on which
 * repeats, softening and fades depend. Sounds collect in a list, while for music only the latest
 * piece and volume are kept. One test looks just at the asset folders.
 */
namespace VellowMere;

public class SoundTests
{
    sealed class Ear : IAudio
    {
        public readonly List<(string Sound, double Volume, double Pitch)> Heard = [];
        public string? Music;
        public double SoundVolume { get; set; } = 1;
        public double MusicVolume { get; set; } = 1;
        public void Play(string sound, double volume, double pitch) => Heard.Add((sound, volume, pitch));
        /// <summary>
        /// Empties the record too, so sounds played before a stop can no longer be checked.
        /// </summary>
        public void StopSounds() => Heard.Clear();
        public void PlayMusic(string? piece) => Music = piece;
    }

    readonly Ear ear = new();
    readonly World world;

    public SoundTests() => world = new() { Audio = ear };

    [Fact]
    public void Every_sound_and_piece_has_its_file()
    {
        // Except works one way: a name without a file fails, while extra files such as variants do
        // not matter.
        Assert.Empty(Enum.GetNames<SfxId>().Except(Names("sounds")));
        Assert.Empty(Enum.GetNames<BgmId>().Except(Names("music")));

        static IEnumerable<string?> Names(string folder) =>
            Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", folder)).Select(Path.GetFileNameWithoutExtension);
    }

    [Fact]
    public void The_same_sound_starts_once_in_a_moment()
    {
        Sound.Play(SfxId.Ring);
        Sound.Play(SfxId.Ring);
        Sound.Play(SfxId.Thunder);
        // A pause of 0.04 s is enough for Ring to be accepted again, while its repeat at the same
        // instant is left out.
        world.Play(0.04);
        Sound.Play(SfxId.Ring);
        Assert.Equal([("Ring", 1, 1), ("Thunder", 1, 1), ("Ring", 1, 1)], ear.Heard);
    }

    [Fact]
    public void Many_stones_land_softer_and_softer()
    {
        Sound.Play(SfxId.Move);
        world.Play(0.12);
        ear.Heard.Clear();
        for (var i = 0; i < 5; i++, world.Play(0.04)) Sound.Play(SfxId.Bump);
        // Of five requests only three are heard, each about 3 dB below the one before, so the
        // volumes are near 1, 0.71 and 0.5.
        Assert.Equal([0, -3, -6], ear.Heard.Select(h => Math.Round(20 * Math.Log10(h.Volume))));
        Assert.All(ear.Heard, h => Assert.InRange(h.Pitch, 0.97, 1.03));
        Assert.Equal(3, ear.Heard.DistinctBy(h => h.Pitch).Count());
        world.Play(0.1);
        Sound.Play(SfxId.Bump);
        Assert.Equal(1, ear.Heard[^1].Volume);
    }

    [Fact]
    public void The_switches_count_for_every_request()
    {
        var switches = GameManager.Current.MenSv;
        Sound.PlayMusic(BgmId.Intro);
        (switches.Music, switches.Sound) = (false, false);
        // Passes the music switch on as a volume of 0 or 1; the piece itself stays set.
        Sound.ObeySwitches();
        Sound.Play(SfxId.Ring);
        Assert.Equal(("Intro", 0), (ear.Music, ear.MusicVolume));
        Assert.Empty(ear.Heard);
        switches.Music = true;
        Sound.ObeySwitches();
        Assert.Equal(1, ear.MusicVolume);
    }

    [Fact]
    public void A_fade_takes_a_second_and_gives_the_volume_back()
    {
        Sound.PlayMusic(BgmId.Scary);
        var fade = Sound.FadeOutMusic();
        // The first step of the fade happens within the call, before any time is played.
        Assert.Equal(0.9, ear.MusicVolume, 0.001);
        Assert.False(Sound.MusicPlays);
        world.Play(0.98);
        Assert.Equal("Scary", ear.Music);
        // Brings the total to 1.02 s, just past the end of the fade. At 0.98 s the piece was still
        // there.
        world.Play(0.04);
        Assert.Equal((null, 1, false), (ear.Music, ear.MusicVolume, fade.Running));
    }

    [Fact]
    public void A_fade_does_not_take_the_next_piece_with_it()
    {
        Sound.PlayMusic(BgmId.Scary);
        Sound.FadeOutMusic();
        world.Play(0.5);
        Sound.PlayMusic(BgmId.Intro);
        // Runs well past the point where the old fade would have ended, so a fade still alive
        // would have taken Intro away.
        world.Play(2);
        Assert.Equal(("Intro", 1, true), (ear.Music, ear.MusicVolume, Sound.MusicPlays));
    }
}
