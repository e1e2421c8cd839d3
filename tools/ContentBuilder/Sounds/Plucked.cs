using System.Buffers;

namespace ContentBuilder.Sounds;

/// <summary>A plucked string instrument.</summary>
/// <param name="Ring">Seconds for -60 dB at 196 Hz.</param>
/// <param name="High">The same at 4 kHz.</param>
/// <param name="Pick">Where it is plucked, as a share of the string.</param>
/// <param name="Soft">Width of the plucking pulse in ms.</param>
/// <param name="Click">Noise of nail or plectrum.</param>
/// <param name="After">How long it rings on after its written length.</param>
record StringKind(double Ring, double High, double Pick, double Soft, double Click, double After, (double Hz, double Q, double Db)[] Body);

/// <summary>
/// A delay line with a loss filter is the string; a shaped pulse plucks it; moving the delay bends the pitch.
/// </summary>
static class Plucked
{
    const int Line = 4096;

    static readonly Dictionary<string, StringKind> s_kinds = new()
    {
        ["zither"] = new(
            5.2,
            1.1,
            .115,
            .25,
            .14,
            1.7,
            [(112, 6, 4), (205, 7, 5), (330, 8, 3), (520, 7, 3), (840, 6, -3), (1350, 4, 2.5), (2600, 2, 2), (5500, 1, 2)]
        ),
        ["lute"] = new(1.9, .45, .085, .21, .22, .35, [(210, 5, 4), (430, 6, 5), (640, 6, 3), (1000, 4, -2), (1900, 3, 3), (5000, 1, 1)]),
        ["bass"] = new(2.6, .30, .20, .6, .09, .25, [(98, 4, 4), (180, 5, 3), (360, 5, 3), (900, 3, 2), (5000, .7, -8)]),
        // gut strings over a deep bowl
        ["harp"] = new(3.6, .55, .24, .5, .04, 1.3, [(140, 5, 4), (260, 5, 4), (480, 5, 2), (1100, 3, -2), (5000, .8, -4)]),
        // wire strings under two light hammers
        ["dulcimer"] = new(3.1, 1.2, .14, .14, .2, .8, [(180, 5, 2), (420, 6, 3), (900, 5, 3), (1700, 4, 2), (3200, 2, 3)]),
        // long neck, skin of a snake: dry and a little rude
        ["banjo"] = new(1.0, .34, .055, .16, .3, .12, [(230, 6, 5), (380, 5, 6), (760, 4, 5), (1450, 4, 3), (2600, 3, 3)]),
    };

    public static bool Knows(string kind) => s_kinds.ContainsKey(kind);

    public static void Play(Track track, Voice voice)
    {
        var kind = s_kinds[voice.Kind];
        var notes = WithRuns(voice);
        double pan = voice.Get("pan", 0),
            spread = voice.Get("spread", .35),
            ring = voice.Get("ring", 1);
        Track.Each(
            notes,
            (n, i) => One(kind, n, Hold(notes, i, kind.After * ring), (uint)(i * 31 + 7)),
            (n, x) => track.AddAt(pan + spread * (n.Pitch - 64) / 30, x, n.Time, 1)
        );
        Dsp.Filter(track.Both, track.Loop, [.. kind.Body.Select(b => Biquad.Peak(b.Hz, b.Q, b.Db))]);
    }

    /// <summary>A run over the strings leads into its note.</summary>
    static List<Note> WithRuns(Voice voice)
    {
        const double step = .042;
        var notes = new List<Note>();
        int count = (int)voice.Get("run", 7);
        foreach (var n in voice.Notes)
        {
            int way = n.Has('=') ? -1 : 1;
            if (n.Has('=') || n.Has('&'))
                for (int i = count; i > 0; i--)
                {
                    double left = i / (double)count;
                    notes.Add(n.With(n.Time - i * step * (1 + .3 * left), .1, n.Near(way * i), n.Force * (.38 + .35 * (1 - left)), "r"));
                }
            notes.Add(n);
        }
        notes.Sort((a, b) => a.Time.CompareTo(b.Time));
        return notes;
    }

