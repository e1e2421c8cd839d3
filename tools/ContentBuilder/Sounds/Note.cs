namespace ContentBuilder.Sounds;

/// <summary>One sounding note.</summary>
sealed class Note
{
    public double Beat,
        Beats,
        Time,
        Length,
        Pitch,
        Force;

    /// <summary>Semitones above degree 1, which tells its place in the scale.</summary>
    public int Degree;
    public int Id;

    /// <summary>The ornaments written behind it.</summary>
    public string Marks = "";

    /// <summary>The pitch some scale steps away: slides, grace notes and runs come from there.</summary>
    public double Near(int steps) => Pitch + Scale.Step(Degree, steps) - Degree;

    public bool Has(char mark) => Marks.Contains(mark);

    public Note With(double time, double length, double pitch, double force, string marks)
    {
        var n = (Note)MemberwiseClone();
        n.Time = time;
        n.Length = length;
        n.Pitch = pitch;
        n.Force = force;
        n.Marks = marks;
        return n;
    }
}

/// <summary>An instrument of a piece and what it plays.</summary>
sealed record Voice(string Name, string Kind, IReadOnlyDictionary<string, double> Settings)
{
    public readonly List<Note> Notes = [];

    public double Get(string key, double or) => Settings.GetValueOrDefault(key, or);
}

/// <summary>The five steps 1 2 3 5 6, on which all music of the game stands.</summary>
static class Scale
{
    static readonly int[] s_steps = [0, 2, 4, 7, 9],
        s_degrees = [0, 0, 2, 4, 5, 7, 9, 11];

    /// <summary>Moves a pitch, in semitones above degree 1, by steps of the scale.</summary>
    public static int Step(int pitch, int steps)
    {
        int octave = (int)Math.Floor(pitch / 12.0),
            rest = pitch - octave * 12,
            at = 4;
        while (s_steps[at] > rest)
            at--;
        int off = rest - s_steps[at];
        if (off > 0 && steps < 0) // from a note between two steps, one down is the step below it
        {
            steps++;
            off = 0;
        }
        int k = octave * 5 + at + steps,
            o = (int)Math.Floor(k / 5.0);
        return o * 12 + s_steps[k - o * 5] + (steps == 0 ? off : 0);
    }

    /// <summary>Semitones of a written degree: "5'" is an octave up, "b7," an octave down.</summary>
    public static int Pitch(string degree)
    {
        int pitch = degree[0] == 'b' ? -1
            : degree[0] == '#' ? 1
            : 0,
            at = pitch != 0 ? 1 : 0;
        pitch += s_degrees[degree[at] - '0'];
        foreach (char c in degree[(at + 1)..])
            pitch += c switch
            {
                '\'' => 12,
                ',' => -12,
                _ => 0,
            };
        return pitch;
    }
}
