using ContentBuilder.Core;

namespace ContentBuilder.Sounds;

/// <summary>Music and effects from text. The files in content/sounds/ids say which sound each id plays.</summary>
sealed class SoundRoom : IRoom
{
    const string Ids = "content/sounds/ids",
        EffectFolder = "content/sounds/effects",
        MusicFolder = "content/sounds/music";

    public string Name => "Sounds";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var names = ReadIds(sources);
        CheckTable(sources, names);
        var rest = names.ToDictionary();
        foreach (var piece in Pieces(sources))
            if (rest.Remove(piece.Name, out var entry))
                yield return Make(piece.Name, piece.File, entry.ids, piece.Seconds / 17, () =>
                    OggFile.Write(Music.Render(piece), piece.Loop)
                );
        foreach (var effect in Effects(sources))
            if (rest.Remove(effect.Name, out var entry))
                yield return Make(effect.Name, effect.File, entry.ids, 0.1, () => OggFile.Write(effect.Render(), effect.Loop));
        foreach (var (name, entry) in rest)
            throw new ContentException(entry.file, entry.row, $"no sound is called {name}");
    }

    public static IEnumerable<Piece> Pieces(Sources sources) =>
        sources.Find(MusicFolder, "*.txt").SelectMany(f => Piece.Read(f, sources.Text(f)));

    public static IEnumerable<Effect> Effects(Sources sources) =>
        sources.Find(EffectFolder, "*.txt").SelectMany(f => Effect.Read(f, sources.Text(f)));

    static Job Make(string name, string file, List<int> ids, double cost, Func<byte[]> render) =>
        new(
            $"Sounds {name}",
            [file],
            output =>
            {
                byte[] ogg = render();
                foreach (int id in ids)
                    output.Write($"Resources/Audio/Demo/{id}.ogg", ogg);
            },
            cost,
            string.Join(' ', ids)
        );

    static Dictionary<string, (string file, int row, List<int> ids)> ReadIds(Sources sources)
    {
        var all = new Dictionary<string, (string file, int row, List<int> ids)>();
        var seen = new HashSet<int>();
        foreach (string file in sources.Find(Ids, "*.txt"))
        foreach (var (text, row) in TextLines.Read(sources.Lines(file)))
        {
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2)
                throw new ContentException(file, row, "a line is: name id [id ...]");
            foreach (string word in words.Skip(1))
            {
                if (!int.TryParse(word, out int id) || !seen.Add(id))
                    throw new ContentException(file, row, $"'{word}' is no id, or has a sound already");
                if (!all.TryGetValue(words[0], out var entry))
                    all[words[0]] = entry = (file, row, []);
                entry.ids.Add(id);
            }
        }
        return all;
    }

    /// <summary>A sound without a row in the sound table is never heard, a row without a sound stays silent.</summary>
    static void CheckTable(Sources sources, Dictionary<string, (string file, int row, List<int> ids)> names)
    {
        var wanted = names.Values.SelectMany(entry => entry.ids.Select(id => (id, entry))).ToDictionary(e => $"{e.id}", e => e.entry);
        var rows = new HashSet<string>();
        foreach (string file in sources.Find("content/tables", "SoundBaseConfig*.csv"))
        foreach (var line in Csv.Read(file, sources.Text(file)).Skip(1))
            if (!wanted.ContainsKey(line.Cells[0]))
                throw new ContentException(file, line.Number, $"no sound has the id {line.Cells[0]}");
            else
                rows.Add(line.Cells[0]);
        foreach (var (id, (file, row, _)) in wanted)
            if (!rows.Contains(id))
                throw new ContentException(file, row, $"sound {id} has no row in SoundBaseConfig");
    }
}
