namespace BattleCore;

/// <summary>What stands where on a map. Cells are whole numbers, column and row, from 1.</summary>
public sealed class LevelData
{
    public uint m_LevelId;
    public List<MonsterData> m_Monsters = [];
    public List<ObstacleData> m_Obstacles = [];
}

public sealed class MonsterData
{
    public uint m_Id;
    public TSVector2 m_Position;

    /// <summary>From 1.</summary>
    public int m_Wave;
}

public sealed class ObstacleData
{
    public uint m_Id;
    public TSVector2 m_Position;
}
