namespace BattleCore;

/// <summary>What a battle will show, so that it can be loaded before the battle: each thing once, in the order found.</summary>
public sealed class BattleCacheMetaData
{
    public readonly List<string> m_prefabList = [];
    public readonly List<int> m_soundList = [];
    public readonly List<int> m_buffList = [];
    public readonly List<uint> m_modelIdList = [];
    public readonly List<uint> m_obstacleList = [];

    public void AddPrefabPath(string? path)
    {
        if (!string.IsNullOrEmpty(path))
            AddOnce(m_prefabList, path);
    }

    public void AddSound(int soundId)
    {
        if (soundId > 0)
            AddOnce(m_soundList, soundId);
    }

    public void AddBuff(int buffId)
    {
        if (buffId > 0)
            AddOnce(m_buffList, buffId);
    }

    public void AddModelId(uint modelId) => AddOnce(m_modelIdList, modelId);

    public void AddObstacle(uint obstacleId) => AddOnce(m_obstacleList, obstacleId);

    private static void AddOnce<T>(List<T> list, T item)
    {
        if (!list.Contains(item))
            list.Add(item);
    }
}
