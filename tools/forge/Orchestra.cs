using System.Runtime.InteropServices;
namespace Forge;

/// <summary>Recorded instruments, played by FluidSynth. Notes are played one at a time, so that each is heard exactly at its written time.</summary>
sealed class Orchestra
{
    /// <summary>A preset of a SoundFont. ForceController: MIDI controller for the volume of held notes; 0: none. TakeOffset: uses the recording of a note so many semitones away, at the right pitch.</summary>
    sealed record InstrumentPreset(string Font, int Bank, int Preset, int Volume = 127, int ForceController = 0, int TakeOffset = 0, int SemitonesBelow = 0);

    sealed record InstrumentSettings(params InstrumentPreset[] Recordings)
    {
        /// <summary>Seconds that a note rings on after its end, and then takes to fade. If these are 0, it fades as recorded.</summary>
        public double RingSeconds, FadeSeconds;
        /// <summary>How long the key is held, for short strokes. 0: as long as the note.</summary>
        public double StrokeSeconds;
        /// <summary>Repeated strokes vary by using recordings of notes up to so many semitones away.</summary>
        public double MaxTakeOffset;
        /// <summary>How much the volume is evened out while a note lasts. 1: completely.</summary>
        public double Levelling;
        /// <summary>Vibrato in semitones, for recordings that sound lifeless when they are held.</summary>
        public double VibratoDepth;
        /// <summary>Softens everything above this multiple of the pitch, but less where a held note swells. 0: nothing.</summary>
        public double LowPassRatio;
        /// <summary>1: as wide as recorded.</summary>
        public double StereoWidth = .7;
        public bool KeepsSlowAttack;
        /// <summary>MIDI keys for short and long notes, if this is a drum.</summary>
        public int TapKey, SweepKey;
        /// <summary>Pitch of the drum. 0: it has none.</summary>
        public double Hz;

        public bool IsSustained => Recordings[0].ForceController > 0;
        public double GetKey(double hz) =>
            TapKey == 0 ? 12 * Math.Log2(hz / 440) + 69
            : Hz > 0 ? 12 * Math.Log2(hz / Hz) + TapKey
            : TapKey;
    }

    const string MuseScoreFont = "MuseScore_General_Full.sf2", FluidFont = "FluidR3_GM.sf2";

