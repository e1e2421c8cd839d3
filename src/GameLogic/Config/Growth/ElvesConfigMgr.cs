using static GameLogic.ResBinUtil;

namespace GameLogic;

public sealed class ElvesConfigMgr : Singleton<ElvesConfigMgr>
{
    readonly ResDictionary<uint, ElfParamConfig> m_elvesParamDict = new(row => row.FuncID);
    readonly ResDictionary<uint, ElfBaseConfig> m_elvesBaseDict = new(row => row.ElfID);
    readonly ResDictionary<ulong, ElfLevelConfig> m_elvesLevelDict = new(row => Make64Key(row.Level, row.ElfID));
    readonly ResDictionary<ulong, ElfEvolutionConfig> m_elvesEvolutionDict = new(row => Make64Key(row.EvolutionLevel, row.ElfID));
    readonly ResDictionary<ulong, ElfPromotionConfig> m_elvesPromotionDict = new(row => Make64Key(row.ElfID, row.PromotionLevel));
    readonly ResDictionary<int, ElfHelpConfig> m_elvesHelpDict = new(row => row.HelpID);
    readonly ResDictionary<int, ElfPlaceConfig> m_elvesPlaceDict = new(row => row.SlotID);

    public ElfParamConfig? GetElfParamConfig(ElfParam id) => m_elvesParamDict[(uint)id];

    public ElfBaseConfig? GetElvesBaseCfg(uint elvesId) => m_elvesBaseDict[elvesId];

    public ElfBaseConfig? GetElvesBaseCfgByActiveId(uint activeItemId) =>
        m_elvesBaseDict.RawList.Find(row => row.ActivateItemID == activeItemId);

    public List<ElfBaseConfig> GetAllElvesBaseConfigs() => m_elvesBaseDict.RawList;

    public ElfLevelConfig? GetElvesLevelCfg(uint level, uint elvesId) => m_elvesLevelDict[Make64Key(level, elvesId)];

    public ElfEvolutionConfig? GetEvolutionCfg(uint level, uint elvesId) => m_elvesEvolutionDict[Make64Key(level, elvesId)];

    public ElfPromotionConfig? GetPromotionCfg(uint elvesId, uint promotionLevel) =>
        m_elvesPromotionDict[Make64Key(elvesId, promotionLevel)];

    public ElfHelpConfig? GetHelpBaseCfg(int helpID) => m_elvesHelpDict[helpID];

    public List<ElfHelpConfig> GetAllElvesHelpCfg() => m_elvesHelpDict.RawList;

    public ElfPlaceConfig? GetPlaceCfg(int slotId) => m_elvesPlaceDict[slotId];

    public List<ElfPlaceConfig> GetAllPlaceCfg() => m_elvesPlaceDict.RawList;
}
