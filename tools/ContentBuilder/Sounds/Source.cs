namespace ContentBuilder.Sounds;

/// <summary>The sound sources of effects: oscillators, noise, a throat, struck bodies of any size.</summary>
static class Source
{
    static readonly Dictionary<char, (double a, double b, double c)> s_vowels = new()
    {
        ['a'] = (850, 1250, 2700),
        ['e'] = (480, 1950, 2600),
        ['i'] = (310, 2350, 3100),
        ['o'] = (480, 860, 2500),
        ['u'] = (340, 700, 2300),
    };

    static readonly Dictionary<string, (double hz, double amp, double last)[]> s_bodies = new()
    {
        ["wood"] = [(1, 1, 1), (1.57, .6, .6), (2.9, .3, .35), (4.3, .15, .2)],
        ["metal"] =
        [
            (1, .8, 1),
            (1.48, .7, .8),
            (2.09, .8, .7),
            (2.56, .5, .6),
            (3.39, .6, .45),
            (4.08, .4, .35),
            (5.2, .35, .3),
            (6.7, .25, .2),
        ],
        ["skin"] = [(1, 1, 1), (1.59, .6, .6), (2.14, .4, .5), (2.65, .3, .35), (3.5, .15, .25)],
        ["stone"] = [(1, 1, 1), (1.83, .6, .5), (3.2, .5, .35), (4.9, .3, .2)],
        ["glass"] = [(1, 1, 1), (2.32, .5, .6), (4.25, .3, .4), (6.63, .15, .25)],
    };

    public static float[] Make(Layer layer, uint seed, int turn)
    {
        double[] env = layer.Numbers("env", "2/0/200");
        var shape = new Envelope(env[0] / 1000, env[1] / 1000, env[2] / 1000, env.Length > 3 ? env[3] : 5);
        var pitch = new Curve(layer.Words.Length > 0 ? layer.Words[0] : "1000", true);
        double tune = Math.Pow(2, layer.Number("up", 0) * turn / 12);
        var r = new Noise(seed);
        return s_bodies.TryGetValue(layer.Kind, out var body)
            ? Strike(body, shape.Total, pitch, tune, ref r)
            : Sound(layer, shape, pitch, tune, r);
    }

    readonly record struct Envelope(double Attack, double Hold, double Decay, double Shape)
    {
        public double Total => Attack + Hold + Decay;
        public double this[double t]
        {
            get
            {
                if (t < Attack)
                    return Dsp.Smooth(t / Attack);
                if (t < Attack + Hold)
                    return 1;
                return (Math.Exp(-Shape * (t - Attack - Hold) / Decay) - Math.Exp(-Shape)) / (1 - Math.Exp(-Shape));
            }
        }
    }

    static float[] Strike((double hz, double amp, double last)[] body, double seconds, Curve pitch, double tune, ref Noise r)
    {
        var x = new float[(int)(seconds * Dsp.Rate)];
        var modes = new Mode[body.Length];
        for (int i = 0; i < body.Length; i++)
            modes[i] = new(
                pitch[0] * tune * body[i].hz * (1 + .01 * r.Next()),
                body[i].amp * (1 + .2 * r.Next()),
                Math.Max(.01, seconds * body[i].last)
            );
        Struck.Ring(x, modes, pitch[1] == pitch[0] ? 0 : pitch[0] / pitch[1] - 1, seconds * .12, ref r);
        for (int i = 0; i < 40 && i < x.Length; i++)
            x[i] *= i / 40f;
        for (int i = 0; i < 480 && i < x.Length; i++)
            x[^(i + 1)] *= i / 480f;
        return x;
    }

