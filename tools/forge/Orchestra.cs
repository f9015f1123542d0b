using System.Runtime.InteropServices;
namespace Forge;

/// <summary>Recorded instruments. FluidSynth plays them out of two SoundFonts, one note at a time, so that each is heard when it is written.</summary>
sealed class Orchestra
{
    /// <summary>Where a recording lies. What is bowed or blown has its force in a controller (2 or 11), for it may change while the tone lasts.
    /// Aside: so many half steps away, and bent back, lies a take that sounds a little different. Below: it plays so much lower.</summary>
    sealed record Recording(string Font, int Bank, int Preset, int Volume = 127, int Force = 0, int Aside = 0, int Below = 0);

    sealed record Player(params Recording[] Plays)
    {
        /// <summary>Seconds that it rings on after its note, and then takes to fade; with 0 the recording fades by itself.</summary>
        public double Rings, Damper;
        /// <summary>So long is the key held for a short stroke, however long the note.</summary>
        public double Stroke;
        /// <summary>A row of strokes is never the same stroke: it borrows takes from so many half steps aside.</summary>
        public double Strays;
        /// <summary>How far the swaying of several players on one note is evened out.</summary>
        public double Even;
        /// <summary>A recording that stands still when it is held is played with a living breath: late in the note its pitch sways by so many half steps, and its strength with it.</summary>
        public double Sways;
        /// <summary>What lies above so many times its pitch is softened; the stronger a breath, the less.</summary>
        public double Dull;
        /// <summary>How much of the recording's width is left; its place in the room comes later.</summary>
        public double Wide = .7;
        /// <summary>It comes in as slowly as it was recorded.</summary>
        public bool Slow;
        /// <summary>The keys of a drum that is tapped or swept, and its pitch in Hz if it has one.</summary>
        public int Tap, Sweep;
        public double Hz;

        public bool Holds => Plays[0].Force > 0;
        public double Key(double hz) => Tap == 0 ? 12 * Math.Log2(hz / 440) + 69 : Hz > 0 ? 12 * Math.Log2(hz / Hz) + Tap : Tap;
    }

    const string General = "MuseScore_General_Full.sf2", Fluid = "FluidR3_GM.sf2";

    static readonly Dictionary<string, Player> players = new()
    {
        ["music-box"] = new(new Recording(Fluid, 0, 10)) { Rings = .2, Dull = 2.5 },
        ["felt-piano"] = new(new Recording(General, 8, 0)) { Wide = .5 },
        ["harp"] = new(new Recording(Fluid, 0, 46)) { Rings = .3, Damper = 1 },
        ["harpsichord"] = new(new Recording(Fluid, 0, 6)),
        ["bell"] = new(new Recording(General, 8, 14)) { Damper = 2.5 },
        ["timpani"] = new(new Recording(Fluid, 0, 47)) { Rings = .2, Damper = 1 },
        ["wood-block"] = new(new Recording(General, 0, 115)) { Rings = 1, Tap = 60, Sweep = 60, Hz = 748 },
        ["brush"] = new(new Recording(General, 128, 40)) { Rings = 1, Tap = 38, Sweep = 40 },

        ["plucked"] = new(new Recording(General, 0, 45)) { Damper = .4, Strays = 2 },
        ["plucked-basses"] = new(new Recording(General, 40, 45), new Recording(General, 50, 45, 90, Below: 12)) { Damper = .4, Strays = 2 },
        ["short-bows"] = new(new Recording(General, 0, 48)) { Stroke = .05, Strays = 2 },
        ["trembling-bows"] = new(new Recording(General, 17, 44, Force: 2)),
        ["strings"] = new(new Recording(General, 17, 48, Force: 2)),
        ["slow-strings"] = new(new Recording(General, 17, 49, Force: 2)) { Slow = true },
        ["cello"] = new(new Recording(Fluid, 0, 42, Force: 11), new Recording(General, 41, 48, 90, Force: 2)) { Wide = .4 },        // one, and three behind him

        ["clarinet"] = new(new Recording(General, 17, 71, Force: 2, Aside: -5), new Recording(General, 0, 121, 30)) { Sways = .11, Dull = 2 },      // lower notes, drawn up: they were recorded longest; and breath
        ["bassoon"] = new(new Recording(General, 17, 70, Force: 2)),
        ["horn"] = new(new Recording(General, 17, 60, Force: 2), new Recording(General, 17, 57, 75, Force: 2)) { Even = .6 },       // with a trombone in it
        ["choir"] = new(new Recording(General, 17, 52, Force: 2)) { Slow = true },
        ["throat"] = new(new Recording(General, 17, 52, Force: 2)) { Damper = .07 },
    };
    public static IEnumerable<string> Names => players.Keys;

