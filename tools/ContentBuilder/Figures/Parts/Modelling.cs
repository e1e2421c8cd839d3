using System.Globalization;
using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>
/// Forms for whatever has no word of its own. Places are in the space of the whole figure: "at=x,y,z", "way=x,y,z;x,y,z".
/// "both" repeats a form on the left; "times=7 spin=0,30,0 about=0,1,0 move=0,0,.1"
/// repeats it, to both sides of the first or, with "row", in one direction.
/// </summary>
static class Modelling
{
    /// <summary>A node. With head=RADIUS it carries a head around this place, for hats, horns and ears.</summary>
    [Keyword("pivot")]
    public static void Pivot(Figure f, FigureLine a)
    {
        string name = a.Word("name"),
            on = a.Word("on", "bob");
        var at = Point(a, "at");
        if (a.Has("head"))
        {
            f.HeadRadius = a.Number("head", 0.3f);
            at -= f.HeadCenter;
        }
        bool both = a.Has("both");
        foreach (var (side, s) in both ? Sides : [("", 1)])
        {
            if (f.Has(name + side))
                throw a.Fault($"there is a '{name + side}' already");
            string parent = f.Has(on + side) ? on + side : on;
            var place = at * V(s, 1, 1) - Origin(f, f.Find(parent));
            f.AddNode(name + side, parent, place.X, place.Y, place.Z);
        }
    }

    /// <summary>A piece of clay; "knead" puts a skin over all of them.</summary>
    [Keyword("lump")]
    public static void Lump(Figure f, FigureLine a)
    {
        var way = Way(a, "way", "at");
        float[] thick = Numbers(a, "r", "0.1");
        Vector3 flat = Point(a, "flat", "1,1,1"),
            color = a.Color("color", "ffffff"),
            low = a.Color("low", "color");
        float soft = a.Number("soft", 0.08f),
            wild = a.Number("wild", 0);
        bool hole = a.Has("hole");
        Vector3 spin = Point(a, "spin"),
            about = Point(a, "about"),
            move = Point(a, "move");
        int times = a.Count("times", 1);
        foreach (var (node, s) in Hands(f, a))
            for (int i = 0; i < times; i++)
            {
                float size = 1 + wild * MathF.Sin(i * 2.4f + 0.7f);
                var place =
                    Matrix4x4.CreateTranslation(-about)
                    * Turned(spin * i)
                    * Matrix4x4.CreateTranslation(about + move * i)
                    * Matrix4x4.CreateScale(s, 1, 1);
                f.Clay.Add(
                    new([.. way.Select(p => Vector3.Transform(p, place))], t => Along(thick, t) * size, flat, soft, hole, color, low, node)
                );
            }
    }

    /// <summary>The skin over all lumps since the last one; with "face" the face is painted on its head.</summary>
    [Keyword("knead")]
    public static void Knead(Figure f, FigureLine a)
    {
        float cell = a.Number("cell", 0.05f) * (f.Shape.Coarse ? 1.3f : 1),
            sharp = a.Number("sharp", 30),
            r = f.HeadRadius;
        int head = a.Has("face") ? f.Find("head") : -1;
        var (points, triangles) = f.Clay.Skin(cell);
        var center = head < 0 ? default : Origin(f, head) + f.HeadCenter;
        float sway = a.Number("sway", 0),
            crumple = a.Number("crumple", 0),
            foot = points.Min(p => p.At.Y),
            top = points.Max(p => p.At.Y);
        if (crumple > 0)
            (points, triangles) = Crumpled(points, triangles, crumple);
        int[] nodes = new int[points.Count];
        var skin = points
            .Select(
                (p, i) =>
                {
                    (nodes[i], var color) = f.Clay.Look(p.At, p.Out, sharp);
                    return (p.At, p.Out, color, head < 0 ? default : FaceAt((p.At - center) / r));
                }
            )
            .ToList();
        var shape = Hold(f, a);
        if (sway > 0)
            shape.Sway = p => sway * Step(Mix(foot, top, 0.3f), top, p.Y);
        shape.Skin(skin, triangles, i => (nodes[i], Origin(f, nodes[i])));
        shape.Sway = null;
    }

