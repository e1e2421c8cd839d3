namespace BattleCore;

/// <summary>The walls of a map.</summary>
public sealed class LevelColliderData
{
    public uint m_levelId;
    public List<LevelCollider> m_collider = [];
}

public sealed class LevelCollider
{
    public string name = "";
    public TSVector2 center;

    /// <summary>Around the centre; a closed outline is convex.</summary>
    public List<TSVector2> m_listVertex = [];

    public bool m_loop;
    public int layer;
}
