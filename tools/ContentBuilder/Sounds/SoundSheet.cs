using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Sounds;

/// <summary>Sounds for the eye: piano rolls and spectra as pictures, loudness and faults as text.</summary>
static class SoundSheet
{
    const int Width = 1600;
    static readonly SKColor s_ground = new(0xff14181f),
        s_line = new(0xff262e3a),
        s_wave = new(0xff6fd3c0);
    static readonly SKColor[] s_voices =
    [
        new(0xff6fd3c0),
        new(0xffff9f5a),
        new(0xfff4d35e),
        new(0xff7aa2ff),
        new(0xffe86a92),
        new(0xffb48bff),
        new(0xff9ad36f),
        new(0xffd0d0d0),
        new(0xffc98b5a),
        new(0xff5ac8e8),
    ];

    /// <summary>Everything whose name begins with one of the words: a picture for each piece of music, one for all effects.</summary>
    public static void Write(Sources sources, string folder, string[] names, TextWriter log)
    {
        bool Wanted(string name) => names.Length == 0 || names.Any(name.StartsWith);
        Directory.CreateDirectory(folder);
        foreach (var piece in SoundRoom.Pieces(sources).Where(p => Wanted(p.Name)))
        {
            float[][] x = Music.Render(piece);
            log.WriteLine($"== {Measure(piece.Name, x, piece.Loop, Loudness.OfMusic(x, piece.Loop), piece.Lufs)}");
            foreach (string line in ScoreCheck.Report(piece).Concat(Balance(piece, x[0].Length)))
                log.WriteLine("   " + line);
            using var sheet = Draw(piece, x);
            File.WriteAllBytes(Path.Combine(folder, piece.Name + ".png"), Encode.Png(sheet));
            Buffers.Give(x);
        }
        var effects = SoundRoom
            .Effects(sources)
            .Where(e => Wanted(e.Name))
            .AsParallel()
            .AsOrdered()
            .Select(e => (Effect: e, Sound: e.Render()))
            .ToList();
        if (effects.Count == 0)
            return;
        foreach (var (e, x) in effects)
            log.WriteLine(Measure(e.Name, x, e.Loop, Loudness.OfEffect(x), e.Loudness));
        using var all = Draw(effects);
        File.WriteAllBytes(Path.Combine(folder, "effects.png"), Encode.Png(all));
    }

    static string Measure(string name, float[][] x, bool loop, double loudness, double target)
    {
        double peak = 20 * Math.Log10(x.Max(side => side.Max(Math.Abs)) + 1e-9),
            seam = loop ? x.Max(Seam) : 0;
        string faults = (Math.Abs(loudness - target) > 1 ? " LOUDNESS" : "") + (peak > -1.5 ? " PEAK" : "") + (seam > 1.5 ? " SEAM" : "");
        string octaves = string.Join(' ', Spectrum.Octaves(x).Select(v => $"{v, 3:0}")),
            end = loop ? $"seam {seam:0.0}  " : "";
        return $"{name, -12} {x[0].Length / (double)Dsp.Rate, 6:0.00} s  "
            + $"{loudness, 5:0.0} LUFS  peak {peak, 5:0.0}  {end}octaves {octaves}{faults}";
    }

    /// <summary>The step from the last sample to the first, against the largest step near it.</summary>
    static double Seam(float[] side)
    {
        int n = side.Length,
            near = Math.Min(2000, n / 2);
        double largest = 1e-6;
        for (int i = 1 - near; i < near; i++)
            if (i != 0)
                largest = Math.Max(largest, Math.Abs(side[(i + n) % n] - side[(i - 1 + n) % n]));
        return Math.Abs(side[0] - side[^1]) / largest;
    }

    /// <summary>
    /// The loudest voices of each section between 400 Hz and 5 kHz, where
    /// a tune is heard: it should stand some 3 dB above all others.
    /// </summary>
    static IEnumerable<string> Balance(Piece piece, int length)
    {
        int[] from =
        [
            .. piece.Sections.Select(s => (int)(s.Beat / piece.Beats * piece.Seconds * Dsp.Rate)),
            (int)(piece.Seconds * Dsp.Rate),
        ];
        var voices = piece
            .Voices.AsParallel()
            .AsOrdered()
            .Select(voice =>
            {
                var track = Music.Play(voice, length, piece.Loop);
                Dsp.Filter(track.Both, piece.Loop, Biquad.High(400), Biquad.Low(5000));
                double Power(int section) => track.Both.Average(side => side[from[section]..from[section + 1]].Average(v => (double)v * v));
                var levels = piece.Sections.Select((_, i) => 10 * Math.Log10(Power(i) + 1e-9)).ToArray();
                Buffers.Give(track.Both);
                return (voice.Name, levels);
            })
            .ToList();
        return piece.Sections.Select(
            (section, i) =>
            {
                var heard = voices.Where(v => v.levels[i] > -60).OrderByDescending(v => v.levels[i]).Take(6);
                return $"{section.Name, -9} {string.Join("  ", heard.Select(v => $"{v.Name} {v.levels[i]:0}"))}";
            }
        );
    }

