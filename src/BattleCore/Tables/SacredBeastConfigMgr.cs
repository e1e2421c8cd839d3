/*
 * Maps a skill ID to its sacred beast field row; a skill counts as a sacred beast skill exactly
 * when it has one.
 */
namespace BattleCore;

public sealed class SacredBeastConfigMgr : FSingleton<SacredBeastConfigMgr>
{
    private readonly ResDictionary<int, SacredBeastFieldConfig> m_sacredBeastDic = new();

    public SacredBeastConfigMgr() => m_sacredBeastDic.Init(row => row.SkillID);

    public bool IsSacredBeastSkill(int skillId) => GetCfgBySkillId(skillId) != null;

    public SacredBeastFieldConfig? GetCfgBySkillId(int skillId) => m_sacredBeastDic[skillId];
}