    [ThreadStatic] static Orchestra? mine;
    public static Stereo Play(string name, Note note)
    {
        // One after the other: while FluidSynth wakes up, another orchestra would not learn how to bend a note, and play wrong ones.
        if (mine?.rate != Stereo.Rate) lock (players) mine = new();
        // A trace of the last instrument is left in the first note of the next. So that the same recipe gives the same file, nobody hears that one.
        if (mine.inHand != name) mine.Play(players[mine.inHand = name], note with { Dice = new(0) });
        return mine.Play(players[name], note);
    }

    readonly nint synth;
    readonly int rate = Stereo.Rate;
    readonly Dictionary<string, int> fonts = [];
    readonly List<Recording> channels = [];
    string inHand = "";

    Orchestra()
    {
        try { fluid_set_log_function(2, 0, 0); }        // it warns of what nobody hears
        catch (DllNotFoundException) { GoHome(); }
        var settings = new_fluid_settings();
        fluid_settings_setnum(settings, "synth.sample-rate", rate);
        foreach (var (name, value) in new[] { ("reverb.active", 0), ("chorus.active", 0), ("dynamic-sample-loading", 1), ("midi-channels", 64) }) fluid_settings_setint(settings, "synth." + name, value);
        synth = new_fluid_synth(settings);
        fluid_synth_set_interp_method(synth, -1, 7);
        foreach (var font in new[] { General, Fluid })
            if ((fonts[font] = fluid_synth_sfload(synth, "/usr/share/sounds/sf2/" + font, 0)) < 0) GoHome();
    }

    static void GoHome()
    {
        Console.Error.WriteLine("The orchestra is missing. On Debian: apt install libfluidsynth3 musescore-general-soundfont-lossless fluid-soundfont-gm");
        Environment.Exit(1);
    }

    /// <summary>Each recording has a channel of its own, above the drummer's.</summary>
    int Channel(Recording r)
    {
        var at = channels.IndexOf(r) + 16;
        if (at > 15) return at;
        channels.Add(r);
        fluid_synth_program_select(synth, Channel(r), fonts[r.Font], r.Bank, r.Preset);
        fluid_synth_pitch_wheel_sens(synth, Channel(r), 24);
        return Channel(r);
    }

    const int Block = 64;                               // FluidSynth looks up so often
    const double Join = .3;                             // a note on the same bow begins earlier, and unheard

