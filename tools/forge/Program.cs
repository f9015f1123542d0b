/*
 * Renders recipes into sound files, or prints the notes of one piece as text. The "paper" branch
 * returns before any folder or file is written. Otherwise the music is made first, at 44100 Hz,
 * and then the effects, at 32000 Hz. Stereo.Rate is shared state, so it must be set before each
 * loop; Report also divides by it to get seconds.
 */
using Forge;

// Run it inside the folder tools/forge:
//   dotnet run -c Release                     makes everything
//   dotnet run -c Release -- Bump Intro       makes only what is named
//   dotnet run -c Release -- paper Intro      writes the notes down instead of playing them
const string music = "../../assets/music", sounds = "../../assets/sounds";
bool Wanted(string name) => args.Length == 0 || args.Contains(name);

if (args is ["paper", var piece])
{
    // Indexed by pitch % 12, with pitch / 12 - 1 as the octave: 60 prints as C4.
    string[] names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "G#", "A", "Bb", "B"];
    foreach (var bar in new Music($"recipes/{piece}.txt").Paper.GroupBy(n => n.Bar))
        Console.WriteLine($"{bar.Key,3} {string.Join(' ', bar.Select(n => n.Chord).Distinct()),-10} " + string.Join("  ",
            bar.GroupBy(n => n.Voice).Select(v => $"{v.Key}: {string.Join(' ', v.Select(n => $"{names[n.Pitch % 12]}{n.Pitch / 12 - 1}@{n.Beat:0.##}"))}")));
    return;
}

Directory.CreateDirectory(music);
Directory.CreateDirectory(sounds);

Stereo.Rate = 44100;
foreach (var name in Directory.GetFiles("recipes").Select(f => Path.GetFileNameWithoutExtension(f)).Where(n => n != "Sounds" && Wanted(n)).Order())
{
    var played = new Music($"recipes/{name}.txt").Play();
    string file = $"{music}/{name}.ogg";
    Files.SaveOgg(file, played, quality: .4f);
    // The decoded file is checked and measured, not the played sound, because samples gained or
    // lost in encoding would be heard at the seam of the loop.
    var heard = Files.LoadOgg(file);
    if (heard.Length != played.Length) throw new InvalidDataException($"{name} would not loop: {played.Length} samples became {heard.Length}");
    Report(name, heard, Loudness.Whole(heard), file);
}

Stereo.Rate = 32000;
foreach (var recipe in Effects.Read("recipes/Sounds.txt").Where(r => Wanted(r.Name)))
{
    var sound = Effects.Make(recipe);
    string file = $"{sounds}/{recipe.Name}.wav";
    Files.SaveWav(file, sound);
    Report(recipe.Name, sound, Loudness.Loudest(sound), file);
}

static void Report(string name, Stereo s, double lufs, string file) => Console.WriteLine(
    $"{name,-10} {(double)s.Length / Stereo.Rate,7:0.00} s {lufs,7:0.0} LUFS  peak {20 * Math.Log10(s.Peak()),6:0.0} dB  {new FileInfo(file).Length / 1024,5} KB");
