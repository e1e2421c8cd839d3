namespace GameLogic;

/// <summary>Clockwise.</summary>
public enum JieMiDirType
{
    UP,
    RIGHT,
    DOWN,
    LEFT,
}

public enum JieMiBoxType
{
    NONE,
    ONEDIR,
    TWODIR_TURN,
    TWODIR_STRAIGHT,
    THREEDIR,
    FOURDIR,
}

/// <summary>A walkway: which of its sides are open, and how often it was turned.</summary>
public sealed class JieMiBoxData
{
    const int Sides = 4;

    public JieMiBoxType BoxType { get; private set; }

    /// <summary>Quarter turns. It only grows.</summary>
    public int CurRollDir { get; private set; }

    public void Init(int type, int rollDir) => (BoxType, CurRollDir) = ((JieMiBoxType)type, rollDir);

    public void Rotate() => CurRollDir++;

    public static int Opposite(int dir) => (dir + Sides / 2) % Sides;

    public bool IsOpen(int dir)
    {
        int own = ((dir - CurRollDir) % Sides + Sides) % Sides;
        return BoxType switch
        {
            JieMiBoxType.ONEDIR => own == 0,
            JieMiBoxType.TWODIR_TURN => own < 2,
            JieMiBoxType.TWODIR_STRAIGHT => own % 2 == 0,
            JieMiBoxType.THREEDIR => own < 3,
            JieMiBoxType.FOURDIR => true,
            _ => false,
        };
    }
}

/// <summary>The pond, without its picture: what holds together, and the way across.</summary>
public sealed class JieMiBoard
{
    static readonly (int Across, int Down)[] s_steps = [(0, -1), (1, 0), (0, 1), (-1, 0)];

    readonly JieMiConfig m_cfg;
    readonly int[] m_from;

    /// <summary>null: the row does not describe a board.</summary>
    public static JieMiBoard? Read(JieMiConfig cfg)
    {
        int cells = cfg.Row * cfg.Col;
        if (
            cfg.DataString.Length >= cells
            && cfg.RotateDataString.Length >= cells
            && cfg.DataString.All(char.IsAsciiDigit)
            && cfg.RotateDataString.All(char.IsAsciiDigit)
        )
            return new(cfg);
        DLogger.Warning("box config too short,boxDataString :{0} ", cfg.DataString);
        return null;
    }

    JieMiBoard(JieMiConfig cfg)
    {
        m_cfg = cfg;
        m_from = new int[cfg.Row * cfg.Col];
        Boxes =
        [
            .. Enumerable
                .Range(0, m_from.Length)
                .Select(i =>
                {
                    var box = new JieMiBoxData();
                    box.Init(cfg.DataString[i] - '0', cfg.RotateDataString[i] - '0');
                    return box;
                }),
        ];
        Check();
    }

    public JieMiBoxData[] Boxes { get; }

    /// <summary>From the first step to the last; empty while the way does not hold.</summary>
    public List<int> Way { get; } = [];

    public bool IsLinked(int index) => m_from[index] >= 0;

    /// <summary>-1: the bank.</summary>
    public int Next(int index, int dir)
    {
        int column = index % m_cfg.Col + s_steps[dir].Across,
            row = index / m_cfg.Col + s_steps[dir].Down;
        return column >= 0 && column < m_cfg.Col && row >= 0 && row < m_cfg.Row ? column + m_cfg.Col * row : -1;
    }

    public void Turn(int index)
    {
        Boxes[index].Rotate();
        Check();
    }

    /// <summary>Spreads from the start over all that is joined; the first to reach the end has come the shortest way.</summary>
    void Check()
    {
        Array.Fill(m_from, -1);
        Way.Clear();
        m_from[m_cfg.StartIndex] = m_cfg.StartIndex;
        var edge = new Queue<int>([m_cfg.StartIndex]);
        while (edge.TryDequeue(out int at))
            for (int dir = 0; dir < s_steps.Length; dir++)
            {
                if (
                    !Boxes[at].IsOpen(dir)
                    || Next(at, dir) is var next && (next < 0 || m_from[next] >= 0 || !Boxes[next].IsOpen(JieMiBoxData.Opposite(dir)))
                )
                    continue;
                m_from[next] = at;
                if (next != m_cfg.EndIndex)
                    edge.Enqueue(next);
            }
        if (m_cfg.EndIndex == m_cfg.StartIndex || !IsLinked(m_cfg.EndIndex))
            return;
        for (int at = m_cfg.EndIndex; at != m_cfg.StartIndex; at = m_from[at])
            Way.Add(at);
        Way.Add(m_cfg.StartIndex);
        Way.Reverse();
    }
}
