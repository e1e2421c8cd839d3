namespace BattleCore;

/// <summary>Counts the casts and hits of an actor's skills for the rules that fire on every n-th of them.</summary>
public class SkillPlayRecordData
{
    private readonly Dictionary<uint, int> m_dictSkillPlayCnt = [];
    private readonly List<ulong> m_SkillGIDList = [];

    public void AddSkillGID(uint skillGID, uint skillId) => m_SkillGIDList.Add(KeyOf(skillGID, skillId));

    public bool IsContainSkillGID(uint skillGID, uint skillId) => m_SkillGIDList.Contains(KeyOf(skillGID, skillId));

    public void ClearList() => m_SkillGIDList.Clear();

    public int GetSkillPlayCnt(uint skillId) => m_dictSkillPlayCnt.GetValueOrDefault(skillId);

    public void RecordSkillPlayCnt(uint skillId, int playCnt) => m_dictSkillPlayCnt[skillId] = playCnt;

    private static ulong KeyOf(uint skillGID, uint skillId) => (ulong)skillGID << 32 | skillId;
}