    Stereo Play(Player p, Note n, double early = 0)
    {
        if (n.From > 0) early = Join;
        double over = early + n.Seconds + p.Rings, drift = 0, aim = 0, turn = 0;
        var key = p.Tap == 0 ? (int)Math.Round(p.Key(n.Hz) + p.Strays * n.Dice.Spread()) : n.Seconds < .35 ? p.Tap : p.Sweep;
        int up = (int)((p.Stroke > 0 ? p.Stroke : over) * rate / Block), blocks = up + (int)((n.Joins ? .06 : 4) * rate / Block);
        float[] left = new float[blocks * Block], right = new float[blocks * Block], rest = new float[10 * Block];
        var breath = new double[blocks];
        int Strength(double force) => p.Stroke > 0 ? 127 : (int)(30 + 80 * force);
        foreach (var r in p.Plays) { fluid_synth_cc(synth, Channel(r), 7, r.Volume); fluid_synth_cc(synth, Channel(r), 11, 127); }
        for (var b = 0; b < blocks; b++)
        {
            double t = (double)b * Block / rate - early, part = Math.Clamp(t / n.Seconds, 0, 1);
            // A hand is never quite still. It comes from the note before, and leans in towards the middle of this one.
            if (b % 200 == 0) aim = n.Dice.Spread();
            drift += (aim - drift) * .01;
            turn += (5.2 + drift) * 2 * Math.PI * Block / rate;
            var sway = p.Sways * Math.Clamp((t - .15) / .45, 0, 1) * Math.Sin(turn);
            var bend = p.Key(n.At(part)) - (p.Tap == 0 ? key : p.Tap) + (p.Holds ? .05 * drift : 0) + sway;
            if (n.From > 0) bend += Math.Clamp(12 * Math.Log2(n.From / n.Hz), -1.5, 1.5) * Math.Exp(-Math.Max(0, t + .02) / .025);
            breath[b] = .8 + .2 * Math.Sin(Math.PI * part) + .05 * drift + sway;
            foreach (var r in p.Plays)
            {
                int channel = Channel(r), played = key + r.Aside - r.Below;
                fluid_synth_pitch_bend(synth, channel, (int)Math.Clamp(8192 + (bend - r.Aside) / 24 * 8192, 0, 16383));
                if (r.Force > 0) fluid_synth_cc(synth, channel, r.Force, Strength(n.Force * breath[b]));
                if (b == 0) fluid_synth_noteon(synth, channel, played, Strength(n.Force));
                if (b == up) fluid_synth_noteoff(synth, channel, played);
            }
            fluid_synth_write_float(synth, Block, left, b * Block, 1, right, b * Block, 1);
            if (b > up && fluid_synth_get_active_voice_count(synth) == 0) break;
        }
        foreach (var r in p.Plays) fluid_synth_all_sounds_off(synth, Channel(r));
        fluid_synth_write_float(synth, rest.Length, rest, 0, 1, rest, 0, 1);

        // How strong it is, 400 times a second, and how sharp. A blow is heard when it is sharp, a tone when it has half its power: it begins so much earlier.
        int step = rate / 400, end = left.Length, heard = 0;
        double[] power = new double[end / step + 1], sharp = new double[end / step + 1];
        for (var i = 2; i < end; i++)
        {
            power[i / step] += left[i] * left[i] + right[i] * right[i];
            sharp[i / step] += Math.Pow(left[i] - 2 * left[i - 1] + left[i - 2], 2);
        }
        var edge = p.Holds ? power : sharp;
        for (var half = edge.Take(200).Max() / (p.Holds ? 2 : 5); edge[heard] < half;) heard++;
        if (p.Holds && early == 0 && heard > 4) return Play(p, n, heard / 400.0);
        while (power[end / step] < power.Max() * 1e-6) end -= step;

        // Who sings is let in at the beat, and who goes on singing, in the middle of the bow.
        var blend = early < .08 || p.Slow ? 0 : n.From > 0 ? .06 : .14;
        // As loud as it is meant, by its strongest tenth of a second: recordings differ.
        var loud = .1 * Math.Pow(n.Force, 1.2) / Math.Sqrt(power.OrderDescending().Take(40).Average() / step);
        double usual = power.Take((int)(over * 400)).Average(), now = usual;
        int beat = early > 0 ? (int)(early * rate) : heard * step, from = Math.Max(0, blend > 0 ? beat - (int)(.6 * blend * rate) : p.Holds ? 0 : beat - rate / 200);
        Filter[] dull = [new(), new()]; dull[0].Tune(n.Hz * p.Dull); dull[1].Tune(n.Hz * p.Dull);
        var s = new Stereo(end - from) { Before = beat - from };
        for (var i = from; i < end; i++)
        {
            double t = (double)i / rate, g = loud * Math.Min(1, (end - i) / (.01 * rate)) * Math.Min(1, (i - from) / (.002 * rate)), l = left[i], r = right[i];
            if (t > over && p.Damper > 0) g *= Math.Exp(-5 * (t - over) / p.Damper);
            if (blend > 0) g *= Math.Sin(Math.PI / 2 * Math.Min(1, (t - early) / blend + .6));
            if (n.Joins) g *= Math.Cos(Math.PI / 2 * Math.Clamp((t - over + .03) / .06, 0, 1));
            if (t < over) now += (power[Math.Min(power.Length - 1, (int)(t * 400) + 12)] - now) / (.03 * rate);
            if (p.Even > 0) g *= Math.Pow(usual / Math.Max(now, usual / 30), p.Even / 2);
            if (p.Dull > 0)
            {
                var open = p.Holds ? 1.6 * breath[i / Block] - .9 : .3;
                dull[0].Feed(l); dull[1].Feed(r); l = dull[0].Low + open * (l - dull[0].Low); r = dull[1].Low + open * (r - dull[1].Low);
            }
            s.L[i - from] = (float)((l + r + (l - r) * p.Wide) / 2 * g); s.R[i - from] = (float)((l + r - (l - r) * p.Wide) / 2 * g);
        }
        return s;
    }

    const string Library = "libfluidsynth.so.3";
    [DllImport(Library)] static extern nint fluid_set_log_function(int level, nint function, nint data);
    [DllImport(Library)] static extern nint new_fluid_settings();
    [DllImport(Library)] static extern int fluid_settings_setnum(nint settings, string name, double value);
    [DllImport(Library)] static extern int fluid_settings_setint(nint settings, string name, int value);
    [DllImport(Library)] static extern nint new_fluid_synth(nint settings);
    [DllImport(Library)] static extern int fluid_synth_set_interp_method(nint synth, int channel, int method);
    [DllImport(Library)] static extern int fluid_synth_sfload(nint synth, string file, int reset);
    [DllImport(Library)] static extern int fluid_synth_program_select(nint synth, int channel, int font, int bank, int preset);
    [DllImport(Library)] static extern int fluid_synth_pitch_wheel_sens(nint synth, int channel, int halfSteps);
    [DllImport(Library)] static extern int fluid_synth_pitch_bend(nint synth, int channel, int value);
    [DllImport(Library)] static extern int fluid_synth_cc(nint synth, int channel, int what, int value);
    [DllImport(Library)] static extern int fluid_synth_noteon(nint synth, int channel, int key, int force);
    [DllImport(Library)] static extern int fluid_synth_noteoff(nint synth, int channel, int key);
    [DllImport(Library)] static extern int fluid_synth_all_sounds_off(nint synth, int channel);
    [DllImport(Library)] static extern int fluid_synth_get_active_voice_count(nint synth);
    [DllImport(Library)] static extern int fluid_synth_write_float(nint synth, int count, float[] left, int leftFrom, int leftStep, float[] right, int rightFrom, int rightStep);
}
