using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Spirits, their skills and formations.</summary>
public sealed class SpiritConfigMgr : Singleton<SpiritConfigMgr>
{
    readonly ResDictionary<int, SpiritParamConfig> m_spiritParams = new(row => row.SpiritFuncID);
    readonly ResDictionary<uint, SpiritBaseConfig> m_spiritBaseCfgDic = new(row => row.SpiritID);
    readonly ResDictionary<ulong, SpiritLevelConfig> m_spiritLevelCfgDic = new(row => Make64Key(row.SpiritID, row.Level));
    readonly ResDictionary<ulong, SpiritUpStarLvConfig> m_spiritUpStarLvCfgDic = new(row => Make64Key(row.SpiritID, row.StarLv));
    readonly ResDictionary<ulong, SpiritSkillLvUpConfig> m_spiritSkillLvUpCfgDic = new(row => Make64Key(row.SkillID, row.SkillLv));
    readonly ResDictionary<int, SpiritSkillSlotConfig> m_spiritSkillSlotCfgDic = new(row => row.SkillSlot);
    readonly ResDictionary<uint, SpiritSkillSlotUnlockConfig> m_spiritSkillSlotUnlockCfgDic = new(row => row.ItemID);
    readonly ResDictionary<int, SpiritFormatConfig> m_spiritFormatCfgDic = new(row => row.FormatID);
    readonly ResDictionary<uint, SpiritDisplayConfig> m_spiritDisplayCfgDic = new(row => row.ColorID);
    readonly ResDictionary<ulong, ModelSpecialDisplayConfig> m_modelSpecialDisplayCfgDic = new(row => Make64Key(row.ModelID, row.SpiritID));

    const uint FirstModel = 5400;

    public static uint ModelOf(uint spiritID) => FirstModel + spiritID;

    public int GetIntParam(SpiritFuncID funcId) => (int)(m_spiritParams[(int)funcId]?.FuncVal ?? 0);

    public SpiritBaseConfig? GetSpiritBaseConfig(uint spiritID) => m_spiritBaseCfgDic[spiritID];

    public List<SpiritBaseConfig> GetSpiritBaseConfigs() => m_spiritBaseCfgDic.RawList;

    public SpiritBaseConfig? GetSpiritBaseCfgByActiveItemId(uint itemId) =>
        m_spiritBaseCfgDic.RawList.Find(row => row.ActivateItemID == itemId);

    public SpiritLevelConfig? GetSpiritLevelConfig(uint spiritID, uint level) => m_spiritLevelCfgDic[Make64Key(spiritID, level)];

    public SpiritUpStarLvConfig? GetSpiritUpStarLvConfig(uint spiritID, uint starLv) => m_spiritUpStarLvCfgDic[Make64Key(spiritID, starLv)];

    public SpiritSkillLvUpConfig? GetSpiritSkillLvUpConfig(uint skillID, uint skillLv) =>
        m_spiritSkillLvUpCfgDic[Make64Key(skillID, skillLv)];

    public SpiritSkillSlotConfig? GetSpiritSkillSlotConfig(int skillSlot) => m_spiritSkillSlotCfgDic[skillSlot];

    public List<SpiritSkillSlotConfig> GetSpiritSkillSlotConfigs() => m_spiritSkillSlotCfgDic.RawList;

    public SpiritSkillSlotUnlockConfig? GetSpiritSkillSlotUnlockConfig(uint itemID) => m_spiritSkillSlotUnlockCfgDic[itemID];

    public List<SpiritSkillSlotUnlockConfig> GetSpiritSkillSlotUnlockConfigs() => m_spiritSkillSlotUnlockCfgDic.RawList;

    public SpiritFormatConfig? GetSpiritFormatConfig(int formatID) => m_spiritFormatCfgDic[formatID];

    public List<SpiritFormatConfig> GetSpiritFormatAllConfig() => m_spiritFormatCfgDic.RawList;

    public SpiritDisplayConfig? GetSpiritDisplayCfg(uint colorID) => m_spiritDisplayCfgDic[colorID];

    public ModelSpecialDisplayConfig? GetModelSpecialDisplayCfg(uint modelID, uint spiritID) =>
        m_modelSpecialDisplayCfgDic[Make64Key(modelID, spiritID)];

    /// <summary>The skill at the level that the role has, or at the first.</summary>
    public SpiritSkillLvUpConfig? GetSpiritSkillLvUpConfig(uint skillID) =>
        GetSpiritSkillLvUpConfig(skillID, Game.Me?.SpiritData.GetSpiritSkillBagEntry(skillID)?.Level ?? 1);
}
