using System.Numerics;
using static ContentBuilder.Core.Ease;

namespace ContentBuilder.Figures;

/// <summary>Lumps that melt into one another under one skin: bodies without seams.</summary>
sealed class Clay
{
    const float Far = 1;

    /// <summary>A chain of round pieces, squeezed about its middle.</summary>
    public sealed class Lump
    {
        readonly record struct Piece(Vector3 From, Vector3 Way, float Share, float Thick, float End);

        readonly Piece[] m_pieces;
        readonly Vector3 m_middle,
            m_flat,
            m_low,
            m_high;
        readonly float m_least;

        /// <param name="soft">How far it melts into what is there already.</param>
        public Lump(Vector3[] way, Func<float, float> radius, Vector3 flat, float soft, bool hole, Vector3 color, Vector3 low, int node)
        {
            m_flat = flat;
            Soft = MathF.Max(soft, 0.001f);
            Hole = hole;
            Color = color;
            Low = low;
            Node = node;
            m_least = MathF.Min(flat.X, MathF.Min(flat.Y, flat.Z));
            int count = way.Length switch
            {
                1 => 1,
                2 => 1,
                _ => (way.Length - 1) * 5,
            };
            Vector3 At(float t) => way.Length == 1 ? way[0] : Curve.At(way, t);
            m_pieces =
            [
                .. Enumerable
                    .Range(0, count)
                    .Select(i =>
                    {
                        float a = i / (float)count,
                            b = (i + 1) / (float)count;
                        var along = At(b) - At(a);
                        return new Piece(At(a), along, 1 / MathF.Max(along.LengthSquared(), 1e-9f), radius(a), radius(b));
                    }),
            ];
            m_middle = (way[0] + way[^1]) / 2;
            (m_low, m_high) = (new(float.MaxValue), new(float.MinValue));
            foreach (var p in m_pieces)
            foreach (var (at, r) in ((Vector3, float)[])[(p.From, p.Thick), (p.From + p.Way, p.End)])
            {
                var room = new Vector3(r + Soft / m_least) * Vector3.Max(flat, Vector3.One * 0.5f) + new Vector3(0.04f);
                var placed = m_middle + (at - m_middle) * flat;
                (m_low, m_high) = (Vector3.Min(m_low, placed - room), Vector3.Max(m_high, placed + room));
            }
        }

        public float Soft { get; }
        public bool Hole { get; }
        public Vector3 Color { get; }
        public Vector3 Low { get; }
        public int Node { get; }
        public Vector3 From => m_low;
        public Vector3 To => m_high;

        public bool IsNear(Vector3 p) =>
            p.X > m_low.X && p.Y > m_low.Y && p.Z > m_low.Z && p.X < m_high.X && p.Y < m_high.Y && p.Z < m_high.Z;

        public float Distance(Vector3 p)
        {
            var q = m_middle + (p - m_middle) / m_flat;
            float best = float.MaxValue;
            foreach (var (from, way, share, thick, end) in m_pieces)
            {
                float t = Math.Clamp(Vector3.Dot(q - from, way) * share, 0, 1);
                best = MathF.Min(best, (q - from - way * t).Length() - Mix(thick, end, t));
            }
            return best * m_least;
        }
    }

    readonly List<Lump> m_lumps = [];
    bool m_done;

    /// <summary>The first lump after a skin begins something new.</summary>
    public void Add(Lump lump)
    {
        if (m_done)
            m_lumps.Clear();
        m_done = false;
        m_lumps.Add(lump);
    }

    float Depth(Vector3 p)
    {
        float depth = Far;
        foreach (var lump in m_lumps)
        {
            if (!lump.IsNear(p))
                continue;
            float own = lump.Distance(p);
            depth = lump.Hole ? -Melt(-depth, own, lump.Soft) : Melt(depth, own, lump.Soft);
        }
        return depth;

        static float Melt(float a, float b, float soft)
        {
            float near = MathF.Max(0, soft - MathF.Abs(a - b));
            return MathF.Min(a, b) - near * near / (4 * soft);
        }
    }

    Vector3 Slope(Vector3 p)
    {
        const float e = 0.004f;
        return new Vector3(
                Depth(p + new Vector3(e, 0, 0)) - Depth(p - new Vector3(e, 0, 0)),
                Depth(p + new Vector3(0, e, 0)) - Depth(p - new Vector3(0, e, 0)),
                Depth(p + new Vector3(0, 0, e)) - Depth(p - new Vector3(0, 0, e))
            ) / (2 * e);
    }

