using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What only the largest beasts have.</summary>
static class Sacred
{
    /// <summary>A dragon's long body: scales above, plates below, a ridge of fins.</summary>
    [Keyword("wyrm")]
    public static void Wyrm(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "5fc8a0"),
            deep = a.Color("deep", "1f7a68"),
            belly = a.Color("belly", "f6efd0"),
            fin = a.Color("fin", "f2c25a"),
            tip = a.Color("tip", "fff4c8");
        var way = Modelling.Way(a, "way");
        float[] thick = Modelling.Numbers(a, "r", "0.1,0.25,0.2");
        int steps = a.Count("steps", 160),
            fins = a.Count("fins", 26);
        int node = f.Find(a.Word("on", "bob"));
        var origin = Modelling.Origin(f, node);
        const int around = 30;

        (Vector3 At, Vector3 Up, Vector3 Side, Vector3 Ahead) Frame(float t)
        {
            var ahead = Vector3.Normalize(Curve.At(way, MathF.Min(1, t + 0.01f)) - Curve.At(way, MathF.Max(0, t - 0.01f)));
            var at = Curve.At(way, t);
            // the back looks up, and outward where the body climbs
            var up = V(0, 1, 0) + V(at.X, 0, at.Z) * 0.25f;
            up = Vector3.Normalize(up - ahead * Vector3.Dot(up, ahead));
            return (at - origin, up, Vector3.Cross(up, ahead), ahead);
        }

        f.On(f.Nodes[node].Name, Stuff.Skin)
            .Grid(
                around,
                steps,
                (u, v) =>
                {
                    var (at, up, side, _) = Frame(v);
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float r = v is <= 0 or >= 1 ? 0 : Modelling.Along(thick, v);
                    return at + (up * cos * (cos < 0 ? 0.9f : 1) + side * sin) * r;
                },
                (u, v) =>
                {
                    float down = -MathF.Cos(u * MathF.Tau);
                    int row = (int)MathF.Round(v * steps),
                        column = (int)MathF.Round(u * around);
                    if (down > 0.42f)
                        return belly * (row % 4 == 0 ? 0.8f : 1);
                    // each scale grows lighter towards its edge, under which the next begins
                    float scale = (row + (column / 3 & 1) * 3 + (column % 3 == 1 ? 0 : 1)) % 6 / 5f;
                    return Vector3.Lerp(Vector3.Lerp(deep, color, 0.3f + 0.7f * scale), deep, Step(0.2f, -1, down) * 0.3f);
                },
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; i < fins; i++)
        {
            float t = (i + 0.5f) / fins,
                r = Modelling.Along(thick, t),
                high = r * a.Number("high", 0.75f);
            var (at, up, side, ahead) = Frame(t);
            f.On(f.Nodes[node].Name, Stuff.Hair, 0.8f, p => 0.2f)
                .Tube(
                    [
                        at + up * r * 0.85f,
                        at + up * (r + high * 0.55f) - ahead * high * 0.25f,
                        at + up * (r + high * 0.8f) - ahead * high * 0.95f,
                    ],
                    x => high * 0.42f * Curve.Taper(x, 0.8f),
                    x => Vector3.Lerp(fin, tip, x),
                    6,
                    5,
                    0.35f,
                    ahead
                );
        }
    }

    /// <summary>Six-cornered plates over a dome, with light in the seams.</summary>
    [Keyword("scutes")]
    public static void Scutes(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2c3350"),
            edge = a.Color("edge", "4a5c8a"),
            heart = a.Color("heart", "color"),
            seam = a.Color("seam", "5fe0d0"),
            center = Modelling.Point(a, "at"),
            size = Modelling.Point(a, "r", "1,.7,1");
        string on = a.Word("on", "hip");
        int rows = a.Count("rows", 3);
        float step = a.Number("step", 0.46f),
            high = a.Number("high", 0.07f);
        var origin = Modelling.Origin(f, f.Find(on));
        f.On(on, Stuff.Glow)
            .Grid(
                26,
                12,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    var (out1, up) = MathF.SinCos(v * MathF.PI);
                    return center - origin + size * V(out1 * cos, up < 0 ? up * 0.05f : up, out1 * sin);
                },
                (_, _) => seam
            );
        for (int row = 0; row < rows; row++)
        for (int i = 0; i < Math.Max(1, row * 6); i++)
        {
            // a honeycomb: corners of the ring, and places between them
            int sector = row == 0 ? 0 : i / row,
                along = row == 0 ? 0 : i % row;
            Vector2 Corner(int k)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / 6);
                return new Vector2(sin, cos) * row * step;
            }
            var flat = row == 0 ? default : Vector2.Lerp(Corner(sector), Corner(sector + 1), along / (float)row);
            Vector3 On(Vector2 p, float lift)
            {
                float far = p.Length();
                var way = far < 1e-4f ? Vector3.UnitY : V(p.X / far * MathF.Sin(far), MathF.Cos(far), p.Y / far * MathF.Sin(far));
                return center - origin + way * (size + new Vector3(lift));
            }
            f.On(on, Stuff.Metal, 0.7f)
                .Grid(
                    12,
                    5,
                    (u, v) =>
                    {
                        float angle = (u + 1 / 12f) * MathF.Tau,
                            corner = MathF.Cos(MathF.PI / 6) / MathF.Cos((angle + MathF.PI / 6) % (MathF.PI / 3) - MathF.PI / 6);
                        (float reach, float lift) = ((int)MathF.Round(v * 5)) switch
                        {
                            0 => (0, high),
                            1 => (0.5f, high * 0.95f),
                            2 => (0.78f, high * 0.8f),
                            3 => (0.9f, high * 0.35f),
                            4 => (0.92f, -0.05f),
                            _ => (0, -0.05f),
                        };
                        var (sin, cos) = MathF.SinCos(angle);
                        return On(flat + new Vector2(sin, cos) * corner * reach * step * 0.577f, lift);
                    },
                    (_, v) =>
                        v switch
                        {
                            < 0.1f => heart,
                            < 0.5f => color,
                            _ => edge,
                        },
                    fixedU: true,
                    fixedV: true
                );
        }
    }
}
