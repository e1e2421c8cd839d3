namespace BattleCore;

/// <summary>What the host has loaded for the levels of this start, missing files included.</summary>
public sealed class BattleLevelConfigMgr : FSingleton<BattleLevelConfigMgr>
{
    private readonly Dictionary<string, LevelData?> m_dictLevelData = [];
    private readonly Dictionary<int, LevelColliderData?> m_dictLevelColliderData = [];

    public LevelData? LoadLevelData(string path)
    {
        if (!m_dictLevelData.TryGetValue(path, out LevelData? data))
            m_dictLevelData.Add(path, data = BattleContext.Driver.LoadLevelData(path));
        return data;
    }

    public LevelColliderData? LoadLevelCollider(int mapId, bool isSkillEditor)
    {
        if (isSkillEditor)
            return BattleContext.Driver.LoadSkillEditorCollider();
        if (!m_dictLevelColliderData.TryGetValue(mapId, out LevelColliderData? data))
            m_dictLevelColliderData.Add(mapId, data = BattleContext.Driver.LoadLevelColliderData(GetLevelColliderName(mapId)));
        return data;
    }

    public static string GetLevelColliderName(int mapId) => $"Level_{mapId}";

    public void ClearCache()
    {
        m_dictLevelData.Clear();
        m_dictLevelColliderData.Clear();
    }
}
