namespace Engine;

/// <summary>The named groups through which sources play.</summary>
public sealed class Mixer : Asset
{
    readonly List<MixGroup> groups = [];

    public IReadOnlyList<MixGroup> Match(string path) => groups.FindAll(g => g.Path == path);
}

public sealed class MixGroup
{
    internal MixGroup(string path) => Path = path;

    public string Path { get; }
    /// <summary>0..2</summary>
    public float Volume { get; set; } = 1;
}
