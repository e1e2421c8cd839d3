using System.Numerics;
using ContentBuilder.Core;
using Engine;

namespace ContentBuilder.Figures;

/// <summary>
/// Collects smooth shapes in one mesh. All of them are surfaces over a grid of (u, v), which welds their normals and finds
/// out which side is outside. World is left-handed: x right, y up, z away; figures look along +z.
/// </summary>
sealed partial class Sculptor(float detail)
{
    readonly List<MeshFile.Corner> m_corners = [];
    readonly List<int> m_triangles = [];

    /// <summary>What follows hangs on this node and is made of this.</summary>
    public int Node { get; set; }
    public Stuff Stuff { get; set; } = Stuff.Cloth;

    /// <summary>Width of the outline; 0 for trinkets that need none.</summary>
    public float Line { get; set; } = 1;

    /// <summary>How much wind moves a point of the node.</summary>
    public Func<Vector3, float>? Sway { get; set; }
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    public IReadOnlyList<MeshFile.Corner> Corners => m_corners;
    public IReadOnlyList<int> Triangles => m_triangles;
    public bool Coarse => detail < 0.8f;

    /// <param name="fixedU">Its count carries the form (folds) and is not lowered with the detail.</param>
    public void Grid(
        int countU,
        int countV,
        Func<float, float, Vector3> position,
        Func<float, float, Vector3> color,
        Func<float, float, Vector2>? uv = null,
        bool facets = false,
        bool fixedU = false,
        bool fixedV = false
    )
    {
        if (!fixedU || detail > 1)
            countU = Math.Max(4, (int)MathF.Round(countU * detail));
        if (!fixedV || detail > 1)
            countV = Math.Max(Math.Min(countV, 2), (int)MathF.Round(countV * detail));
        int firstCorner = m_corners.Count,
            firstTriangle = m_triangles.Count;
        for (int j = 0; j <= countV; j++)
        for (int i = 0; i <= countU; i++)
        {
            float u = i / (float)countU,
                v = j / (float)countV;
            var at = Vector3.Transform(position(i == countU ? 0 : u, v), Place);
            m_corners.Add(
                new()
                {
                    Position = at,
                    Color = Vector3.Clamp(color(u, v), Vector3.Zero, Vector3.One),
                    Uv = uv?.Invoke(u, v) ?? default,
                    Material = (byte)Stuff,
                    Node = (byte)Node,
                    OutlineWidth = Line,
                    Sway = Sway?.Invoke(at) ?? 0,
                }
            );
        }
        for (int j = 0; j < countV; j++)
        for (int i = 0; i < countU; i++)
        {
            int a = firstCorner + j * (countU + 1) + i,
                b = a + 1,
                c = a + countU + 1,
                d = c + 1;
            AddTriangle(a, b, c);
            AddTriangle(b, d, c);
        }
        Finish(firstCorner, firstTriangle, facets);
    }

    void AddTriangle(int a, int b, int c)
    {
        if (Normal(a, b, c).LengthSquared() > 1e-12f)
            m_triangles.AddRange([a, b, c]);
    }

    Vector3 Normal(int a, int b, int c) =>
        Vector3.Cross(m_corners[b].Position - m_corners[a].Position, m_corners[c].Position - m_corners[a].Position);

