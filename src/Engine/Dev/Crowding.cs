namespace Engine;

/// <summary>Finds words that are written over others.</summary>
static class Crowding
{
    /// <summary>What a line has free above and below its letters, in parts of its height.</summary>
    const float Air = 0.25f;

    /// <summary>Whoever fades is on his way.</summary>
    const float Faint = 0.5f;

    readonly record struct Drawn(Graphic Graphic, Rect Area, int Order);

    static readonly List<Rect> lines = [];

    public static IEnumerable<(Text Below, Text Above)> Find(Node root)
    {
        var all = new List<Drawn>();
        Collect(root, null, 1, 0, all);
        Drawn[] drawn = [.. all.OrderBy(one => one.Order)];
        for (int i = 0; i < drawn.Length; i++)
        for (int k = i + 1; k < drawn.Length; k++)
            if (
                drawn[i].Graphic is Text below
                && drawn[k].Graphic is Text above
                && above != below
                && drawn[i].Area.Cut(drawn[k].Area) is { W: > 1, H: > 1 } both
                && !drawn[(i + 1)..].Any(one => one.Graphic is Image && one.Area.Holds(both.Center))
            )
                yield return (below, above);
    }

    static void Collect(Node node, Rect? clip, float alpha, int order, List<Drawn> all)
    {
        if (!node.Shown)
            return;
        if (node.Canvas is { } canvas)
            order = canvas.Order;
        if (node.Get<Group>() is { Running: true } group)
            alpha *= group.Alpha;
        if (node.Get<ClipArea>() is { Running: true })
            clip = Cut(ClipArea.World(node), clip);
        foreach (var part in node.Parts)
        {
            if (part is not Graphic { Running: true } graphic || graphic.Fresh().Length == 0 || graphic.Alpha * alpha < Faint)
                continue;
            if (graphic is Text text)
            {
                text.FindLines(lines);
                foreach (var line in lines)
                    all.Add(new(text, Cut(World(node, line), clip), order));
            }
            else if (graphic is Image { Kind: not (ImageKind.Simple or ImageKind.Filled) } or Image { Sprite: null })
                all.Add(new(graphic, Cut(ClipArea.World(node), clip), order));
        }
        foreach (var child in node.Kids)
            Collect(child, clip, alpha, order, all);
    }

    static Rect Cut(Rect area, Rect? clip) => clip is { } seen ? area.Cut(seen) : area;

    static Rect World(Node node, Rect line)
    {
        var low = Vector2.Transform(new(line.X, line.Y + line.H * Air), node.World);
        var high = Vector2.Transform(new(line.Right, line.Top - line.H * Air), node.World);
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
