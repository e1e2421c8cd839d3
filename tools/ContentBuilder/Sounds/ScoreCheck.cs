namespace ContentBuilder.Sounds;

/// <summary>What a musician would find in a score by reading it: leaps, ends of phrases, notes that quarrel.</summary>
static class ScoreCheck
{
    static readonly string[] s_names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "G#", "A", "Bb", "B"];

    static string Name(Note n) => s_names[(int)n.Pitch % 12];

    public static bool IsDrum(Voice v) => Struck.Knows(v.Kind) && !Struck.IsTuned(v.Kind);

    public static IEnumerable<string> Report(Piece piece)
    {
        double beat = 60 / piece.Tempo;
        for (int i = 0; i < piece.Sections.Count; i++)
        {
            var (name, from) = piece.Sections[i];
            double to = i + 1 < piece.Sections.Count ? piece.Sections[i + 1].Beat : piece.Beats;
            var notes = piece.Voices.SelectMany(v => v.Notes).Where(n => n.Beat >= from - .01 && n.Beat < to - .01).ToList();
            double seconds = (to - from) * beat;
            yield return $"{name, -9} {from * beat, 5:0.0} s {(to - from) / piece.Meter, 3:0} bars "
                + $"{notes.Count / seconds, 5:0.0} notes/s  force {notes.Average(n => n.Force):0.00}";
        }
        foreach (var voice in piece.Voices.Where(v => !IsDrum(v) && !Held.Knows(v.Kind) && v.Notes.Count > 5))
            yield return Line(voice, piece);
        var clashes = Clashes(piece).ToList();
        foreach (string clash in clashes.Take(12))
            yield return clash;
        yield return $"{clashes.Count} clashes";
    }

    static string Line(Voice voice, Piece piece)
    {
        var notes = voice.Notes.GroupBy(n => n.Beat).Select(g => g.MaxBy(n => n.Pitch)!).ToList();
        int steps = 0,
            leaps = 0;
        for (int i = 1; i < notes.Count; i++)
        {
            double d = Math.Abs(notes[i].Pitch - notes[i - 1].Pitch);
            if (d > 4.5)
                leaps++;
            else if (d > .5)
                steps++;
        }
        // a phrase ends with a long note or with silence behind it
        var ends = notes.Where(
            (n, i) => (i + 1 == notes.Count ? piece.Beats + notes[0].Beat : notes[i + 1].Beat) - n.Beat >= piece.Meter * .6
        );
        return $"{voice.Name, -9} {notes.Min(n => n.Pitch):0}-{notes.Max(n => n.Pitch):0}  "
            + $"steps {100 * steps / notes.Count} %  leaps {100 * leaps / notes.Count} %  "
            + $"phrases end on {string.Join(' ', ends.Select(Name).Take(28))}";
    }

    /// <summary>
    /// Half steps and tritones that last longer than 0.3 s, crowded low
    /// notes, and two singers on one pitch, who beat against each other.
    /// </summary>
    static IEnumerable<string> Clashes(Piece piece)
    {
        double beat = 60 / piece.Tempo;
        var all = piece
            .Voices.Where(v => !IsDrum(v) && v.Kind != "bell")
            .SelectMany(v => v.Notes.Select(n => (Voice: v, Note: n, End: n.Beat + Math.Min(n.Beats, 1.2 / beat))))
            .OrderBy(n => n.Note.Beat)
            .ToList();
        for (int i = 0; i < all.Count; i++)
        for (int j = i + 1; j < all.Count && all[j].Note.Beat < all[i].End; j++)
        {
            var (a, b) = (all[i], all[j]);
            double together = (Math.Min(a.End, b.End) - b.Note.Beat) * beat,
                low = Math.Min(a.Note.Pitch, b.Note.Pitch);
            int apart = (int)Math.Abs(a.Note.Pitch - b.Note.Pitch);
            string what =
                together > .3 && apart % 12 is 1 or 11 ? "half step"
                : together > .3 && apart % 12 == 6 ? "tritone"
                : together > .12 && (apart is 1 or 2 && low < 57 || apart is 3 or 4 && low < 45) ? "crowded"
                : together > .5 && apart == 0 && a.Voice != b.Voice && Sung.Knows(a.Voice.Kind) && Sung.Knows(b.Voice.Kind) ? "unison"
                : "";
            string Who((Voice Voice, Note Note, double End) n) => $"{n.Voice.Name} {Name(n.Note)}";
            if (what != "")
                yield return $"{what}: bar {(int)(b.Note.Beat / piece.Meter) + 1}, "
                    + $"beat {b.Note.Beat % piece.Meter + 1:0.##}: {Who(a)} with {Who(b)}, {together:0.0} s";
        }
    }
}