    /// <summary>Pushed about, with a flat face for each triangle: paper, rock.</summary>
    static (List<(Vector3, Vector3)>, List<int>) Crumpled(List<(Vector3 At, Vector3 Out)> points, List<int> triangles, float much)
    {
        Vector3 Push(int i) => points[i].At + points[i].Out * (much * (MathF.Sin(i * 12.9898f) * 43758.547f % 1));
        var flat = new List<(Vector3, Vector3)>();
        for (int i = 0; i < triangles.Count; i += 3)
        {
            var (p, q, r) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            // which side is outside is known from before
            bool turned =
                Vector3.Dot(
                    Vector3.Cross(points[q].At - points[p].At, points[r].At - points[p].At),
                    points[p].Out + points[q].Out + points[r].Out
                ) < 0;
            Vector3 a = Push(p),
                b = Push(q),
                c = Push(r),
                normal = turned ? Vector3.Cross(c - a, b - a) : Vector3.Cross(b - a, c - a);
            normal = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : points[p].Out;
            flat.AddRange([(a, normal), (b, normal), (c, normal)]);
        }
        return (flat, [.. Enumerable.Range(0, flat.Count)]);
    }

    /// <summary>As on the ball of a face; behind the head the picture's empty upper edge.</summary>
    static Vector2 FaceAt(Vector3 p)
    {
        float azimuth = MathF.Atan2(p.X, p.Z) / MathF.PI,
            polar = MathF.Acos(Math.Clamp(p.Y / MathF.Max(p.Length(), 0.001f), -1, 1)) / MathF.PI;
        return new(
            Math.Clamp(0.5f + azimuth, 0.01f, 0.99f),
            p.Length() > 1.8f ? 0.99f
                : p.Z < -0.25f ? 0.01f
                : Math.Clamp((polar - 0.2f) / 0.7f, 0.01f, 0.99f)
        );
    }

    /// <summary>A stroke of paint on the clay below it.</summary>
    [Keyword("stroke")]
    public static void Stroke(Figure f, FigureLine a)
    {
        var way = Way(a, "way");
        float[] thick = Numbers(a, "r", "0,0.03,0");
        Vector3 color = a.Color("color", "2a2236"),
            tip = a.Color("tip", "color");
        float lift = a.Number("lift", 0.008f);
        var move = Point(a, "move");
        int times = a.Count("times", 1);
        var shape = Hold(f, a);
        foreach (var (node, s) in Hands(f, a))
            for (int i = 0; i < times; i++)
                Ribbon(
                    f,
                    shape,
                    a.Has("on") ? node : -1,
                    [.. way.Select(p => (p + move * i) * V(s, 1, 1))],
                    t => Along(thick, t),
                    t => Vector3.Lerp(color, tip, t),
                    lift
                );
    }

    /// <param name="node">Below 0: whatever carries the clay there.</param>
    static void Ribbon(Figure f, Sculptor shape, int node, Vector3[] way, Func<float, float> half, Func<float, Vector3> color, float lift)
    {
        int steps = way.Length * 4,
            across = half(0.5f) < 0.035f ? 2 : 4;
        var points = new List<(Vector3, Vector3, Vector3, Vector2)>();
        var nodes = new List<int>();
        var triangles = new List<int>();
        for (int i = 0; i <= steps; i++)
        {
            float t = i / (float)steps;
            var (at, up) = f.Clay.Touch(Curve.At(way, t));
            var side = Vector3.Normalize(
                Vector3.Cross(up, Curve.At(way, MathF.Min(1, t + 0.02f)) - Curve.At(way, MathF.Max(0, t - 0.02f)))
            );
            for (int k = 0; k <= across; k++)
            {
                var (p, normal) = f.Clay.Touch(at + side * (half(t) * (k * 2f / across - 1)));
                points.Add((p + normal * lift, normal, color(t), default));
                nodes.Add(node < 0 ? f.Clay.Look(p, normal, 30).Node : node);
                if (i == steps || k == across)
                    continue;
                int a = i * (across + 1) + k,
                    b = a + across + 1;
                triangles.AddRange([a, a + 1, b, b, a + 1, b + 1]);
            }
        }
        shape.Skin(points, triangles, i => (nodes[i], Origin(f, nodes[i])));
    }

