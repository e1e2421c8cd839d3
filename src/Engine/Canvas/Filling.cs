namespace Engine;

/// <summary>A part of a picture: cut straight along a side, or like the hand of a clock that starts at the top.</summary>
static class Filling
{
    public static void Build(Quads quads, Rect r, Sprite? sprite, Color color, float fill, FillWay way)
    {
        if (fill <= 0)
            return;
        var uv = sprite?.Uv ?? default;
        if (fill >= 1)
        {
            if (sprite is null)
                Slices.Quad(quads, r, uv, color);
            else
                Slices.Whole(quads, r, sprite, color);
            return;
        }
        if (way >= FillWay.Clockwise)
        {
            Sweep(quads, r, uv, color, fill, way == FillWay.Clockwise);
            return;
        }
        var (low, high) = way is FillWay.Right or FillWay.Up ? (0f, fill) : (1 - fill, 1f);
        var part = way is FillWay.Right or FillWay.Left
            ? (new Rect(r.X + r.W * low, r.Y, r.W * fill, r.H), new Vector4(Mix(uv.X, uv.Z, low), uv.Y, Mix(uv.X, uv.Z, high), uv.W))
            : (new Rect(r.X, r.Y + r.H * low, r.W, r.H * fill), new Vector4(uv.X, Mix(uv.W, uv.Y, high), uv.Z, Mix(uv.W, uv.Y, low)));
        Slices.Quad(quads, part.Item1, part.Item2, color);
    }

    /// <summary>The filled part of a rectangle, for pictures that keep their ends.</summary>
    public static Rect Part(Rect r, float fill, FillWay way)
    {
        fill = Math.Clamp(fill, 0, 1);
        return way switch
        {
            FillWay.Right => r with { W = r.W * fill },
            FillWay.Left => new(r.X + r.W * (1 - fill), r.Y, r.W * fill, r.H),
            FillWay.Up => r with { H = r.H * fill },
            FillWay.Down => new(r.X, r.Y + r.H * (1 - fill), r.W, r.H * fill),
            _ => r,
        };
    }

    /// <summary>Eight slices of 45 degrees, each a quad with two corners in one place.</summary>
    static void Sweep(Quads quads, Rect r, Vector4 uv, Color color, float fill, bool clockwise)
    {
        for (var i = 0; i < 8 && fill * 8 > i; i++)
        {
            quads.Corners.Add(At(0, 0));
            quads.Corners.Add(Rim(i));
            quads.Corners.Add(Rim(MathF.Min(i + 1, fill * 8)));
            quads.Corners.Add(At(0, 0));
        }

        Corner Rim(float eighths)
        {
            var (sin, cos) = MathF.SinCos(eighths * MathF.PI / 4);
            var far = 1 / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            return At((clockwise ? sin : -sin) * far, cos * far);
        }

        Corner At(float x, float y) =>
            new()
            {
                Position = new(r.X + r.W * (x + 1) / 2, r.Y + r.H * (y + 1) / 2, 0),
                Uv = new(Mix(uv.X, uv.Z, (x + 1) / 2), Mix(uv.W, uv.Y, (y + 1) / 2)),
                Color = color,
            };
    }

    static float Mix(float a, float b, float t) => a + (b - a) * t;
}
