namespace GameLogic;

/// <summary>A direction that is changed in place, so that steering makes no new objects.</summary>
public sealed class ZylVector2
{
    const float Shortest = 1e-6f,
        ZeroSquare = 1e-7f;

    public float x,
        y;

    public float sqrMagnitude => (float)((double)x * x + (double)y * y);
    public float magnitude => (float)Math.Sqrt((double)x * x + (double)y * y);

    public void Set(float _x, float _y) => (x, y) = (_x, _y);

    public void SetZero() => (x, y) = (0, 0);

    public bool IsZero() => sqrMagnitude <= ZeroSquare;

    public void Normalize()
    {
        if (magnitude is >= Shortest and var length)
            Div(length);
    }

    public void Div(float val) => (x, y) = (x / val, y / val);

    public override string ToString() => FormattableString.Invariant($"({x}, {y})");
}
