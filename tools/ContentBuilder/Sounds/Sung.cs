using System.Runtime.Intrinsics;

namespace ContentBuilder.Sounds;

/// <summary>
/// An instrument that plays one line without a break in the tone. Partials fall
/// off with Slope, and faster above Dark + Open x force (Hz): louder is brighter.
/// </summary>
/// <param name="Glide">Seconds from note to note.</param>
/// <param name="Scoop">Semitones below the pitch at a fresh start.</param>
/// <param name="Colour">Hills and valleys of the body, as a factor at a frequency.</param>
/// <param name="Partials">A multiple of four.</param>
/// <param name="Even">Strength of the even partials: a closed pipe has few.</param>
record SungKind(
    double Glide,
    double Rise,
    double Fall,
    double Scoop,
    double Vibrato,
    double VibratoRate,
    double Tremor,
    double Breath,
    double Grace,
    Func<double, double> Colour,
    double Dark,
    double Open,
    double Slope,
    int Partials,
    double Even = .72
);

/// <summary>Flutes, reeds, voices and the bowed fiddle.</summary>
static class Sung
{
    const int Step = Dsp.Rate / 1000; // curves have one value a millisecond

    static readonly Dictionary<string, SungKind> s_kinds = new()
    {
        // long vertical flute: nearly pure, much breath
        ["xiao"] = new(.022, .045, .085, .45, .16, 4.7, .16, .20, .07, Body((600, 500, 3), (2600, 900, -4)), 900, 1500, .95, 8),
        // bright side-blown flute; the hill at 4 kHz is its paper membrane
        ["flute"] = new(
            .014,
            .022,
            .05,
            .35,
            .17,
            5.3,
            .14,
            .12,
            .052,
            Body((900, 500, 3), (2300, 500, -3), (4200, 1100, 7)),
            1500,
            3000,
            .55,
            12
        ),
        // two-string fiddle with a skin front: nasal hills, valley between them
        ["fiddle"] = new(
            .018,
            .045,
            .070,
            .6,
            .27,
            5.7,
            .10,
            .07,
            .07,
            Body((430, 150, 5), (720, 140, -4), (1120, 260, 6), (1800, 350, -6), (2750, 600, 6), (6500, 2500, -9)),
            1300,
            2300,
            1,
            36
        ),
        // a brass reed in a bamboo pipe: round, close to a voice
        ["reed"] = new(
            .020,
            .030,
            .060,
            .30,
            .14,
            5.0,
            .10,
            .06,
            .06,
            Body((520, 260, 4), (1250, 400, 4), (2600, 700, 2)),
            1500,
            2600,
            .6,
            20,
            .36
        ),
        // wedding oboe with a bell of brass: a street full of sound
        ["shawm"] = new(
            .012,
            .018,
            .040,
            .60,
            .22,
            5.9,
            .07,
            .03,
            .05,
            Body((500, 300, -3), (1350, 450, 6), (2900, 700, 5), (6500, 2000, -8)),
            2600,
            3600,
            .35,
            28,
            .95
        ),
        // globe of fired clay: hardly more than breath and one tone
        ["clay"] = new(.030, .055, .110, .55, .15, 4.4, .15, .13, .08, Body((420, 260, 3), (1900, 700, 3)), 900, 1300, 1.4, 8, .45),
        // the same people with open mouths
        ["chant"] = new(
            .040,
            .050,
            .120,
            .80,
            .20,
            5.2,
            .08,
            .05,
            .08,
            Body((720, 170, 6), (1150, 240, 6), (2750, 500, 4), (5500, 1500, -6)),
            1700,
            2400,
            .75,
            28,
            1
        ),
        // people who hum behind a wall
        ["hum"] = new(
            .055,
            .110,
            .220,
            .50,
            .17,
            4.8,
            .08,
            .05,
            .09,
            Body((330, 120, 5), (620, 200, 6), (1050, 300, -4), (2500, 500, 1)),
            800,
            1100,
            .9,
            20,
            1
        ),
    };

    static Func<double, double> Body(params (double Hz, double Width, double Db)[] hills)
    {
        double[] table =
        [
            .. Enumerable.Range(0, 1300).Select(i => Dsp.Amp(hills.Sum(h => h.Db * Math.Exp(-Math.Pow((i * 10 - h.Hz) / h.Width, 2))))),
        ];
        return hz => table[Math.Clamp((int)(hz / 10), 0, table.Length - 1)];
    }

    public static bool Knows(string kind) => s_kinds.ContainsKey(kind);

    public static void Play(Track track, Voice voice)
    {
        var (kind, notes) = (s_kinds[voice.Kind], OneLine(voice));
        bool bow = voice.Kind == "fiddle";
        for (int singer = 0; singer < voice.Get("people", 1); singer++)
        {
            var hand = new Hand(track.L.Length / Step + 1500);
            hand.Write(notes, kind, bow, singer);
            // the others stand to the left and right, come a little late and sing softer: equal voices would beat
            double side =
                singer == 0 ? 0
                : singer % 2 == 0 ? .5
                : -.5;
            track.AddAt(voice.Get("pan", 0) + side, Tone(hand, kind, bow, singer), singer * .013, singer == 0 ? 1 : .6);
        }
    }

