using System.Collections.Concurrent;

namespace ContentBuilder.Sounds;

/// <summary>One way in which a struck body swings.</summary>
/// <param name="Last">Seconds until it is 60 dB down.</param>
/// <param name="Rise">Seconds until it has woken up: gongs bloom.</param>
record struct Mode(double Hz, double Amp, double Last, double Rise = 0);

/// <summary>Drums, blocks, bells and gongs: sums of decaying partials and a little noise of the stick.</summary>
static class Struck
{
    // the swings of a round skin and of a free bar, as multiples of the lowest
    static readonly double[] s_skin = [1, 1.594, 2.136, 2.296, 2.653, 2.918, 3.156, 3.501, 3.600, 4.060, 4.601, 5.13];
    static readonly double[] s_bar = [1, 2.757, 5.404, 8.933];
    static readonly double[] s_barAmp = [1, .34, .16, .06],
        s_barLast = [1, .38, .16, .08];

    // tuned like a temple bell: hum an octave below, minor third above
    static readonly (double Hz, double Amp, double Last)[] s_bell =
    [
        (.5, .55, 1),
        (1, 1, .8),
        (1.189, .42, .5),
        (1.498, .22, .4),
        (2, .6, .42),
        (2.52, .2, .25),
        (3.01, .22, .2),
        (4.1, .14, .13),
        (5.45, .08, .09),
    ];

    // a flat bell has no hum below its tone
    static readonly (double Hz, double Amp, double Last)[] s_bronze =
    [
        (1, .9, 1),
        (1.5, .35, .65),
        (2, .7, .65),
        (2.99, .6, .45),
        (4.16, .48, .32),
        (5.43, .36, .23),
        (6.8, .25, .16),
        (9.1, .14, .1),
    ];
    static readonly (double Hz, double Amp, double Last)[] s_stone = [(1, 1, 1), (2.31, .6, .55), (4.2, .42, .35), (6.6, .25, .2)];
    static readonly (double Hz, double Amp, double Last)[] s_planks = [(1, 1, 1), (3.93, .45, .32), (9.2, .2, .14)];
    static readonly double[] s_smallGong = [1, 1.52, 2.03, 2.71, 3.42, 4.18, 5.33, 6.9];

    static readonly ConcurrentDictionary<(string kind, int pitch, int force, int form), float[]> s_made = [];

    public static bool Knows(string kind) =>
        IsTuned(kind)
        || kind
            is "drum"
                or "tom"
                or "clap"
                or "block"
                or "fish"
                or "gong"
                or "smallgong"
                or "cymbal"
                or "jar"
                or "frame"
                or "rattle"
                or "surf";

    public static bool IsTuned(string kind) => kind is "chime" or "bell" or "bronze" or "stones" or "planks";

    public static void Play(Track track, Voice voice)
    {
        bool tuned = IsTuned(voice.Kind),
            wide = voice.Kind is "gong" or "cymbal" or "surf";
        double pan = voice.Get("pan", 0);
        int form = 0;
        foreach (var n in voice.Notes)
        foreach (var (after, force) in Hits(n))
        {
            double pitch = tuned ? n.Pitch : 60;
            form = (form + 1) % 4;
            float[] hit = Hit(voice.Kind, pitch, force, form);
            if (wide)
            {
                track.Add(hit, n.Time + after, 1.1, .25);
                track.Add(Hit(voice.Kind, pitch, force, (form + 1) % 4), n.Time + after, .25, 1.1);
            }
            else
                track.AddAt(pan + (tuned ? (n.Pitch - 76) / 40 : 0), hit, n.Time + after, 1);
        }
    }

    static List<(double after, double force)> Hits(Note n)
    {
        var hits = new List<(double, double)>();
        if (n.Has('^'))
            hits.Add((-.055, n.Force * .45));
        if (!n.Has('%'))
        {
            hits.Add((0, n.Force));
            return hits;
        }
        double gap = Math.Min(.105, n.Length / 6);
        int i = 0;
        for (double t = 0; t < n.Length - .03; t += gap) // a roll grows
            hits.Add((t, n.Force * (.35 + .65 * t / n.Length) * (i++ % 2 == 0 ? 1 : .85)));
        return hits;
    }

    /// <summary>Strokes are kept, in four slightly different forms each, so that a roll does not sound like a machine.</summary>
    static float[] Hit(string kind, double pitch, double force, int form)
    {
        int step = Math.Clamp((int)Math.Round(force * 8), 1, 9);
        return s_made.GetOrAdd((kind, (int)Math.Round(pitch * 10), step, form), k =>
            Make(k.kind, k.pitch / 10.0, k.force / 8.0, (uint)(k.form * 97 + k.force * 13 + 1))
        );
    }

