using System.Numerics;
using static ContentBuilder.Core.Ease;

namespace ContentBuilder.Figures;

/// <summary>Soft lumps that flow into one another under one skin. Eyes, stripes and saddles find its surface.</summary>
sealed class Flesh
{
    /// <param name="Radius">Of a ball; a limb has one at each end instead.</param>
    readonly record struct Lump(
        Vector3 From,
        Vector3 To,
        float FromRadius,
        float ToRadius,
        Vector3 Radius,
        Vector3 Color,
        Vector3 ToColor,
        float Soft
    );

    readonly List<Lump> m_lumps = [];

    public (Vector3 Low, Vector3 High) Bounds
    {
        get
        {
            Vector3 low = new(float.MaxValue),
                high = new(float.MinValue);
            foreach (var l in m_lumps)
            {
                var from = l.Radius + new Vector3(l.FromRadius + l.Soft * 0.3f);
                var to = l.Radius + new Vector3(l.ToRadius + l.Soft * 0.3f);
                low = Vector3.Min(low, Vector3.Min(l.From - from, l.To - to));
                high = Vector3.Max(high, Vector3.Max(l.From + from, l.To + to));
            }
            return (low, high);
        }
    }

    public Flesh Ball(Vector3 center, Vector3 radius, Vector3 color, float soft = 0.05f)
    {
        m_lumps.Add(new(center, center, 0, 0, radius, color, color, soft));
        return this;
    }

    public Flesh Limb(
        Vector3 from,
        Vector3 to,
        float fromRadius,
        float toRadius,
        Vector3 color,
        Vector3? toColor = null,
        float soft = 0.05f
    )
    {
        m_lumps.Add(new(from, to, fromRadius, toRadius, default, color, toColor ?? color, soft));
        return this;
    }

    /// <summary>A row of limbs along a curve.</summary>
    public Flesh Way(Vector3[] points, Func<float, float> radius, Func<float, Vector3> color, int steps = 8, float soft = 0.03f)
    {
        for (int i = 0; i < steps; i++)
        {
            float a = i / (float)steps,
                b = (i + 1f) / steps;
            Limb(Curve.At(points, a), Curve.At(points, b), radius(a), radius(b), color(a), color(b), soft);
        }
        return this;
    }

    public (float Distance, Vector3 Color) At(Vector3 p)
    {
        var (distance, color) = At(m_lumps[0], p);
        for (int i = 1; i < m_lumps.Count; i++)
        {
            var (own, tone) = At(m_lumps[i], p);
            float soft = MathF.Max(0.001f, m_lumps[i].Soft),
                share = Math.Clamp(0.5f + 0.5f * (distance - own) / soft, 0, 1);
            distance = Mix(distance, own, share) - soft * share * (1 - share);
            color = Vector3.Lerp(color, tone, Step(0.3f, 0.7f, share));
        }
        return (distance, color);
    }

    static (float Distance, Vector3 Color) At(in Lump l, Vector3 p)
    {
        if (l.Radius != default)
        {
            var d = (p - l.From) / l.Radius;
            float far = d.Length(),
                steep = (d / l.Radius).Length();
            return (steep < 1e-5f ? -MathF.Min(l.Radius.X, MathF.Min(l.Radius.Y, l.Radius.Z)) : far * (far - 1) / steep, l.Color);
        }
        var way = l.To - l.From;
        float t = Math.Clamp(Vector3.Dot(p - l.From, way) / MathF.Max(1e-8f, way.LengthSquared()), 0, 1);
        return ((p - l.From - way * t).Length() - Mix(l.FromRadius, l.ToRadius, t), Vector3.Lerp(l.Color, l.ToColor, t));
    }

    public Vector3 Normal(Vector3 p)
    {
        const float e = 0.008f; // wide enough to pass over the seams between lumps
        float Far(float x, float y, float z) => At(p + new Vector3(x, y, z)).Distance;
        var n = new Vector3(Far(e, 0, 0) - Far(-e, 0, 0), Far(0, e, 0) - Far(0, -e, 0), Far(0, 0, e) - Far(0, 0, -e));
        return n.LengthSquared() > 1e-14f ? Vector3.Normalize(n) : Vector3.UnitY;
    }

    /// <summary>The nearest point of the surface.</summary>
    public Vector3 Lay(Vector3 p)
    {
        for (int i = 0; i < 5; i++)
            p -= Normal(p) * At(p).Distance * 0.95f;
        return p;
    }

    /// <summary>Where somebody who looks along this way sees the surface.</summary>
    public Vector3 Hit(Vector3 from, Vector3 way)
    {
        way = Vector3.Normalize(way);
        for (int i = 0; i < 60 && At(from).Distance is var far && far > 0.0008f; i++)
            from += way * far * 0.85f;
        return Lay(from);
    }
}
