/*
 * Looks up spirit rows in three tables: skill levels by skill id and level, star levels by spirit
 * id and star, and effects by effect id.
 */
namespace BattleCore;

public sealed class SpiritConfigMgr : FSingleton<SpiritConfigMgr>
{
    private readonly ResDictionary<ulong, SpiritSkillLvUpConfig> m_dictSkillLvUpCfg = new();
    private readonly ResDictionary<ulong, SpiritUpStarLvConfig> m_dictUpStarCfg = new();
    private readonly ResDictionary<int, SpiritSkillEffectConfig> m_dictEffectCfg = new();

    public SpiritConfigMgr()
    {
        // The getter must pack id and level in this same order, or it looks under another key; the
        // star table below follows the same rule.
        m_dictSkillLvUpCfg.Init(row => ResBinUtil.Make64Key(row.SkillID, row.SkillLv));
        m_dictUpStarCfg.Init(row => ResBinUtil.Make64Key(row.SpiritID, row.StarLv));
        m_dictEffectCfg.Init(row => row.EffectID);
    }

    public SpiritSkillLvUpConfig? GetSpiritSkillLvUpConfig(uint skillId, uint level) =>
        m_dictSkillLvUpCfg[ResBinUtil.Make64Key(skillId, level)];

    public SpiritUpStarLvConfig? GetSpiritUpStarLvConfig(uint spiritId, uint star) => m_dictUpStarCfg[ResBinUtil.Make64Key(spiritId, star)];

    public SpiritSkillEffectConfig? GetSpiritSkillEffectConfig(int effectId) => m_dictEffectCfg[effectId];
}
