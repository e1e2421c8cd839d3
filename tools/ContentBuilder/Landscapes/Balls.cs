using System.Runtime.Intrinsics;

namespace ContentBuilder.Landscapes;

/// <summary>Balls scattered over a grid, one in each cell, as many as a piece of ground needs.</summary>
sealed class Balls
{
    const int Reach = 2,
        Lanes = 8;

    readonly float m_cell,
        m_deep,
        m_high;
    readonly int m_left,
        m_top,
        m_columns,
        m_stride;
    readonly float[] m_x,
        m_y,
        m_squares,
        m_sizes;
    readonly bool[] m_near;

    /// <param name="left">Where somebody will ask for a height, in units.</param>
    /// <param name="squash">Rows are so much closer than columns.</param>
    /// <param name="size">How large the ball with this centre is, up to 1; 0 for none.</param>
    public Balls(
        float left,
        float top,
        float right,
        float bottom,
        float cell,
        float squash,
        int seed,
        Func<float, float, float>? size = null
    )
    {
        (m_cell, m_high, m_deep) = (cell, cell * squash, 0.55f + 0.45f * squash);
        (m_left, m_top) = (Cell(left, cell) - Reach, Cell(top, m_high) - Reach);
        m_columns = Cell(right, cell) + Reach + 1 - m_left;
        int rows = Cell(bottom, m_high) + Reach + 1 - m_top;
        m_stride = m_columns + Lanes; // whole vectors are read
        (m_x, m_y) = (new float[rows * m_stride], new float[rows * m_stride]);
        (m_squares, m_sizes, m_near) = (new float[rows * m_stride], new float[rows * m_stride], new bool[rows * m_stride]);
        for (int row = 0; row < rows; row++)
        for (int column = 0; column < m_columns; column++)
        {
            int i = column + m_left,
                j = row + m_top,
                ball = row * m_stride + column;
            m_x[ball] = (i + 0.15f + 0.7f * Noise.Hash(i, j, seed)) * cell;
            m_y[ball] = (j + 0.15f + 0.7f * Noise.Hash(i, j, seed + 1)) * cell * squash;
            float radius = cell * (0.75f + 0.65f * Noise.Hash(i, j, seed + 2));
            m_squares[ball] = radius * radius;
            m_sizes[ball] = size?.Invoke(m_x[ball], m_y[ball]) ?? 1;
            if (m_sizes[ball] <= 0)
                continue;
            for (int y = Math.Max(0, row - Reach); y <= Math.Min(rows - 1, row + Reach); y++)
                m_near.AsSpan(y * m_stride + Math.Max(0, column - Reach), 2 * Reach + 1).Fill(true);
        }
    }

    static int Cell(float at, float length) => (int)MathF.Floor(at / length);

    /// <summary>Height of the highest ball here, -1 without any, and how its surface leans.</summary>
    public float At(float x, float y, out float leanX, out float leanY)
    {
        leanX = leanY = 0;
        int first = (Cell(y, m_high) - m_top) * m_stride + Cell(x, m_cell) - m_left;
        if (!m_near[first])
            return -1;
        first -= Reach * m_stride + Reach;
        var best = Vector256<float>.Zero;
        var which = Vector256<int>.Zero;
        for (int row = 0; row <= 2 * Reach; row++)
        {
            int balls = first + row * m_stride;
            Vector256<float> aside = Vector256.Create(x) - Vector256.Create(m_x, balls),
                below = (Vector256.Create(y) - Vector256.Create(m_y, balls)) / m_deep,
                square = Vector256.Create(m_squares, balls) - aside * aside - below * below,
                height = Vector256.Sqrt(Vector256.Max(square, Vector256<float>.Zero)) / m_cell * Vector256.Create(m_sizes, balls);
            var higher = Vector256.GreaterThan(height, best);
            best = Vector256.ConditionalSelect(higher, height, best);
            which = Vector256.ConditionalSelect(higher.AsInt32(), Vector256.Create(balls), which);
        }
        int lane = 0;
        for (int i = 1; i <= 2 * Reach; i++)
            if (best[i] > best[lane])
                lane = i;
        if (best[lane] <= 0)
            return -1;
        int ball = which[lane] + lane;
        float radius = MathF.Sqrt(m_squares[ball]);
        (leanX, leanY) = ((x - m_x[ball]) / radius, (y - m_y[ball]) / m_deep / radius);
        return best[lane];
    }
}