    void Finish(int firstCorner, int firstTriangle, bool facets)
    {
        if (facets)
            SplitCorners(firstCorner, firstTriangle);
        var middle = Vector3.Zero;
        for (int i = firstCorner; i < m_corners.Count; i++)
            middle += m_corners[i].Position;
        middle /= Math.Max(1, m_corners.Count - firstCorner);
        float volume = 0,
            size = 0;
        for (int i = firstTriangle; i < m_triangles.Count; i += 3)
            volume += Vector3.Dot(
                m_corners[m_triangles[i]].Position - middle,
                Normal(m_triangles[i], m_triangles[i + 1], m_triangles[i + 2])
            );
        for (int i = firstCorner; i < m_corners.Count; i++)
            size = MathF.Max(size, (m_corners[i].Position - middle).LengthSquared());

        var welded = new Dictionary<(int, int, int), Vector3>();
        for (int i = firstTriangle; i < m_triangles.Count; i += 3)
        {
            if (volume < 0)
                (m_triangles[i + 1], m_triangles[i + 2]) = (m_triangles[i + 2], m_triangles[i + 1]);
            var normal = Normal(m_triangles[i], m_triangles[i + 1], m_triangles[i + 2]);
            for (int k = i; k < i + 3; k++)
            {
                var corner = m_corners[m_triangles[k]];
                var key = Key(corner.Position);
                welded[key] = welded.GetValueOrDefault(key) + normal;
                corner.Normal = Vector3.Normalize(normal);
                m_corners[m_triangles[k]] = corner;
            }
        }
        bool trinket = Coarse && size < 0.0065f;
        for (int i = firstCorner; i < m_corners.Count; i++)
        {
            var corner = m_corners[i];
            var normal = welded.GetValueOrDefault(Key(corner.Position));
            normal = normal.LengthSquared() > 1e-14f ? Vector3.Normalize(normal) : Vector3.UnitY;
            corner.OutlineNormal = normal;
            if (!facets || corner.Normal == default)
                corner.Normal = normal;
            if (trinket)
                corner.OutlineWidth = 0;
            m_corners[i] = corner;
        }
    }

    /// <summary>What was made since "first" bends with several nodes: each corner follows the one that is named for it.</summary>
    /// <param name="place">From a corner's number, counted from "first": its node and where that node stands.</param>
    public void Share(int first, Func<int, (int Node, Vector3 At)> place)
    {
        for (int i = first; i < m_corners.Count; i++)
        {
            var corner = m_corners[i];
            var (node, at) = place(i - first);
            (corner.Node, corner.Position) = ((byte)node, corner.Position - at);
            m_corners[i] = corner;
        }
    }

    /// <summary>Gives what was made since "first" other colours, by the place on its node.</summary>
    public void Tint(int first, Func<Vector3, Vector3, Vector3> color)
    {
        for (int i = first; i < m_corners.Count; i++)
            m_corners[i] = m_corners[i] with { Color = color(m_corners[i].Position, m_corners[i].Color) };
    }

    static (int, int, int) Key(Vector3 p) => ((int)MathF.Round(p.X * 2000), (int)MathF.Round(p.Y * 2000), (int)MathF.Round(p.Z * 2000));

    /// <summary>Flat faces need corners of their own.</summary>
    void SplitCorners(int firstCorner, int firstTriangle)
    {
        var own = new List<MeshFile.Corner>();
        for (int i = firstTriangle; i < m_triangles.Count; i++)
        {
            own.Add(m_corners[m_triangles[i]]);
            m_triangles[i] = firstCorner + own.Count - 1;
        }
        m_corners.RemoveRange(firstCorner, m_corners.Count - firstCorner);
        m_corners.AddRange(own);
    }

    public void Ball(Vector3 center, Vector3 radius, Vector3 color, int countU = 12, int countV = 8, Vector3? low = null) =>
        Grid(
            countU,
            countV,
            (u, v) =>
            {
                var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                return center + radius * new Vector3(sinB * cosA, cosB, sinB * sinA);
            },
            (_, v) => Vector3.Lerp(color, low ?? color, Ease.Step(0.35f, 0.75f, v))
        );

    /// <summary>A profile turned about the upright axis; folds make pleats that grow towards its end.</summary>
    public void Turned(
        (float Height, float Radius)[] profile,
        Func<float, Vector3> color,
        int count = 14,
        int steps = 1,
        float deep = 1,
        int folds = 0,
        float fold = 0,
        Vector3 at = default
    ) =>
        Grid(
            folds > 0 && Coarse ? folds * 2 : count,
            (profile.Length - 1) * (Coarse ? 1 : steps),
            (u, v) =>
            {
                var (height, radius) = Curve.At(profile, v);
                float angle = u * MathF.Tau;
                if (folds > 0)
                    radius *= 1 + fold * v * v * MathF.Cos(angle * folds);
                return at + new Vector3(radius * MathF.Cos(angle), height, radius * MathF.Sin(angle) * deep);
            },
            (_, v) => color(v),
            fixedU: folds > 0,
            fixedV: true
        );

