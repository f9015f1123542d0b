using System.Collections.Concurrent;
using NVorbis;

namespace VellowMere.Desktop;

/// <summary>The files of assets/sounds. A sound may have several takes, such as Bump.land~2 beside Bump.land; the same one never comes twice in a row.</summary>
sealed class Recordings<T> where T : class
{
    static readonly string folder = Assets.Folder("sounds");

    readonly Func<string, T> load;
    readonly Action<string> report;
    readonly ConcurrentDictionary<string, Lazy<T?>[]> sounds;
    readonly Dictionary<string, int> last = [];

    public Recordings(Func<string, T> load, Action<string> report)
    {
        (this.load, this.report) = (load, report);
        sounds = new(Directory.GetFiles(folder, "*.ogg").Order().GroupBy(file => Path.GetFileNameWithoutExtension(file).Split('~')[0], Take)
            .Select(sound => KeyValuePair.Create(sound.Key, sound.ToArray())));
    }

    Lazy<T?> Take(string file) => new(() =>
    {
        try { return load(file); }
        catch (Exception e) { report($"A sound cannot be read: {e.Message} ({file})"); }
        return null;
    });

    /// <summary>Null: there is none, or it cannot be read, which is reported once.</summary>
    public T? Next(string sound)
    {
        var takes = sounds.GetOrAdd(sound, _ => [Take(Path.Combine(folder, sound + ".ogg"))]);
        var next = last.GetValueOrDefault(sound);
        if (takes.Length > 1) next = (next + Random.Shared.Next(1, takes.Length)) % takes.Length;
        last[sound] = next;
        return takes[next].Value;
    }

    public void LoadAll()
    {
        foreach (var take in sounds.Values.SelectMany(takes => takes)) _ = take.Value;
    }
}

static class Samples
{
    /// <summary>The whole file: both ears in turns, or one for both.</summary>
    public static float[] ReadAll(this VorbisReader reader)
    {
        var samples = new float[reader.TotalSamples * reader.Channels];
        for (var rest = samples.AsSpan(); rest.Length > 0 && reader.ReadSamples(rest) is > 0 and var count;) rest = rest[count..];
        return samples;
    }

    /// <summary>Right after its last sample, it begins anew. 0: there is nothing in it.</summary>
    public static int ReadRound(this VorbisReader song, Span<float> samples)
    {
        if (song.ReadSamples(samples) is > 0 and var count) return count;
        song.SeekTo(0);
        return song.ReadSamples(samples);
    }
}
