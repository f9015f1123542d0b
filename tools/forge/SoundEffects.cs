/*
 * Turns text recipes into finished sound effects. ReadRecipes collects the layer lines below each
 * "sound" line, and CreateSound renders them one by one with AddLayer, then adds reverb, filters,
 * fades and sets the loudness. AddLayer builds its notes or noise in a buffer of its own, so that
 * filters and volume affect that layer alone. One SeededRandom per layer serves pitch, timing,
 * noise and envelopes in turn, so an added or moved draw changes everything drawn after it.
 */
using System.Globalization;
namespace Forge;

/// <summary>Creates sound effects from recipes, in which each line is a layer. SOUND.md explains the notation.</summary>
static class SoundEffects
{
    public sealed class Recipe
    {
        public string Name = "";
        /// <summary>
        /// A StereoWidth of 0 means mono; anything above it also makes the layers place their notes
        /// and noise in stereo.
        /// </summary>
        public double Duration = 1, TargetLoudness = -24, ReverbLevel, StereoWidth;
        public int TakeCount = 1;
        public readonly List<string[]> Layers = [];
    }

    public static List<Recipe> ReadRecipes(string file)
    {
        var all = new List<Recipe>();
        foreach (var raw in File.ReadLines(file))
        {
            // Everything after a semicolon is ignored, and lines left empty are skipped.
            var w = raw.Split(';')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (w.Length == 0) continue;
            // A layer belongs to the latest "sound" line, so one must come before the first layer.
            if (w[0] != "sound") { all[^1].Layers.Add(w); continue; }
            var r = new Recipe { Name = w[1] };
            // Options come in pairs of name and value, in any order.
            for (var i = 2; i < w.Length; i += 2)
                switch (w[i])
                {
                    case "lasts": r.Duration = ParseNumber(w[i + 1]); break;
                    case "loud": r.TargetLoudness = ParseNumber(w[i + 1]); break;
                    case "hall": r.ReverbLevel = ParseNumber(w[i + 1]); break;
                    case "wide": r.StereoWidth = ParseNumber(w[i + 1]) / 10; break;
                    case "takes": r.TakeCount = int.Parse(w[i + 1]); break;
                    default: throw new FormatException($"{r.Name}: '{w[i]}' is unknown");
                }
            all.Add(r);
        }
        return all;
    }

