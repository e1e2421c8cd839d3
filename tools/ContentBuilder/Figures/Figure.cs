using System.Numerics;
using System.Reflection;
using ContentBuilder.Core;
using Engine;

namespace ContentBuilder.Figures;

sealed record FigureNode(string Name, int Parent, Vector3 Position);

/// <summary>A figure built from its text: a tree of nodes and one mesh whose corners hang on them.</summary>
sealed class Figure
{
    /// <summary>The functions of the Parts folder by their keywords.</summary>
    static readonly Dictionary<string, Action<Figure, FigureLine>> s_parts = (
        from method in typeof(Figure).Assembly.GetTypes().SelectMany(t => t.GetMethods(BindingFlags.Static | BindingFlags.Public))
        let keyword = method.GetCustomAttribute<KeywordAttribute>()
        where keyword != null
        select (keyword.Word, Part: method.CreateDelegate<Action<Figure, FigureLine>>())
    ).ToDictionary(p => p.Word, p => p.Part);

    readonly List<FigureNode> m_nodes = [];

    Figure(string name, float detail)
    {
        Name = name;
        Shape = new(detail);
    }

    public string Name { get; }

    /// <summary>How many head's radii its picture is wide; 0: none.</summary>
    public float Portrait { get; init; }
    public Sculptor Shape { get; }

    /// <summary>What lumps are added to until they get a skin.</summary>
    public Clay Clay { get; } = new();
    public IReadOnlyList<FigureNode> Nodes => m_nodes;

    /// <summary>Which set of clips moves it.</summary>
    public string Motion { get; set; } = "";
    public float Size { get; set; } = 1;
    public float HeadRadius { get; set; } = 0.37f;
    public float Wide { get; set; } = 1;
    public float Tall { get; set; } = 1;
    public Vector3 Skin { get; set; } = Vector3.One;
    public FigureLine? Face { get; private set; }

    /// <summary>The soft body on a node, for what lies on it.</summary>
    public Dictionary<string, Flesh> Skins { get; } = [];

    /// <summary>What colours it: place, normal, colour of the clay.</summary>
    public Dictionary<string, Func<Vector3, Vector3, Vector3, Vector3>> Coats { get; } = [];

    /// <summary>Middle of the head above its node.</summary>
    public Vector3 HeadCenter => new(0, HeadRadius * 0.86f, HeadRadius * 0.04f);
    public float Leg => 0.46f * Tall;

    /// <summary>
    /// "figure NAME [fine] [portrait[=WIDE]]" begins one; "fine" = with full detail in battle
    /// too, "portrait" = windows have a picture of its head. "like OTHER" repeats the parts of
    /// one above, "like FILE/OTHER" those of one in another file, in the colours named before.
    /// </summary>
    /// <param name="others">The lines of another file of figures.</param>
    public static IReadOnlyList<Figure> Read(string file, string[] lines, Func<string, string[]>? others = null)
    {
        var figures = new List<Figure>();
        var colors = new Dictionary<string, string>();
        var written = new Dictionary<string, List<(string Text, int Line)>>();
        foreach (var (text, line) in TextLines.Read(lines))
        {
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "figure")
            {
                if (words.Length < 2)
                    throw new ContentException(file, line, "a figure without a name");
                figures.Add(new(words[1], words.Contains("fine") ? 1 : 0.7f) { Portrait = PortraitOf(words) });
                colors = [];
                written[words[1]] = [];
                continue;
            }
            if (figures.Count == 0)
                throw new ContentException(file, line, "a part before the first figure");
            if (words[0] == "like")
            {
                if (words.Length < 2)
                    throw new ContentException(file, line, "'like' whom?");
                var other = words[1].Split('/') switch
                {
                    [var where, var name] => others?.Invoke(where) is { } there ? Parts(there, name) : [],
                    _ => written.GetValueOrDefault(words[1]) ?? [],
                };
                if (other.Count == 0)
                    throw new ContentException(file, line, $"there is no figure '{words[1]}' to be like");
                foreach (var (part, at) in other)
                    Take(part, at);
                continue;
            }
            written[figures[^1].Name].Add((text, line));
            Take(text, line);
        }
        return figures;

        // the first of two colours of one name holds
        void Take(string text, int line)
        {
            if (!text.StartsWith("colors "))
                figures[^1].Add(new(file, line, text, colors));
            else
                foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(1))
                    colors.TryAdd(word.Split('=')[0], word.Split('=')[^1]);
        }
    }

    static List<(string Text, int Line)> Parts(string[] lines, string figure) =>
        [
            .. TextLines
                .Read(lines)
                .SkipWhile(line => !$"{line.Text} ".StartsWith($"figure {figure} "))
                .Skip(1)
                .TakeWhile(line => !line.Text.StartsWith("figure "))
                .Where(line => !line.Text.StartsWith("like ")),
        ];

    static float PortraitOf(string[] words)
    {
        if (words.FirstOrDefault(w => w.StartsWith("portrait")) is not { } word)
            return 0;
        if (word.Length > 9)
            return float.Parse(word[9..], System.Globalization.CultureInfo.InvariantCulture);
        return 4.1f;
    }

    void Add(FigureLine line)
    {
        if (line.Key == "face")
        {
            Face = line;
            return;
        }
        if (!s_parts.TryGetValue(line.Key, out var part))
            throw line.Fault($"no part is called '{line.Key}'");
        if (
            m_nodes.Count == 0
            && line.Key
                is not (
                    "body"
                    or "blob"
                    or "thing"
                    or "steed"
                    or "beast"
                    or "folded"
                    or "carp"
                    or "bird"
                    or "orb"
                    or "upright"
                    or "whelp"
                    or "skiff"
                )
        )
            throw line.Fault("a figure begins with its body");
        part(this, line);
        line.CheckAllRead();
    }

    public int Find(string node) =>
        m_nodes.FindIndex(n => n.Name == node) is >= 0 and var index
            ? index
            : throw new InvalidOperationException($"{Name} has no node '{node}'");

    public bool Has(string node) => m_nodes.Exists(n => n.Name == node);

    public void AddNode(string name, string? parent, float x, float y, float z) =>
        m_nodes.Add(new(name, parent == null ? -1 : Find(parent), new(x, y, z)));

    /// <summary>What follows hangs on this node.</summary>
    public Sculptor On(string node, Stuff stuff = Stuff.Cloth, float line = 1, Func<Vector3, float>? sway = null)
    {
        Shape.Node = Find(node);
        Shape.Stuff = stuff;
        Shape.Line = line;
        Shape.Sway = sway;
        return Shape;
    }

    public MeshFile ToMesh()
    {
        var mesh = new MeshFile();
        mesh.Nodes.AddRange(m_nodes.Select(n => n.Name));
        mesh.Corners.AddRange(Shape.Corners);
        mesh.Triangles.AddRange(Shape.Triangles);
        return mesh;
    }
}
