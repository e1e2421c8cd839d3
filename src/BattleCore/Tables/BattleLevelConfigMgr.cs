/*
 * Caches level and collider data that the battle driver loads, by path and by map id. A null
 * result is cached too, so a missing file is not asked for again until ClearCache.
 */
using System.Collections.Concurrent;

namespace BattleCore;

/// <summary>What the host has loaded for the levels of this start, missing files included.</summary>
public sealed class BattleLevelConfigMgr : FSingleton<BattleLevelConfigMgr>
{
    private readonly ConcurrentDictionary<string, LevelData?> m_dictLevelData = [];
    private readonly ConcurrentDictionary<int, LevelColliderData?> m_dictLevelColliderData = [];

    /// <summary>
    /// Callers racing for the same path may each run the loader, but all receive the one stored
    /// result.
    /// </summary>
    public LevelData? LoadLevelData(string path) => m_dictLevelData.GetOrAdd(path, BattleContext.Driver.LoadLevelData);

    /// <summary>
    /// The skill editor's collider bypasses the cache and is loaded on each call.
    /// </summary>
    public LevelColliderData? LoadLevelCollider(int mapId, bool isSkillEditor) =>
        isSkillEditor
            ? BattleContext.Driver.LoadSkillEditorCollider()
            : m_dictLevelColliderData.GetOrAdd(mapId, id => BattleContext.Driver.LoadLevelColliderData(GetLevelColliderName(id)));

    public static string GetLevelColliderName(int mapId) => $"Level_{mapId}";

    public void ClearCache()
    {
        m_dictLevelData.Clear();
        m_dictLevelColliderData.Clear();
    }
}
