using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The graphics of one canvas, joined into few meshes. A graphic joins the earliest mesh of its material, picture and clip
/// that is not under anything drawn where it lies; a coarse grid of the screen remembers what was drawn where.
/// </summary>
sealed class CanvasMesh
{
    internal sealed class Piece
    {
        public readonly Mesh Mesh = new();
        public Material? Material;
        public Texture? Picture;
        public Rect? Clip;
        public EngineObject Source = null!;
        public Canvas? Inner;
        public int Queue;
    }

    readonly record struct Frame(Rect? Clip, float Alpha);

    const int Cell = 4,
        MostTried = 64;

    /// <summary>Of 256 steps not even one.</summary>
    const float Unseen = 0.5f / 255;
    static int[] grid = [];

    public readonly List<Piece> Pieces = [];
    readonly Stack<Piece> spare = new();
    Canvas canvas = null!;
    Vector2 origin;
    int columns,
        rows,
        wall;

    public void Build(Canvas owner)
    {
        canvas = owner;
        // the first comes off first, so in a like picture each keeps its place and room
        for (var i = Pieces.Count - 1; i >= 0; i--)
        {
            Pieces[i].Inner = null;
            spare.Push(Pieces[i]);
        }
        Pieces.Clear();
        wall = 0;
        OpenGrid();
        Walk(owner.Node, Above(owner.Node), owner.Node);
        foreach (var piece in Pieces)
            if (piece.Inner is null)
                Finish(piece.Mesh);
    }

    void OpenGrid()
    {
        var root = canvas.Node;
        for (var n = root.Parent; n is not null; n = n.Parent)
            if (n.Canvas is not null)
                root = n;
        Span<Vector3> corners = stackalloc Vector3[4];
        root.Corners(corners);
        var (low, high) = (Vector3.Min(corners[0], corners[2]), Vector3.Max(corners[0], corners[2]));
        origin = new(low.X, low.Y);
        columns = Math.Clamp((int)((high.X - low.X) / Cell) + 1, 1, 1024);
        rows = Math.Clamp((int)((high.Y - low.Y) / Cell) + 1, 1, 1024);
        if (grid.Length < columns * rows)
            grid = new int[columns * rows];
        Array.Clear(grid, 0, columns * rows);
    }

    /// <summary>What clips and fades from above the canvas.</summary>
    static Frame Above(Node node)
    {
        if (node.Parent is not { } parent)
            return new(null, 1);
        return Inside(parent, Above(parent));
    }

    static Frame Inside(Node node, Frame frame)
    {
        foreach (var c in node.Parts)
        {
            if (!c.Running)
                continue;
            if (c is Group group)
                frame = frame with { Alpha = frame.Alpha * group.Alpha };
            else if (c is ClipArea)
                frame = frame with { Clip = ClipArea.World(node) is var own && frame.Clip is { } outer ? own.Cut(outer) : own };
        }
        return frame;
    }

    void Walk(Node node, Frame frame, Node start)
    {
        if (!node.Shown)
            return;
        if (node.Canvas is { } inner && !ReferenceEquals(node, start))
        {
            Open().Inner = inner;
            if (inner.Order == canvas.Order)
                wall = Pieces.Count;
            return;
        }
        frame = Inside(node, frame);
        node.DrawnBy = canvas.Fresh;
        foreach (var c in node.Parts)
            if (c is Graphic { Running: true } graphic)
                Add(graphic, frame);
        foreach (var child in node.Kids)
            Walk(child, frame, start);
    }

    void Add(Graphic graphic, Frame frame)
    {
        var world = graphic.Node.World;
        var corners = graphic.Fresh();
        var shade = graphic.Shade;
        shade.A *= frame.Alpha;
        if (corners.Length == 0 || graphic.Alpha * shade.A < Unseen)
            return; // many only catch touches
        var (low, high) = Bounds(graphic, world);
        var clip = frame.Clip;
        if (clip is { } area)
        {
            if (low.X >= area.Right || high.X <= area.X || low.Y >= area.Top || high.Y <= area.Y)
                return;
            if (low.X >= area.X && high.X <= area.Right && low.Y >= area.Y && high.Y <= area.Top)
                clip = null;
        }
        if (graphic is Image)
            (low, high) = Body(graphic.Node);
        var piece = Place(graphic, clip, low, high);
        Copy(corners, piece.Mesh.Corners, world, shade);
    }