    static float[] Seconds(double seconds) => new float[(int)(seconds * Dsp.Rate)];

    static float[] Make(string kind, double pitch, double v, uint seed)
    {
        var r = new Noise(seed);
        double hz = Dsp.Hz(pitch);
        float[] x = kind switch
        {
            "drum" => Drum(v, ref r),
            "tom" => Tom(v, ref r),
            "clap" => Clap(v, ref r),
            "block" => Block(v, ref r),
            "fish" => Fish(v, ref r),
            "chime" => Chime(hz, v, ref r),
            "bell" => Bell(hz, v, ref r),
            "gong" => Gong(v, ref r),
            "smallgong" => SmallGong(v, ref r),
            "cymbal" => Cymbal(v, ref r),
            "bronze" => Bar(s_bronze, hz, v, 2.2, 3200, ref r),
            "stones" => Bar(s_stone, hz, v, .9, 4200, ref r),
            "planks" => Bar(s_planks, hz, v, .42, 2400, ref r),
            "jar" => Jar(v, ref r),
            "frame" => Frame(v, ref r),
            "rattle" => Rattle(v, ref r),
            "surf" => Surf(ref r),
            _ => throw new FormatException($"no instrument {kind}"),
        };

        // same force, same level; then the force
        double sum = 0,
            tail = Math.Min(x.Length * .3, .1 * Dsp.Rate);
        int look = Math.Min(x.Length, Dsp.Rate / 10);
        for (int i = 0; i < look; i++)
            sum += x[i] * x[i];
        double gain = .13 * Math.Pow(v, 1.4) / Math.Sqrt(sum / look);
        for (int i = 0; i < x.Length; i++)
        {
            double fade = Math.Min(1, (x.Length - i) / tail);
            x[i] = (float)(x[i] * gain * fade * fade * Math.Min(1, i / 20.0));
        }
        return x;
    }

    static double Off(ref Noise r, double share) => 1 + share * r.Next();

    /// <summary>Large barrel drum: the pitch falls by a sixth as the skin relaxes; higher skin modes carry it on small speakers.</summary>
    static float[] Drum(double v, ref Noise r)
    {
        var x = Seconds(1.5);
        var modes = new Mode[s_skin.Length];
        for (int i = 0; i < modes.Length; i++)
            modes[i] = new(
                72 * s_skin[i] * Off(ref r, .006),
                (i == 0 ? 1 : Math.Pow(i, -.5)) * Off(ref r, .2) * Math.Pow(v, i * .12),
                1.15 / (1 + i * .36)
            );
        Ring(x, modes, .16 * v, .040, ref r);
        Ring(x, [new(172, .6, .26), new(263, .5, .2), new(395, .3, .13)], 0, 1, ref r);
        Burst(x, 2.6 * v, 420, .8, .07, ref r);
        Burst(x, .9 * v * v, 2300, .7, .018, ref r);
        return x;
    }

    static float[] Tom(double v, ref Noise r)
    {
        var x = Seconds(.6);
        var modes = new Mode[s_skin.Length];
        for (int i = 0; i < modes.Length; i++)
            modes[i] = new(196 * s_skin[i] * Off(ref r, .008), (i == 0 ? 1 : .7 * Math.Pow(i, -.7)) * Off(ref r, .2), .42 / (1 + i * .4));
        Ring(x, modes, .10 * v, .022, ref r);
        Burst(x, 1.9 * v, 1100, .7, .045, ref r);
        Burst(x, .8 * v * v, 3800, .7, .014, ref r);
        return x;
    }

    /// <summary>Flat hard-wood drum of the opera: short and high.</summary>
    static float[] Clap(double v, ref Noise r)
    {
        var x = Seconds(.22);
        Mode[] modes =
        [
            new(640 * Off(ref r, .01), 1, .085),
            new(1015 * Off(ref r, .01), .8, .06),
            new(1690, .5 * Off(ref r, .2), .045),
            new(2480, .3 * Off(ref r, .3), .03),
        ];
        Ring(x, modes, .04, .01, ref r);
        Burst(x, 1.5 * v, 2600, .8, .02, ref r);
        return x;
    }

    static float[] Block(double v, ref Noise r)
    {
        var x = Seconds(.2);
        Mode[] modes =
        [
            new(930 * Off(ref r, .006), 1, .095),
            new(1462 * Off(ref r, .006), .55, .06),
            new(2710, .3 * Off(ref r, .2), .035),
            new(4120, .12, .02),
        ];
        Ring(x, modes, 0, 1, ref r);
        Burst(x, .7 * v, 3400, 1, .010, ref r);
        return x;
    }

