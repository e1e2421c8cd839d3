using System.Text.RegularExpressions;

namespace ContentBuilder.Sounds;

/// <summary>Reads one line of notes: steps, chords, marks of force, repeats and phrases that may be shifted.</summary>
sealed partial class ScoreLine
{
    static readonly Dictionary<string, double> s_forces = new()
    {
        ["pp"] = .34,
        ["p"] = .45,
        ["mp"] = .57,
        ["mf"] = .69,
        ["f"] = .83,
        ["ff"] = .97,
    };

    public readonly List<Note> Notes = [];
    public readonly double Length;
    readonly Piece m_piece;
    readonly string m_where;
    readonly List<(double at, double force, bool moves)> m_marks = [(0, .69, false)];
    double m_bar;

    public ScoreLine(Piece piece, string text, double per, string where)
    {
        m_piece = piece;
        m_where = where;
        Length = Read(Cut(text), 0, 1 / per, 0, "");
        foreach (var n in Notes)
            n.Force *= ForceAt(n.Beat);
    }

    [GeneratedRegex(@"\[|\]|\(|\)(\*\d+)?|\||[^\s\[\]\(\)\|]+")]
    private static partial Regex Token();

    [GeneratedRegex(@"\*(\d+)$")]
    private static partial Regex Repeat();

    [GeneratedRegex(@"^([A-Za-z0-9]+)([',]*)([+-]\d+)?$")]
    private static partial Regex PhraseName();

    [GeneratedRegex(@"^([b#]?[1-7][',]*)([oO]?)([~/\\^%=&!*hv]*)$")]
    private static partial Regex Step();

    static List<string> Cut(string s) => [.. Token().Matches(s).Select(m => m.Value)];

    static int Times(string s) => Repeat().Match(s) is { Success: true } m ? int.Parse(m.Groups[1].Value) : 1;

    FormatException Fault(string text) => new(m_where + text);

    double ForceAt(double beat)
    {
        int i = m_marks.FindLastIndex(m => m.at <= beat + 1e-9);
        var (at, force, moves) = m_marks[i];
        return moves && i + 1 < m_marks.Count ? Dsp.Mix(force, m_marks[i + 1].force, (beat - at) / (m_marks[i + 1].at - at)) : force;
    }

    /// <summary>Reads tokens from a beat on and answers the beat behind them.</summary>
    double Read(List<string> tokens, double at, double unit, int shift, string phrase)
    {
        m_bar = at;
        for (int i = 0; i < tokens.Count; i++)
        {
            string s = tokens[i];
            if (s == "|")
            {
                CheckBar(at, unit, phrase, tokens.Skip(i + 1).Take(6));
                m_bar = at;
            }
            else if (s is "(" or "[")
            {
                int close = Close(tokens, i);
                at = Group(tokens.GetRange(i + 1, close - i - 1), s == "[", Times(tokens[close]), at, unit, shift, phrase);
                i = close;
            }
            else if (s_forces.TryGetValue(s, out double force))
                m_marks.Add((at, force, false));
            else if (s is "<" or ">")
                m_marks.Add((at, m_marks[^1].force, true));
            else
            {
                int times = Times(s);
                string one = Repeat().Replace(s, "");
                for (int k = 0; k < times; k++)
                    at = One(one, at, unit, shift);
            }
        }
        return at;
    }

    void CheckBar(double at, double unit, string phrase, IEnumerable<string> next)
    {
        double bars = (at - m_bar) / m_piece.Meter;
        if (Math.Abs(bars - Math.Round(bars)) > 1e-6)
            throw Fault(
                $"{phrase}a bar has {(at - m_bar) / unit:0.##} steps instead of {m_piece.Meter / unit:0.##}, "
                    + $"before '{string.Join(' ', next)}'"
            );
    }

    double Group(List<string> inner, bool oneStep, int times, double at, double unit, int shift, string phrase)
    {
        double bar = m_bar;
        if (oneStep)
        {
            Read(inner, at, unit / Steps(inner), shift, phrase);
            m_bar = bar;
            return at + unit;
        }
        for (int k = 0; k < times; k++)
            at = Read(inner, at, unit, shift, phrase);
        m_bar = inner.Contains("|") ? at : bar;
        return at;
    }

    double One(string s, double at, double unit, int shift)
    {
        if (char.IsUpper(s[0]) && s[0] != 'X')
            return Phrase(s, at, shift);
        if (s == "-")
        {
            foreach (var n in Notes)
                if (Math.Abs(n.Beat + n.Beats - at) < 1e-6)
                    n.Beats += unit;
        }
        else if (s != ".")
            Add(s, at, unit, shift);
        return at + unit;
    }

    double Phrase(string s, double at, int shift)
    {
        var m = PhraseName().Match(s);
        string name = m.Groups[1].Value;
        if (!m_piece.Phrases.TryGetValue(name, out var phrase))
            throw Fault($"no phrase {s}");
        int octaves = m.Groups[2].Value.Sum(c => c == '\'' ? 5 : -5),
            by = m.Groups[3].Success ? int.Parse(m.Groups[3].Value) : 0;
        double bar = m_bar,
            end = Read(Cut(phrase.text), at, 1 / phrase.per, shift + octaves + by, name + ": ");
        m_bar = Math.Abs((end - bar) % m_piece.Meter) < 1e-6 ? end : bar;
        return end;
    }

    void Add(string s, double at, double unit, int shift)
    {
        void Put(int degree, double force, string marks) =>
            Notes.Add(
                new Note
                {
                    Beat = at,
                    Beats = unit,
                    Degree = degree,
                    Pitch = degree,
                    Force = force,
                    Marks = marks,
                }
            );

        if (s[0] is 'x' or 'X' or 'o')
        {
            Put(
                0,
                s[0] == 'X' ? 1.3
                    : s[0] == 'o' ? .62
                    : 1,
                s[1..]
            );
            return;
        }
        foreach (string part in s.Split('+'))
        {
            var m = Step().Match(part);
            if (!m.Success)
                throw Fault($"cannot read '{s}'");
            int degree = Scale.Pitch(m.Groups[1].Value);
            if (shift != 0)
                degree = Scale.Step(degree, shift);
            string fifth = m.Groups[2].Value,
                marks = m.Groups[3].Value;
            double force = marks.Contains('!') ? 1.25 : 1;
            Put(degree, force, marks);
            if (fifth != "")
                Put(degree + 7, force * .9, marks);
            if (fifth == "O")
                Put(degree + 12, force * .85, marks);
        }
    }

    /// <summary>How many steps a list of tokens fills.</summary>
    static int Steps(List<string> tokens)
    {
        int n = 0;
        for (int i = 0; i < tokens.Count; i++)
        {
            string s = tokens[i];
            if (s is "[" or "(")
            {
                int close = Close(tokens, i);
                n += s == "[" ? 1 : Steps(tokens.GetRange(i + 1, close - i - 1)) * Times(tokens[close]);
                i = close;
            }
            else if (s is not ("|" or "<" or ">") && !s_forces.ContainsKey(s))
                n += Times(s);
        }
        return Math.Max(1, n);
    }

    static int Close(List<string> tokens, int i)
    {
        int depth = 0;
        do
        {
            if (tokens[i] is "(" or "[")
                depth++;
            else if (tokens[i][0] is ')' or ']')
                depth--;
            i++;
        } while (depth > 0);
        return i - 1;
    }
}
