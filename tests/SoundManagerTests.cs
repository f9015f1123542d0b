/*
 * Tests the sound manager through a fake audio that records sounds, track, volume and start
 * position. The constructor hands this audio to a new world, after which the static SoundManager
 * calls reach it. Time moves only through world.Play, so a test makes a request, plays some
 * seconds and then reads the record. Other tests compare the names in use with the asset files.
 * The test framework builds a new instance for each test, so the record starts empty.
 */
namespace VellowMere;

public class SoundManagerTests
{
    readonly FakeAudio audio = new();
    readonly World world;

    public SoundManagerTests() => world = new() { Audio = audio };

    [Fact]
    public void Every_sound_and_music_track_has_a_file()
    {
        Assert.Empty(Enum.GetNames<SfxId>().Except(FakeAudio.FindAssetNames("sounds")));
        Assert.Empty(Enum.GetNames<BgmId>().Except(FakeAudio.FindAssetNames("music")));
    }

    /// <summary>Plays all that ./look can show, with a tap every 0.6 seconds.</summary>
    [Fact]
    public void All_pictures_and_sounds_that_scenes_use_have_files()
    {
        // Both the picture names and the shared audio's list grow over all the previews, and are
        // compared with the files once at the end.
        var (picture, seen) = (new DrawList(), new HashSet<string>());
        foreach (var (name, show) in Previews.All)
        {
            // The world is created before show is called, since show receives only options and no
            // world.
            var world = new World { Audio = audio };
            show(Previews.GetDefaultOptions(name));
            // One tap is 0.1 s pressed and 0.5 s released, so 60 taps play 36 s of a preview.
            for (var tap = 0; tap < 60; tap++)
            {
                world.Play(0.1, new(new(0, 0), WasPressed: true), 0.1);
                world.Play(0.5, new(WasReleased: true), 0.1);
                picture.Collect(world);
                foreach (var item in picture.Items)
                    seen.Add(item.Drawable switch { Sprite sprite => sprite.Picture, ParticleEmitter burst => burst.Settings.Picture, _ => "" });
            }
        }
        // Drawables without a picture were entered as an empty name, so that name is allowed here.
        Assert.Empty(seen.Except(FakeAudio.FindAssetNames("pictures").Append("")));
        Assert.Empty(audio.PlayedSounds.Select(h => h.Sound).Distinct().Except(FakeAudio.FindAssetNames("sounds")));
    }

    [Fact]
    public void The_same_sound_does_not_start_twice_at_once()
    {
        SoundManager.PlaySound(SfxId.Ring);
        SoundManager.PlaySound(SfxId.Ring);
        SoundManager.PlaySound(SfxId.Thunder);
        // The second Ring came at the same instant and was dropped; 0.04 s later a Ring is
        // accepted again. Thunder is not held back by Ring.
        world.Play(0.04);
        SoundManager.PlaySound(SfxId.Ring);
        Assert.Equal([("Ring", 1, 1), ("Thunder", 1, 1), ("Ring", 1, 1)], audio.PlayedSounds);
    }

    [Fact]
    public void Landing_sounds_in_quick_succession_become_quieter()
    {
        SoundManager.PlaySound(SfxId.Move);
        world.Play(0.12);
        // Removes the Move entry, so that the checks below see nothing but Bump.
        audio.PlayedSounds.Clear();
        for (var i = 0; i < 5; i++, world.Play(0.04)) SoundManager.PlaySound(SfxId.Bump);
        // Five requests 0.04 s apart give only three plays. Volume is an amplitude, so decibels
        // are 20 times its logarithm: -3 dB is about 0.71 and -6 dB about 0.5.
        Assert.Equal([0, -3, -6], audio.PlayedSounds.Select(h => Math.Round(20 * Math.Log10(h.Volume))));
        Assert.All(audio.PlayedSounds, h => Assert.InRange(h.Pitch, 0.97, 1.03));
        Assert.Equal(3, audio.PlayedSounds.DistinctBy(h => h.Pitch).Count());
        // The loop also plays 0.04 s after its last request, so 0.14 s of quiet pass before the
        // next Bump, enough to bring back full volume.
        world.Play(0.1);
        SoundManager.PlaySound(SfxId.Bump);
        Assert.Equal(1, audio.PlayedSounds[^1].Volume);
    }

    [Fact]
    public void Landing_sounds_do_not_make_a_merge_sound_quieter()
    {
        for (var i = 0; i < 4; i++, world.Play(0.04)) SoundManager.PlaySound(SfxId.Bump, "land");
        // The variant becomes part of the sound's name, and the softening goes by that full name:
        // four "Bump.land" requests leave "Bump.merge-1" at volume 1.
        SoundManager.PlaySound(SfxId.Bump, "merge-1");
        Assert.Equal(("Bump.merge-1", 1, 1), audio.PlayedSounds[^1]);
    }

