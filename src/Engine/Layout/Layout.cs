namespace Engine;

/// <summary>Lays out what changed, once a frame; `Now` does a part of it at once.</summary>
public static class Layout
{
    const int MostRounds = 4;

    static readonly HashSet<Node> changed = [];
    static readonly List<Node> roots = [];
    static int placing;

    /// <summary>The node and all below it, final on return.</summary>
    public static void Now(Node node)
    {
        if (node == null)
            return;
        placing++;
        try
        {
            Arrange(node);
        }
        finally
        {
            placing--;
        }
    }

    /// <summary>What lays out this node does so again before the frame is drawn.</summary>
    public static void Changed(Node? node)
    {
        if (node is not null)
            changed.Add(node);
    }

    internal static void Resized(Node node)
    {
        if (placing == 0)
            changed.Add(node);
    }

    internal static void Reset() => changed.Clear();

    internal static void Run()
    {
        foreach (var c in Pass.Members(PassKind.Layout))
            if (c.Node.Size != c.Node.LaidFor)
                changed.Add(c.Node);
        for (var round = 0; changed.Count > 0 && round < MostRounds; round++)
        {
            roots.Clear();
            foreach (var node in changed)
                if (node.Alive && node.Shown && Root(node) is { } root && !roots.Contains(root))
                    roots.Add(root);
            changed.Clear();
            foreach (var root in roots)
                if (root.Alive)
                    Now(root);
        }
    }

    /// <summary>The outermost node whose layout can feel a change here; null where nothing lays out.</summary>
    static Node? Root(Node node)
    {
        var root = Lays(node) ? node : null;
        for (var n = node.Parent; n is not null && Lays(n); n = n.Parent)
            root = n;
        return root;
    }

    static bool Lays(Node node)
    {
        foreach (var c in node.Parts)
            if (c.Running && c is IPlaces or FitSize)
                return true;
        return false;
    }

    static void Arrange(Node node)
    {
        if (node.Get<FitSize>() is { Enabled: true } fit)
            Fit(node, fit);
        foreach (var c in node.Parts)
        {
            if (c is not IPlaces group || !c.Enabled)
                continue;
            try
            {
                group.Place();
            }
            catch (Exception e)
            {
                Log.Fault(e, $"laying out '{node.Path}'");
            }
        }
        foreach (var child in node.Kids)
            if (child.Active)
                Arrange(child);
        node.LaidFor = node.Size;
    }

    static void Fit(Node node, FitSize fit)
    {
        if (fit.Width)
            SetSize(node, vertical: false, Preferred(node, float.PositiveInfinity).X);
        if (fit.Height)
            SetSize(node, vertical: true, Preferred(node, node.Size.X).Y);
    }

    static void SetSize(Node node, bool vertical, float size)
    {
        var outer = node.Parent is { HasRect: true } parent ? parent.Size * (node.AnchorHigh - node.AnchorLow) : default;
        node.ExtraSize = Node.With(node.ExtraSize, vertical, size - (vertical ? outer.Y : outer.X));
    }

    /// <summary>A layout item's word counts first; else the largest of what its components ask for; else its size as it is.</summary>
    internal static Vector2 Preferred(Node node, float width)
    {
        var wanted = new Vector2(-1);
        foreach (var c in node.Parts)
            if (c is ISized sized and not LayoutItem && c.Enabled)
                wanted = Vector2.Max(wanted, Ask(sized, width));
        if (node.Get<LayoutItem>() is { Enabled: true } item)
        {
            if (item.Size.X >= 0)
                wanted.X = item.Size.X;
            if (item.Size.Y >= 0)
                wanted.Y = item.Size.Y;
        }
        if (wanted.X >= 0 && wanted.Y >= 0)
            return wanted;
        var size = node.Size;
        return new(wanted.X < 0 ? size.X : wanted.X, wanted.Y < 0 ? size.Y : wanted.Y);
    }

    static Vector2 Ask(ISized sized, float width)
    {
        try
        {
            return sized.Preferred(width);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"the size of {sized}");
            return default;
        }
    }
}