    /// <summary>
    /// Eyes painted on clay. "lid" covers them from above, "cheer" from
    /// below, "slant" lifts the outer corner; "shut" is only a line.
    /// </summary>
    [Keyword("gaze")]
    public static void Gaze(Figure f, FigureLine a)
    {
        Vector3 place = Point(a, "at"),
            iris = a.Color("iris", "3fa8f0"),
            glow = a.Color("glow", "ffffff"),
            white = a.Color("white", "ffffff"),
            ink = a.Color("ink", "2a1f36");
        float r = a.Number("r", 0.1f),
            wide = a.Number("wide", 0.9f),
            lid = a.Number("lid", 0),
            cheer = a.Number("cheer", 0),
            slant = a.Number("slant", 0),
            look = a.Number("look", 0);
        bool shut = a.Has("shut"),
            slit = a.Has("slit");
        var shape = Hold(f, a);
        foreach (var (node, s) in Hands(f, a))
        {
            var (middle, way) = f.Clay.Touch(place * V(s, 1, 1));
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
            var up = Vector3.Cross(way, side);
            Vector3 Put(float x, float y) => middle + (side * (s * x) + up * y) * r;
            if (shut)
            {
                Ribbon(
                    f,
                    shape,
                    node,
                    [Put(-0.95f, 0.12f), Put(-0.45f, -0.3f), Put(0.25f, -0.36f), Put(1, 0.16f + slant)],
                    t => r * 0.13f * (0.45f + Curve.Swell(t, 0.5f)),
                    _ => ink,
                    0.01f
                );
                foreach (float x in (float[])[0.45f, 0.85f])
                    Ribbon(
                        f,
                        shape,
                        node,
                        [Put(x, -0.2f), Put(x + 0.18f, -0.4f), Put(x + 0.4f, -0.46f)],
                        t => r * 0.09f * (1 - t * 0.8f),
                        _ => ink,
                        0.01f
                    );
                continue;
            }
            void Disc(float x, float y, float rx, float ry, int layer, float room, Func<float, Vector3> color)
            {
                int rings = layer < 3 ? 4 : 2,
                    count = layer < 3 ? 22 : 14;
                var points = new List<(Vector3, Vector3, Vector3, Vector2)>();
                var triangles = new List<int>();
                for (int ring = 0; ring <= rings; ring++)
                for (int i = 0; i < count; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
                    float px = x + rx * cos * ring / rings,
                        py = y + ry * sin * ring / rings;
                    py = MathF.Min(py, 1 - 2 * lid + slant * px - 0.12f * px * px + room);
                    py = MathF.Max(py, -1 + 2 * cheer * (1 - 0.45f * px * px) - room);
                    var (p, normal) = f.Clay.Touch(Put(px, py));
                    points.Add((p + normal * (0.006f + 0.0045f * layer), normal, color(py), default));
                    int at = ring * count + i,
                        next = ring * count + (i + 1) % count;
                    if (ring < rings)
                        triangles.AddRange([at, next, at + count, at + count, next, next + count]);
                }
                shape.Skin(points, triangles, _ => (node, Origin(f, node)));
            }
            Disc(0.05f, 0.07f, wide + 0.17f, 1.12f, 0, 0.16f, _ => ink);
            Disc(0, 0, wide, 1, 1, 0, y => y > 0.55f - 2 * lid ? white * V(0.74f, 0.76f, 0.9f) : white);
            float in1 = 0.05f - look * s;
            Disc(-in1, -0.03f, 0.66f, 0.85f, 2, -0.01f, y =>
                Vector3.Lerp(Vector3.Lerp(iris, glow, 0.5f), iris * 0.36f, Step(-0.75f, 0.6f, y))
            );
            Disc(-in1, -0.02f, slit ? 0.14f : 0.32f, slit ? 0.72f : 0.42f, 3, -0.02f, _ => ink);
            Disc(-in1 + 0.26f * s, 0.34f - 1.1f * lid, 0.24f, 0.26f, 4, -0.03f, _ => Vector3.One);
            Disc(-in1 - 0.3f * s, -0.42f + 0.5f * cheer, 0.13f, 0.14f, 4, -0.03f, _ => Vector3.One);
        }
    }

    /// <summary>A tube along a way: horns, feathers, ropes. Below 1 "flat" makes a ribbon that lies across "wide".</summary>
    [Keyword("sweep")]
    public static void Sweep(Figure f, FigureLine a)
    {
        var way = Way(a, "way");
        float[] thick = Numbers(a, "r", "0.05");
        Vector3 color = a.Color("color", "ffffff"),
            tip = a.Color("tip", "color"),
            wide = Point(a, "wide", "1,0,0");
        float flat = a.Number("flat", 1),
            from = a.Number("from", 0.2f),
            to = a.Number("to", 1);
        int sides = a.Count("sides", 8),
            steps = a.Count("steps", way.Length * 3 + 1);
        bool facets = a.Has("facets");
        int rings = a.Count("rings", 0);
        Repeat(f, a, Matrix4x4.Identity, way[0], way[^1], s => s.Tube(
                way,
                t => Along(thick, t),
                t =>
                    rings switch
                    {
                        > 0 => ((int)(t * rings * 2) & 1) == 0 ? color : tip,
                        _ => Vector3.Lerp(color, tip, Step(from, to, t)),
                    },
                sides,
                steps,
                flat,
                wide,
                facets
            ));
    }