    [Theory]
    [InlineData(PortraitId.Chris, false, "Ingame")]
    [InlineData(PortraitId.Old, false, "Ingame-Old")]
    [InlineData(PortraitId.Knight, false, "Ingame-Knight")]
    [InlineData(PortraitId.Chris, true, "Ingame-Awake")]
    public void Each_portrait_has_its_own_battle_music(PortraitId portraitId, bool isAwakened, string track)
    {
        // Must be set before the battle loads, because the track is already chosen when LoadBattle
        // returns.
        Game.TimeAwakenPortrait = isAwakened ? portraitId : null;
        BattlePreviews.LoadBattle(portraitId, 5);
        Assert.Equal(track, audio.MusicTrack);
        Assert.Contains(track, FakeAudio.FindAssetNames("music"));
    }

    [Fact]
    public void The_switches_for_sound_and_music_are_obeyed()
    {
        var switches = Game.MenSv;
        SoundManager.PlayBgm(BgmId.Intro);
        (switches.Music, switches.Sound) = (false, false);
        // A changed music switch reaches the audio through this call. It sets the volume to 0 but
        // keeps the track, so the music can come back.
        SoundManager.UpdateVolumes();
        SoundManager.PlaySound(SfxId.Ring);
        Assert.Equal(("Intro", 0), (audio.MusicTrack, audio.MusicVolume));
        Assert.Empty(audio.PlayedSounds);
        // A track requested while music is off is still remembered: once the switch is on again,
        // Scary is heard and not Intro.
        SoundManager.PlayBgm(BgmId.Scary);
        switches.Music = true;
        SoundManager.UpdateVolumes();
        Assert.Equal(("Scary", 1), (audio.MusicTrack, audio.MusicVolume));
    }

    [Fact]
    public void Music_fades_out_in_a_second_and_its_volume_is_restored()
    {
        SoundManager.PlayBgm(BgmId.Scary);
        var fade = SoundManager.FadeOutMusic();
        // Music counts as not playing from the start of the fade, though the track stays loaded
        // until the full second is over.
        Assert.False(SoundManager.IsMusicPlaying);
        world.Play(0.5);
        Assert.Equal(0.5, audio.MusicVolume, 0.03);
        world.Play(0.46);
        Assert.Equal("Scary", audio.MusicTrack);
        world.Play(0.04);
        // The volume returns to 1 only together with the removal of the track; otherwise the next
        // one would start silent.
        Assert.Equal((null, 1, false), (audio.MusicTrack, audio.MusicVolume, fade.IsRunning));
    }

    [Fact]
    public void The_waltz_starts_at_another_position_each_time()
    {
        var heard = new HashSet<double>();
        for (var i = 0; i < 3; i++)
        {
            SoundManager.PlayWaltz();
            Assert.Equal("Intro", audio.MusicTrack);
            // Add returns false for a value already in the set, so a repeated start position fails
            // the test.
            Assert.True(heard.Add(audio.MusicStartSeconds));
        }
        // The waltz uses the same track, but a plain request for it starts at 0.
        SoundManager.PlayBgm(BgmId.Intro);
        Assert.Equal(0, audio.MusicStartSeconds);
    }

    [Fact]
    public void A_new_track_cancels_the_fade_out_of_the_last_one()
    {
        SoundManager.PlayBgm(BgmId.Scary);
        SoundManager.FadeOutMusic();
        world.Play(0.5);
        SoundManager.PlayBgm(BgmId.Intro);
        // Long enough for the cancelled fade to have ended, which would have removed Intro if it
        // were still running.
        world.Play(2);
        Assert.Equal(("Intro", 1, true), (audio.MusicTrack, audio.MusicVolume, SoundManager.IsMusicPlaying));
    }

    [Fact]
    public void Music_is_quieter_while_an_important_sound_plays()
    {
        SoundManager.PlayBgm(BgmId.Intro);
        SoundManager.PlaySoundAndDuckMusic(SfxId.Footstep);
        world.Play(1);
        Assert.InRange(audio.MusicVolume, 0.1, 0.3);
        world.Play(4);
        Assert.Equal(1, audio.MusicVolume, 0.01);
    }

    [Fact]
    public void After_a_fade_the_next_track_plays_at_full_volume()
    {
        SoundManager.PlayBgm(BgmId.Intro);
        SoundManager.FadeMusicTo(0.3f);
        world.Play(1);
        // Unlike a fade-out, a fade to a level leaves the music counted as playing. Rounding is
        // needed because 0.3f is not exactly 0.3 as a double.
        Assert.Equal((0.3, true), (Math.Round(audio.MusicVolume, 3), SoundManager.IsMusicPlaying));
        SoundManager.PlayBgm(BgmId.Scary);
        Assert.Equal(1, audio.MusicVolume);
    }
}