    static readonly Dictionary<string, InstrumentSettings> instruments = new()
    {
        ["music-box"] = new(new InstrumentPreset(FluidFont, 0, 10)) { RingSeconds = .2, LowPassRatio = 2.5 },
        ["felt-piano"] = new(new InstrumentPreset(MuseScoreFont, 8, 0)) { StereoWidth = .5 },
        ["harp"] = new(new InstrumentPreset(FluidFont, 0, 46)) { RingSeconds = .3, FadeSeconds = 1 },
        ["harpsichord"] = new(new InstrumentPreset(FluidFont, 0, 6)),
        ["bell"] = new(new InstrumentPreset(MuseScoreFont, 8, 14)) { FadeSeconds = 2.5 },
        ["timpani"] = new(new InstrumentPreset(FluidFont, 0, 47)) { RingSeconds = .2, FadeSeconds = 1 },
        ["wood-block"] = new(new InstrumentPreset(MuseScoreFont, 0, 115)) { RingSeconds = 1, TapKey = 60, SweepKey = 60, Hz = 748 },
        ["brush"] = new(new InstrumentPreset(MuseScoreFont, 128, 40)) { RingSeconds = 1, TapKey = 38, SweepKey = 40 },

        ["plucked"] = new(new InstrumentPreset(MuseScoreFont, 0, 45)) { FadeSeconds = .4, MaxTakeOffset = 2 },
        ["plucked-basses"] = new(
            new InstrumentPreset(MuseScoreFont, 40, 45),
            new InstrumentPreset(MuseScoreFont, 50, 45, 90, SemitonesBelow: 12)) { FadeSeconds = .4, MaxTakeOffset = 2 },
        ["short-bows"] = new(new InstrumentPreset(MuseScoreFont, 0, 48)) { StrokeSeconds = .05, MaxTakeOffset = 2 },
        ["trembling-bows"] = new(new InstrumentPreset(MuseScoreFont, 17, 44, ForceController: 2)),
        ["strings"] = new(new InstrumentPreset(MuseScoreFont, 17, 48, ForceController: 2)),
        ["slow-strings"] = new(new InstrumentPreset(MuseScoreFont, 17, 49, ForceController: 2)) { KeepsSlowAttack = true },
        ["cello"] = new(
            new InstrumentPreset(FluidFont, 0, 42, ForceController: 11),  // one cello, and three more behind it
            new InstrumentPreset(MuseScoreFont, 41, 48, 90, ForceController: 2)) { StereoWidth = .4 },

        ["clarinet"] = new(
            new InstrumentPreset(MuseScoreFont, 17, 71, ForceController: 2, TakeOffset: -5),  // the recordings of lower notes are longer
            new InstrumentPreset(MuseScoreFont, 0, 121, 30)) { VibratoDepth = .11, LowPassRatio = 2 },  // adds breath
        ["bassoon"] = new(new InstrumentPreset(MuseScoreFont, 17, 70, ForceController: 2)),
        ["horn"] = new(
            new InstrumentPreset(MuseScoreFont, 17, 60, ForceController: 2),
            new InstrumentPreset(MuseScoreFont, 17, 57, 75, ForceController: 2)) { Levelling = .6 },  // with a trombone
        ["choir"] = new(new InstrumentPreset(MuseScoreFont, 17, 52, ForceController: 2)) { KeepsSlowAttack = true },
        ["throat"] = new(new InstrumentPreset(MuseScoreFont, 17, 52, ForceController: 2)) { FadeSeconds = .07 },
    };
    public static IEnumerable<string> InstrumentNames => instruments.Keys;

    [ThreadStatic] static Orchestra? current;
    public static StereoSound Play(string name, Note note)
    {
        // Never creates two at once: FluidSynth would ignore the range of the pitch bend, and play wrong notes.
        if (current?.rate != StereoSound.SampleRate) lock (instruments) current = new();
        // The first note after another instrument always differs a little. It is dropped, so that a recipe always gives the same sound.
        if (current.lastInstrument != name) current.Play(instruments[current.lastInstrument = name], note with { Dice = new(0) });
        return current.Play(instruments[name], note);
    }

    readonly nint synth;
    readonly int rate = StereoSound.SampleRate;
    readonly Dictionary<string, int> fonts = [];
    readonly List<InstrumentPreset> channels = [];
    string lastInstrument = "";

    Orchestra()
    {
        try { fluid_set_log_function(2, 0, 0); }        // no warnings of inaudible things
        catch (DllNotFoundException) { ExitWithInstallHint(); }
        var settings = new_fluid_settings();
        fluid_settings_setnum(settings, "synth.sample-rate", rate);
        (string, int)[] options = [("reverb.active", 0), ("chorus.active", 0), ("dynamic-sample-loading", 1), ("midi-channels", 64)];
        foreach (var (name, value) in options) fluid_settings_setint(settings, "synth." + name, value);
        synth = new_fluid_synth(settings);
        fluid_synth_set_interp_method(synth, -1, 7);
        foreach (var font in new[] { MuseScoreFont, FluidFont })
            if ((fonts[font] = fluid_synth_sfload(synth, "/usr/share/sounds/sf2/" + font, 0)) < 0) ExitWithInstallHint();
    }

    static void ExitWithInstallHint()
    {
        Console.Error.WriteLine("The recorded instruments are missing. On Debian: apt install libfluidsynth3 musescore-general-soundfont-lossless fluid-soundfont-gm");
        Environment.Exit(1);
    }

    /// <summary>Returns the MIDI channel reserved for a preset. The first 16 are left out, because one of them is for drums.</summary>
    int GetChannel(InstrumentPreset preset)
    {
        var channel = channels.IndexOf(preset) + 16;
        if (channel > 15) return channel;
        channels.Add(preset);
        fluid_synth_program_select(synth, GetChannel(preset), fonts[preset.Font], preset.Bank, preset.Preset);
        fluid_synth_pitch_wheel_sens(synth, GetChannel(preset), 24);
        return GetChannel(preset);
    }

