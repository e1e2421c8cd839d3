using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Mounts, their skills and the books that teach them.</summary>
public sealed class HorseCfgMgr : Singleton<HorseCfgMgr>
{
    readonly ResDictionary<uint, HorseLevelConfig> m_horseLvCfgDic = new(row => row.Level);
    readonly ResDictionary<uint, HorseStageConfig> m_horseStageCfgDic = new(row => row.Stage);
    readonly ResDictionary<uint, HorseFashionExConfig> m_horseFashionExCfg = new(row => row.FashionID);
    readonly ResDictionary<uint, HorseSkillConfig> m_horseSkillCfgDic = new(row => row.SkillID);
    readonly ResDictionary<uint, HorseSkillUpgradeConfig> m_horseSkillUpgradeCfgDic = new(row => row.SkillID);
    readonly ResDictionary<uint, HorseSkillComposeConfig> m_horseSkillComposeCfgDic = new(row => row.GroupID);
    readonly ResDictionary<uint, HorseAwakeConfig> m_horseWakeUpCfgDic = new(row => row.AwakeLevel);
    readonly Dictionary<uint, uint> m_skillGroupIDDic = [],
        m_skillBookDic = [],
        m_minLevelLearnNumDic = [],
        m_groupActiveNumDic = [];

    public Ladder Ladder { get; }
    public uint MaxLearnSkillNum { get; }

    public HorseCfgMgr()
    {
        Ladder = Ladder.Of(m_horseLvCfgDic.RawList, m_horseStageCfgDic.RawList, m_horseWakeUpCfgDic.RawList);
        foreach (var row in m_horseStageCfgDic.RawList)
        {
            MaxLearnSkillNum = Math.Max(MaxLearnSkillNum, row.MaxSkillNum);
            m_minLevelLearnNumDic[row.MaxSkillNum] = Math.Min(
                row.Stage,
                m_minLevelLearnNumDic.GetValueOrDefault(row.MaxSkillNum, uint.MaxValue)
            );
        }
        foreach (var row in m_horseSkillCfgDic.RawList)
            if (row.ItemID != 0)
                m_skillBookDic[row.ItemID] = row.SkillID;
        foreach (var row in ReadResBin<HorseSkillComposeItemConfig>() ?? [])
            m_skillGroupIDDic[row.ItemID] = row.GroupID;
        foreach (var row in ReadResBin<HorseSkillActiveConfig>() ?? [])
            m_groupActiveNumDic[row.ActiveGroupID] = row.CanActiveNum;
    }

    public HorseLevelConfig? GetHorseLvCfg(uint horseLv) => m_horseLvCfgDic[horseLv];

    public HorseStageConfig? GetHorseStageCfg(uint stage) => m_horseStageCfgDic[stage];

    public HorseFashionExConfig? GetHorseFashionExCfg(uint hourseFashionId) => m_horseFashionExCfg[hourseFashionId];

    public HorseSkillConfig? GetHorseSkillConfig(uint skillID) => m_horseSkillCfgDic[skillID];

    public HorseSkillUpgradeConfig? GetHorseSkillUpgradeConfig(uint skillID) => m_horseSkillUpgradeCfgDic[skillID];

    public HorseAwakeConfig? GetHorseWakeUpCfg(uint wakeUpLv) => m_horseWakeUpCfgDic[wakeUpLv];

    /// <summary>The group in which skill items are merged; 0: this one cannot be merged.</summary>
    public uint GetHorseGroupID(uint itemID) => m_skillGroupIDDic.GetValueOrDefault(itemID);

    public HorseSkillComposeConfig? GetHorseSkillComposeConfigByItemID(uint itemID) => m_horseSkillComposeCfgDic[GetHorseGroupID(itemID)];

    public uint GetCompoundNeedItemNum(uint groupID) => m_horseSkillComposeCfgDic[groupID]?.NeedSkillNum ?? 0;

    /// <summary>The best books have a group, too, but nothing comes after them.</summary>
    public bool IsCanCompoundSkillItem(uint itemID) => GetCompoundNeedItemNum(GetHorseGroupID(itemID)) > 0;

    public bool IsHorseSkillItem(uint itemID) => m_skillBookDic.ContainsKey(itemID);

    public uint GetSkillIDByBook(uint itemID) => m_skillBookDic.GetValueOrDefault(itemID);

    /// <summary>The lowest stage that allows exactly so many skills.</summary>
    public uint GetMinLevelLearnSkillNum(uint learnNum) => m_minLevelLearnNumDic.GetValueOrDefault(learnNum);

    public uint GetCanActiveNum(uint groupID) => m_groupActiveNumDic.GetValueOrDefault(groupID);
}
