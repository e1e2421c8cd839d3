namespace Engine;

/// <summary>X and Y are the lower left corner.</summary>
public record struct Rect(float X, float Y, float W, float H)
{
    internal readonly float Right => X + W;
    internal readonly float Top => Y + H;
    internal readonly Vector2 Size => new(W, H);
    internal readonly Vector2 Center => new(X + W / 2, Y + H / 2);

    internal readonly bool Holds(Vector2 p) => p.X >= X && p.Y >= Y && p.X <= X + W && p.Y <= Y + H;

    internal readonly Rect Cut(Rect other)
    {
        var x = MathF.Max(X, other.X);
        var y = MathF.Max(Y, other.Y);
        return new(x, y, MathF.Max(0, MathF.Min(Right, other.Right) - x), MathF.Max(0, MathF.Min(Top, other.Top) - y));
    }
}
