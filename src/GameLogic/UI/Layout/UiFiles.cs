namespace GameLogic;

/// <summary>The .ui files that the program was built with, read when one of their classes is first asked for.</summary>
static class UiFiles
{
    sealed class Source(string name, string text)
    {
        public readonly string Name = name,
            Text = text;
        public bool Read;
    }

    static readonly Dictionary<string, Source> s_sources = [];
    static readonly Dictionary<string, UiLine> s_classes = [],
        s_looks = [];

    /// <summary>Classes with a tree of their own.</summary>
    public static IEnumerable<string> Classes => s_sources.Keys;

    public static void Open()
    {
        if (s_sources.Count == 0)
            Take(Embedded());
        Assets.Provide("UI/", UiBuilder.Template);
    }

    static IEnumerable<Source> Embedded()
    {
        var assembly = typeof(UiFiles).Assembly;
        foreach (string name in assembly.GetManifestResourceNames().Where(n => n.EndsWith(".ui")))
            using (var reader = new StreamReader(assembly.GetManifestResourceStream(name)!))
                yield return new(name, reader.ReadToEnd());
    }

    static void Take(IEnumerable<Source> sources)
    {
        foreach (var source in sources)
        {
            foreach (var line in source.Text.AsSpan().EnumerateLines())
                if (line.Length > 0 && (char.IsLetter(line[0]) || line[0] == '_'))
                    s_sources[Word(line).ToString()] = source;
            if (source.Name.EndsWith("looks.ui"))
                Read(source);
        }
    }

    static ReadOnlySpan<char> Word(ReadOnlySpan<char> line)
    {
        int end = line.IndexOf(' ');
        return end < 0 ? line : line[..end];
    }

    static void Read(Source source)
    {
        if (source.Read)
            return;
        source.Read = true;
        foreach (var block in UiFile.Parse(source.Text, (row, fault) => Log.Error($"{source.Name}({row}): {fault}")))
            if (block.Name[0] == '@')
                s_looks[block.Name[1..]] = block;
            else
                s_classes[block.Name] = block;
    }

    public static UiLine? Class(string name)
    {
        if (s_sources.GetValueOrDefault(name) is { } source)
            Read(source);
        return s_classes.GetValueOrDefault(name);
    }

    public static UiLine? Look(string name) => s_looks.GetValueOrDefault(name);

    /// <summary>
    /// Takes the files of the checkout that this program was built from; a fault leaves everything as it was.
    /// Returns the faults, or that there is no checkout.
    /// </summary>
    public static string? Reload()
    {
        if (FreshContent.Checkout is not { } root)
            return "no .ui files here";
        var files = Directory
            .EnumerateFiles(System.IO.Path.Combine(root, "src", "GameLogic"), "*.ui", SearchOption.AllDirectories)
            .Select(file => new Source(System.IO.Path.GetFileName(file), File.ReadAllText(file)))
            .ToArray();
        var faults = new List<string>();
        foreach (var file in files)
            UiFile.Parse(file.Text, (row, fault) => faults.Add($"{file.Name}({row}): {fault}"));
        if (faults.Count > 0)
            return string.Join('\n', faults);
        s_sources.Clear();
        s_classes.Clear();
        s_looks.Clear();
        Take(files);
        return null;
    }
}
