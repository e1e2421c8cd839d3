/*
 * Keeps the root nodes of the running scene and the name it was loaded under. `Load` destroys the
 * old roots before it copies the template's children. `Roots` pairs the live list with a snapshot
 * array, and the loops that destroy roots walk the snapshot, so the list may change meanwhile.
 */
namespace Engine;

public static class Scenes
{
    internal static readonly Roots Roots = new();

    public static string Current { get; private set; } = "";

    /// <summary>Destroys every root without `Keep`; the children of the template "Scenes/NAME" become the new ones.</summary>
    public static bool Load(string name)
    {
        // Looked up before anything is destroyed, so an unknown name leaves the present scene
        // untouched.
        if (Assets.Load<Node>("Scenes/" + name) is not { } template)
            return false;
        Open(name, template);
        return true;
    }

    public static Node? Find(string name)
    {
        foreach (var root in Roots.All)
        {
            if (root.Name == name)
                return root;
            if (root.FindDeep(name) is { } found)
                return found;
        }
        return null;
    }

    static void Open(string name, Node template)
    {
        foreach (var root in Roots.Seen)
            if (!root.Keep)
                EngineObject.Destroy(root);
        Current = name;
        foreach (var child in template.Kids)
            Node.Copy(child);
    }

    internal static void Reset()
    {
        foreach (var root in Roots.Seen)
            EngineObject.Destroy(root);
        Current = "";
    }
}

sealed class Roots
{
    public readonly List<Node> All = [];
    /// <summary>
    /// Null when out of date; the next read of `Seen` makes it again.
    /// </summary>
    Node[]? seen;

    public Node[] Seen => seen ??= [.. All];

    public void Touch() => seen = null;

    public void Add(Node n)
    {
        All.Add(n);
        seen = null;
    }

    public void Remove(Node n)
    {
        if (All.Remove(n))
            seen = null;
    }
}
