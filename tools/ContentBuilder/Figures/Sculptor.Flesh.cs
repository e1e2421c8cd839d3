using System.Numerics;

namespace ContentBuilder.Figures;

sealed partial class Sculptor
{
    /// <summary>One skin over all lumps.</summary>
    /// <param name="paint">Changes the colour of a point: place, normal, colour of the clay.</param>
    public void Skin(Flesh clay, float cell, Func<Vector3, Vector3, Vector3, Vector3>? paint = null)
    {
        if (detail < 1)
            cell *= 1.3f;
        var (low, high) = clay.Bounds;
        if (MathF.Abs(low.X + high.X) < cell)
            low.X = -(MathF.Ceiling(MathF.Max(high.X, -low.X) / cell) + 0.5f) * cell; // both halves alike
        else
            low.X -= cell;
        (low.Y, low.Z) = (low.Y - cell, low.Z - cell);
        int nx = Count(low.X, high.X),
            ny = Count(low.Y, high.Y),
            nz = Count(low.Z, high.Z);
        float[] far = new float[nx * ny * nz];
        int Index(int x, int y, int z) => (z * ny + y) * nx + x;
        for (int z = 0; z < nz; z++)
        for (int y = 0; y < ny; y++)
        for (int x = 0; x < nx; x++)
            far[Index(x, y, z)] = clay.At(low + new Vector3(x, y, z) * cell).Distance;

        int[] corner = new int[far.Length];
        for (int z = 0; z < nz - 1; z++)
        for (int y = 0; y < ny - 1; y++)
        for (int x = 0; x < nx - 1; x++)
            corner[Index(x, y, z)] = AddSkinCorner(clay, paint, far, Index, low, cell, x, y, z);

        for (int z = 1; z < nz - 1; z++)
        for (int y = 1; y < ny - 1; y++)
        for (int x = 1; x < nx - 1; x++)
        {
            bool inside = far[Index(x, y, z)] < 0;
            if (inside != far[Index(x + 1, y, z)] < 0)
                AddSkinQuad(corner[Index(x, y - 1, z - 1)], corner[Index(x, y, z - 1)], corner[Index(x, y, z)], corner[Index(x, y - 1, z)]);
            if (inside != far[Index(x, y + 1, z)] < 0)
                AddSkinQuad(corner[Index(x - 1, y, z - 1)], corner[Index(x, y, z - 1)], corner[Index(x, y, z)], corner[Index(x - 1, y, z)]);
            if (inside != far[Index(x, y, z + 1)] < 0)
                AddSkinQuad(corner[Index(x - 1, y - 1, z)], corner[Index(x, y - 1, z)], corner[Index(x, y, z)], corner[Index(x - 1, y, z)]);
        }

        int Count(float from, float to) => (int)MathF.Ceiling((to - from) / cell) + 3;
    }

    /// <summary>One corner in each cell that the surface passes: in the middle of where it crosses the cell's edges.</summary>
    int AddSkinCorner(
        Flesh clay,
        Func<Vector3, Vector3, Vector3, Vector3>? paint,
        float[] far,
        Func<int, int, int, int> index,
        Vector3 low,
        float cell,
        int x,
        int y,
        int z
    )
    {
        var sum = Vector3.Zero;
        int crossings = 0;
        for (int i = 0; i < 8; i++)
        for (int axis = 1; axis < 8; axis <<= 1)
        {
            if ((i & axis) != 0)
                continue;
            int j = i | axis;
            float a = far[index(x + (i & 1), y + (i >> 1 & 1), z + (i >> 2))],
                b = far[index(x + (j & 1), y + (j >> 1 & 1), z + (j >> 2))];
            if (a < 0 == b < 0)
                continue;
            sum += Vector3.Lerp(new(i & 1, i >> 1 & 1, i >> 2), new(j & 1, j >> 1 & 1, j >> 2), a / (a - b));
            crossings++;
        }
        if (crossings == 0)
            return -1;
        var at = low + (new Vector3(x, y, z) + sum / crossings) * cell;
        for (int i = 0; i < 2; i++)
            at -= clay.Normal(at) * Math.Clamp(clay.At(at).Distance, -cell / 2, cell / 2);
        var normal = clay.Normal(at);
        var color = clay.At(at).Color;
        AddCorner(at, normal, paint?.Invoke(at, normal, color) ?? color);
        return m_corners.Count - 1;
    }

