using System.Globalization;
using System.Text.RegularExpressions;
using ContentBuilder.Core;

namespace ContentBuilder.Sounds;

/// <summary>One layer of an effect: what makes the sound, its words, its settings.</summary>
sealed record Layer(int Row, string Kind, string[] Words, IReadOnlyDictionary<string, string> Settings)
{
    public double Number(string key, double or) =>
        Settings.TryGetValue(key, out string? s) ? double.Parse(s, CultureInfo.InvariantCulture) : or;

    public double[] Numbers(string key, string or) =>
        [.. Settings.GetValueOrDefault(key, or).Split('/').Select(v => double.Parse(v, CultureInfo.InvariantCulture))];

    public Curve? Curve(string key, bool byRatio = true) => Settings.TryGetValue(key, out string? s) ? new Curve(s, byRatio) : null;
}

/// <summary>A sound effect as text: one line for the name and its role, one line for each layer.</summary>
sealed record Effect(string File, string Name, bool Loop, double Loudness, Layer Head, List<Layer> Layers)
{
    /// <summary>Loudness of the loudest 100 ms by role. Music at -18 has its own loudest moments near -13.</summary>
    static readonly Dictionary<string, double> s_roles = new()
    {
        ["ui"] = -20,
        ["soft"] = -25,
        ["reward"] = -16,
        ["swing"] = -20,
        ["hit"] = -17,
        ["shot"] = -25,
        ["step"] = -27,
        ["creature"] = -18,
        ["big"] = -12,
        ["alert"] = -15,
    };

    public static List<Effect> Read(string file, string text)
    {
        var all = new List<Effect>();
        foreach (var (line, row) in TextLines.Read(text.Split('\n')))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var settings = words
                .Skip(1)
                .Where(w => w.Contains('=') && !char.IsDigit(w[0]))
                .ToDictionary(w => w[..w.IndexOf('=')], w => w[(w.IndexOf('=') + 1)..]);
            var layer = new Layer(row, words[0], [.. words.Skip(1).Where(w => !w.Contains('=') || char.IsDigit(w[0]))], settings);
            if (words[0] != "effect")
            {
                if (all.Count == 0)
                    throw new ContentException(file, row, "a layer before the first effect");
                all[^1].Layers.Add(layer);
                continue;
            }
            if (layer.Words.Length < 2 || !s_roles.TryGetValue(layer.Words[1], out double loudness))
                throw new ContentException(file, row, $"an effect needs a name and one of the roles {string.Join(' ', s_roles.Keys)}");
            all.Add(new Effect(file, layer.Words[0], layer.Words.Contains("loop"), loudness + layer.Number("vol", 0), layer, []));
        }
        return all;
    }

    public float[][] Render()
    {
        double seconds = Loop ? Head.Number("length", 1000) / 1000 : 7;
        var track = new Track((int)(seconds * Dsp.Rate), Loop);
        uint seed = (uint)Name.Sum(c => c * 7) + 1;
        foreach (var layer in Layers)
        {
            try
            {
                seed = Add(track, layer, seed);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or KeyNotFoundException)
            {
                throw new ContentException(File, layer.Row, e.Message);
            }
        }
        if (Head.Settings.ContainsKey("room"))
        {
            double[] room = Head.Numbers("room", "");
            float[][] send = [(float[])track.L.Clone(), (float[])track.R.Clone()];
            Room.Add(track.Both, send, room.Length > 1 ? room[1] : .7, room[0], Loop);
        }
        float[][] x = track.Both;
        if (!Loop)
        {
            x = Ends.Trim(x);
            Buffers.Give(track.Both);
        }
        int cut = (int)(Head.Number("cut", 1e6) / 1000 * Dsp.Rate);
        if (cut < x[0].Length) // long ringing ends softly
        {
            x = [.. x.Select(side => side[..cut])];
            Ends.Fade(x, cut / (double)Dsp.Rate * .6);
        }
        Master.Finish(x, Loop, Loudness, music: false);
        if (!Loop)
            Ends.Fade(x);
        return x;
    }

    /// <summary>Adds a layer with its repeats (rep=count/gap in ms/dB each time/looseness) and answers the seed of the next one.</summary>
    static uint Add(Track track, Layer layer, uint seed)
    {
        double[] rep = layer.Numbers("rep", "1/0/0/0");
        double Rep(int i) => i < rep.Length ? rep[i] : 0;
        var loose = new Noise(seed);
        for (int k = 0; k < rep[0]; k++)
        {
            seed = seed * 31 + 11;
            double time = layer.Number("at", 0) / 1000 + k * Rep(1) / 1000 * (1 + Rep(3) * loose.Next());
            double gain = Dsp.Amp(layer.Number("vol", 0) + k * Rep(2));
            if (layer.Kind == "play")
            {
                Play(track, layer, time, gain);
                continue;
            }
            float[] x = Source.Make(layer, seed, k);
            Dsp.Gain([x], -20 - Sounds.Loudness.OfEffect([x])); // so that vol= means what one hears
            Pan(track, x, time, gain, layer.Curve("pan", false));
        }
        return seed;
    }

    static void Pan(Track track, float[] x, double time, double gain, Curve? pan)
    {
        if (pan == null)
        {
            track.Add(x, time, gain, gain);
            return;
        }
        var (l, r) = (new float[x.Length], new float[x.Length]);
        for (int i = 0; i < x.Length; i++)
        {
            double a = (pan[i / (double)x.Length] + 1) * Math.PI / 4;
            l[i] = (float)(x[i] * Math.Cos(a) * 1.414);
            r[i] = (float)(x[i] * Math.Sin(a) * 1.414);
        }
        track.Add(l, time, gain, 0);
        track.Add(r, time, 0, gain);
    }

    /// <summary>"play INSTRUMENT NOTES": the instruments of the music; degree 1 is D4.</summary>
    static void Play(Track track, Layer layer, double time, double gain)
    {
        var settings = layer
            .Settings.Where(o => o.Key is "pan" or "run" or "ring" or "spread" or "rise" or "fall" or "people")
            .ToDictionary(o => o.Key, o => double.Parse(o.Value, CultureInfo.InvariantCulture));
        var voice = new Voice("fx", layer.Words[0], settings);
        double step = layer.Number("step", 80) / 1000,
            force = layer.Number("vel", .8),
            vary = layer.Number("vary", 0),
            length = layer.Number("len", 0) / 1000;
        foreach (string s in layer.Words.Skip(1))
        {
            foreach (string part in s == "." ? [] : s.Split('+'))
            {
                var m = Regex.Match(part, @"^([b#]?[1-7x][',]*)(.*)$");
                int degree = part[0] == 'x' ? 0 : Scale.Pitch(m.Groups[1].Value),
                    id = voice.Notes.Count;
                voice.Notes.Add(
                    new Note
                    {
                        Time = time,
                        Length = length > 0 ? length : step,
                        Pitch = 62 + degree,
                        Degree = degree,
                        Force = force + vary * (id % 2 == 0 ? 1 : -1),
                        Marks = m.Groups[2].Value,
                        Id = id,
                    }
                );
            }
            time += step;
        }
        var own = new Track(track.L.Length, track.Loop);
        Instruments.Play(own, voice);
        Dsp.Gain(own.Both, -17 - Sounds.Loudness.OfEffect(own.Both));
        track.Add(own.L, 0, gain, 0);
        track.Add(own.R, 0, 0, gain);
        Buffers.Give(own.Both);
    }
}
