namespace Engine;

/// <summary>Quads of sprites: whole, with fixed borders, or repeated. The room round a sprite lies outside the rectangle.</summary>
static class Slices
{
    const int MostTiles = 4096;

    /// <summary>uv: u min, v min, u max, v max.</summary>
    public static void Quad(Quads quads, Rect r, Vector4 uv, Color color)
    {
        quads.Corners.Add(Corner(r.X, r.Top, uv.X, uv.Y, color));
        quads.Corners.Add(Corner(r.Right, r.Top, uv.Z, uv.Y, color));
        quads.Corners.Add(Corner(r.Right, r.Y, uv.Z, uv.W, color));
        quads.Corners.Add(Corner(r.X, r.Y, uv.X, uv.W, color));
    }

    static Corner Corner(float x, float y, float u, float v, Color color) =>
        new()
        {
            Position = new(x, y, 0),
            Uv = new(u, v),
            Color = color,
        };

    public static void Whole(Quads quads, Rect r, Sprite sprite, Color color)
    {
        var (outer, uv) = WithRoom(r, sprite);
        Quad(quads, outer, uv, color);
    }

    /// <summary>The rectangle and its part of the picture, the room round the sprite included.</summary>
    public static (Rect Outer, Vector4 Uv) WithRoom(Rect r, Sprite sprite)
    {
        var room = sprite.Room;
        var unit = r.Size / sprite.Size;
        var uv = PerUnit(sprite);
        return (
            new(r.X - room.X * unit.X, r.Y - room.W * unit.Y, r.W + (room.X + room.Z) * unit.X, r.H + (room.Y + room.W) * unit.Y),
            sprite.Uv + new Vector4(-room.X * uv.X, -room.Y * uv.Y, room.Z * uv.X, room.W * uv.Y)
        );
    }

    public static void Cover(Quads quads, Rect r, Sprite sprite, Color color)
    {
        var part = new Vector2(r.W, r.H) / sprite.Size;
        part /= MathF.Max(part.X, part.Y);
        var (low, high) = (new Vector2(sprite.Uv.X, sprite.Uv.Y), new Vector2(sprite.Uv.Z, sprite.Uv.W));
        var cut = (high - low) * (Vector2.One - part) / 2;
        Quad(quads, r, new(low.X + cut.X, low.Y + cut.Y, high.X - cut.X, high.Y - cut.Y), color);
    }

    public static void Build(Quads quads, Rect r, Sprite sprite, Color color)
    {
        var (border, room, uv) = (sprite.Border, sprite.Room, PerUnit(sprite));
        var shrinkX = MathF.Min(1, r.W / MathF.Max(0.001f, border.X + border.Z));
        var shrinkY = MathF.Min(1, r.H / MathF.Max(0.001f, border.Y + border.W));
        Span<float> x = [r.X - room.X * shrinkX, r.X + border.X * shrinkX, r.Right - border.Z * shrinkX, r.Right + room.Z * shrinkX];
        Span<float> y = [r.Top + room.Y * shrinkY, r.Top - border.Y * shrinkY, r.Y + border.W * shrinkY, r.Y - room.W * shrinkY];
        Span<float> u =
        [
            sprite.Uv.X - room.X * uv.X,
            sprite.Uv.X + border.X * uv.X,
            sprite.Uv.Z - border.Z * uv.X,
            sprite.Uv.Z + room.Z * uv.X,
        ];
        Span<float> v =
        [
            sprite.Uv.Y - room.Y * uv.Y,
            sprite.Uv.Y + border.Y * uv.Y,
            sprite.Uv.W - border.W * uv.Y,
            sprite.Uv.W + room.W * uv.Y,
        ];
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < 3; column++)
            if (x[column + 1] > x[column] && y[row] > y[row + 1])
                Quad(
                    quads,
                    new(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]),
                    new(u[column], v[row], u[column + 1], v[row + 1]),
                    color
                );
    }

    public static void Tile(Quads quads, Rect r, Sprite sprite, Color color)
    {
        var (size, uv) = (sprite.Size, PerUnit(sprite));
        if (size.X <= 0 || size.Y <= 0 || r.W / size.X * (r.H / size.Y) > MostTiles)
        {
            Whole(quads, r, sprite, color);
            return;
        }
        for (var top = r.Top; top > r.Y; top -= size.Y)
        for (var x = r.X; x < r.Right; x += size.X)
        {
            var (w, h) = (MathF.Min(size.X, r.Right - x), MathF.Min(size.Y, top - r.Y));
            Quad(quads, new(x, top - h, w, h), new(sprite.Uv.X, sprite.Uv.Y, sprite.Uv.X + w * uv.X, sprite.Uv.Y + h * uv.Y), color);
        }
    }

    static Vector2 PerUnit(Sprite sprite) =>
        new Vector2(sprite.Uv.Z - sprite.Uv.X, sprite.Uv.W - sprite.Uv.Y) / Vector2.Max(sprite.Size, new(0.001f));
}
