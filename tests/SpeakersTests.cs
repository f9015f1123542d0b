/*
 * Tests the real Speakers class by the samples it puts out. Listen makes SDL write its output to a
 * temporary file, runs the given action on a new Speakers, waits and returns the samples without
 * leading silence. The tests then judge loudness, length, the first sample or plain silence. The
 * last test needs no device and checks how Recordings picks among the files of one sound.
 */
using System.Runtime.InteropServices;
using SDL;
using VellowMere.Desktop;
using static SDL.SDL3;

namespace VellowMere;

public class SpeakersTests
{
    /// <summary>What comes out of the mixer, as SDL writes it into a file in place of a sound device.</summary>
    static float[] Listen(Action<Speakers> play, Action<string>? report = null)
    {
        var file = Path.GetTempFileName();
        // Both hints must be set before Speakers is created, as SDL reads them when it opens
        // audio. The override priority wins over an environment variable.
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk", SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        using (var speakers = new Speakers(report ?? Assert.Fail))
        {
            play(speakers);
            // Mixing runs in real time, so only about the first half second is captured. Leaving
            // the block disposes the speakers before the file is read.
            Thread.Sleep(500);
        }
        var heard = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(file)).ToArray();
        File.Delete(file);
        // Dividing by 32768 maps 16-bit samples to the range -1 to 1. Output that is entirely zero
        // gives an empty array.
        return [.. heard.Select(s => s / 32768f).SkipWhile(s => s == 0)];
    }

    [Theory]
    [InlineData("Bump", 1)]
    [InlineData("Thunder.won", 3)]          // begins softly, and is read while it plays
    public void A_sound_is_heard(string sound, double volume) => Assert.InRange(Listen(s => s.PlaySound(sound, volume, 1)).Max(), 0.1f, 0.5f);

    [Fact]
    public void A_higher_sound_is_shorter()
    {
        // Length is the index of the last sample above a small threshold, so trailing silence does
        // not count. At double pitch it should be half as large.
        int Length(double pitch) => Array.FindLastIndex(Listen(s => s.PlaySound("Bump", 1, pitch)), s => Math.Abs(s) > 0.001f);
        Assert.Equal(2, Length(1) / (double)Length(2), 0.1);
    }

    [Fact]
    public void Music_begins_without_a_click()
    {
        var heard = Listen(s => s.PlayMusic("Ingame"));
        Assert.True(heard.Max() > 0.05f);
        // The first non-zero sample must be close to 0, since a jump from silence to a high value
        // is heard as a click.
        Assert.InRange(heard[0], -0.01f, 0.01f);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(8000)]
    public void What_is_missing_or_cut_off_is_reported_and_silent(int? length)
    {
        var file = Path.GetTempFileName();
        // With null no .ogg file exists at all; with 8000 it holds just the first 8000 bytes of a
        // real track.
        if (length is { } bytes) File.WriteAllBytes(file + ".ogg", File.ReadAllBytes(Path.Combine(Assets.Folder("music"), "Ingame.ogg"))[..bytes]);
        var reported = new List<string>();
        Assert.Empty(Listen(s => { s.PlayMusic(file); s.PlaySound(file, 1, 1); }, reported.Add));
        Assert.NotEmpty(reported);
        File.Delete(file);
        // Delete does not throw for a missing file, so this also serves the null case.
        File.Delete(file + ".ogg");
    }

    [Fact]
    public void What_is_heard_often_never_sounds_twice_the_same()
    {
        // The loader returns the bare file name in place of a recording, so picks can be compared
        // as text.
        var recordings = new Recordings<string>(file => Path.GetFileName(file), Assert.Fail);
        var heard = Enumerable.Range(0, 60).Select(_ => recordings.Next("Bump.land")).ToList();
        // Pairs each pick with the one after it; the same file may return later, but not twice in
        // a row.
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Equal(["Bump.land.ogg", "Bump.land~2.ogg", "Bump.land~3.ogg"], heard.Distinct().Order());
        Assert.Equal("Ring.ogg", recordings.Next("Ring"));
    }
}
