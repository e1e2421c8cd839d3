using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Magic treasures and the spirits they carry.</summary>
public sealed class FaBaoConfigMgr : Singleton<FaBaoConfigMgr>
{
    readonly ResDictionary<uint, FaBaoParamConfig> m_faBaoParamCfgDic = new(row => row.FightFaBaoCnt);
    readonly ResDictionary<ulong, FaBaoLevelConfig> m_faBaoXingLevelCfgDic = new(row => Make64Key(row.FaBaoLevel, row.FaBaoType));
    readonly ResDictionary<uint, FaBaoBaseConfig> m_faBaoBaseCfgDic = new(row => row.FaBaoType);
    readonly ResDictionary<ulong, FaBaoSkillActivateConfig> m_faBaoSkillActivateCfgDic = new(row => Make64Key(row.SkillPos, row.FaBaoType));
    readonly ResDictionary<string, FaBaoSkillLvUpConfig> m_faBaoSkillLvUpCfgDic = new(row =>
        MakeStringKey(row.SkillLv, row.FaBaoType, row.SkillPos)
    );
    readonly ResDictionary<int, FaBaoSpiritConfig> m_faBaoHunLingCfgDic = new(row => row.ID);
    readonly ResDictionary<int, FaBaoSpiritLevelConfig> m_faBaoHunLingLevelCfgDic = new(row => row.Level);
    readonly ResDictionary<int, FaBaoSpiritUpQualityConfig> m_faBaoHunLingUpQualityCfgDic = new(row => row.ColorQuality);
    readonly ResDictionary<int, FaBaoSpiritAttrConfig> m_faBaoSHunLingAttrCfgDic = new(row => row.AttrID);
    readonly ResDictionary<int, FaBaoSpiritWishConfig> m_faBaoSHunLingQiHunCfgDic = new(row => row.Type);
    readonly ResDictionary<ulong, FaBaoTemperConfig> m_faBaoQuenchCfgDic = new(row => Make64Key(row.TemperLevel, row.Type));
    readonly ResDictionary<ulong, FaBaoWakeUpConfig> m_faBaoWakeUpCfgDict = new(row => Make64Key(row.WakeUpSkillLevel, row.Type));
    readonly ResDictionary<uint, FaBaoWakeUpSkillSlotConfig> m_faBaoWakeUpSkillSlotCfgDict = new(row => row.SlotID);
    readonly ResDictionary<uint, FaBaoWakeUpActivateBaseConfig> m_faBaoWakeActiveSkillCfgDict = new(row => row.Type);

    public FaBaoParamConfig? GetFaBaoParamConfig() => m_faBaoParamCfgDic.RawList.FirstOrDefault();

    public FaBaoBaseConfig? GetFaBaoBaseConfig(uint faBaoType) => m_faBaoBaseCfgDic[faBaoType];

    /// <summary>The first treasure stands in for an item that activates none.</summary>
    public FaBaoBaseConfig? GetFBBaseCfgByActItemID(uint actItemID) =>
        m_faBaoBaseCfgDic.RawList.Find(row => row.ActivateItemID == actItemID) ?? GetFaBaoBaseConfig(1);

    public List<FaBaoBaseConfig> GetFaBaoBaseConfigs() => m_faBaoBaseCfgDic.RawList;

    public FaBaoLevelConfig? GetFaBaoLevelConfig(uint faBaoLevel, uint faBaoType) =>
        m_faBaoXingLevelCfgDic[Make64Key(faBaoLevel, faBaoType)];

    public FaBaoTemperConfig? GetFaBaoTemperConfig(uint faBaoBreakLevel, uint faBaoType) =>
        m_faBaoQuenchCfgDic[Make64Key(faBaoBreakLevel, faBaoType)];

    public FaBaoSkillActivateConfig? GetFaBaoSkillActivateConfig(uint skillPos, uint faBaoType) =>
        m_faBaoSkillActivateCfgDic[Make64Key(skillPos, faBaoType)];

    public List<FaBaoSkillActivateConfig> GetFaBaSkillActiveCfgByType(uint faBaoType) =>
        m_faBaoSkillActivateCfgDic.RawList.FindAll(row => row.FaBaoType == faBaoType);

    public FaBaoSkillLvUpConfig? GetFaBaoSkillLvUpConfig(uint skillLv, uint faBaoType, uint skillPos) =>
        m_faBaoSkillLvUpCfgDic[MakeStringKey(skillLv, faBaoType, skillPos)];

    public FaBaoSpiritConfig? GetFaBaoHunLingConfig(int faBaoHunLingID) => m_faBaoHunLingCfgDic[faBaoHunLingID];

    public FaBaoSpiritLevelConfig? GetFaBaoHunLingLevelConfig(int faBaoHunLingLevel) => m_faBaoHunLingLevelCfgDic[faBaoHunLingLevel];

