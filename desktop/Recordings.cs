namespace VellowMere.Desktop;

/// The files of assets/sounds, loaded when they are first heard. A sound may have several takes, such as Bump.land~2
/// beside Bump.land; the same one never comes twice in a row.
sealed class Recordings<T>(Func<string, T> load)
{
    readonly Dictionary<string, (T[] Takes, int Last)> sounds = [];

    public IEnumerable<T> All => sounds.Values.SelectMany(s => s.Takes);

    public T Next(string sound)
    {
        var (takes, last) = sounds.TryGetValue(sound, out var known) ? known : (Load(sound), 0);
        if (takes.Length > 1) last = (last + Random.Shared.Next(1, takes.Length)) % takes.Length;
        sounds[sound] = (takes, last);
        return takes[last];
    }

    T[] Load(string sound)
    {
        var folder = Assets.Folder("sounds");
        return [load(Path.Combine(folder, sound + ".wav")), .. Directory.GetFiles(folder, sound + "~*.wav").Order().Select(load)];
    }
}
