using System.Runtime.InteropServices;
using VellowMere.Desktop;
using static SDL.SDL3;

namespace VellowMere;

public class SpeakersTests
{
    /// What comes out of the mixer, as SDL writes it into a file in place of a sound device.
    static float[] Listen(Action<Speakers> play)
    {
        var file = Path.GetTempFileName();
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk");
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        using (var speakers = new Speakers(Assert.Fail))
        {
            play(speakers);
            Thread.Sleep(500);
        }
        var heard = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(file)).ToArray();
        File.Delete(file);
        return [.. heard.Select(s => s / 32768f).SkipWhile(s => s == 0)];
    }

    [Theory]
    [InlineData("Bump", 1)]
    [InlineData("Thunder.won", 3)]          // begins softly, and is read while it plays
    public void A_sound_is_heard(string sound, double volume) => Assert.InRange(Listen(s => s.Play(sound, volume, 1)).Max(), 0.1f, 0.5f);

    [Fact]
    public void A_higher_sound_is_shorter()
    {
        int Length(double pitch) => Array.FindLastIndex(Listen(s => s.Play("Bump", 1, pitch)), s => Math.Abs(s) > 0.001f);
        Assert.Equal(2, Length(1) / (double)Length(2), 0.1);
    }

    [Fact]
    public void Music_begins_without_a_click()
    {
        var heard = Listen(s => s.PlayMusic("Ingame"));
        Assert.True(heard.Max() > 0.05f);
        Assert.InRange(heard[0], -0.01f, 0.01f);
    }

    [Fact]
    public void What_is_heard_often_never_sounds_twice_the_same()
    {
        var recordings = new Recordings<string>(file => Path.GetFileName(file));
        var heard = Enumerable.Range(0, 60).Select(_ => recordings.Next("Bump.land")).ToList();
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Equal(["Bump.land.ogg", "Bump.land~2.ogg", "Bump.land~3.ogg"], heard.Distinct().Order());
        Assert.Equal("Ring.ogg", recordings.Next("Ring"));
    }
}
