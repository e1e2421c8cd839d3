namespace BattleCore;

public sealed class SkillDispConfigMgr : FSingleton<SkillDispConfigMgr>
{
    private readonly Dictionary<int, SkillDispData> m_allSkillDispData = [];

    public SkillDispData? GetSkillDispData(int skillDispId)
    {
        if (m_allSkillDispData.TryGetValue(skillDispId, out SkillDispData? known))
            return known;
        SkillDispData? loaded = LoadSkillDispData(skillDispId);
        if (loaded != null)
            m_allSkillDispData.Add(skillDispId, loaded);
        return loaded;
    }

    public SkillDispData? LoadSkillDispData(int skillDispId) => BattleContext.Driver.LoadSkillDispData($"SkillDisp/{skillDispId}");
}
