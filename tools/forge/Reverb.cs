/*
 * Adds room echo to a sound and tames its peaks. In Create, each sample loses its low tones,
 * passes four short diffusers per side, and enters 16 delay lines whose damped outputs are mixed
 * and fed back into them. Even lines carry the left side and odd ones the right, but the feedback
 * blends them. LimitPeaks is independent of this and changes the sound in place.
 */
namespace Forge;

/// <summary>The echo of a room: long echoes that feed each other, after short ones that blur how a sound begins.</summary>
static class Reverb
{
    static readonly double[] echoSeconds = [.0293, .0331, .0359, .0397, .0427, .0461, .0499, .0533, .0569, .0607, .0641, .0683, .0719, .0757, .0809, .0863];
    static readonly double[] diffusionSeconds = [0.0047, 0.0036, 0.0127, 0.0093];

    /// <summary>Returns only the reverb, without the sound itself. If it `loops`, the end rings on at the beginning.</summary>
    public static StereoSound Create(StereoSound sound, double seconds, bool loops)
    {
        int n = sound.Length, rate = StereoSound.SampleRate;
        // The 64 spare samples leave room for the sway of 12 and for the older neighbour that
        // interpolation reads.
        var delayLines = echoSeconds.Select(e => new float[(int)(e * rate) + 64]).ToArray();
        var diffusers = Enumerable.Range(0, 8).Select(i => new float[(int)(diffusionSeconds[i / 2] * rate * (i % 2 == 0 ? 1 : 1.07))]).ToArray();
        // Makes an echo fall by 60 dB in `seconds`, whatever the length of its line: .05 s in a 2
        // s reverb gives .84 per trip, and 40 trips give .001.
        var feedback = echoSeconds.Select(e => Math.Pow(10, -3 * e / seconds)).ToArray();
        var count = echoSeconds.Length;
        double[] damped = new double[count], echoes = new double[count];
        double damping = 1 - Math.Exp(-2 * Math.PI * 4500 / rate), length = (double)n / rate;
        // The echoes vary in length, in whole cycles per loop, so that there is no gap.
        var sway = Enumerable.Range(0, count).Select(i => Math.Max(1, Math.Round((0.31 + 0.05 * i) * length)) * 2 * Math.PI / n).ToArray();
        Filter cutL = new(), cutR = new();
        cutL.SetFrequency(170);
        cutR.SetFrequency(170);
        var result = new StereoSound(n);
        var level = .87 / Math.Sqrt(seconds);

        // A loop runs twice: pass 0 only fills the lines with the ending, and pass 1 is stored.
        // Without a loop, the lines start empty.
        for (var pass = loops ? 0 : 1; pass < 2; pass++)
            for (var t = 0; t < n; t++)
            {
                var clock = pass * n + t;
                cutL.Process(sound.Left[t]); cutR.Process(sound.Right[t]);
                double l = cutL.High, r = cutR.High;
                for (var i = 0; i < 8; i += 2) { l = Diffuse(diffusers[i], clock, l); r = Diffuse(diffusers[i + 1], clock, r); }

                double sum = 0;
                for (var i = 0; i < count; i++)
                {
                    var delayLine = delayLines[i];
                    var delay = echoSeconds[i] * rate + 12 * Math.Sin(sway[i] * t + i);
                    var wholeDelay = (int)delay;
                    var fraction = delay - wholeDelay;
                    // The second modulo is needed while clock is smaller than the delay, as %
                    // keeps the minus sign.
                    var p = ((clock - wholeDelay) % delayLine.Length + delayLine.Length) % delayLine.Length;
                    var q = p == 0 ? delayLine.Length - 1 : p - 1;
                    var x = delayLine[p] * (1 - fraction) + delayLine[q] * fraction;
                    damped[i] += damping * (x - damped[i]);
                    echoes[i] = damped[i] * feedback[i];
                    sum += echoes[i];
                }
                // Needs the sum of all lines, so it can't join the loop above. Subtracting 2 /
                // count of the sum spreads echoes between lines without changing their total
                // energy, so feedback and damping alone set the decay.
                for (var i = 0; i < count; i++)
                    delayLines[i][clock % delayLines[i].Length] = (float)(echoes[i] - sum * 2 / count + (i % 2 == 0 ? l : r) + 1e-18);

                if (pass == 0) continue;
                double left = 0, right = 0; // as loud as the sound, however long it rings
                for (var i = 0; i < count; i += 2)
                {
                    var sign = i % 4 == 0 ? level : -level;
                    left += sign * echoes[i];
                    right += sign * echoes[i + 1];
                }
                result.Left[t] = (float)left; result.Right[t] = (float)right;
            }
        return result;
    }

    /// <summary>
    /// All-pass filter: blurs in time but keeps the balance of frequencies. A single 1 comes out as
    /// -.6 at once and as .64 one line length later. The clock must advance by one per call.
    /// </summary>
    static double Diffuse(float[] line, int clock, double x)
    {
        var i = clock % line.Length;
        var y = line[i] - 0.6 * x;
        line[i] = (float)(x + 0.6 * y);
        return y;
    }

    /// <summary>Soft limiter: only lowers what is above 60 % of the ceiling.</summary>
    public static void LimitPeaks(StereoSound sound, double ceiling = 0.84)
    {
        // With a ceiling of .84 the knee is .504, and a sample of 1 becomes about .81. The curve
        // leaves the knee at slope 1, so there is no audible corner.
        double knee = ceiling * 0.6, rest = ceiling - knee;
        float Bend(float x) => Math.Abs(x) <= knee ? x : (float)(Math.Sign(x) * (knee + rest * Math.Tanh((Math.Abs(x) - knee) / rest)));
        for (var i = 0; i < sound.Length; i++) { sound.Left[i] = Bend(sound.Left[i]); sound.Right[i] = Bend(sound.Right[i]); }
    }
}