    /// <summary>How long a string sounds: until it dies, is damped, or is plucked again.</summary>
    static double Hold(List<Note> notes, int at, double after)
    {
        var n = notes[at];
        double hold = n.Has('*') ? n.Length * .45 : n.Length + after * (n.Has('r') ? .35 : 1);
        for (int i = at + 1; i < notes.Count && notes[i].Time < n.Time + hold; i++)
            if (Math.Abs(notes[i].Pitch - n.Pitch) < .5 && notes[i].Time > n.Time + .01)
                return notes[i].Time - n.Time;
        return hold;
    }

    static ArraySegment<float> One(StringKind k, Note n, double hold, uint seed)
    {
        var r = new Noise(seed);
        bool harmonic = n.Has('h');
        double hz = Dsp.Hz(n.Pitch) * (harmonic ? 2 : 1),
            pick = harmonic ? .5 : k.Pick,
            soft = k.Soft * (harmonic ? 1.6 : 1);
        int length = (int)((hold + .09) * Dsp.Rate);
        var hits = Hits(n, ref r);
        var push = Push(hits, length, hz, pick, soft, ref r);
        var result = Track.Borrow(length);
        float[] x = result.Array!;

        // two directions of swing: slightly apart in pitch, one dies sooner
        Swing(x, push.Array!, length, k, n, hz, 1, 1, .62f, hits);
        Swing(x, push.Array!, length, k, n, hz, 1.00045, .4, .48f, hits);
        ArrayPool<float>.Shared.Return(push.Array!);

        // equal force sounds equally loud on every string
        double sum = 0;
        int look = Math.Min(length, Dsp.Rate / 8);
        for (int i = 0; i < look; i++)
            sum += x[i] * x[i];
        double level = .11 * Math.Pow(n.Force, 1.35) / Math.Sqrt(sum / look + 1e-12);
        int fade = (int)(.085 * Dsp.Rate);
        int ends = Math.Max(0, length - fade);
        for (int i = 0; i < ends; i++)
            x[i] = (float)(x[i] * level);
        for (int i = ends; i < length; i++)
        {
            double left = (length - i) / (double)fade;
            x[i] = (float)(x[i] * level * left * left);
        }

        var nail = Biquad.Band(n.Pitch > 60 ? 3100 : 1900, 1.1);
        foreach (var (at, force) in hits)
            for (int i = 0; i < 900 && at + i < length; i++)
                x[at + i] += nail.Next((float)(r.Next() * k.Click * force * Math.Exp(-i / 130.0) * Math.Min(1, i / 12.0)));
        return result;
    }

    /// <summary>One stroke, or many for a tremolo.</summary>
    static List<(int at, double force)> Hits(Note n, ref Noise r)
    {
        var hits = new List<(int, double)> { (0, n.Force) };
        if (!n.Has('%'))
            return hits;
        int i = 0;
        for (double t = .078 * (1 + .07 * r.Next()); t < n.Length - .04; t += .078 * (1 + .07 * r.Next()))
            hits.Add(((int)(t * Dsp.Rate), n.Force * (.62 + .3 * Math.Sin(Math.PI * t / n.Length)) * (i++ % 2 == 0 ? .82 : 1)));
        return hits;
    }

    /// <summary>The plucking force: a pulse and some noise, weaker towards high partials, with the gaps of the plucking point.</summary>
    static ArraySegment<float> Push(List<(int at, double force)> hits, int length, double hz, double pick, double soft, ref Noise r)
    {
        var result = Track.Borrow(length);
        float[] e = result.Array!;
        int gap = Math.Max(1, (int)Math.Round(Dsp.Rate / hz * pick));
        double dull = 1 - Math.Exp(-2 * Math.PI * Math.Max(hz * 2.2, 520) / Dsp.Rate);
        foreach (var (at, force) in hits)
        {
            int width = Math.Max(5, (int)(soft * (1.5 - force) * Dsp.Rate / 1000));
            double low = 0;
            for (int i = 0; i < width + 900; i++)
            {
                double s =
                    (i < width ? .5 - .5 * Math.Cos(2 * Math.PI * i / width) : 0) * 30.0 / width + r.Next() * .16 * Math.Exp(-i / 60.0);
                low += dull * (s - low);
                if (at + i < length)
                    e[at + i] += (float)(low * force);
                if (at + i + gap < length)
                    e[at + i + gap] -= (float)(low * force * .92);
            }
        }
        // a string cannot keep a constant push
        double mean = 0,
            slow = 1 - Math.Exp(-2 * Math.PI * hz * .4 / Dsp.Rate);
        for (int i = 0; i < length; i++)
        {
            mean += slow * (e[i] - mean);
            e[i] -= (float)mean;
        }
        return result;
    }

