namespace GameLogic;

using static Door;
using static FuncType;

// The entrances to what makes the hero stronger.
public sealed partial class EquipPage
{
    /// <summary>The first one comes in a letter.</summary>
    static void OpenPets()
    {
        if (Game.Me?.PetData.GetPetCnt() > 0)
            Ui.Open<PetUI>();
        else
            Ui.Open<MailUI>(_ => UISys.Mgr.ShowTipMsg(UiCaptions.Translate("它还在一封信里|It is still in one of your letters")));
    }

    static readonly LevelPageButton[] s_functions =
    [
        new("Horse", FUNC_TYPE_HORSE, Ask(IHorseUI_Event.ShowHorseMainUI, EnumHorseMainUITabType.TYPE_BEGIN))
        {
            RedIf = HorseSys.Instance.CheckAllPageRed,
        },
        new("Cloth", FUNC_TYPE_YIGUI, To<FashionUI>())
        {
            RedIf = () =>
                Game.Me?.FashionData is { } my
                && (my.CheckFashionNodeCanActive() || my.CheckFashionNodeHaveCanUpStar() || my.BYuanFenShowRed),
            Hears = [IFashionUI_Event.UpdateFashionData],
        },
        new("Hunt", FUNC_TYPE_HUNT, Ask(IHuntUI_Event.ShowHuntUI, true, 0u))
        {
            RedIf = () =>
                HuntData.Instance.NeedRed()
                || DanYaoDataMgr.Instance.CheckCanEating()
                || DanYaoDataMgr.Stewed.Exists(row => DanYaoDataMgr.CanStew(row) > 0)
                || Game.IsOpen(FUNC_TYPE_SYS_PRIVILEGE_CARD_HUNT)
                    && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_HUNT)
                    && RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeSysPrivilegeCardHunt)
                || AdDataMgr.Instance.CheckRedPoint(AdType.AD_TYPE_HUNT),
            Hears = [IHuntUI_Event.HuntUIUpdate],
        },
        new("Pet", FUNC_TYPE_PET, new(() => true, OpenPets))
        {
            RedIf = () => Game.Me?.PetData.NeedRed() == true,
            Hears = [IPetUI_Event.UpdatePetData, IPetUI_Event.PetBagSkillChange, IPetUI_Event.PetDomesticateDataChange],
        },
        new("StoneCompound", FUNC_TYPE_STONE_COMPOUND, To<StoneCompoundUI>())
        {
            RedIf = () => Game.Me?.EquipData.HaveStoneCanCombound() == true,
        },
        new("Forge", FUNC_TYPE_DUANZAO, To<EquipForgeUI>()) { RedIf = CheckForgeRed },
        new("Decompose", FUNC_TYPE_EQUIP_DECOMPOSE, To<EquipDecomposeUI>())
        {
            News = News.Behind(News.GoodsOf(ExchangeShopType.EXCHANGE_SHOP_FENJIE)),
            Hears = [ICommUI_Event.UpdateRedData],
        },
        new("Wing", FUNC_TYPE_WING, Ask(IWingUI_Event.ShowWingMainUI, EnumWingMainUITabType.TYPE_BASE_INFO))
        {
            RedIf = WingDataMgr.Instance.CheckAllPageRed,
            Hears = [IWingUI_Event.OnWingDataChange],
        },
        new("TianFu", FUNC_TYPE_TIAN_FU, Ask(ITianFuUI_Event.ShowTianFuUI))
        {
            RedIf = () => TianFuDataMgr.Instance.CheckCanOperate(),
            Hears = [ITianFuUI_Event.UpdateTianFuData],
        },
        new("FaBao", FUNC_TYPE_FA_BAO, Ask(IFaBaoUI_Event.ShowFaBaoUI))
        {
            Caption = "法宝|Treasures",
            RedIf = () => Game.Me?.FaBaoData.CheckCanOperate() == true,
            News = new(() => Game.Me?.FaBaoData.HasUnseen == true, () => { }),
            Hears = [IFaBaoUI_Event.UpdateFaBaoData, IFaBaoUI_Event.UpdateFaBaoHunLingData],
        },
        new("JingMai", FUNC_TYPE_JING_MAI, Ask(IJingMaiUI_Event.ShowJingMaiUI))
        {
            RedIf = () => JingMaiSys.Instance.ChckJingMaiRed(),
            Hears = [IJingMaiUI_Event.RefreshJingMaiData],
        },
        new("LingGen", FUNC_TYPE_LINGGEN, To<LingGenSysUI>())
        {
            RedIf = () => LingGenSysMgr.Instance.IsNeedRed() || LingGenSysMgr.Instance.CheckSoulPageRedPoint(),
            Hears = [ILingGenUI_Event.UpdateLingGenData, ILingGenUI_Event.UpdataLingQi, ISoulLogic_Event.OnSoulDataChange],
        },
        new("WenZhang", FUNC_TYPE_SEAL, Ask(IWenZhangUI_Event.ShowWenZhangUI, false))
        {
            RedIf = () => WenZhangDataMgr.Instance.HaveMainRedPoint(),
            Hears = [IWenZhangUI_Event.RefreshSealDataInfo],
        },
        new("BianShen", FUNC_TYPE_BIANSHEN, Ask(IBianShenUI_Event.ShowBianShenUI))
        {
            Caption = "化形|Forms",
            RedIf = () => Game.Me?.BianShenData.CheckCanOperate() == true,
            Hears = [IBianShenUI_Event.UpdateBianShenData],
        },
        new("Spirit", FUNC_TYPE_SPIRIT, Ask(ISpiritUI_Event.ShowSpiritUI))
        {
            RedIf = () => Game.Me?.SpiritData.CheckCanOperate() == true,
            Hears = [ISpiritUI_Event.SpiritDataChange],
        },
        new("LongHun", FUNC_TYPE_LONGHUN, Ask(ILongHunUI_Event.ShowLongHunUI))
        {
            RedIf = () => Game.Me?.LongHunData.CheckCanOperare() == true,
            Hears = [ILongHunUI_Event.PlayerLongHunDataChange],
        },
        new("WuXingLing", FUNC_TYPE_FIVE_ELEM_TOKEN, Ask(IWuXingLingUI_Event.ShowWuXingLingUI))
        {
            RedIf = () => Game.Me?.WuXingLingData.CheckWuXingLingRed() == true,
            Hears = [IWuXingLingUI_Event.OnWuXingLingDataChange],
        },
        new("ZhaoHuan", FUNC_TYPE_SUMMON, Ask(ISummonUI_Event.ShowSummonUI, EnumSummonUITabType.TYPE_BASE_INFO))
        {
            RedIf = SummonDataMgr.Instance.CheckAllPageRed,
            Hears = [ISummonUI_Event.SummonDataChange],
        },
        new("TianGong", FUNC_TYPE_TIANGONG, Ask(ITianGongUI_Event.ShowTianGongUI))
        {
            RedIf = () => Game.Me?.TianGongData.CheckTianGongEnterRed() == true,
            Hears = [ITianGongUI_Event.TianGongDataChange],
        },
        new("XingXi", FUNC_TYPE_GALAXY, Ask(IGalaxyUI_Event.ShowGalaxyUI)) { RedIf = () => GalaxyDataMgr.Instance.HaveMainRedPoint() },
        new("ShengZhuang", FUNC_TYPE_SACRED_EQUIP, Ask(ISacredEquipUI_Event.ShowSacredEquipMainUI))
        {
            RedIf = () => SacredEquipDataMgr.Instance.GetBagEquipRedState() || SacredEquipDataMgr.HasBundle,
            News = new(() => SacredEquipDataMgr.Instance.HasNewPiece, () => { }),
            Hears = [ISacredEquipUI_Event.UpdateSacredEquipBagRedState],
        },
        new(
            "SacredBeast",
            FUNC_TYPE_SACRED_BEAST,
            Ask(ISacredBeastUI_Event.ShowSacredBeastMainUI, SacredBeastUIPageType.BASIC, SacredBeastType.DRAGON)
        )
        {
            RedIf = () => SacredBeastDataMgr.Instance.HaveRedPoint(),
            Hears = [ISacredBeastUI_Event.OnSacredBeastDataUpdate],
        },
        new("Elves", FUNC_TYPE_ELF, Ask(IElvesUI_Event.ShowElvesMainUI))
        {
            RedIf = () => Game.Me?.ElvesData.CheckCanOperate() == true,
            Hears = [IElvesUI_Event.OnElvesDataUpdate],
        },
    ];

    static bool CheckForgeRed() => Game.Me?.EquipData.GetEquippedData().Exists(EquipForgeUI.Calls) == true;

    /// <summary>For whoever has just lost a fight: where something waits that would help him.</summary>
    public static void TellWhatHelps()
    {
        var guide = PowerBoostGuideDataMgr.Instance;
        foreach (var row in s_functions)
            guide.SetFuncPowerBoostState(row.Func, Game.IsOpen(row.Func) && row.ShowIf?.Invoke() != false && row.RedIf?.Invoke() == true);
        guide.SetFuncPowerBoostState(FUNC_TYPE_JUESE, Game.Me?.EquipData.CheckCanEquip() == true);
        guide.SetFuncPowerBoostState(FUNC_TYPE_WUXUE, Game.Me?.WuXueData.CheckAllCanOperate() == true);
    }

    /// <summary>What opens first stands first.</summary>
    void CreateFuncs() =>
        m_funcs.Set(s_functions.OrderBy(row => FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)row.Func)?.OpenLevel ?? int.MaxValue));
}
