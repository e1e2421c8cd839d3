/*
 * Hands out skill display data by id, loading an entry through the battle driver on first request
 * and keeping it in a concurrent dictionary.
 */
using System.Collections.Concurrent;

namespace BattleCore;

public sealed class SkillDispConfigMgr : FSingleton<SkillDispConfigMgr>
{
    private readonly ConcurrentDictionary<int, SkillDispData> m_allSkillDispData = [];

    public SkillDispData? GetSkillDispData(int skillDispId)
    {
        if (m_allSkillDispData.TryGetValue(skillDispId, out SkillDispData? known))
            return known;
        // A failed load is not remembered, so the next request tries again. If two threads load
        // one id together, GetOrAdd gives both the entry stored first.
        return LoadSkillDispData(skillDispId) is { } loaded ? m_allSkillDispData.GetOrAdd(skillDispId, loaded) : null;
    }

    public SkillDispData? LoadSkillDispData(int skillDispId) => BattleContext.Driver.LoadSkillDispData($"SkillDisp/{skillDispId}");
}