    /// <summary>The nearest point of the skin, and which way is out there.</summary>
    public (Vector3 At, Vector3 Out) Touch(Vector3 p, float most = 0.12f)
    {
        for (int i = 0; i < 5; i++)
        {
            var slope = Slope(p);
            float steep = slope.LengthSquared();
            if (steep < 1e-6f)
                break;
            var step = slope * (Depth(p) / steep);
            p -= step.Length() > most ? Vector3.Normalize(step) * most : step;
        }
        var way = Slope(p);
        return (p, way.LengthSquared() > 1e-9f ? Vector3.Normalize(way) : Vector3.UnitY);
    }

    /// <summary>Whose skin it is there, and its colour: neighbours mix a little.</summary>
    public (int Node, Vector3 Color) Look(Vector3 p, Vector3 normal, float sharp)
    {
        float best = float.MaxValue,
            sum = 0;
        int node = 0;
        var color = Vector3.Zero;
        var near = m_lumps.Where(l => !l.Hole && l.IsNear(p)).Select(l => (Lump: l, Depth: l.Distance(p))).ToList();
        foreach (var (lump, depth) in near)
            if (depth < best)
                (best, node) = (depth, lump.Node);
        foreach (var (lump, depth) in near)
        {
            float weight = MathF.Exp((best - depth) * sharp);
            color += Vector3.Lerp(lump.Color, lump.Low, Step(0.15f, 0.85f, -normal.Y)) * weight;
            sum += weight;
        }
        return (node, sum > 0 ? color / sum : Vector3.One);
    }

    /// <summary>The skin as one net of small cells.</summary>
    public (List<(Vector3 At, Vector3 Out)> Points, List<int> Triangles) Skin(float cell)
    {
        m_done = true;
        var low = m_lumps.Where(l => !l.Hole).Aggregate(new Vector3(float.MaxValue), (v, l) => Vector3.Min(v, l.From)) - new Vector3(cell);
        var size = (m_lumps.Where(l => !l.Hole).Aggregate(new Vector3(float.MinValue), (v, l) => Vector3.Max(v, l.To)) - low) / cell;
        int nx = (int)size.X + 3,
            ny = (int)size.Y + 3,
            nz = (int)size.Z + 3;
        float[] depth = new float[nx * ny * nz];
        Parallel.For(0, nz, z =>
        {
            for (int y = 0; y < ny; y++)
            for (int x = 0; x < nx; x++)
                depth[(z * ny + y) * nx + x] = Depth(low + new Vector3(x, y, z) * cell);
        });

        var points = new List<(Vector3, Vector3)>();
        var triangles = new List<int>();
        int[] corner = [0, 1, nx, nx + 1, nx * ny, nx * ny + 1, nx * ny + nx, nx * ny + nx + 1];
        int[] number = new int[depth.Length];
        for (int z = 0; z + 1 < nz; z++)
        for (int y = 0; y + 1 < ny; y++)
        for (int x = 0; x + 1 < nx; x++)
        {
            int at = (z * ny + y) * nx + x,
                crossings = 0;
            var sum = Vector3.Zero;
            for (int a = 0; a < 8; a++)
            for (int axis = 1; axis < 8; axis <<= 1)
            {
                if ((a & axis) != 0)
                    continue;
                float from = depth[at + corner[a]],
                    to = depth[at + corner[a | axis]];
                if (from < 0 == to < 0)
                    continue;
                sum += Vector3.Lerp(Corner(a), Corner(a | axis), from / (from - to));
                crossings++;
            }
            if (crossings == 0)
                continue;
            number[at] = points.Count;
            points.Add(Touch(low + (new Vector3(x, y, z) + sum / crossings) * cell, cell * 0.5f));
        }
        int[] steps = [1, nx, nx * ny];
        for (int z = 1; z + 1 < nz; z++)
        for (int y = 1; y + 1 < ny; y++)
        for (int x = 1; x + 1 < nx; x++)
        for (int axis = 0; axis < 3; axis++)
        {
            int at = (z * ny + y) * nx + x,
                u = steps[(axis + 1) % 3],
                v = steps[(axis + 2) % 3];
            bool inside = depth[at] < 0;
            if (inside == depth[at + steps[axis]] < 0)
                continue;
            int a = number[at],
                b = number[at - u],
                c = number[at - u - v],
                d = number[at - v];
            triangles.AddRange(inside ? [a, b, c, a, c, d] : [a, c, b, a, d, c]);
        }
        return (points, triangles);

        static Vector3 Corner(int i) => new(i & 1, i >> 1 & 1, i >> 2);
    }
}
