namespace Engine;

/// <summary>
/// Finds what a script means: the end of a node path, or a shown text in quotes,
/// "骑乘|Ride" in either language, "…end" for its end. Row[2] is the third of its name.
/// </summary>
static class Targets
{
    public static Node? Find(string target)
    {
        var quoted = target.Length > 1 && target[0] is '"' or '\'' && target[^1] == target[0];
        var before = 0;
        if (
            !quoted
            && target.EndsWith(']')
            && target.LastIndexOf('[') is > 0 and var open
            && int.TryParse(target[(open + 1)..^1], out before)
        )
            target = target[..open];
        foreach (var root in Scenes.Roots.Seen)
            if (Find(root, quoted ? target[1..^1] : target, quoted, ref before) is { } found)
                return found;
        return null;
    }

    static Node? Find(Node node, string target, bool text, ref int before)
    {
        if (!node.Shown)
            return null;
        if ((text ? Says(node, target) : Ends(node, target)) && before-- == 0)
            return node;
        foreach (var child in node.Kids)
            if (Find(child, target, text, ref before) is { } found)
                return found;
        return null;
    }

    static bool Says(Node node, string text)
    {
        foreach (var c in node.Parts)
            if (
                c is Text { Running: true } label
                && label.Content.Length > 0
                && (
                    label.Content == text
                    || text.Contains('|') && text.Split('|').Contains(label.Content)
                    || text[0] == '…' && label.Content.EndsWith(text[1..])
                )
            )
                return true;
        return false;
    }

    static bool Ends(Node node, string target)
    {
        var end = target.AsSpan();
        for (var n = node; n is not null; n = n.Parent)
        {
            if (n.Name.Length == 0 && n != node)
                continue; // lines without a name only arrange others
            if (!end.EndsWith(n.Name) || n.Name.Length == 0)
                return false;
            end = end[..^n.Name.Length];
            if (end.Length == 0)
                return true;
            if (end[^1] != '/')
                return false;
            end = end[..^1];
        }
        return false;
    }

    public static void Places(List<Vector2> into)
    {
        into.Clear();
        foreach (var root in Scenes.Roots.Seen)
            Add(root, root.Canvas, into);
    }

    static void Add(Node node, Canvas? canvas, List<Vector2> into)
    {
        if (!node.Shown)
            return;
        canvas = node.Canvas ?? canvas;
        if (canvas != null && (node.Get<Button>() ?? node.Get<Toggle>() ?? (Component?)node.Get<TextField>()) != null)
        {
            var rect = node.Rect;
            var middle = canvas.Eye.ToScreen(node.ToWorld(new(rect.X + rect.W / 2, rect.Y + rect.H / 2, 0)));
            if (middle.X >= 0 && middle.Y >= 0 && middle.X < Screen.Width && middle.Y < Screen.Height)
                into.Add(new(middle.X, middle.Y));
        }
        foreach (var child in node.Kids)
            Add(child, canvas, into);
    }

    /// <summary>null, and the point to touch; or why it cannot be touched.</summary>
    public static string? Reach(string target, out Node? node, out Vector2 at)
    {
        at = default;
        node = Find(target);
        if (node is null)
            return $"{target} is not shown";
        Canvas? canvas = null;
        for (var n = node; n is not null; n = n.Parent)
            canvas = n.Canvas ?? canvas;
        if (canvas is null)
            return $"{target} is on no canvas";
        Layout.Run();
        var rect = node.Rect;
        var middle = canvas.Eye.ToScreen(node.ToWorld(new(rect.X + rect.W / 2, rect.Y + rect.H / 2, 0)));
        at = new(middle.X, middle.Y);
        var hit = Hits.At(at, out _)?.Node;
        return hit is null ? $"{target} catches no touch at {at.X:0}, {at.Y:0}" : Covers(hit, node);
    }

    /// <summary>null unless something else than the node was hit.</summary>
    public static string? Covers(Node? hit, Node node) =>
        hit is not { Alive: true } || hit.IsBelow(node) || node.IsBelow(hit) ? null : $"covered by {hit.Path}";
}
