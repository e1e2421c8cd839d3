using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The mount of the role: what the tables say of its present state, and what could be done for it.</summary>
public sealed class HorseSys : BaseLogicSys<HorseSys>
{
    const FashionType Mounts = FashionType.HorseFashionType;

    readonly HorseDataMgr m_data = new();

    static HorseCfgMgr Cfg => HorseCfgMgr.Instance;

    public override bool OnInit()
    {
        m_data.OnInit();
        return true;
    }

    public HorseDataMgr GetDataMgr() => m_data;

    // ---- rows of the present state and of the next
    public HorseLevelConfig? GetCurHorseLvCfg() => Cfg.GetHorseLvCfg(m_data.GetHorseLv());
    public HorseLevelConfig? GetNextHorseLvCfg() => Cfg.GetHorseLvCfg(m_data.GetHorseLv() + 1);
    public HorseStageConfig? GetCurHorseStageCfg() => Cfg.GetHorseStageCfg(m_data.GetHorseStage());
    public HorseStageConfig? GetNextHorseStageCfg() => Cfg.GetHorseStageCfg(m_data.GetHorseStage() + 1);
    public HorseAwakeConfig? GetCurHorseWakeUpCfg() => Cfg.GetHorseWakeUpCfg(m_data.GetHorseWakeUpLv());

    // ---- how it looks
    static uint Worn => Ui.Me?.FashionData.GetWearingWeaponFashion(Mounts) ?? 0;

    public string GetCurHorseName() => ItemConfigMgr.Instance.GetFashionConfig(Worn)?.Name ?? GetCurHorseStageCfg()?.HorseName ?? "";
    public uint GetCurHorseFashionId() => Worn is not 0 and var worn ? worn : GetCurHorseStageCfg()?.HorseFashionID ?? 0;
    public uint GetCurHorseModelId() => Cfg.GetHorseFashionExCfg(GetCurHorseFashionId())?.ModelID ?? 0;

    // ---- what stands in the way of the next level or stage
    public uint GetCurCanLearnSkillNum() => GetCurHorseStageCfg()?.MaxSkillNum ?? 0;
    public bool IsMaxLv() => GetNextHorseLvCfg() == null;
    public bool IsLvLimit(bool isLvUp) => !(Ui.Me?.Level >= (isLvUp ? GetCurHorseStageCfg() : GetNextHorseStageCfg())?.MinPlayerLv);
    public bool IsStageLimitLvUp() => GetCurHorseStageCfg()?.Stage < GetNextHorseLvCfg()?.Stage;
    public bool IsHorseLvLimitStageUp() => GetCurHorseLvCfg()?.Level < GetNextHorseStageCfg()?.BreakLevel;

    static bool Pays(uint item, uint count, uint money, uint price) => ActorHelper.GetItemNum(item) >= count && ActorHelper.CheckCurrencyEnough((CurrencyType)money, price, false);

    public bool CheckLvUpCost() => GetCurHorseLvCfg() is { } row && Pays(row.CostItemID, row.CostItemCnt, row.CostMoneyType, row.CostMoneyCnt);
    public bool CheckStageUpCost() => GetCurHorseStageCfg() is { } row && Pays(row.CostItemID, row.CostItemCnt, row.CostMoneyType, row.CostMoneyCnt);
    public bool IsCanLvUp() => !IsMaxLv() && !IsLvLimit(true) && CheckLvUpCost() && !IsStageLimitLvUp();
    public bool IsCanStageUp() => !IsLvLimit(false) && !IsHorseLvLimitStageUp() && CheckStageUpCost();

    public bool CheckBookCanLearn(uint itemID)
        => Cfg.GetHorseSkillConfig(Cfg.GetSkillIDByBook(itemID)) is { } skill && ActorHelper.CheckCurrencyEnough((CurrencyType)skill.ConsumeMoneyType, skill.ConsumeMoneyNum, false)
            && m_data.CanActiveSkillByGroup(skill.ActiveGroupID);

    // ---- red dots
    public bool CheckPageRedPoint(EnumHorseMainUITabType tabType) => tabType switch
    {
        EnumHorseMainUITabType.TYPE_BASE_INFO => Ui.IsOpen(FUNC_TYPE_HORSE) && (IsCanLvUp() || IsCanStageUp()),
        EnumHorseMainUITabType.TYPE_WAKE_UP => CheckWakeUpPageRedPoint(),
        EnumHorseMainUITabType.TYPE_SOUL => Ui.IsOpen(FUNC_TYPE_HORSE) && SoulCfgMgr.Instance.GetSoulBaseCfgs(ResSoulType.SOUL_RES_HORSE).Exists(SoulSys.Instance.CheckSoulCanUp),
        EnumHorseMainUITabType.TYPE_FASHION => Ui.IsOpen(FUNC_TYPE_HORSE) && Ui.IsOpen(FUNC_TYPE_HORSE_FASHION) && Ui.Me?.FashionData is { } looks
            && (looks.BYuanFenShowRed || looks.CheckCanActiveByFashionType(Mounts) || looks.CheckCanUpStarByFashionType(Mounts)),
        EnumHorseMainUITabType.TYPE_SKILL => Ui.IsOpen(FUNC_TYPE_HORSESKILL) && (CanLearn() || m_data.HasSkillCanUpLevel()),
        _ => false,
    };

    bool CanLearn() => m_data.GetSkillDic().Count < GetCurCanLearnSkillNum() && Ui.Me?.EquipData.GetAllHorseSkillItemInfos(false).Exists(book => CheckBookCanLearn(book.ItemID)) == true;

    public bool CheckWakeUpPageRedPoint()
        => Ui.IsOpen(FUNC_TYPE_HORSE) && Ui.IsOpen(FUNC_TYPE_HORSE_AWAKE) && Cfg.GetHorseWakeUpCfg(m_data.GetHorseWakeUpLv() + 1) != null
            && GetCurHorseWakeUpCfg() is { } row && Pays(row.CostItemID, row.CostItemCnt, row.CostMoneyType, row.CostMoneyCnt) && m_data.GetHorseLv() >= row.MinLevel;

    public bool CheckAllPageRed()
        => RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeSysPrivilegeCardHorse)
            || Enumerable.Range((int)EnumHorseMainUITabType.TYPE_BEGIN, EnumHorseMainUITabType.TYPE_MAX - EnumHorseMainUITabType.TYPE_BEGIN).Any(tab => CheckPageRedPoint((EnumHorseMainUITabType)tab));
}