    /// <summary>A tube along a curve: limbs, hair, horns. Flat below 1 squeezes it into a ribbon that lies across "wide".</summary>
    public void Tube(
        Vector3[] points,
        Func<float, float> radius,
        Func<float, Vector3> color,
        int countU = 7,
        int countV = 7,
        float flat = 1,
        Vector3? wide = null,
        bool facets = false
    )
    {
        var across = wide ?? Vector3.UnitX;
        Grid(
            countU,
            countV,
            (u, v) =>
            {
                var way = Curve.At(points, MathF.Min(1, v + 0.02f)) - Curve.At(points, MathF.Max(0, v - 0.02f));
                way = way.LengthSquared() > 1e-12f ? Vector3.Normalize(way) : Vector3.UnitY;
                var side = across - way * Vector3.Dot(across, way);
                side = Vector3.Normalize(side.LengthSquared() > 1e-4f ? side : Vector3.Cross(way, new(0, 0.1f, 1)));
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                float r = v is <= 0 or >= 1 ? 0 : radius(v);
                return Curve.At(points, v) + (side * cos + Vector3.Cross(way, side) * sin * flat) * r;
            },
            (_, v) => color(v),
            facets: facets
        );
    }

    /// <summary>Round at both ends.</summary>
    public void Limb(Vector3 from, Vector3 to, float fromRadius, float toRadius, Vector3 color, Vector3? toColor = null, int count = 8)
    {
        var way = Vector3.Normalize(to - from);
        float length = (to - from).Length() + fromRadius + toRadius;
        Tube(
            [from - way * fromRadius, to + way * toRadius],
            t =>
            {
                float at = t * length,
                    left = length - at;
                if (at < fromRadius)
                    return Round(fromRadius, 1 - at / fromRadius);
                if (left < toRadius)
                    return Round(toRadius, 1 - left / toRadius);
                return Ease.Mix(fromRadius, toRadius, (at - fromRadius) / (length - fromRadius - toRadius));
            },
            t => Vector3.Lerp(color, toColor ?? color, t),
            count,
            7
        );

        static float Round(float radius, float beyond) => radius * MathF.Sqrt(MathF.Max(0, 1 - beyond * beyond));
    }

    /// <summary>Sharp edges, flat faces.</summary>
    public void Block(Vector3 center, Vector3 half, Vector3 color, Vector3? top = null) =>
        Grid(
            4,
            3,
            (u, v) =>
            {
                int corner = (int)MathF.Round(u * 4) % 4,
                    row = (int)MathF.Round(v * 3);
                float y = row < 2 ? -1 : 1;
                return center + half * (row is 0 or 3 ? new(0, y, 0) : new Vector3(corner is 0 or 3 ? -1 : 1, y, corner < 2 ? -1 : 1));
            },
            (_, v) => v > 0.9f ? top ?? color * 1.12f : color,
            facets: true,
            fixedU: true,
            fixedV: true
        );

