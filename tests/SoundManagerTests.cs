namespace VellowMere;

public class SoundManagerTests
{
    readonly Ear ear = new();
    readonly World world;

    public SoundManagerTests() => world = new() { Audio = ear };

    [Fact]
    public void Every_sound_and_piece_has_its_file()
    {
        Assert.Empty(Enum.GetNames<SfxId>().Except(Ear.Files("sounds")));
        Assert.Empty(Enum.GetNames<BgmId>().Except(Ear.Files("music")));
    }

    /// <summary>All that ./look knows, for a player who taps on and on.</summary>
    [Fact]
    public void Whatever_a_scene_shows_or_plays_has_its_file()
    {
        var (picture, seen) = (new DrawList(), new HashSet<string>());
        foreach (var (name, show) in Shows.All)
        {
            var world = new World { Audio = ear };
            show(Shows.Usual(name));
            for (var tap = 0; tap < 60; tap++)
            {
                world.Play(0.1, new(new(0, 0), IsPressed: true), 0.1);
                world.Play(0.5, new(IsReleased: true), 0.1);
                picture.Collect(world);
                foreach (var item in picture.Items) seen.Add(item.Drawable switch { Sprite sprite => sprite.Picture, ParticleEmitter burst => burst.Settings.Picture, _ => "" });
            }
        }
        Assert.Empty(seen.Except(Ear.Files("pictures").Append("")));
        Assert.Empty(ear.Heard.Select(h => h.Sound).Distinct().Except(Ear.Files("sounds")));
    }

    [Fact]
    public void The_same_sound_starts_once_in_a_moment()
    {
        SoundManager.PlaySound(SfxId.Ring);
        SoundManager.PlaySound(SfxId.Ring);
        SoundManager.PlaySound(SfxId.Thunder);
        world.Play(0.04);
        SoundManager.PlaySound(SfxId.Ring);
        Assert.Equal([("Ring", 1, 1), ("Thunder", 1, 1), ("Ring", 1, 1)], ear.Heard);
    }

    [Fact]
    public void Many_stones_land_softer_and_softer()
    {
        SoundManager.PlaySound(SfxId.Move);
        world.Play(0.12);
        ear.Heard.Clear();
        for (var i = 0; i < 5; i++, world.Play(0.04)) SoundManager.PlaySound(SfxId.Bump);
        Assert.Equal([0, -3, -6], ear.Heard.Select(h => Math.Round(20 * Math.Log10(h.Volume))));
        Assert.All(ear.Heard, h => Assert.InRange(h.Pitch, 0.97, 1.03));
        Assert.Equal(3, ear.Heard.DistinctBy(h => h.Pitch).Count());
        world.Play(0.1);
        SoundManager.PlaySound(SfxId.Bump);
        Assert.Equal(1, ear.Heard[^1].Volume);
    }

    [Fact]
    public void A_landing_leaves_room_for_the_jewel_that_it_makes()
    {
        for (var i = 0; i < 4; i++, world.Play(0.04)) SoundManager.PlaySound(SfxId.Bump, "land");
        SoundManager.PlaySound(SfxId.Bump, "merge-1");
        Assert.Equal(("Bump.merge-1", 1, 1), ear.Heard[^1]);
    }

    [Theory]
    [InlineData(PortraitId.Chris, false, "Ingame")]
    [InlineData(PortraitId.Old, false, "Ingame-Old")]
    [InlineData(PortraitId.Knight, false, "Ingame-Knight")]
    [InlineData(PortraitId.Chris, true, "Ingame-Awake")]
    public void Whoever_hangs_on_the_wall_plays_his_own_way(PortraitId portrait, bool awake, string piece)
    {
        Game.TimeAwakenPortrait = awake ? portrait : null;
        BattleShows.LoadBattle(portrait, 5);
        Assert.Equal(piece, ear.Music);
        Assert.Contains(piece, Ear.Files("music"));
    }

    [Fact]
    public void The_switches_count_for_every_request()
    {
        var switches = Game.MenSv;
        SoundManager.PlayBgm(BgmId.Intro);
        (switches.Music, switches.Sound) = (false, false);
        SoundManager.ObeySwitches();
        SoundManager.PlaySound(SfxId.Ring);
        Assert.Equal(("Intro", 0), (ear.Music, ear.MusicVolume));
        Assert.Empty(ear.Heard);
        SoundManager.PlayBgm(BgmId.Scary);
        switches.Music = true;
        SoundManager.ObeySwitches();
        Assert.Equal(("Scary", 1), (ear.Music, ear.MusicVolume));
    }

    [Fact]
    public void A_fade_takes_a_second_and_gives_the_volume_back()
    {
        SoundManager.PlayBgm(BgmId.Scary);
        var fade = SoundManager.FadeOutMusic();
        Assert.False(SoundManager.MusicPlays);
        world.Play(0.5);
        Assert.Equal(0.5, ear.MusicVolume, 0.03);
        world.Play(0.46);
        Assert.Equal("Scary", ear.Music);
        world.Play(0.04);
        Assert.Equal((null, 1, false), (ear.Music, ear.MusicVolume, fade.IsRunning));
    }

    [Fact]
    public void The_waltz_goes_on_where_nobody_has_heard_it_yet()
    {
        var heard = new HashSet<double>();
        for (var i = 0; i < 3; i++)
        {
            SoundManager.PlayWaltz();
            Assert.Equal("Intro", ear.Music);
            Assert.True(heard.Add(ear.MusicFrom));
        }
        SoundManager.PlayBgm(BgmId.Intro);
        Assert.Equal(0, ear.MusicFrom);
    }

    [Fact]
    public void A_fade_does_not_take_the_next_piece_with_it()
    {
        SoundManager.PlayBgm(BgmId.Scary);
        SoundManager.FadeOutMusic();
        world.Play(0.5);
        SoundManager.PlayBgm(BgmId.Intro);
        world.Play(2);
        Assert.Equal(("Intro", 1, true), (ear.Music, ear.MusicVolume, SoundManager.MusicPlays));
    }

    [Fact]
    public void Music_makes_room_for_one_sound_and_comes_back()
    {
        SoundManager.PlayBgm(BgmId.Intro);
        SoundManager.PlayAlone(SfxId.Footstep);
        world.Play(1);
        Assert.InRange(ear.MusicVolume, 0.1, 0.3);
        world.Play(4);
        Assert.Equal(1, ear.MusicVolume, 0.01);
    }

    [Fact]
    public void Music_that_has_stepped_back_comes_back_with_the_next_piece()
    {
        SoundManager.PlayBgm(BgmId.Intro);
        SoundManager.LetMusicStepBack(0.3f);
        world.Play(1);
        Assert.Equal((0.3, true), (Math.Round(ear.MusicVolume, 3), SoundManager.MusicPlays));
        SoundManager.PlayBgm(BgmId.Scary);
        Assert.Equal(1, ear.MusicVolume);
    }
}
