using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Summoned beasts and the furnace that raises them.</summary>
public sealed class SummonCfgMgr : Singleton<SummonCfgMgr>
{
    readonly ResDictionary<uint, SummonBaseConfig> m_summonBaseConfig = new(row => row.SummonID);
    readonly ResDictionary<ulong, SummonLevelConfig> m_summonLevelConfig = new(row => Make64Key(row.SummonID, row.Level));
    readonly ResDictionary<string, SummonAwakeConfig> m_summonAwakeConfig = new(row =>
        MakeStringKey(row.SummonID, row.SummonAwakeType, row.Level)
    );
    readonly ResDictionary<string, SummonSkillConfig> m_summonSkillConfig = new(row =>
        MakeStringKey(row.SummonID, row.SkillType, row.SkillLv)
    );
    readonly ResDictionary<uint, SummonStoveConfig> m_summonStoveConfig = new(row => row.StoveLv);
    readonly ResDictionary<uint, SummonFightConfig> m_summonFightConfig = new(row => row.Index);
    readonly ResList<StoveCollectConfig> m_stoveCollectConfig = new();

    public SummonBaseConfig? GetSummonBaseConfig(uint summonID) => m_summonBaseConfig[summonID];

    public List<SummonBaseConfig> GetSummonBaseConfigList() => m_summonBaseConfig.RawList;

    public SummonBaseConfig? GetSummonBaseCfgByActiveItemId(uint activeItemId) =>
        m_summonBaseConfig.RawList.Find(row => row.ActivateItemID == activeItemId);

    public SummonLevelConfig? GetSummonLevelConfig(uint summonId, uint level) => m_summonLevelConfig[Make64Key(summonId, level)];

    public SummonAwakeConfig? GetSummonAwakeConfig(uint summonID, uint awakeUpType, uint awakeUpLevel) =>
        m_summonAwakeConfig[MakeStringKey(summonID, awakeUpType, awakeUpLevel)];

    public List<SummonAwakeConfig> GetSummonAwakeAll(uint summonID, uint level) =>
        m_summonAwakeConfig.RawList.FindAll(row => row.SummonID == summonID && row.Level == level);

    public SummonSkillConfig? GetSummonSkillConfig(uint summonID, uint SkillType, uint SkillLv) =>
        m_summonSkillConfig[MakeStringKey(summonID, SkillType, SkillLv)];

    public List<SummonSkillConfig> GetSummonSkillConfig(uint summonID, uint skillLv) =>
        m_summonSkillConfig.RawList.FindAll(row => row.SummonID == summonID && row.SkillLv == skillLv);

    public SummonStoveConfig? GetSummonStoveConfig(uint stoveLv) => m_summonStoveConfig[stoveLv];

    public SummonFightConfig? GetSummonFightConfig(uint index) => m_summonFightConfig[index];

    /// <summary>The furnace's income by fighting value.</summary>
    public StoveCollectConfig? GetStoveCollectConfig(uint fightVal) => m_stoveCollectConfig.Data.ElementAtOrDefault(BandOf(fightVal));

    public StoveCollectConfig? GetNextStoveCollectConfig(uint fightVal) =>
        BandOf(fightVal) is >= 0 and var band ? m_stoveCollectConfig.Data.ElementAtOrDefault(band + 1) : null;

    int BandOf(uint fightVal) => m_stoveCollectConfig.Data.FindIndex(row => row.MinFightVal <= fightVal && fightVal < row.MaxFightVal);
}
