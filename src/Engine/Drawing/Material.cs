namespace Engine;

/// <summary>How a mesh is coloured: a program and its values. A new shader keeps the values.</summary>
public sealed class Material : Asset
{
    readonly Dictionary<int, Vector4> values = [];
    readonly Dictionary<int, Texture> pictures = [];
    readonly HashSet<string> keywords = [];

    public Shader? Shader { get; set; }
    public int Queue { get; set; } = 3000;

    public Material Clone()
    {
        var copy = new Material { Name = Name, Path = Path };
        copy.TakeOver(this);
        return copy;
    }

    /// <summary>Without new memory for a copy of the same material.</summary>
    internal void TakeOver(Material from)
    {
        (Shader, Queue) = (from.Shader, from.Queue);
        values.Clear();
        foreach (var (id, v) in from.values)
            values[id] = v;
        pictures.Clear();
        foreach (var (id, t) in from.pictures)
            pictures[id] = t;
        keywords.Clear();
        foreach (var keyword in from.keywords)
            keywords.Add(keyword);
    }

    public void Keyword(string name, bool on)
    {
        if (on)
            keywords.Add(name);
        else
            keywords.Remove(name);
    }

    public void Set(int id, float v) => values[id] = new(v, 0, 0, 0);

    public void Set(int id, Vector4 v) => values[id] = v;

    public void Set(int id, Texture? t)
    {
        if (t is null)
            pictures.Remove(id);
        else
            pictures[id] = t;
    }

    public float GetFloat(int id) => GetVector(id).X;

    public Vector4 GetVector(int id) => values.GetValueOrDefault(id);

    /// <summary>Lights up what is behind it instead of covering it.</summary>
    internal bool Adds => Shader?.Kind == ShaderKind.EffectAdditive || Has(Props.Additive);

    internal bool Has(string keyword) => keywords.Contains(keyword);

    internal Vector4 GetVector(int id, Vector4 otherwise) => values.TryGetValue(id, out var v) ? v : otherwise;

    internal Texture? GetTexture(int id) => pictures.GetValueOrDefault(id);
}