    [Keyword("pearl")]
    public static void Pearl(Figure f, FigureLine a)
    {
        float[] r = Numbers(a, "r", "0.1");
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "color"),
            size = r.Length == 3 ? V(r[0], r[1], r[2]) : new(r[0]);
        int sides = a.Count("sides", size.X < 0.06f ? 8 : 12);
        var place = Placed(a);
        Repeat(f, a, place, default, V(0, -size.Y, 0), s => s.Ball(default, size, color, sides, sides * 2 / 3 + 1, low));
    }

    /// <summary>Turned on a wheel: "form" holds heights and radii from the top down or from the foot up.</summary>
    [Keyword("pot")]
    public static void Pot(Figure f, FigureLine a)
    {
        (float, float)[] form =
        [
            .. a.Word("form")
                .Split(';')
                .Select(p => Parse(a, p) is [var y, var r] ? (y, r) : throw a.Fault($"'{p}' is no height and radius")),
        ];
        Vector3 color = a.Color("color", "ffffff"),
            tip = a.Color("tip", "color"),
            band = a.Color("band", "color");
        float from = a.Number("from", 0.2f),
            to = a.Number("to", 1),
            deep = a.Number("deep", 1),
            fold = a.Number("fold", 0.06f);
        float[] bands = Numbers(a, "bands", "2,2");
        int sides = a.Count("sides", 18),
            steps = a.Count("steps", 3),
            folds = a.Count("folds", 0);
        Repeat(f, a, Placed(a), V(0, form[0].Item1, 0), V(0, form[^1].Item1, 0), s =>
            s.Turned(
                form,
                v => v >= bands[0] && v <= bands[1] ? band : Vector3.Lerp(color, tip, Step(from, to, v)),
                sides,
                steps,
                deep,
                folds,
                fold
            )
        );
    }

    [Keyword("hoop")]
    public static void Hoop(Figure f, FigureLine a)
    {
        float r = a.Number("r", 0.2f),
            thick = a.Number("thick", 0.03f),
            high = a.Number("high", 1),
            deep = a.Number("deep", 1);
        var color = a.Color("color", "f2b63c");
        int sides = a.Count("sides", 18);
        Repeat(f, a, Placed(a), default, V(0, -r, 0), s => s.Ring(default, r, thick, color, sides, 6, high, deep));
    }

    [Keyword("slab")]
    public static void Slab(Figure f, FigureLine a)
    {
        Vector3 size = Point(a, "size", ".1,.1,.1"),
            color = a.Color("color", "ffffff"),
            top = a.Color("top", "color");
        Repeat(f, a, Placed(a), default, V(0, -size.Y, 0), s => s.Block(default, size / 2, color, top));
    }

    /// <summary>Cut out of paper or wood: "form" holds the corners, seen from the front; "soft" rounds them.</summary>
    [Keyword("cutout")]
    public static void Cutout(Figure f, FigureLine a)
    {
        Vector3[] form =
        [
            .. a.Word("form").Split(';').Select(p => Parse(a, p) is [var x, var y] ? V(x, y, 0) : throw a.Fault($"'{p}' is no corner")),
        ];
        Vector3 color = a.Color("color", "ffffff"),
            edge = a.Color("edge", "color"),
            middle = form.Aggregate((p, q) => p + q) / form.Length;
        float thick = a.Number("thick", 0.02f) / 2,
            bend = a.Number("bend", 0);
        bool soft = a.Has("soft");
        Vector3[] closed = [.. form, form[0]];
        int count = soft ? form.Length * 4 : form.Length;
        Repeat(f, a, Placed(a), middle, form[0], s => s.Grid(
                count,
                5,
                (u, v) =>
                {
                    var corner = soft
                        ? Curve.At([form[^1], .. closed, form[1]], (u * form.Length + 1) / (form.Length + 2))
                        : form[(int)MathF.Round(u * form.Length) % form.Length];
                    (float reach, float z) = (int)MathF.Round(v * 5) switch
                    {
                        0 => (0, thick),
                        1 => (0.94f, thick),
                        2 => (1, thick * 0.6f),
                        3 => (1, -thick * 0.6f),
                        4 => (0.94f, -thick),
                        _ => (0, -thick),
                    };
                    var at = Vector3.Lerp(middle, corner, reach);
                    return at + V(0, 0, z + bend * at.X * at.X);
                },
                (_, v) => v is > 0.3f and < 0.7f ? edge : color,
                fixedU: true,
                fixedV: true
            ));
    }

    static void Repeat(Figure f, FigureLine a, Matrix4x4 place, Vector3 from, Vector3 to, Action<Sculptor> form)
    {
        Vector3 spin = Point(a, "spin"),
            about = Point(a, "about"),
            move = Point(a, "move");
        float grow = a.Number("grow", 1),
            wild = a.Number("wild", 0),
            sway = a.Number("sway", 0),
            length = MathF.Max(0.01f, (to - from).Length());
        int times = a.Count("times", 1);
        float first = a.Has("row") ? 0 : (times - 1) / 2f;
        Hold(f, a);
        foreach (var (node, s) in Hands(f, a))
            for (int i = 0; i < times; i++)
            {
                float k = i - first,
                    size = MathF.Pow(grow, MathF.Abs(k)) * (1 + wild * MathF.Sin(i * 2.4f + 0.7f));
                f.Shape.Node = node;
                f.Shape.Place =
                    place
                    * Matrix4x4.CreateTranslation(-about)
                    * Matrix4x4.CreateScale(size)
                    * Turned(spin * k)
                    * Matrix4x4.CreateTranslation(about + move * k)
                    * Matrix4x4.CreateScale(s, 1, 1)
                    * Matrix4x4.CreateTranslation(-Origin(f, node));
                var root = Vector3.Transform(from, f.Shape.Place);
                f.Shape.Sway = sway > 0 ? p => sway * MathF.Min(1.2f, (p - root).Length() / length) : null;
                form(f.Shape);
            }
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <summary>What the line says of its surface.</summary>
    static Sculptor Hold(Figure f, FigureLine a)
    {
        string of = a.Word("of", "skin");
        if (!Enum.TryParse<Stuff>(of, true, out var stuff))
            throw a.Fault($"nothing is made of '{of}'");
        return f.On("root", stuff, a.Number("line", a.Key is "stroke" or "gaze" ? 0 : 1));
    }

    static IEnumerable<(int Node, float Side)> Hands(Figure f, FigureLine a)
    {
        string on = a.Word("on", "bob");
        return a.Has("both") ? Sides.Select(s => (f.Find(f.Has(on + s.Side) ? on + s.Side : on), s.X)) : [(f.Find(on), 1)];
    }

    public static Vector3 Origin(Figure f, int node) => node < 0 ? default : f.Nodes[node].Position + Origin(f, f.Nodes[node].Parent);

    static Matrix4x4 Placed(FigureLine a) => Turned(Point(a, "tilt")) * Matrix4x4.CreateTranslation(Point(a, "at"));

    static Matrix4x4 Turned(Vector3 degrees) =>
        Matrix4x4.CreateFromYawPitchRoll(degrees.Y * MathF.PI / 180, degrees.X * MathF.PI / 180, degrees.Z * MathF.PI / 180);

    public static float Along(float[] values, float t) =>
        values.Length == 1 ? values[0] : MathF.Max(0.0005f, Curve.At([.. values.Select(v => V(v, 0, 0))], t).X);

    public static float[] Numbers(FigureLine a, string key, string otherwise) => Parse(a, a.Word(key, otherwise));

    public static Vector3 Point(FigureLine a, string key, string otherwise = "0,0,0") => ToPoint(a, a.Word(key, otherwise));

    public static Vector3[] Way(FigureLine a, string key, string? point = null) =>
        point != null && a.Has(point) ? [Point(a, point)] : [.. a.Word(key).Split(';').Select(p => ToPoint(a, p))];

    static Vector3 ToPoint(FigureLine a, string text) =>
        Parse(a, text) is [var x, var y, var z] ? V(x, y, z) : throw a.Fault($"'{text}' is no place");

    static float[] Parse(FigureLine a, string text) =>
        [
            .. text.Split(',')
                .Select(n =>
                    float.TryParse(n, CultureInfo.InvariantCulture, out float number) ? number : throw a.Fault($"'{n}' is no number")
                ),
        ];
}
