using System.Numerics;
using ContentBuilder.Figures;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Maps;

/// <summary>
/// A prop as the battle's camera shows it: ground depth and height both
/// nearly in full, so that feet fit the ground and fronts stay visible.
/// </summary>
sealed class PropPicture
{
    /// <summary>Pixels of a unit.</summary>
    public const float Unit = 80;

    const float Deep = 0.813f,
        High = 0.78f,
        Margin = 0.06f;

    readonly Sculptor m_shape;
    readonly bool m_leafy;
    readonly Vector2 m_foot;

    public PropPicture(string name, FigureLine line)
    {
        m_shape = Props.Build(line);
        m_leafy = Props.KindOf(line).Leafy;
        Vector2 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (var corner in m_shape.Corners)
        {
            var at = new Vector2(corner.Position.X, corner.Position.Y * High + corner.Position.Z * Deep);
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        }
        (low, high) = (low - new Vector2(Margin), high + new Vector2(Margin));
        m_foot = new(-low.X * Unit, high.Y * Unit);
        Part = new(name, (int)MathF.Ceiling((high.X - low.X) * Unit), (int)MathF.Ceiling((high.Y - low.Y) * Unit), 0, [0, 0, 0, 0]);
    }

    public Part Part { get; }

    /// <summary>From the foot to the picture's middle, in units.</summary>
    public Vector2 Middle => new Vector2(Part.Width / 2f - m_foot.X, m_foot.Y - Part.Height / 2f) / Unit;

    /// <summary>Where a point of the prop lies in the picture's plane, in units from the foot.</summary>
    public static Vector2 Seen(Vector2 point) => new(point.X, point.Y * High);

    public SKBitmap Paint()
    {
        using var scratch = Scratch.Open();
        var toon = new Toon(Part.Width, Part.Height, Unit, m_foot, Deep, High);
        toon.Draw(m_shape);
        var picture = toon.Finish();
        if (m_leafy)
            Rim(picture);
        return picture.ToBitmap();
    }

    static void Rim(Picture picture)
    {
        var ink = new Vector3(72, 50, 92) / 255;
        var distance = picture.Alpha().SignedDistance(3);
        for (int i = 0; i < distance.Values.Length; i++)
        {
            float edge = Math.Clamp(distance[i] + 2.2f, 0, 1),
                free = 1 - picture.Values[i * 4 + 3];
            picture.Values[i * 4] += ink.X * edge * free;
            picture.Values[i * 4 + 1] += ink.Y * edge * free;
            picture.Values[i * 4 + 2] += ink.Z * edge * free;
            picture.Values[i * 4 + 3] += edge * free;
        }
    }
}
