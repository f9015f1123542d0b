using NVorbis;

namespace VellowMere.Desktop;

/// The files of assets/sounds. A sound may have several takes, such as Bump.land~2 beside Bump.land; the same one never comes twice in a row.
sealed class Recordings<T>(Func<string, T> load)
{
    readonly Dictionary<string, Lazy<T>[]> sounds = Directory.GetFiles(Assets.Folder("sounds"), "*.ogg").Order()
        .GroupBy(file => Path.GetFileNameWithoutExtension(file).Split('~')[0])
        .ToDictionary(sound => sound.Key, takes => takes.Select(file => new Lazy<T>(() => load(file))).ToArray());
    readonly Dictionary<string, int> last = [];

    public T Next(string sound)
    {
        var takes = sounds[sound];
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
    /// The whole file: both ears in turns, or one for both.
    public static float[] ReadAll(this VorbisReader reader)
    {
        var samples = new float[reader.TotalSamples * reader.Channels];
        for (var rest = samples.AsSpan(); rest.Length > 0 && reader.ReadSamples(rest) is > 0 and var count;) rest = rest[count..];
        return samples;
    }
}