    /// <summary>One note at a time; a run becomes notes of its own.</summary>
    static List<Note> OneLine(Voice voice)
    {
        var notes = new List<Note>();
        int run = (int)voice.Get("run", 3);
        foreach (var n in voice.Notes.OrderBy(n => n.Time))
        {
            if (notes.Count > 0 && Math.Abs(notes[^1].Time - n.Time) < .02)
                continue;
            if (n.Has('=') || n.Has('&'))
                for (int i = run; i > 0; i--)
                    notes.Add(n.With(n.Time - i * .058, .058, n.Near(n.Has('=') ? -i : i), n.Force * .8, ""));
            notes.Add(n);
        }
        for (int i = 0; i + 1 < notes.Count; i++)
            notes[i].Length = Math.Min(notes[i].Length, notes[i + 1].Time - notes[i].Time);
        return notes;
    }

    /// <summary>What the player does: pitch, force and fresh breath, a value each millisecond.</summary>
    sealed class Hand(int total)
    {
        public readonly double[] Pitch = new double[total],
            Force = new double[total],
            Puff = new double[total];
        readonly double[] m_vibrato = new double[total];
        readonly bool[] m_fresh = new bool[total];

        public int Total => total;

        public void Write(List<Note> notes, SungKind k, bool bow, int singer)
        {
            double end = -1;
            Note? last = null;
            foreach (var n in notes)
            {
                bool tied = n.Time - end < .03 && last != null && !last.Has('*');
                WriteNote(n, k, bow, tied, again: tied && last!.Pitch == n.Pitch);
                end = n.Time + n.Length;
                last = n;
            }
            Settle(k, notes.Count > 0 ? notes[0].Pitch : 60, singer);
        }

        void WriteNote(Note n, SungKind k, bool bow, bool tied, bool again)
        {
            int from = Math.Max(0, (int)(n.Time * 1000)),
                to = (int)((n.Time + n.Length * (n.Has('*') ? .5 : 1)) * 1000);
            double length = n.Length,
                grace = Math.Min(k.Grace, length * .3),
                slide = Math.Min(bow ? .17 : .12, length * .4);
            m_fresh[Math.Min(from, total - 1)] = !tied;
            for (int m = from; m < to && m < total; m++)
            {
                double t = (m - from) / 1000.0,
                    share = t / length,
                    pitch = n.Pitch;
                if (n.Has('/'))
                    pitch = Dsp.Mix(n.Near(-1), pitch, Dsp.Smooth((t - slide * .25) / slide));
                else if (n.Has('\\'))
                    pitch = Dsp.Mix(n.Near(1), pitch, Dsp.Smooth((t - slide * .25) / slide));
                if (n.Has('^') && t < grace)
                    pitch = n.Near(1);
                if (n.Has('v') && t < grace)
                    pitch = n.Near(-1);
                if (n.Has('%') && !bow && t > .1 && t < length - .08)
                    pitch = (int)(t * 16.5) % 2 == 0 ? n.Pitch : n.Near(1);
                if (!tied)
                    pitch -= k.Scoop * Math.Exp(-t / .028);

                double swell = length > .5 ? .80 + .24 * Math.Sin(Math.PI * Math.Pow(Math.Min(1, share), .75)) : 1 - .1 * share;
                if (n.Has('!'))
                    swell *= 1 + .25 * Math.Exp(-t / .09);
                if (n.Has('%') && bow)
                    swell *= .66 + .34 * Math.Cos(2 * Math.PI * 11.5 * t);
                double gap =
                    again ? .045
                    : tied ? .012
                    : 0;
                if (t < gap)
                    swell *= again ? .12 : .75;

                Pitch[m] = pitch;
                Force[m] = Math.Pow(n.Force, 1.25) * swell;
                Puff[m] = (tied && !again ? .25 : 1) * Math.Exp(-t / .045);
                m_vibrato[m] =
                    length < .32 ? 0 : Dsp.Smooth((t - (n.Has('~') ? .10 : .2)) / .35) * (n.Has('~') ? 1.4 : 1) * (.8 + .2 * share);
            }
        }

