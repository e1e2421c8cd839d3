namespace GameLogic;

/// <summary>Fields round an island, evenly for the eye: the farther away, the smaller and the closer together.</summary>
sealed class FieldRing
{
    const int Fine = 720;

    readonly (Vector2 At, float Size)[] m_fields;

    /// <summary>Near fields cover what stands behind them.</summary>
    public IEnumerable<int> FarFirst => Enumerable.Range(0, m_fields.Length).OrderByDescending(i => m_fields[i].At.Y);
    public (Vector2 At, float Size) this[int i] => m_fields[i];

    public FieldRing(int count, Vector2 radius, float farthest = 0.74f)
    {
        (Vector2, float) At(int i)
        {
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * i / Fine);
            return (new(-radius.X * sin, -radius.Y * cos), 1 - (1 - farthest) * (1 - cos) / 2);
        }
        var way = new float[Fine + 1];
        for (int i = 1; i <= Fine; i++)
        {
            var ((from, _), (to, size)) = (At(i - 1), At(i));
            way[i] = way[i - 1] + (to - from).Length() / size;
        }
        m_fields = [.. Enumerable.Range(0, count).Select(i => At(Array.FindIndex(way, w => w >= way[Fine] * i / count)))];
    }
}
