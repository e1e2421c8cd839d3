using System.Globalization;
using ContentBuilder.Core;

namespace ContentBuilder.Sounds;

/// <summary>A piece of music as text: header, voices, phrases, sections, order of play.</summary>
sealed class Piece
{
    public string File = "",
        Name = "";
    public bool Loop;
    public double Key = 62,
        Tempo = 100,
        RoomSeconds = 2,
        Wet = .25,
        Lufs = -18,
        Swing,
        Breath,
        Beats;
    public int Meter = 4;
    public readonly List<Voice> Voices = [];
    public readonly Dictionary<string, (double per, string text)> Phrases = [];

    /// <summary>In the order of play: where each begins.</summary>
    public readonly List<(string Name, double Beat)> Sections = [];
    readonly Dictionary<string, List<(string voice, double per, string text)>> m_sections = [];

    public double Seconds => Beats * 60 / Tempo;

    public static List<Piece> Read(string file, string text)
    {
        var all = new List<Piece>();
        Action<string>? more = null; // takes the lines that go on with "|"
        string section = "";
        foreach (var (line, row) in TextLines.Read(text.Split('\n')))
        {
            try
            {
                if (line[0] == '|')
                    more!(" " + line);
                else if (line.StartsWith("piece "))
                    all.Add(
                        new Piece
                        {
                            File = file,
                            Name = line.Split(' ')[1],
                            Loop = line.EndsWith(" loop"),
                        }
                    );
                else
                    all[^1].Read(line, ref section, ref more);
            }
            catch (Exception e)
                when (e
                        is FormatException
                            or KeyNotFoundException
                            or ArgumentException
                            or IndexOutOfRangeException
                            or NullReferenceException
                )
            {
                throw new ContentException(file, row, e.Message);
            }
        }
        all.ForEach(p => p.SetTimes());
        return all;
    }

    static double Number(string s) => double.Parse(s, CultureInfo.InvariantCulture);

    static (string name, double per) Per(string s)
    {
        string[] parts = s.Trim().Split('/');
        return (parts[0], parts.Length > 1 ? Number(parts[1]) : 1);
    }

    void Read(string line, ref string section, ref Action<string>? more)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (words[0])
        {
            case "key":
                Key =
                    "C.D.EF.G.A.B".IndexOf(words[1][0])
                    + (
                        words[1][1] == '#' ? 1
                        : words[1][1] == 'b' ? -1
                        : 0
                    )
                    + 12 * (words[1][^1] - '0' + 1);
                break;
            case "tempo":
                Tempo = Number(words[1]);
                break;
            case "meter":
                Meter = (int)Number(words[1]);
                break;
            case "swing":
                Swing = Number(words[1]);
                break;
            case "breath":
                Breath = Number(words[1]);
                break;
            case "lufs":
                Lufs = Number(words[1]);
                break;
            case "room":
                (RoomSeconds, Wet) = (Number(words[1]), Number(words[2]));
                break;
            case "voice":
                Voices.Add(
                    new Voice(words[1], words[2], words.Skip(3).Select(o => o.Split('=')).ToDictionary(o => o[0], o => Number(o[1])))
                );
                break;
            case "phrase":
                var (name, per) = Per(words[1]);
                Phrases[name] = (per, line[(line.IndexOf('=') + 1)..]);
                more = t => Phrases[name] = (per, Phrases[name].text + t);
                break;
            case "section":
                section = words[1];
                m_sections[section] = [];
                break;
            case "play":
                foreach (string s in words.Skip(1))
                    Play(s);
                break;
            default:
                int colon = line.IndexOf(':');
                if (colon < 0)
                    throw new FormatException($"unknown word '{words[0]}'");
                var (voice, steps) = Per(line[..colon]);
                var lines = m_sections[section];
                int at = lines.Count;
                lines.Add((voice, steps, line[(colon + 1)..]));
                more = t => lines[at] = (voice, steps, lines[at].text + t);
                break;
        }
    }

    void Play(string section)
    {
        if (!m_sections.TryGetValue(section, out var lines))
            throw new FormatException($"no section {section}");
        var read = lines.Select(l => (l.voice, score: new ScoreLine(this, l.text, l.per, $"section {section}, {l.voice}: "))).ToList();
        double length = Math.Max(read.Max(l => l.score.Length), Meter);
        foreach (var (name, score) in read)
        {
            var voice = Voices.Find(v => v.Name == name) ?? throw new FormatException($"no voice {name}");
            double times = length / score.Length; // a short line repeats until the section is full
            if (Math.Abs(times - Math.Round(times)) > 1e-6)
                throw new FormatException($"section {section}: {name} has {score.Length} beats, the section {length}");
            for (int k = 0; k < (int)Math.Round(times); k++)
                foreach (var n in score.Notes)
                {
                    var copy = n.With(0, 0, n.Degree + Key + 12 * voice.Get("oct", 0), n.Force, n.Marks);
                    copy.Beat += Beats + k * score.Length;
                    voice.Notes.Add(copy);
                }
        }
        Sections.Add((section, Beats));
        Beats += length;
    }

    /// <summary>Beats to seconds, accents of the bar, and small human differences that are the same in every build.</summary>
    void SetTimes()
    {
        const double start = .012; // a loop must not begin in the middle of a stroke
        // breath: the beat leans back at the ends of two-bar phrases and catches up in between
        double beat = 60 / Tempo,
            wave = Meter * 2;
        double At(double b) => beat * (b + Breath * wave / (2 * Math.PI) * Math.Sin(2 * Math.PI * b / wave));
        int id = 0;
        foreach (var v in Voices)
        {
            v.Notes.Sort((a, b) => a.Beat != b.Beat ? a.Beat.CompareTo(b.Beat) : a.Pitch.CompareTo(b.Pitch));
            var r = new Noise((uint)(v.Name[0] * 77 + v.Notes.Count));
            double loose = v.Get("loose", .005),
                strum = v.Get("strum", .014),
                last = -1,
                shift = 0;
            int chord = 0;
            foreach (var n in v.Notes)
            {
                n.Id = id++;
                if (n.Beat != last)
                {
                    shift = r.Next() * loose;
                    chord = 0;
                }
                else
                    chord++;
                last = n.Beat;
                bool second = Math.Abs(n.Beat % 1 - .5) < 1e-6; // swing delays the second half of a beat
                n.Time = At(n.Beat + (second ? Swing : 0)) + start + shift + chord * strum;
                n.Length = Math.Max(.02, At(n.Beat + n.Beats) - At(n.Beat));
                n.Force = Math.Clamp(
                    n.Force
                        * (1 + .05 * r.Next())
                        * (
                            n.Beat % Meter < .01 ? 1.07
                            : n.Beat % 1 < .01 ? 1
                            : .93
                        ),
                    .05,
                    1.1
                );
            }
        }
    }
}