    static float[] Sound(Layer layer, Envelope shape, Curve pitch, double tune, Noise r)
    {
        var low = layer.Curve("lp");
        var high = layer.Curve("hp");
        var band = layer.Curve("bp");
        double q = layer.Number("q", 1),
            drive = layer.Number("drive", 0),
            rough = layer.Number("rough", 0),
            width = layer.Number("width", .5),
            rate = layer.Number("rate", 200);
        double[] am = layer.Numbers("am", "0/0"),
            fm = layer.Numbers("fm", "0/0");
        var throat = new Throat(
            [.. layer.Settings.GetValueOrDefault("vowel", "a").Split('>').Select(s => s_vowels[s[0]])],
            layer.Number("size", 1),
            rough
        );
        var (lowCut, highCut, bandCut, own) = (new Sweep(), new Sweep(), new Sweep(), new Sweep());
        var even = Biquad.High(35);
        var x = new float[(int)(shape.Total * Dsp.Rate)];
        double phase = 0,
            wander = 0,
            grain = 0;
        for (int i = 0; i < x.Length; i++)
        {
            double t = i / (double)Dsp.Rate,
                u = t / shape.Total;
            if ((i & 15) == 0)
            {
                if (low != null)
                    lowCut.Set(low[u], .7);
                if (high != null)
                    highCut.Set(high[u], .7);
                if (band != null)
                    bandCut.Set(band[u], q);
                if (layer.Kind is "noise" or "dust")
                    own.Set(pitch[u] * tune, q);
                if (layer.Kind == "voice")
                    throat.Shape(u);
                wander += (r.Next() - wander) * .03;
            }
            double hz = pitch[u] * tune * Math.Pow(2, fm[1] * Math.Sin(2 * Math.PI * fm[0] * t) / 12) * (1 + rough * wander * 2.5),
                step = hz / Dsp.Rate,
                y;
            phase += step;
            if (phase >= 1)
            {
                phase -= 1;
                throat.Begin(ref r);
            }
            switch (layer.Kind)
            {
                case "sine":
                    y = Math.Sin(2 * Math.PI * phase);
                    break;
                case "tri":
                    y = 4 * Math.Abs(phase - .5) - 1;
                    break;
                case "saw":
                    y = 2 * phase - 1 - Round(phase, step);
                    break;
                case "pulse":
                    y = (phase < width ? 1 : -1) + Round(phase, step) - Round((phase + 1 - width) % 1, step) - (2 * width - 1);
                    break;
                case "noise":
                    own.Next(r.Next());
                    y = own.Band;
                    break;
                case "dust": // single grains
                    grain *= .9;
                    if (r.Unit() < rate / Dsp.Rate)
                        grain = r.Next() * 3;
                    own.Next(grain);
                    y = own.Band;
                    break;
                case "voice":
                    y = throat.Next(phase, step, ref r);
                    break;
                default:
                    throw new FormatException($"no sound source {layer.Kind}");
            }
            if (drive > 0)
                y = Math.Tanh(y * (1 + drive));
            if (am[1] > 0)
                y *= 1 - am[1] * (.5 - .5 * Math.Sin(2 * Math.PI * am[0] * t * (1 + rough * wander)));
            if (band != null)
            {
                bandCut.Next(y);
                y = bandCut.Band;
            }
            if (low != null)
            {
                lowCut.Next(y);
                y = lowCut.Low;
            }
            if (high != null)
            {
                highCut.Next(y);
                y = highCut.High;
            }
            x[i] = (float)(even.Next(y) * shape[t]);
        }
        for (int i = 0; i < 240 && i < x.Length; i++)
            x[^(i + 1)] *= i / 240f;
        return x;
    }

    /// <summary>Rounds the jump of a saw or pulse, so that it does not fold back.</summary>
    static double Round(double phase, double step)
    {
        if (phase < step)
        {
            phase /= step;
            return phase + phase - phase * phase - 1;
        }
        if (phase <= 1 - step)
            return 0;
        phase = (phase - 1) / step;
        return phase * phase + phase + phase + 1;
    }

    /// <summary>Vocal cords and three hollows that move from vowel to vowel.</summary>
    sealed class Throat((double a, double b, double c)[] vowels, double size, double rough)
    {
        Sweep m_a,
            m_b,
            m_c;
        double m_open = 1,
            m_last;

        public void Shape(double u)
        {
            double at = u * (vowels.Length - 1);
            int k = Math.Min((int)at, vowels.Length - 1);
            var (from, to) = (vowels[k], vowels[Math.Min(k + 1, vowels.Length - 1)]);
            at -= k;
            m_a.Set(Dsp.Mix(from.a, to.a, at) / size, 5);
            m_b.Set(Dsp.Mix(from.b, to.b, at) / size, 7);
            m_c.Set(Dsp.Mix(from.c, to.c, at) / size, 7);
        }

        public void Begin(ref Noise r)
        {
            if (rough > 0)
                m_open = 1 + rough * 1.5 * r.Next();
        }

        public double Next(double phase, double step, ref Noise r)
        {
            double cords = phase switch
            {
                < .48 => Dsp.Smooth(phase / .48),
                < .62 => Dsp.Smooth((.62 - phase) / .14),
                _ => 0,
            };
            double s = (cords - m_last) / step * .12 * m_open + r.Next() * (.04 + rough * .16) * (.3 + cords);
            m_last = cords;
            m_a.Next(s);
            m_b.Next(s);
            m_c.Next(s);
            return m_a.Band + m_b.Band * .75 + m_c.Band * .5 + s * .08;
        }
    }
}