    /// <summary>Hollow temple block.</summary>
    static float[] Fish(double v, ref Noise r)
    {
        var x = Seconds(.3);
        Mode[] modes = [new(470 * Off(ref r, .005), 1, .15), new(1128 * Off(ref r, .005), .28, .07), new(1905, .12 * Off(ref r, .2), .04)];
        Ring(x, modes, .015, .02, ref r);
        Burst(x, .5 * v, 1800, 1, .012, ref r);
        return x;
    }

    /// <summary>Stone or jade bar; each partial is a close pair, so it shimmers.</summary>
    static float[] Chime(double hz, double v, ref Noise r)
    {
        double last = 2.4 * Math.Pow(523 / hz, .45);
        var x = Seconds(last * 1.15);
        var modes = s_bar.SelectMany(
            (s, i) =>
                new Mode[]
                {
                    new(hz * s * .99985, s_barAmp[i] * .6 * Math.Pow(v, i * .5), last * s_barLast[i]),
                    new(hz * s * 1.0011, s_barAmp[i] * .4 * Math.Pow(v, i * .5), last * s_barLast[i] * .8),
                }
        );
        Ring(x, modes, 0, 1, ref r);
        Burst(x, .10 * v, 5200, 1, .008, ref r);
        return x;
    }

    static float[] Bell(double hz, double v, ref Noise r)
    {
        double last = 5.5 * Math.Pow(262 / hz, .4);
        var x = Seconds(last);
        var modes = s_bell.SelectMany(
            (p, i) =>
                new Mode[]
                {
                    new(hz * p.Hz, p.Amp * .6 * Math.Pow(v, i * .2), last * p.Last, .002),
                    new(hz * p.Hz * 1.0016 + .25, p.Amp * .4 * Math.Pow(v, i * .2), last * p.Last * .9, .002),
                }
        );
        Ring(x, modes, 0, 1, ref r);
        Burst(x, .12 * v, 2800, .8, .02, ref r);
        return x;
    }

    /// <summary>Things in a row that are struck: bells, stones, planks. The higher, the shorter.</summary>
    static float[] Bar((double Hz, double Amp, double Last)[] body, double hz, double v, double seconds, double click, ref Noise r)
    {
        double last = seconds * Math.Pow(392 / hz, .5);
        var x = Seconds(last * 1.15);
        var modes = new Mode[body.Length];
        for (int i = 0; i < modes.Length; i++)
            modes[i] = new(
                hz * body[i].Hz * (i == 0 ? 1 : Off(ref r, .002)),
                body[i].Amp * Math.Pow(v, i * .4),
                last * body[i].Last,
                .0008
            );
        Ring(x, modes, 0, 1, ref r);
        Burst(x, .5 * v, click, 1, .012, ref r);
        return x;
    }

    /// <summary>A jar with a hole in its side: the tone rises as the hand leaves it.</summary>
    static float[] Jar(double v, ref Noise r)
    {
        var x = Seconds(.7);
        Ring(x, [new(147 * Off(ref r, .01), 1, .5), new(441 * Off(ref r, .02), .22, .22), new(930, .12, .12)], -.34, .035, ref r);
        Burst(x, .8 * v, 1500, 1, .014, ref r);
        return x;
    }

    /// <summary>Wide hand drum with a thin skin, more air than tone.</summary>
    static float[] Frame(double v, ref Noise r)
    {
        var x = Seconds(.9);
        var modes = new Mode[8];
        for (int i = 0; i < modes.Length; i++)
            modes[i] = new(98 * s_skin[i] * Off(ref r, .01), (i == 0 ? 1 : .6 * Math.Pow(i, -.8)) * Off(ref r, .2), .7 / (1 + i * .5));
        Ring(x, modes, .08 * v, .03, ref r);
        Burst(x, 1.6 * v, 700, .6, .06, ref r);
        Burst(x, .5 * v, 5200, .8, .05, ref r);
        return x;
    }

    /// <summary>Seeds in a dry gourd.</summary>
    static float[] Rattle(double v, ref Noise r)
    {
        var x = Seconds(.16);
        Burst(x, 1, 6200, 1.4, .05, ref r);
        Burst(x, .6 * v, 3900, 1.6, .09, ref r);
        return x;
    }

    /// <summary>A small wave: comes up the sand, breaks, runs back.</summary>
    static float[] Surf(ref Noise r)
    {
        var x = Seconds(3.6);
        var (water, foam) = (new Sweep(), new Sweep());
        for (int i = 0; i < x.Length; i++)
        {
            double t = i / (double)x.Length,
                high = Math.Sin(Math.PI * Math.Pow(t, .6));
            if (i % 64 == 0)
            {
                water.Set(380 + 700 * high, .6);
                foam.Set(2400 + 1800 * high, .7);
            }
            water.Next(r.Next());
            foam.Next(r.Next());
            x[i] = (float)((water.Band + foam.Band * .5 * high) * (.03 + high * high) * (1 - t));
        }
        return x;
    }