    static (Vector2 Low, Vector2 High) Bounds(Graphic graphic, in Matrix4x4 world)
    {
        var (a, b) = (graphic.Low, graphic.High);
        var p = Vector2.Transform(a, world);
        var q = Vector2.Transform(b, world);
        var r = Vector2.Transform(new(a.X, b.Y), world);
        var s = Vector2.Transform(new(b.X, a.Y), world);
        return (Vector2.Min(Vector2.Min(p, q), Vector2.Min(r, s)), Vector2.Max(Vector2.Max(p, q), Vector2.Max(r, s)));
    }

    /// <summary>Without outline and shadow: those may lie over or under a neighbour's.</summary>
    static (Vector2 Low, Vector2 High) Body(Node node)
    {
        var area = ClipArea.World(node);
        return (new(area.X, area.Y), new(area.Right, area.Top));
    }

    Piece Place(Graphic graphic, Rect? clip, Vector2 low, Vector2 high)
    {
        var (x0, x1) = Cells(low.X - origin.X, high.X - origin.X, columns);
        var (y0, y1) = Cells(low.Y - origin.Y, high.Y - origin.Y, rows);
        var under = wall;
        for (var y = y0; y <= y1; y++)
            foreach (var above in grid.AsSpan(y * columns + x0, x1 - x0 + 1))
                under = Math.Max(under, above - 1);

        var (material, picture) = (graphic.Material, graphic.CurrentPicture);
        var at = Math.Max(under, 0);
        var last = Math.Min(at + MostTried, Pieces.Count);
        for (; at < last; at++)
        {
            var old = Pieces[at];
            if (old.Inner is null && ReferenceEquals(old.Material, material) && ReferenceEquals(old.Picture, picture) && old.Clip == clip)
                break;
        }
        if (at >= last)
        {
            at = Pieces.Count;
            var piece = Open();
            piece.Material = material;
            piece.Picture = picture;
            piece.Clip = clip;
            piece.Source = graphic;
            piece.Queue = material?.Queue ?? 3000;
        }
        for (var y = y0; y <= y1; y++)
            grid.AsSpan(y * columns + x0, x1 - x0 + 1).Fill(at + 1);
        return Pieces[at];
    }

    /// <summary>Neighbours that only touch do not share a cell.</summary>
    static (int From, int To) Cells(float low, float high, int count)
    {
        var from = Math.Clamp((int)MathF.Round(low / Cell), 0, count - 1);
        return (from, Math.Clamp((int)MathF.Round(high / Cell) - 1, from, count - 1));
    }

    Piece Open()
    {
        if (!spare.TryPop(out var piece))
            piece = new();
        piece.Mesh.Corners.Clear();
        Pieces.Add(piece);
        return piece;
    }

    static void Copy(ReadOnlySpan<Corner> from, List<Corner> into, in Matrix4x4 world, Color shade)
    {
        var count = into.Count;
        CollectionsMarshal.SetCount(into, count + from.Length);
        var to = CollectionsMarshal.AsSpan(into)[count..];
        var plain = shade == Color.White;
        var used = 0;
        for (var i = 0; i + 3 < from.Length; i += 4)
        {
            if (from[i].Position == from[i + 2].Position)
                continue;
            for (var k = i; k < i + 4; k++)
            {
                ref var corner = ref to[used++];
                corner = from[k];
                corner.Position = Vector3.Transform(corner.Position, world);
                if (!plain)
                    corner.Color *= shade;
            }
        }
        CollectionsMarshal.SetCount(into, count + used);
    }

    /// <summary>The triangles of any number of quads are the same list, longer or shorter.</summary>
    static void Finish(Mesh mesh)
    {
        var triangles = mesh.Triangles;
        var wanted = mesh.Corners.Count / 4 * 6;
        if (triangles.Count > wanted)
            CollectionsMarshal.SetCount(triangles, wanted);
        for (var first = triangles.Count / 6 * 4; triangles.Count < wanted; first += 4)
        {
            triangles.Add(first);
            triangles.Add(first + 1);
            triangles.Add(first + 2);
            triangles.Add(first + 2);
            triangles.Add(first + 3);
            triangles.Add(first);
        }
        mesh.Update();
    }
}