        /// <summary>Hands and breath have weight: smooths the curves and adds vibrato.</summary>
        void Settle(SungKind k, double first, int singer)
        {
            var r = new Noise(5 + (uint)singer);
            double hold = first,
                pitch = 0,
                force = 0,
                late = 0,
                phase = singer * .37,
                wander = 0,
                vibrato = 0,
                rate = k.VibratoRate * (1 + .07 * singer);
            double up = 1 - Math.Exp(-1 / (k.Rise * 500)),
                down = 1 - Math.Exp(-1 / (k.Fall * 500)),
                glide = 1 - Math.Exp(-1 / (k.Glide * 1000));
            for (int m = 0; m < total; m++)
            {
                if (Pitch[m] == 0)
                    Pitch[m] = hold;
                hold = Pitch[m];
                if (m_fresh[m] || m == 0)
                    pitch = Pitch[m];
                pitch += (Pitch[m] - pitch) * glide;
                double speed = Force[m] > force ? up : down;
                force += (Force[m] - force) * speed;
                late += (force - late) * Math.Min(1, speed * 1.6);
                wander += (r.Next() - wander) * .02;
                vibrato += (m_vibrato[m] - vibrato) * .03;
                phase += rate * (1 + wander * .9) / 1000;
                double wave = Math.Sin(2 * Math.PI * phase);
                Pitch[m] = pitch + k.Vibrato * vibrato * wave + wander * .12;
                Force[m] = late * (1 + k.Tremor * vibrato * wave + wander * .35);
            }
        }
    }

    static float[] Tone(Hand hand, SungKind k, bool bow, int singer)
    {
        var x = new float[(hand.Total - 1) * Step];
        var partials = new double[k.Partials];
        var next = new double[k.Partials];
        var r = new Noise(5 + (uint)singer);
        for (int i = 0; i < hand.Total; i++)
            r.Next();
        var (band, overtone) = (new Sweep(), new Sweep());
        var air = Biquad.High(bow ? 1800 : 2500, .6);
        var airLow = Biquad.Low(bow ? 5200 : 7500, .6);
        double phase = 0;
        for (int m = 0; m + 1 < hand.Total; m++)
        {
            double force = hand.Force[m + 1];
            if (hand.Force[m] < 1e-5 && force < 1e-5)
            {
                Array.Clear(partials);
                continue;
            }
            double hz = Dsp.Hz(hand.Pitch[m]),
                hz2 = Dsp.Hz(hand.Pitch[m + 1]);
            Mix(next, k, bow, hz2, force);
            band.Set(hz2, 3.5);
            overtone.Set(Math.Min(9000, hz2 * (bow ? 3.1 : 2.02)), 2.5);
            double breath = k.Breath * Math.Pow(force, .7) * (.55 + 1.9 * hand.Puff[m]);
            for (int s = 0; s < Step; s++)
            {
                double u = s / (double)Step;
                phase += (hz + (hz2 - hz) * u) / Dsp.Rate;
                if (phase >= 1)
                    phase -= 1;
                double n = r.Next();
                if (bow)
                    n *= .4 + 1.2 * phase;
                band.Next(n);
                overtone.Next(n);
                x[m * Step + s] = (float)(
                    Sum(partials, next, phase, u)
                    + breath * (band.Band * (bow ? .1 : .55) + overtone.Band * .3 + airLow.Next(air.Next(n)) * .16)
                );
            }
            (partials, next) = (next, partials);
        }
        return x;
    }

    /// <summary>The strength of each partial: it follows the body's hills as the pitch moves.</summary>
    static void Mix(double[] partials, SungKind k, bool bow, double hz, double force)
    {
        double corner = k.Dark + k.Open * force,
            sum = 0;
        for (int i = 1; i <= partials.Length; i++)
        {
            double h = i * hz,
                dull = Math.Pow(h / corner, 2),
                c = 0;
            if (h <= 11500)
                c = bow ? 1.0 / i / (1 + dull * .35) : Math.Pow(i, -k.Slope) / (1 + dull * (i == 1 ? .05 : 1));
            c *= k.Colour(h) * (!bow && i % 2 == 0 ? k.Even : 1);
            partials[i - 1] = c;
            sum += c * c;
        }
        double norm = .21 * force / Math.Sqrt(sum + 1e-9);
        for (int i = 0; i < partials.Length; i++)
            partials[i] *= norm;
    }

    /// <summary>Four partials at a time: sin((i + 4) w) = 2 cos(4 w) sin(i w) - sin((i - 4) w).</summary>
    static double Sum(double[] from, double[] to, double phase, double u)
    {
        var (s1, cos) = Math.SinCos(2 * Math.PI * phase);
        double c = 2 * cos,
            s2 = c * s1,
            s3 = c * s2 - s1,
            s4 = c * s3 - s2,
            c2 = c * c - 2;
        var now = Vector256.Create(s1, s2, s3, s4);
        var was = Vector256.Create(-s3, -s2, -s1, 0);
        var turn = Vector256.Create(c2 * c2 - 2);
        var share = Vector256.Create(u);
        var sum = Vector256<double>.Zero;
        for (int i = 0; i < from.Length; i += 4)
        {
            var a = Vector256.LoadUnsafe(ref from[0], (nuint)i);
            var b = Vector256.LoadUnsafe(ref to[0], (nuint)i);
            sum += (a + (b - a) * share) * now;
            (was, now) = (now, turn * now - was);
        }
        return Vector256.Sum(sum);
    }
}