    /// <summary>A skin that knows its normals; its corners are in the space of the figure.</summary>
    /// <param name="node">Number and origin of what carries a corner.</param>
    public void Skin(
        IReadOnlyList<(Vector3 At, Vector3 Normal, Vector3 Color, Vector2 Uv)> points,
        IReadOnlyList<int> triangles,
        Func<int, (int Number, Vector3 Origin)> node
    )
    {
        int first = m_corners.Count;
        var welded = new Dictionary<(int, int, int), Vector3>();
        foreach (var (at, normal, _, _) in points)
            welded[Key(at)] = welded.GetValueOrDefault(Key(at)) + normal;
        for (int i = 0; i < points.Count; i++)
        {
            var (at, normal, color, uv) = points[i];
            var (number, origin) = node(i);
            m_corners.Add(
                new()
                {
                    Position = at - origin,
                    Normal = normal,
                    OutlineNormal = Vector3.Normalize(welded[Key(at)] + normal * 0.001f),
                    OutlineWidth = Line,
                    Color = Vector3.Clamp(color, Vector3.Zero, Vector3.One),
                    Uv = uv,
                    Material = (byte)Stuff,
                    Node = (byte)number,
                    Sway = Sway?.Invoke(at) ?? 0,
                }
            );
        }
        for (int i = 0; i < triangles.Count; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            bool turned =
                Vector3.Dot(
                    Vector3.Cross(points[b].At - points[a].At, points[c].At - points[a].At),
                    points[a].Normal + points[b].Normal + points[c].Normal
                ) < 0;
            m_triangles.AddRange([first + a, first + (turned ? c : b), first + (turned ? b : c)]);
        }
    }

    /// <summary>A surface seen from one side only.</summary>
    public void Sheet(int countU, int countV, Func<float, float, Vector3> position, Func<float, float, Vector3> color)
    {
        const float thin = 0.01f;
        // there and back, so that it closes
        Grid(
            countU * 2 + 2,
            countV,
            (u, v) => u <= 0.5f ? position(u * 2, v) : position(2 - u * 2, v) - new Vector3(0, thin, 0),
            (u, v) => color(u <= 0.5f ? u * 2 : 2 - u * 2, v),
            fixedV: true
        );
    }

    /// <summary>A six-cornered dab with a normal of its own, seen from both sides.</summary>
    public void Leaf(Vector3 center, Vector3 sideX, Vector3 sideY, Vector3 normal, Vector3 color)
    {
        int first = m_corners.Count;
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            m_corners.Add(
                new()
                {
                    Position = center + sideX * cos + sideY * sin,
                    Normal = normal,
                    OutlineNormal = normal,
                    Color = Vector3.Clamp(color, Vector3.Zero, Vector3.One),
                    Material = (byte)Stuff,
                    Node = (byte)Node,
                }
            );
        }
        for (int i = 1; i < 5; i++)
            m_triangles.AddRange([first, first + i, first + i + 1, first, first + i + 1, first + i]);
    }

    public void Ring(
        Vector3 center,
        float radius,
        float thick,
        Vector3 color,
        int countU = 12,
        int countV = 5,
        float high = 1,
        float deep = 1
    ) =>
        Grid(
            countU,
            countV,
            (u, v) =>
            {
                var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                var (sinB, cosB) = MathF.SinCos((v >= 1 ? 0 : v) * MathF.Tau);
                float r = radius + thick * cosB;
                return center + new Vector3(r * cosA, thick * sinB * high, r * sinA * deep);
            },
            (_, _) => color
        );

    /// <summary>A part of a turned shape that is open in front, with an inner side: coats, capes, bells.</summary>
    /// <param name="open">Half the opening in radians, at the start and at the end of the profile.</param>
    public void Shell(
        (float Height, float Radius)[] profile,
        (float Start, float End) open,
        Func<float, float, Vector3> color,
        int count = 14,
        int steps = 8,
        float deep = 0.88f,
        float thick = 0.014f,
        int folds = 0,
        float fold = 0.07f
    ) =>
        Grid(
            count * 2,
            steps,
            (u, v) =>
            {
                bool outer = u < 0.5f;
                float gap = Ease.Mix(open.Start, open.End, v),
                    angle = gap + (MathF.Tau - 2 * gap) * (outer ? u * 2 : 2 - u * 2);
                var (height, radius) = Curve.At(profile, v);
                if (folds > 0)
                    radius *= 1 + fold * v * v * MathF.Cos(angle * folds);
                if (!outer)
                    radius -= thick;
                return new(radius * MathF.Sin(angle), height, radius * MathF.Cos(angle) * deep);
            },
            (u, v) => u < 0.5f ? color(u * 2, v) : color(2 - u * 2, v) * 0.55f,
            fixedV: true
        );
}
