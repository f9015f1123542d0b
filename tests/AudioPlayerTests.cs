/*
 * Tests the audio player by what it really puts out. RecordOutput lets SDL write the mix to a
 * temporary file instead of a sound card and returns it as samples, in which the tests measure
 * loudness, length, the first sample or plain silence. The last test needs no output, as it checks
 * just the choice between several recordings of a sound.
 */
using System.Runtime.InteropServices;
using SDL;
using VellowMere.Desktop;
using static SDL.SDL3;

namespace VellowMere;

public class AudioPlayerTests
{
    /// <summary>Returns what the mixer plays, as samples from -1 to 1.</summary>
    static float[] RecordOutput(Action<AudioPlayer> play, Action<string>? report = null)
    {
        var file = Path.GetTempFileName();
        // Both hints must be set before the player is created, since SDL reads them when it opens
        // the audio device. The override priority also beats an environment variable.
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk", SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        using (var speakers = new AudioPlayer(report ?? Assert.Fail))
        {
            play(speakers);
            // Real time has to pass for the mixer to write anything. Sounds longer than this are
            // cut off.
            Thread.Sleep(500);
        }
        // Read after the player is disposed, so that the file is complete.
        var heard = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(file)).ToArray();
        File.Delete(file);
        // Dropping the zeros at the start makes index 0 the first audible sample, and turns pure
        // silence into an empty array.
        return [.. heard.Select(s => s / 32768f).SkipWhile(s => s == 0)];
    }

    [Theory]
    [InlineData("Bump", 1)]
    [InlineData("Thunder.won", 3)]                              // starts quietly, and is streamed from the file
    public void A_sound_is_audible(string sound, double volume) => Assert.InRange(RecordOutput(s => s.PlaySound(sound, volume, 1)).Max(), 0.1f, 0.5f);

    [Fact]
    public void A_sound_at_twice_the_pitch_is_half_as_long()
    {
        // The index of the last sample above 0.001 serves as length, so the silence after the
        // sound does not count.
        int Length(double pitch) => Array.FindLastIndex(RecordOutput(s => s.PlaySound("Bump", 1, pitch)), s => Math.Abs(s) > 0.001f);
        Assert.Equal(2, Length(1) / (double)Length(2), 0.1);
    }

    [Fact]
    public void Music_begins_without_a_click()
    {
        var heard = RecordOutput(s => s.PlayMusic("Ingame"));
        Assert.True(heard.Max() > 0.05f);
        Assert.InRange(heard[0], -0.01f, 0.01f);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(8000)]
    public void Missing_and_truncated_sound_files_are_reported_and_stay_silent(int? fileLength)
    {
        var file = Path.GetTempFileName();
        // With null no .ogg file is written, which is the missing file. With 8000 it holds just
        // the first 8000 bytes of real music.
        if (fileLength is { } bytes) File.WriteAllBytes(file + ".ogg", File.ReadAllBytes(Path.Combine(Assets.GetFolder("music"), "Ingame.ogg"))[..bytes]);
        var reported = new List<string>();
        Assert.Empty(RecordOutput(s => { s.PlayMusic(file); s.PlaySound(file, 1, 1); }, reported.Add));
        Assert.NotEmpty(reported);
        File.Delete(file);
        File.Delete(file + ".ogg");
    }

    [Fact]
    public void The_same_recording_of_a_sound_is_not_played_twice_in_a_row()
    {
        // The loader returns the file name in place of a loaded sound, so picks can be compared as
        // text.
        var recordings = new SoundFiles<string>(file => Path.GetFileName(file), Assert.Fail);
        var heard = Enumerable.Range(0, 60).Select(_ => recordings.PickRandomTake("Bump.land")).ToList();
        // Zipping the list with itself, shifted by one, pairs each pick with the next.
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Equal(["Bump.land.ogg", "Bump.land~2.ogg", "Bump.land~3.ogg"], heard.Distinct().Order());
        Assert.Equal("Ring.ogg", recordings.PickRandomTake("Ring"));
    }
}