    void AddSkinQuad(int a, int b, int c, int d)
    {
        if (a < 0 || b < 0 || c < 0 || d < 0)
            return;
        AddFacing(a, b, c);
        AddFacing(a, c, d);
    }

    void AddFacing(int a, int b, int c)
    {
        var normal = Normal(a, b, c);
        if (normal.LengthSquared() < 1e-14f)
            return;
        if (Vector3.Dot(normal, m_corners[a].OutlineNormal + m_corners[b].OutlineNormal + m_corners[c].OutlineNormal) < 0)
            (b, c) = (c, b);
        m_triangles.AddRange([a, b, c]);
    }

    void AddCorner(Vector3 at, Vector3 normal, Vector3 color, Vector3? facing = null)
    {
        at = Vector3.Transform(at, Place);
        m_corners.Add(
            new()
            {
                Position = at,
                Normal = facing ?? normal,
                OutlineNormal = normal,
                Color = Vector3.Clamp(color, Vector3.Zero, Vector3.One),
                Material = (byte)Stuff,
                Node = (byte)Node,
                OutlineWidth = Line,
                Sway = Sway?.Invoke(at) ?? 0,
            }
        );
    }

    /// <summary>A spot that lies on clay.</summary>
    /// <param name="rim">Its outline for 0 to 1: right and up from the middle.</param>
    /// <param name="color">From the middle (0) to the rim (1), and for a height.</param>
    /// <param name="facing">One normal for all of it, so that no shadow falls across.</param>
    public void Patch(
        Flesh clay,
        Vector3 middle,
        Func<float, Vector2> rim,
        Func<float, float, Vector3> color,
        float lift = 0.004f,
        Vector3? facing = null,
        int count = 20,
        int rings = 2
    )
    {
        if (detail < 1)
            count = count * 2 / 3;
        middle = clay.Lay(middle);
        var normal = clay.Normal(middle);
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > 0.95f ? Vector3.UnitZ * -normal.Y : Vector3.UnitY, normal));
        var up = Vector3.Cross(normal, side);
        Vector2[] edge = [.. Enumerable.Range(0, count).Select(i => rim(i / (float)count))];
        var heart = edge.Aggregate((a, b) => a + b) / count;
        int first = m_corners.Count;
        for (int ring = 0; ring <= rings; ring++)
        for (int i = 0; i < (ring == 0 ? 1 : count); i++)
        {
            var place = Vector2.Lerp(heart, edge[i], ring / (float)rings);
            var at = clay.Lay(middle + side * place.X + up * place.Y);
            var n = clay.Normal(at);
            AddCorner(at + n * lift, n, color(ring / (float)rings, place.Y), facing);
        }
        for (int ring = 0; ring < rings; ring++)
        for (int i = 0; i < count; i++)
        {
            int next = (i + 1) % count,
                outer = first + 1 + ring * count,
                inner = ring == 0 ? first : outer - count;
            if (ring == 0)
                AddFacing(first, outer + i, outer + next);
            else
                AddSkinQuad(inner + i, inner + next, outer + next, outer + i);
        }
    }

    /// <summary>A line drawn on clay.</summary>
    public void Stroke(
        Flesh clay,
        Vector3[] points,
        Func<float, float> radius,
        Func<float, Vector3> color,
        int count = 10,
        float flat = 0.5f,
        float lift = 0
    )
    {
        Vector3[] way =
        [
            .. Enumerable
                .Range(0, count + 1)
                .Select(i => clay.Lay(Curve.At(points, i / (float)count)))
                .Select(p => p + clay.Normal(p) * lift),
        ];
        var normal = clay.Normal(way[count / 2]);
        Tube(
            way,
            radius,
            color,
            5,
            count,
            flat,
            Vector3.Cross(normal, way[^1] - way[0]) is var across && across.LengthSquared() > 1e-9f
                ? Vector3.Normalize(across)
                : Vector3.UnitX
        );
    }

    /// <summary>What was made since then and lies beyond a joint follows the node there: one skin bends over both.</summary>
    public void Bend(int since, Func<Vector3, bool> beyond, int node, Vector3 joint)
    {
        for (int i = since; i < m_corners.Count; i++)
        {
            var corner = m_corners[i];
            if (!beyond(corner.Position))
                continue;
            (corner.Position, corner.Node) = (corner.Position - joint, (byte)node);
            m_corners[i] = corner;
        }
    }
}