    /// <summary>70 partials from 82 Hz to 6 kHz; the high ones wake up late.</summary>
    static float[] Gong(double v, ref Noise r)
    {
        var x = Seconds(5.5);
        var modes = new List<Mode> { new(82, .9, 5.2, .004), new(123.5, .7, 4.6, .006), new(165.4, .6, 4.2, .008) };
        for (int i = 0; i < 67; i++)
        {
            double hz = 200 * Math.Pow(30, (i + .45 * r.Next()) / 67),
                octaves = Math.Log2(hz / 200);
            double amp = .55 * Math.Pow(200 / hz, .55) * (.55 + .45 * r.Unit()) * Math.Pow(v, octaves * .35);
            modes.Add(new(hz, amp, 4.6 * Math.Pow(200 / hz, .42), .012 + .055 * octaves));
        }
        Ring(x, modes, -.004, .3, ref r);
        Burst(x, .7 * v, 300, .7, .06, ref r);
        return x;
    }

    /// <summary>Opera gong: the tone rises after the stroke.</summary>
    static float[] SmallGong(double v, ref Noise r)
    {
        var x = Seconds(1.3);
        var modes = new Mode[s_smallGong.Length];
        for (int i = 0; i < modes.Length; i++)
            modes[i] = new(640 * s_smallGong[i] * Off(ref r, .01), .9 * Math.Pow(i + 1, -.7), 1.1 / (1 + i * .3), .001 + .002 * i);
        Ring(x, modes, -.105, .10, ref r);
        Burst(x, .5 * v, 3000, .7, .02, ref r);
        return x;
    }

    static float[] Cymbal(double v, ref Noise r)
    {
        var x = Seconds(1.1);
        var modes = new Mode[44];
        for (int i = 0; i < modes.Length; i++)
        {
            double hz = 900 * Math.Pow(11, (i + r.Next() * .5) / 44);
            modes[i] = new(hz, .22 * (.4 + r.Unit()), .95 * Math.Pow(1800 / hz, .25), .001);
        }
        Ring(x, modes, 0, 1, ref r);
        Burst(x, 1.5 * v, 7000, .6, .5, ref r);
        Burst(x, 1.2 * v, 3800, .8, .08, ref r);
        return x;
    }

    /// <summary>Adds the swings of a body. The pitch starts off by the share `bend` and settles within `bendTime`.</summary>
    public static void Ring(float[] x, IEnumerable<Mode> modes, double bend, double bendTime, ref Noise r)
    {
        foreach (var m in modes)
        {
            if (m.Hz > 15000 || m.Amp == 0)
                continue;
            double phase = r.Unit() * .15,
                decay = Dsp.Decay(m.Last);
            double re = Math.Cos(phase) * m.Amp,
                im = Math.Sin(phase) * m.Amp,
                turnRe = 0,
                turnIm = 0;
            double asleep = m.Rise > 0 ? 1 : 0,
                wake = m.Rise > 0 ? Math.Exp(-1 / (m.Rise * Dsp.Rate)) : 0;
            int end = Math.Min(x.Length, (int)(m.Last * 1.15 * Dsp.Rate));
            for (int i = 0; i < end; i++)
            {
                if (i % 64 == 0 && (i == 0 || bend != 0 && i < bendTime * 8 * Dsp.Rate))
                {
                    double w = 2 * Math.PI * m.Hz * (1 + bend * Math.Exp(-i / (bendTime * Dsp.Rate))) / Dsp.Rate;
                    (turnRe, turnIm) = (Math.Cos(w) * decay, Math.Sin(w) * decay);
                }
                x[i] += (float)(im * (1 - asleep));
                asleep *= wake;
                (re, im) = (re * turnRe - im * turnIm, re * turnIm + im * turnRe);
            }
        }
    }

    /// <summary>Filtered noise: stick, slap, shimmer.</summary>
    static void Burst(float[] x, double amp, double hz, double q, double last, ref Noise r)
    {
        var band = Biquad.Band(hz, q);
        double decay = Dsp.Decay(last),
            a = amp;
        int end = Math.Min(x.Length, (int)(last * 1.2 * Dsp.Rate));
        for (int i = 0; i < end; i++, a *= decay)
            x[i] += (float)(band.Next((double)r.Next()) * a * Math.Min(1, i / (.0006 * Dsp.Rate)));
    }
}