    static SKBitmap Draw(Piece piece, float[][] x)
    {
        const int roll = 470,
            spectrum = 270,
            wave = 80,
            top = 24;
        var sheet = new SKBitmap(Width, roll + spectrum + wave);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(s_ground);
        float X(double seconds) => (float)(seconds * Dsp.Rate / x[0].Length * Width);
        float Beat(double beat) => X(beat * 60 / piece.Tempo);
        var drums = piece.Voices.Where(ScoreCheck.IsDrum).ToList();
        var pitches = piece.Voices.Except(drums).SelectMany(v => v.Notes).Select(n => n.Pitch).DefaultIfEmpty(60).ToList();
        double low = pitches.Min() - 2,
            high = pitches.Max() + 2;
        int body = roll - 26 - 13 * drums.Count;
        float Y(double pitch) => (float)(top + (high - pitch) / (high - low) * (body - top));

        for (double bar = 0; bar < piece.Beats; bar += piece.Meter)
            Fill(canvas, Beat(bar), top, 1, roll - top, s_line);
        for (int d = (int)low; d < high; d++)
            if (d % 12 == 2)
                Fill(canvas, 0, Y(d), Width, 1, new(0xff3a4658));
        foreach (var (name, beat) in piece.Sections)
        {
            Fill(canvas, Beat(beat), 0, 2, roll, new(0xff8896a8));
            Text(canvas, name, Beat(beat) + 5, 14, SKColors.White);
        }
        for (int i = 0; i < piece.Voices.Count; i++)
        {
            var voice = piece.Voices[i];
            var colour = s_voices[i % s_voices.Length];
            Text(canvas, voice.Name, 8 + i * 98, roll - 6, colour);
            int row = drums.IndexOf(voice);
            foreach (var n in voice.Notes)
            {
                var shade = colour.WithAlpha((byte)Math.Clamp((voice.Kind == "pad" ? 20 : 60) + n.Force * 190, 0, 255));
                if (row >= 0)
                    Fill(
                        canvas,
                        X(n.Time),
                        body + 4 + row * 13,
                        Math.Max(2, X(n.Has('%') ? n.Length : .04)),
                        (float)(11 * Math.Min(1, n.Force)),
                        shade
                    );
                else
                    Fill(canvas, X(n.Time), Y(n.Pitch) - 3, Math.Max(2, X(n.Length) - 1), 6, shade);
            }
        }
        Spectrogram(sheet, x, SKRectI.Create(0, roll, Width, spectrum), 4096);
        Wave(canvas, x, SKRectI.Create(0, roll + spectrum, Width, wave));
        return sheet;
    }

    static SKBitmap Draw(List<(Effect Effect, float[][] Sound)> effects)
    {
        const int columns = 8,
            width = Width / columns,
            height = 160;
        var sheet = new SKBitmap(Width, (effects.Count + columns - 1) / columns * height);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(s_ground);
        for (int i = 0; i < effects.Count; i++)
        {
            var (effect, x) = effects[i];
            int left = i % columns * width,
                y = i / columns * height;
            double seconds = x[0].Length / (double)Dsp.Rate;
            Text(canvas, $"{effect.Name} {seconds:0.0} s", left + 3, y + 13, SKColors.White);
            Spectrogram(sheet, x, SKRectI.Create(left + 2, y + 18, width - 6, 100), seconds < .6 ? 1024 : 2048);
            Wave(canvas, x, SKRectI.Create(left + 2, y + 120, width - 6, 36));
        }
        return sheet;
    }

    /// <summary>Time to the right, 40 Hz to 16 kHz upwards, brighter is louder.</summary>
    static void Spectrogram(SKBitmap sheet, float[][] x, SKRectI place, int size)
    {
        var columns = new double[place.Width][];
        Parallel.For(0, place.Width, i => columns[i] = Spectrum.At(x, (int)((i + .5) * x[0].Length / place.Width), size));
        double loudest = columns.Max(c => c.Max()) + 1e-12;
        int Bin(double y) => (int)(40 * Math.Pow(400, 1 - y / place.Height) * size / Dsp.Rate);
        for (int i = 0; i < place.Width; i++)
        for (int j = 0; j < place.Height; j++)
        {
            double power = 0;
            for (int k = Bin(j + 1); k <= Bin(j) && k < size / 2; k++)
                power = Math.Max(power, columns[i][k]);
            double u = Math.Clamp(1 + 10 * Math.Log10(power / loudest + 1e-12) / 72, 0, 1);
            sheet.SetPixel(
                place.Left + i,
                place.Top + j,
                SKColor.FromHsv((float)(265 - 220 * u), (float)(85 - 45 * u * u), (float)(100 * u))
            );
        }
    }

    static void Wave(SKCanvas canvas, float[][] x, SKRectI place)
    {
        float loudest = x[0].Max(Math.Abs) + 1e-9f;
        for (int i = 0; i < place.Width; i++)
        {
            int from = (int)(i * (long)x[0].Length / place.Width),
                to = (int)((i + 1) * (long)x[0].Length / place.Width);
            float peak = 0;
            for (int k = from; k < to; k++)
                peak = Math.Max(peak, Math.Abs(x[0][k]));
            Fill(canvas, place.Left + i, place.MidY - peak / loudest * place.Height / 2, 1, peak / loudest * place.Height + 1, s_wave);
        }
    }

    static void Fill(SKCanvas canvas, float x, float y, float width, float height, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour };
        canvas.DrawRect(x, y, width, height, paint);
    }

    static void Text(SKCanvas canvas, string text, float x, float y, SKColor colour)
    {
        using var font = new SKFont(SKTypeface.Default, 13);
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);
    }
}