    const int BlockLength = 64;                               // samples between two changes in FluidSynth
    const double TiedLeadInSeconds = .3;                             // a tied note begins early, but is silent until its time

    StereoSound Play(InstrumentSettings settings, Note note, double leadInSeconds = 0)
    {
        if (note.PreviousHz > 0) leadInSeconds = TiedLeadInSeconds;
        var fadeStart = leadInSeconds + note.Seconds + settings.RingSeconds;
        double drift = 0, driftTarget = 0, vibratoPhase = 0;
        var key = note.Seconds < .35 ? settings.TapKey : settings.SweepKey;
        if (settings.TapKey == 0) key = (int)Math.Round(settings.GetKey(note.Hz) + settings.MaxTakeOffset * note.Dice.NextSigned());
        var releaseBlock = (int)((settings.StrokeSeconds > 0 ? settings.StrokeSeconds : fadeStart) * rate / BlockLength);
        var blockCount = releaseBlock + (int)((note.IsTiedToNext ? .06 : 4) * rate / BlockLength);
        float[] left = new float[blockCount * BlockLength], right = new float[blockCount * BlockLength];
        var discarded = new float[10 * BlockLength];
        var strengths = new double[blockCount];
        int ToMidiValue(double force) => settings.StrokeSeconds > 0 ? 127 : (int)(30 + 80 * force);
        foreach (var recording in settings.Recordings)
        {
            fluid_synth_cc(synth, GetChannel(recording), 7, recording.Volume);
            fluid_synth_cc(synth, GetChannel(recording), 11, 127);
        }
        for (var block = 0; block < blockCount; block++)
        {
            var time = (double)block * BlockLength / rate - leadInSeconds;
            var progress = Math.Clamp(time / note.Seconds, 0, 1);
            // Pitch and strength vary a little. Tied notes slide from the one before, and all swell towards the middle.
            if (block % 200 == 0) driftTarget = note.Dice.NextSigned();
            drift += (driftTarget - drift) * .01;
            vibratoPhase += (5.2 + drift) * 2 * Math.PI * BlockLength / rate;
            var vibrato = settings.VibratoDepth * Math.Clamp((time - .15) / .45, 0, 1) * Math.Sin(vibratoPhase);
            var audibleDrift = settings.IsSustained ? .05 * drift : 0;
            var bend = settings.GetKey(note.GetHz(progress)) - (settings.TapKey == 0 ? key : settings.TapKey) + audibleDrift + vibrato;
            if (note.PreviousHz > 0)
                bend += Math.Clamp(12 * Math.Log2(note.PreviousHz / note.Hz), -1.5, 1.5) * Math.Exp(-Math.Max(0, time + .02) / .025);
            strengths[block] = .8 + .2 * Math.Sin(Math.PI * progress) + .05 * drift + vibrato;
            foreach (var recording in settings.Recordings)
            {
                int channel = GetChannel(recording), playedKey = key + recording.TakeOffset - recording.SemitonesBelow;
                fluid_synth_pitch_bend(synth, channel, (int)Math.Clamp(8192 + (bend - recording.TakeOffset) / 24 * 8192, 0, 16383));
                if (recording.ForceController > 0) fluid_synth_cc(synth, channel, recording.ForceController, ToMidiValue(note.Force * strengths[block]));
                if (block == 0) fluid_synth_noteon(synth, channel, playedKey, ToMidiValue(note.Force));
                if (block == releaseBlock) fluid_synth_noteoff(synth, channel, playedKey);
            }
            fluid_synth_write_float(synth, BlockLength, left, block * BlockLength, 1, right, block * BlockLength, 1);
            if (block > releaseBlock && fluid_synth_get_active_voice_count(synth) == 0) break;
        }
        foreach (var recording in settings.Recordings) fluid_synth_all_sounds_off(synth, GetChannel(recording));
        fluid_synth_write_float(synth, discarded.Length, discarded, 0, 1, discarded, 0, 1);

        // Finds when the note is heard, in 1/400 s: blows at a fifth of their sharpness, others at half their power. The latter are played again, so much earlier.
        int step = rate / 400, end = left.Length, onset = 0;
        double[] power = new double[end / step + 1], sharpness = new double[end / step + 1];
        for (var i = 2; i < end; i++)
        {
            power[i / step] += left[i] * left[i] + right[i] * right[i];
            sharpness[i / step] += Math.Pow(left[i] - 2 * left[i - 1] + left[i - 2], 2);
        }
        var attack = settings.IsSustained ? power : sharpness;
        var threshold = attack.Take(200).Max() / (settings.IsSustained ? 2 : 5);
        while (attack[onset] < threshold) onset++;
        if (settings.IsSustained && leadInSeconds == 0 && onset > 4) return Play(settings, note, onset / 400.0);
        while (power[end / step] < power.Max() * 1e-6) end -= step;

        // Slow notes fade in at their written time, tied ones without a new attack.
        var fadeInSeconds = note.PreviousHz > 0 ? .06 : .14;
        if (leadInSeconds < .08 || settings.KeepsSlowAttack) fadeInSeconds = 0;
        // Recordings differ in volume. The loudest tenth of a second decides.
        var volume = .1 * Math.Pow(note.Force, 1.2) / Math.Sqrt(power.OrderDescending().Take(40).Average() / step);
        var averagePower = power.Take((int)(fadeStart * 400)).Average();
        var currentPower = averagePower;
        var writtenStart = leadInSeconds > 0 ? (int)(leadInSeconds * rate) : onset * step;
        var start = writtenStart - rate / 200;
        if (fadeInSeconds > 0) start = writtenStart - (int)(.6 * fadeInSeconds * rate);
        else if (settings.IsSustained) start = 0;
        start = Math.Max(0, start);
        Filter[] lowPass = [new(), new()];
        lowPass[0].SetFrequency(note.Hz * settings.LowPassRatio);
        lowPass[1].SetFrequency(note.Hz * settings.LowPassRatio);
        var sound = new StereoSound(end - start) { LeadInLength = writtenStart - start };
        for (var i = start; i < end; i++)
        {
            var time = (double)i / rate;
            var gain = volume * Math.Min(1, (end - i) / (.01 * rate)) * Math.Min(1, (i - start) / (.002 * rate));
            double leftSample = left[i], rightSample = right[i];
            if (time > fadeStart && settings.FadeSeconds > 0) gain *= Math.Exp(-5 * (time - fadeStart) / settings.FadeSeconds);
            if (fadeInSeconds > 0) gain *= Math.Sin(Math.PI / 2 * Math.Min(1, (time - leadInSeconds) / fadeInSeconds + .6));
            if (note.IsTiedToNext) gain *= Math.Cos(Math.PI / 2 * Math.Clamp((time - fadeStart + .03) / .06, 0, 1));
            if (time < fadeStart) currentPower += (power[Math.Min(power.Length - 1, (int)(time * 400) + 12)] - currentPower) / (.03 * rate);
            if (settings.Levelling > 0) gain *= Math.Pow(averagePower / Math.Max(currentPower, averagePower / 30), settings.Levelling / 2);
            if (settings.LowPassRatio > 0)
            {
                var openness = settings.IsSustained ? 1.6 * strengths[i / BlockLength] - .9 : .3;
                lowPass[0].Process(leftSample); lowPass[1].Process(rightSample);
                leftSample = lowPass[0].Low + openness * (leftSample - lowPass[0].Low);
                rightSample = lowPass[1].Low + openness * (rightSample - lowPass[1].Low);
            }
            sound.Left[i - start] = (float)((leftSample + rightSample + (leftSample - rightSample) * settings.StereoWidth) / 2 * gain);
            sound.Right[i - start] = (float)((leftSample + rightSample - (leftSample - rightSample) * settings.StereoWidth) / 2 * gain);
        }
        return sound;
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
