/*
 * Finds a skill row by skill ID and level together, packed into one key in that order.
 */
namespace BattleCore;

public sealed class LongHunConfigMgr : FSingleton<LongHunConfigMgr>
{
    private readonly ResDictionary<ulong, LongHunSkillConfig> m_dictSkillCfg = new();

    public LongHunConfigMgr() => m_dictSkillCfg.Init(row => ResBinUtil.Make64Key(row.SkillID, row.SkillLv));

    public LongHunSkillConfig? GetSkillCfg(uint id, uint lv) => m_dictSkillCfg[ResBinUtil.Make64Key(id, lv)];
}