    static double ParseNumber(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Creates a sound effect. Each `take` is a slightly different version.</summary>
    public static StereoSound CreateSound(Recipe recipe, int take = 0)
    {
        var sum = StereoSound.CreateSilence(recipe.Duration);
        for (var i = 0; i < recipe.Layers.Count; i++)
        {
            // The seed depends only on name, layer and take, so a recipe can be made again
            // exactly. "AB" gives 131 * 31 = 4061 for its first layer, and 11980 in take 1.
            // Renaming a sound or reordering its layers therefore changes how it varies.
            var dice = new SeededRandom(recipe.Name.Sum(c => c) * 31 + i + take * 7919);
            AddLayer(sum, recipe.Layers[i], dice, isVaried: take > 0, recipe.StereoWidth > 0);
        }
        if (recipe.ReverbLevel > 0)
        {
            // A level of 3 rings for 1 s and is mixed in at .3. The reverb is as long as the sum,
            // so "lasts" must leave time for it to fade.
            var reverb = Reverb.Create(sum, .5 + recipe.ReverbLevel / 6, loops: false);
            sum.Add(reverb, 0, recipe.ReverbLevel / 10, recipe.ReverbLevel / 10, false);
        }
        // Makes it mono unless it is wide, removes inaudible low tones, and fades out the end.
        Filter lowCut = new(), sideLowCut = new();
        // The middle and the difference between the sides are filtered apart: the difference loses
        // more bass, which keeps low tones in the centre.
        lowCut.SetFrequency(45);
        sideLowCut.SetFrequency(150);
        // At most a quarter of a second, or 30 % of a short sound: .5 s fades for .15 s.
        var fadeLength = Math.Min(sum.Length, (int)(StereoSound.SampleRate * Math.Min(.25, recipe.Duration * .3)));
        for (var i = 0; i < sum.Length; i++)
        {
            lowCut.Process((sum.Left[i] + sum.Right[i]) / 2);
            var remaining = Math.Min(1, (double)(sum.Length - 1 - i) / fadeLength);
            sideLowCut.Process((sum.Left[i] - sum.Right[i]) / 2 * recipe.StereoWidth);
            // Reaches exactly 0 at the last sample, and rises over the first 16, so that neither
            // end clicks.
            var gain = (.5 - .5 * Math.Cos(Math.PI * remaining)) * Math.Min(1, i / 16.0);
            sum.Left[i] = (float)((lowCut.High + sideLowCut.High) * gain);
            sum.Right[i] = (float)((lowCut.High - sideLowCut.High) * gain);
        }
        // Limiting makes the sound quieter again, so scaling and limiting are repeated to approach
        // the target. The limiter comes last, so no peak ends above .8, even if the target is then
        // missed.
        for (var i = 0; i < 3; i++)
        {
            sum.Scale(Math.Pow(10, (recipe.TargetLoudness - Loudness.MeasureLoudest(sum)) / 20));
            Reverb.LimitPeaks(sum, .8);
        }
        return sum;
    }

    /// <summary>Adds a line of the recipe: time, instrument, pitch, then options in any order.</summary>
    static void AddLayer(StereoSound mix, string[] words, SeededRandom dice, bool isVaried, bool isWide)
    {
        // A line needs at least a time, an instrument and a pitch or band. These defaults hold for
        // options that it leaves out.
        double at = ParseNumber(words[0]), lasts = .2, loudness = 7, rise = 0, every = .1, loose = 0, dark = 0, thin = 0, crosses = 0;
        var times = 1;
        var shape = "";
        string from = words[2], to = from;
        var noise = words[1] == "noise";
        for (var i = 3; i < words.Length; i++)
            switch (words[i])
            {
                case "to": to = words[++i]; break;
                case "for": lasts = ParseNumber(words[++i]); break;
                case "loud": loudness = ParseNumber(words[++i]); break;
                case "rise": rise = ParseNumber(words[++i]); break;
                case "times": times = int.Parse(words[++i]); break;
                case "every": every = ParseNumber(words[++i]); break;
                case "dark": dark = ParseNumber(words[++i]); break;
                case "thin": thin = ParseNumber(words[++i]); break;
                case "crosses": crosses = ParseNumber(words[++i]) / 10; break;
                case "loose": loose = ParseNumber(words[++i]) / 10; break;
                // These words take no value, and if there are several, the last one counts.
                case "fades" or "swells" or "stays" or "gathers" or "rolls": shape = words[i]; break;
                default: throw new FormatException($"'{words[i]}' is unknown in: {string.Join(' ', words)}");
            }
        // "D5-A5-D6" plays one note after the other.
        var notes = noise || !from.Contains('-') ? [] : from.Split('-');
        // A melody sets its own count and overrides "times". The hyphen in a noise band such as
        // 200-900 is not a melody.
        if (notes.Length > 0) times = notes.Length;
        // Another take differs a little in time, volume and pitch.
        double detuning = 0;
        if (isVaried)
        {
            at += .003 * dice.Next();
            loudness += .5 * dice.NextHumanError();
            detuning = .06 * dice.NextHumanError();
        }
        var layer = new StereoSound(mix.Length);
        for (var repeat = 0; repeat < times; repeat++)
        {
            // "loose" shifts a start by a share of "every", measured from the regular grid, so
            // errors don't add up over many repeats.
            var startSeconds = at + every * (repeat + loose * dice.NextHumanError());
            var volume = 1 - loose * .6 * dice.Next();
            // The exponent is in octaves: loose .5 with an error of 1 gives .25, which is three
            // semitones.
            var bend = Math.Pow(2, loose * dice.NextHumanError() * .5 + detuning);
            // With "to", repeated notes step from the first pitch to the last, and a single one slides.
            var progress = times > 1 ? (double)repeat / (times - 1) : 0;
            StereoSound sound;
            if (noise)
            {
                // Repeated noise steps through the bands and holds each one, while a single noise
                // glides from the first to the last.
                var startBand = ParseBand(from, to, progress, times > 1);
                sound = CreateNoise(startBand, times > 1 ? startBand : ParseBand(to, to, 0, false), lasts, bend, dice, isWide);
            }
            else
            {
                var a = Pitch.ParseHz(notes.Length > 0 ? notes[repeat] : from);
                var b = notes.Length > 0 ? a : Pitch.ParseHz(to);
                // Steps are equal ratios, not equal differences: three notes from 220 to 880 Hz
                // are 220, 440 and 880. In a melody a equals b, so nothing moves.
                var start = times > 1 ? a * Math.Pow(b / a, progress) : a;
                sound = Instruments.All[words[1]](new Note(start * bend, (times > 1 ? start : b) * bend, lasts, .8, dice));
            }
            // The lead-in is what sounds before the written time. It can't be longer than the time
            // before the start: at .1 s and 32000 Hz, at most 3200 samples are left.
            sound.LeadInLength = (int)Math.Clamp(startSeconds * StereoSound.SampleRate, 0, sound.LeadInLength);
            // Repeated notes swell together.
            var swellsTogether = times > 1 && shape is "swells" or "stays";
            // Uses the middle of each note's share, so that the first and last aren't silent: four
            // notes that swell get .15, .85, .85 and .15.
            if (swellsTogether) volume *= GetSwellGain(shape, (repeat + .5) / times);
            // Noise and tones get a decay unless the recipe names a shape; other instruments keep
            // their own. A shape already spread over the repeats is not applied again to each
            // note.
            var envelope = words[1] is "noise" or "tone" ? "fades" : "";
            if (shape != "" && !swellsTogether) envelope = shape;
            ApplyEnvelope(sound, envelope, lasts, rise, dice);
            // In a wide sound, each repeated note has its own place, or they move from left to right.
            var pan =
                !isWide || times == 1 ? 0
                : crosses > 0 ? crosses * (2 * progress - 1)
                : .8 * dice.NextSigned();
            // The roots keep the total power equal at every position: .5 gives .71 on the left and
            // 1.22 on the right. The position must stay between -1 and 1, so "crosses" may be 10
            // at most.
            layer.Add(sound, (int)(startSeconds * StereoSound.SampleRate), volume * Math.Sqrt(1 - pan), volume * Math.Sqrt(1 + pan), false);
        }
        // Filtering comes before the measurement below, so a dark or thin layer is not quieter for
        // it.
        if (dark > 0) Music.ApplyFilter(layer, dark, isLowPass: true);
        if (thin > 0) Music.ApplyFilter(layer, thin, isLowPass: false);
        // All layers are made equally loud first. Then each step of "loud" is 3 dB.
        var gain = 1 / MeasureStrength(layer) * Math.Pow(10, (loudness - 10) * 3 / 20);
        mix.Add(layer, 0, gain, gain, false);
    }

    /// <summary>
    /// Reads bands such as 100-400. Halfway from there to 400-1600 it returns 200 and 800, as both
    /// edges move by ratios; they must be above 0.
    /// </summary>
    static (double, double) ParseBand(string from, string to, double progress, bool interpolates)
    {
        var a = from.Split('-').Select(ParseNumber).ToArray();
        var b = to.Split('-').Select(ParseNumber).ToArray();
        if (!interpolates) return (a[0], a[1]);
        return (a[0] * Math.Pow(b[0] / a[0], progress), a[1] * Math.Pow(b[1] / a[1], progress));
    }

    /// <summary>Creates noise between two frequencies, which may change on the way.</summary>
    static StereoSound CreateNoise((double Low, double High) startBand, (double Low, double High) endBand, double seconds, double pitchFactor, SeededRandom dice, bool isWide)
    {
        var s = StereoSound.CreateSilence(seconds);
        // Wide noise is drawn separately for each side, which makes it spread; otherwise one side
        // is made and copied.
        foreach (var side in isWide ? new[] { s.Left, s.Right } : [s.Left])
        {
            Filter cut = new(), cut2 = new(), top = new(), top2 = new();
            for (var i = 0; i < side.Length; i++)
            {
                // The edges are only moved every 32 samples, which is 1 ms at 32000 Hz.
                if (i % 32 == 0)
                {
                    var part = (double)i / side.Length;
                    var low = startBand.Low * Math.Pow(endBand.Low / startBand.Low, part) * pitchFactor;
                    var high = startBand.High * Math.Pow(endBand.High / startBand.High, part) * pitchFactor;
                    cut.SetFrequency(low); cut2.SetFrequency(low); top.SetFrequency(high); top2.SetFrequency(high);
                }
                // Each edge is filtered twice for a steeper slope: two high-passes, then two
                // low-passes.
                cut.Process(dice.NextSigned()); cut2.Process(cut.High); top.Process(cut2.High); top2.Process(top.Low);
                side[i] = (float)top2.Low;
            }
        }
        if (!isWide) s.Left.CopyTo(s.Right, 0);
        return s;
    }

    /// <summary>Returns the volume at a point of the duration (both from 0 to 1) of a sound that "swells" or "stays".</summary>
    static double GetSwellGain(string shape, double progress) =>
        shape == "stays" ? Math.Clamp(Math.Min(progress, 1 - progress) * 8, 0, 1) : Math.Pow(Math.Sin(Math.PI * progress), 2);

    /// <summary>
    /// Multiplies the sound in place. The named shapes reach zero at `seconds` and silence whatever
    /// rings on after it, while an empty shape leaves the sound as it is, apart from the rise.
    /// </summary>
    static void ApplyEnvelope(StereoSound sound, string shape, double seconds, double riseSeconds, SeededRandom dice)
    {
        double lump = .5, aim = .5;
        for (var i = 0; i < sound.Length; i++)
        {
            double t = (double)i / StereoSound.SampleRate, part = Math.Min(1, t / seconds);
            // Picks a new target nine times a second for "rolls", which the next line follows
            // smoothly. It draws for other shapes too, so the dice advance equally whatever the
            // shape.
            if (i % (StereoSound.SampleRate / 9) == 0) aim = Math.Pow(dice.Next(), 3);
            lump += (aim - lump) * 24.0 / StereoSound.SampleRate;
            var g = shape switch
            {
                "fades" => Math.Exp(-5 * part) * Math.Min(1, (1 - part) * 12),
                "swells" or "stays" => GetSwellGain(shape, part),
                "gathers" => Math.Pow(part, 3) * Math.Min(1, (1 - part) * 15),
                "rolls" => (.07 + lump * 2.2) * Math.Exp(-2.2 * part) * Math.Min(1, (1 - part) * 5),
                _ => 1,
            };
            if (riseSeconds > 0 && t < riseSeconds) g *= .5 - .5 * Math.Cos(Math.PI * t / riseSeconds);
            sound.Left[i] *= (float)g; sound.Right[i] *= (float)g;
        }
    }

    /// <summary>Returns the volume of the loudest thirtieth of a second.</summary>
    static double MeasureStrength(StereoSound sound)
    {
        // The floor of 1e-9 keeps the caller from dividing by zero when a layer is silent.
        var step = Math.Max(1, StereoSound.SampleRate / 30); var best = 1e-9;
        // Windows overlap by half, so that a short blow on the border of two is not underrated.
        for (var i = 0; i < sound.Length; i += step / 2)
        {
            double p = 0;
            for (var j = i; j < Math.Min(sound.Length, i + step); j++) p += sound.Left[j] * sound.Left[j] + sound.Right[j] * sound.Right[j];
            best = Math.Max(best, p / step / 2);
        }
        return Math.Sqrt(best);
    }
}
