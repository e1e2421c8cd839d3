namespace Engine;

public sealed partial class Node
{
    /// <summary>"a/b/c" by direct children, hidden ones too, first of equal names; "" is the node itself.</summary>
    public Node? Find(string path)
    {
        var at = this;
        var rest = path.AsSpan();
        while (rest.Length > 0 && at is not null)
        {
            var end = rest.IndexOf('/');
            at = at.Child(end < 0 ? rest : rest[..end]);
            rest = end < 0 ? default : rest[(end + 1)..];
        }
        return at;
    }

    Node? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
            if (name.SequenceEqual(child.Name))
                return child;
        return null;
    }

    /// <summary>The first below of this name, depth first.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
                return child;
            if (child.FindDeep(name) is { } found)
                return found;
        }
        return null;
    }

    public T? Get<T>()
        where T : class
    {
        foreach (var c in components)
            if (c is T found)
                return found;
        return null;
    }

    /// <summary>The nearest on this node or its parents.</summary>
    public T? Above<T>()
        where T : class
    {
        for (var n = this; n is not null; n = n.parent)
            if (n.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first on this node, then on those below, depth first.</summary>
    public T? Below<T>(bool hidden = true)
        where T : class
    {
        if (!hidden && !Shown)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.Below<T>(hidden) is { } found)
                return found;
        return null;
    }

    public IReadOnlyList<T> AllBelow<T>(bool hidden = true)
        where T : class
    {
        var all = new List<T>();
        AllBelow(all, hidden);
        return all;
    }

    /// <summary>The same into a list that is kept for it.</summary>
    public void AllBelow<T>(List<T> into, bool hidden = true)
        where T : class
    {
        if (!hidden && !Shown)
            return;
        foreach (var c in components)
            if (c is T found)
                into.Add(found);
        foreach (var child in children)
            child.AllBelow(into, hidden);
    }

    public IReadOnlyList<T> AllAbove<T>()
        where T : class
    {
        var all = new List<T>();
        for (var n = this; n is not null; n = n.parent)
            foreach (var c in n.components)
                if (c is T found)
                    all.Add(found);
        return all;
    }
}