    static void Swing(
        float[] x,
        float[] push,
        int length,
        StringKind k,
        Note n,
        double hz,
        double detune,
        double life,
        float mix,
        List<(int at, double force)> hits
    )
    {
        // a one-pole loss filter that lets the lowest partial ring for `ring` and those at `high` for `ringHigh`
        double whole = Math.Clamp(k.Ring * Math.Sqrt(196 / hz), .35, 8),
            ringHigh = Math.Min(whole * .8, k.High * Math.Pow(196 / hz, .25));
        double ring = whole * life,
            high = Math.Max(4000, hz * 3),
            f = hz * detune,
            period = Dsp.Rate / f;
        double g0 = Math.Pow(10, -3 / (f * ring)),
            g1 = Math.Pow(10, -3 / (f * Math.Min(ring * .8, ringHigh)));
        double c0 = Math.Cos(2 * Math.PI * f / Dsp.Rate),
            c1 = Math.Cos(2 * Math.PI * high / Dsp.Rate);
        double q = g1 / g0 * (g1 / g0),
            b = (c0 - q * c1) / (1 - q),
            a = b - Math.Sqrt(b * b - 1);
        double gain = Math.Min(.99997, g0 * Math.Sqrt(1 + a * a - 2 * a * c0) / (1 - a));
        double w0 = 2 * Math.PI * f / Dsp.Rate,
            lag = Math.Atan(a * Math.Sin(w0) / (1 - a * c0)) / w0;

        bool bends = n.Has('/') || n.Has('\\') || n.Has('~') || n.Length > .75;
        var line = new float[Line];
        double low = 0,
            wanted = period - lag,
            delay = wanted,
            k0 = 0,
            k1 = 0,
            k2 = 0,
            k3 = 0;
        int steps = 0,
            hit = 1;
        bool fresh = true;
        for (int i = 0; i < length; i++)
        {
            if (bends && i % 16 == 0)
            {
                wanted = period * Math.Pow(2, -Bend(n, i / (double)Dsp.Rate) / 12) - lag;
                fresh = true;
            }
            if (delay != wanted)
            {
                delay += (wanted - delay) * .06;
                if (Math.Abs(delay - wanted) < 1e-5)
                    delay = wanted;
                fresh = true;
            }
            if (fresh)
            {
                steps = (int)delay;
                double u = delay - steps;
                k0 = -u * (u - 1) * (u - 2) / 6;
                k1 = (u + 1) * (u - 1) * (u - 2) / 2;
                k2 = -(u + 1) * u * (u - 2) / 2;
                k3 = (u + 1) * u * (u - 1) / 6;
                fresh = false;
            }
            int p = i - steps;
            double y =
                k0 * line[(p + 1) & (Line - 1)]
                + k1 * line[p & (Line - 1)]
                + k2 * line[(p - 1) & (Line - 1)]
                + k3 * line[(p - 2) & (Line - 1)];
            double g = gain;
            if (hit < hits.Count && i > hits[hit].at - 260) // the finger stops the string before it plucks again
            {
                g *= .8;
                if (i >= hits[hit].at)
                    hit++;
            }
            low = y * (1 - a) + low * a;
            line[i & (Line - 1)] = (float)(g * low + push[i] + 1e-15);
            x[i] += line[i & (Line - 1)] * mix;
        }
    }

    /// <summary>Semitones above the written pitch. Pressing a string only raises it, so vibrato goes upwards.</summary>
    static double Bend(Note n, double t)
    {
        double bend = 0,
            slide = Math.Min(.12, n.Length * .3);
        if (n.Has('/'))
            bend = (n.Near(-1) - n.Pitch) * (1 - Dsp.Smooth((t - slide * .55) / slide));
        else if (n.Has('\\'))
            bend = (n.Near(1) - n.Pitch) * (1 - Dsp.Smooth((t - slide * .45) / slide));
        double depth =
            (
                n.Has('~') ? .30
                : n.Length > .75 ? .07
                : 0
            )
            * Dsp.Smooth((t - .16) / .3)
            * Math.Exp(-t * .7);
        return bend + depth * (.5 - .5 * Math.Cos(2 * Math.PI * 5.1 * (t - .16)));
    }
}
