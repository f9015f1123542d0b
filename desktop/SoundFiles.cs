using System.Collections.Concurrent;
using NVorbis;

namespace VellowMere.Desktop;

/// <summary>The files in assets/sounds, each loaded as a `T`. If a sound has several takes, such as Bump.land and Bump.land~2, none is played twice in a row.</summary>
sealed class SoundFiles<T> where T : class
{
    static readonly string folder = Assets.GetFolder("sounds");

    readonly Func<string, T> loadFile;
    readonly Action<string> report;
    readonly ConcurrentDictionary<string, Lazy<T?>[]> takesBySound;
    readonly Dictionary<string, int> lastTakes = [];

    public SoundFiles(Func<string, T> load, Action<string> report)
    {
        (loadFile, this.report) = (load, report);
        takesBySound = new(Directory.GetFiles(folder, "*.ogg")
            .Order()
            .GroupBy(file => Path.GetFileNameWithoutExtension(file).Split('~')[0], CreateTake)
            .Select(sound => KeyValuePair.Create(sound.Key, sound.ToArray())));
    }

    Lazy<T?> CreateTake(string file) => new(() =>
    {
        try { return loadFile(file); }
        catch (Exception e) { report($"A sound cannot be read: {e.Message} ({file})"); }
        return null;
    });

    /// <summary>Returns a random take of a sound, or null if its file is missing or damaged, which is reported once.</summary>
    public T? PickRandomTake(string sound)
    {
        var takes = takesBySound.GetOrAdd(sound, _ => [CreateTake(Path.Combine(folder, sound + ".ogg"))]);
        var next = lastTakes.GetValueOrDefault(sound);
        if (takes.Length > 1) next = (next + Random.Shared.Next(1, takes.Length)) % takes.Length;
        lastTakes[sound] = next;
        return takes[next].Value;
    }

    public void LoadAll()
    {
        foreach (var take in takesBySound.Values.SelectMany(takes => takes)) _ = take.Value;
    }
}

static class VorbisReaderExtensions
{
    /// <summary>Returns all samples. In a stereo file, left and right ones alternate.</summary>
    public static float[] ReadAll(this VorbisReader reader)
    {
        var samples = new float[reader.TotalSamples * reader.Channels];
        for (var rest = samples.AsSpan(); rest.Length > 0 && reader.ReadSamples(rest) is > 0 and var count;) rest = rest[count..];
        return samples;
    }

    /// <summary>Reads samples, and starts again at the end. Returns their number, which is 0 only if the file is empty.</summary>
    public static int ReadLooped(this VorbisReader reader, Span<float> samples)
    {
        if (reader.ReadSamples(samples) is > 0 and var count) return count;
        reader.SeekTo(0);
        return reader.ReadSamples(samples);
    }
}
