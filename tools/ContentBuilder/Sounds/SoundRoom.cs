using ContentBuilder.Core;

namespace ContentBuilder.Sounds;

/// <summary>Music and effects from text. content/sounds/ids.txt says which sound each id plays.</summary>
sealed class SoundRoom : IRoom
{
    const string Ids = "content/sounds/ids.txt", Effects = "content/sounds/effects.txt", MusicFolder = "content/sounds/music";

    public string Name => "Sounds";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var names = ReadIds(sources);
        var rest = names.ToDictionary();
        foreach (string file in sources.Find(MusicFolder, "*.txt"))
            foreach (var piece in Piece.Read(file, sources.Text(file)))
                if (rest.Remove(piece.Name, out var ids))
                    yield return Make(piece.Name, file, ids.ids, piece.Seconds / 10, () => OggFile.Write(Music.Render(piece), piece.Loop));
        foreach (var effect in Effect.Read(Effects, sources.Text(Effects)))
            if (rest.Remove(effect.Name, out var ids))
                yield return Make(effect.Name, Effects, ids.ids, 0.3, () => OggFile.Write(effect.Render(), effect.Loop));
        if (rest.Count > 0) throw new ContentException(Ids, rest.Values.First().row, $"no sound is called {rest.Keys.First()}");
    }

    static Job Make(string name, string file, List<int> ids, double cost, Func<byte[]> render) => new($"Sounds {name}", [file], output =>
    {
        byte[] ogg = render();
        foreach (int id in ids) output.Write($"Resources/Audio/Demo/{id}.ogg", ogg);
    }, cost, string.Join(' ', ids));

    static Dictionary<string, (int row, List<int> ids)> ReadIds(Sources sources)
    {
        var all = new Dictionary<string, (int row, List<int> ids)>();
        var seen = new HashSet<int>();
        foreach (var (text, row) in TextLines.Read(sources.Lines(Ids)))
        {
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2) throw new ContentException(Ids, row, "a line is: name id [id ...]");
            foreach (string word in words.Skip(1))
            {
                if (!int.TryParse(word, out int id) || !seen.Add(id)) throw new ContentException(Ids, row, $"'{word}' is no id, or has a sound already");
                if (!all.TryGetValue(words[0], out var entry)) all[words[0]] = entry = (row, []);
                entry.ids.Add(id);
            }
        }
        return all;
    }
}
