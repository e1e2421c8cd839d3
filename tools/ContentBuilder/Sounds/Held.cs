namespace ContentBuilder.Sounds;

/// <summary>Held chords: a soft pad of detuned voices, and the mouth organ with its reeds.</summary>
static class Held
{
    const int Size = 2048;
    static readonly float[] s_soft = Wave(1, .42, .2, .1, .05, .025),
        s_reed = Wave(.8, 1, .75, .62, .34, .30, .2, .15, .1, .07);
    static readonly (double cents, double part)[] s_padVoices = [(0, .9), (-7, .4), (6, .45)],
        s_reeds = [(0, 1), (4.5, .3)];

    public static bool Knows(string kind) => kind is "pad" or "organ";

    static float[] Wave(params double[] partials)
    {
        double norm = 1 / Math.Sqrt(partials.Sum(p => p * p));
        return
        [
            .. Enumerable
                .Range(0, Size + 1)
                .Select(i => (float)(norm * partials.Select((p, k) => p * Math.Sin(2 * Math.PI * (k + 1) * i / Size)).Sum())),
        ];
    }

    public static void Play(Track track, Voice voice)
    {
        bool reed = voice.Kind == "organ";
        double rise = voice.Get("rise", reed ? .06 : .9),
            fall = voice.Get("fall", reed ? .14 : 1.9);
        (Note note, int side)[] sides = [.. voice.Notes.SelectMany(n => new[] { (n, 0), (n, 1) })];
        Track.Each(
            sides,
            (s, _) => One(s.note, s.side, reed, rise, fall),
            (s, x) => track.Add(x, s.note.Time, s.side == 0 ? 1.2 : .35, s.side == 0 ? .35 : 1.2)
        );
    }

    static ArraySegment<float> One(Note n, int side, bool reed, double rise, double fall)
    {
        var r = new Noise((uint)(n.Id * 2 + side));
        float[] wave = reed ? s_reed : s_soft;
        double hz = Dsp.Hz(n.Pitch),
            level = .10 * Math.Pow(n.Force, 1.2) * Math.Pow(220 / hz, .25);
        var result = Track.Borrow((int)((n.Length + fall) * Dsp.Rate));
        foreach (var (cents, part) in reed ? s_reeds : s_padVoices)
        {
            double step = Size * hz * Math.Pow(2, (cents + r.Next() * 1.5 + (side == 0 ? -1 : 1)) / 1200) / Dsp.Rate;
            double phase = r.Unit() * Size,
                swell = r.Unit() * 6,
                from = 0,
                to = 0;
            float[] x = result.Array!;
            for (int i = 0; i < result.Count; i++)
            {
                if (i % 64 == 0)
                {
                    double t = (i + 64) / (double)Dsp.Rate,
                        on = Math.Min(1, t / rise),
                        off = t < n.Length ? 1 : Math.Max(0, 1 - (t - n.Length) / fall);
                    from = to;
                    to =
                        level
                        * Dsp.Smooth(on)
                        * (reed ? Dsp.Smooth(off) : off * off * off)
                        * (1 + .12 * Math.Sin(t * (reed ? 9 : 1.3) + swell));
                }
                int p = (int)phase;
                float u = (float)(phase - p);
                x[i] += (float)((wave[p] + (wave[p + 1] - wave[p]) * u) * (from + (to - from) * (i & 63) / 64) * part);
                phase += step;
                if (phase >= Size)
                    phase -= Size;
            }
        }
        return result;
    }
}