    public FaBaoSpiritLevelConfig? GetFaBaoHunLingNextLevelConfig(int faBaoHunLingLevel) =>
        m_faBaoHunLingLevelCfgDic[faBaoHunLingLevel + 1];

    public FaBaoSpiritUpQualityConfig? GetFaBaoHunLingUpQualityConfig(int faBaoHunLingQuality) =>
        m_faBaoHunLingUpQualityCfgDic[faBaoHunLingQuality];

    public List<FaBaoSpiritUpQualityConfig> GetAllFaBaoHunLingUpQualityConfig() => m_faBaoHunLingUpQualityCfgDic.RawList;

    public FaBaoSpiritAttrConfig? GetFaBaoHunLingAttrConfig(int ID) => m_faBaoSHunLingAttrCfgDic[ID];

    public FaBaoSpiritWishConfig? GetFaBaoHunLingQiHunConfig(int ID) => m_faBaoSHunLingQiHunCfgDic[ID];

    public FaBaoWakeUpActivateBaseConfig? GetBaoWakeUpActivateBaseConfig(uint faBaoType) => m_faBaoWakeActiveSkillCfgDict[faBaoType];

    public FaBaoWakeUpConfig? GetFaBaoWakeUpConfig(uint wakeLv, uint faBaoType) => m_faBaoWakeUpCfgDict[Make64Key(wakeLv, faBaoType)];

    public FaBaoWakeUpSkillSlotConfig? GetFaBaoWakeUpSkillSlotCfg(uint slot) => m_faBaoWakeUpSkillSlotCfgDict[slot];

    public List<FaBaoWakeUpSkillSlotConfig> GetFaBaoWakeUpSkillSlotCfg() => m_faBaoWakeUpSkillSlotCfgDict.RawList;

    public int GetSkillSlotCount() => m_faBaoWakeUpSkillSlotCfgDict.RawList.Count;

    /// <summary>The spirit of the same kind, one quality higher; 0: none.</summary>
    public uint GetNextQualityHunLingID(int hunLingID, int quality)
    {
        if (GetFaBaoHunLingConfig(hunLingID) is not { } spirit)
            return 0;
        return (uint)(m_faBaoHunLingCfgDic.RawList.Find(row => row.Type == spirit.Type && row.Quality == quality + 1)?.ID ?? 0);
    }

    /// <summary>Whether the points of a merge reach the top quality.</summary>
    public bool CheckIsMaxQualityAndPrefix(uint hasPoint, float curQuality) =>
        Ladder(curQuality).Any(step => step.sum <= hasPoint && step.row.ColorQuality >= (int)ColorQuality.COLOR_GOLD);

    /// <summary>The quality that the points of a merge reach.</summary>
    public FaBaoSpiritUpQualityConfig? GetPetComposeCfgByQuaUpPoint(uint hasPoint, float curQuality)
    {
        foreach (var (row, next, sum) in Ladder(curQuality))
            if (sum <= hasPoint && hasPoint <= sum + next.NeedScore)
                return new FaBaoSpiritUpQualityConfig
                {
                    ColorQuality = Math.Min(row.ColorQuality, (int)ColorQuality.COLOR_GOLD),
                    ProvideScore = row.ProvideScore,
                    NeedScore = row.NeedScore,
                };
        return null;
    }

    /// <summary>
    /// The qualities from the current one up, each with its successor and the points needed so far; the last only limits.
    /// </summary>
    IEnumerable<(FaBaoSpiritUpQualityConfig row, FaBaoSpiritUpQualityConfig next, long sum)> Ladder(float curQuality)
    {
        var rows = m_faBaoHunLingUpQualityCfgDic.RawList;
        long sum = 0;
        for (int i = 0; i + 1 < rows.Count; i++)
        {
            if (rows[i].ColorQuality < curQuality)
                continue;
            sum += rows[i].NeedScore;
            yield return (rows[i], rows[i + 1], sum);
        }
    }

    /// <summary>The least and the most that tempering can give the role's treasure now; null without one.</summary>
    public void GetTemperCfgValue(uint faBaoType, ref ActorAttrImpactMgr? lowerCfg, ref ActorAttrImpactMgr? maxCfg)
    {
        if (
            Game.Me?.FaBaoData.GetFaBaoInfo(faBaoType) is not { } treasure
            || GetFaBaoTemperConfig(treasure.m_faBaoBreakLevel, treasure.m_faBaoType) is not { } row
        )
        {
            lowerCfg = maxCfg = null;
            return;
        }
        foreach (var band in row.TemperAttrList)
        {
            lowerCfg?.AddAttrImpact(band.DataType, band.AddType, band.Value);
            maxCfg?.AddAttrImpact(band.DataType, band.AddType, band.Value + band.MaxValue);
        }
    }
}
