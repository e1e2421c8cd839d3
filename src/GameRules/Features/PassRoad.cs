using net;

namespace ResDef;

/// <summary>A level of a pass: what everybody gets there, and what those get on top who hold the pass.</summary>
/// <param name="Exp">Leads from here to the next level.</param>
public sealed record PassLevel(uint Level, uint Exp, CSBootyAwardList Free, CSBootyAwardList More);

/// <summary>The levels of a pass, one after the other. Nothing leads beyond the last one.</summary>
public sealed class PassRoad(IEnumerable<PassLevel> levels)
{
    readonly PassLevel[] m_levels = [.. levels.OrderBy(level => level.Level)];

    public IReadOnlyList<PassLevel> Levels => m_levels;
    public uint Last => m_levels.Length > 0 ? m_levels[^1].Level : 0;

    /// <summary>How far that much more experience leads, and what is left of it there.</summary>
    public (uint Level, uint Exp) Walk(uint level, uint exp, long more)
    {
        long rest = exp + Math.Max(0, more);
        foreach (var row in m_levels)
        {
            if (row.Level != level)
                continue;
            if (level == Last)
                return (level, 0);
            if (rest < row.Exp)
                break;
            rest -= row.Exp;
            level++;
        }
        return (level, (uint)rest);
    }

    /// <summary>What is still missing to the last level.</summary>
    public long ToTheEnd(uint level, uint exp) =>
        Math.Max(0, m_levels.Where(row => row.Level >= level && row.Level < Last).Sum(row => row.Exp) - (long)exp);
}
