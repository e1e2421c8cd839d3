using Id = GameLogic.UiWindowIdEnum;

namespace GameLogic;

/// <summary>Windows by the numbers that tables give them.</summary>
public enum UiWindowIdEnum
{
    WordBossMainUI = 1001,
    ZevevOvavMainUI,
    QunYinLuUI,
    MenPaiPage,
    EquipForgeUI,
    WuXuePage,
    HorseMainUI,
    FashionUI,
    HuntUI,
    HuntDanYaoPage,
    PetUI,
    WingMainUI,
    FaBaoUI,
    MiJingMainUI,
    XiaLvMainUI,
    CustomBossMainUI,
    BattleMainSimple,
    SaoDangUI,
    HuntExpUI,
    BattleMainDiff,
    StoneCompoundUI,
    ShowPage = 2001,
    ShopUI,
    SignInUI,
    WelfareUI,
    ElvesMainUI = 3001,
    SacredBeastMainUI,
    SummonUI,
    GalaxyUI,
    SpiritUI,
    TianGongUI,
    BianShenUI,
    SacredEquipMainUI,
    WenZhangUI,
    WingMainUIWakeUp,
    HorseMainUIWakeUp,
    RolePage = 4001,
    TianFuUI = 5001,
    WuXingLingUI,
    JingMaiUI,
    LingGenSysUI,
    LongHunUI,
}

/// <summary>
/// Takes the player where a table points: the number of a window, then perhaps
/// a page in it. The caller has checked that it is open to the player.
/// </summary>
public sealed class UIJumpMsg : Singleton<UIJumpMsg>
{
    readonly Dictionary<UiWindowIdEnum, Action<uint>> m_dicUIJumpAction = new()
    {
        [Id.WordBossMainUI] = _ => GameEvent.Get<IBattleUI>().ShowWorldBossMainUI(true),
        [Id.QunYinLuUI] = _ => GameEvent.Get<IQunYingLuUI>().ShowQunYingLuUI(QunYingLuType.eQunYingPage),
        [Id.MenPaiPage] = _ => Hub(GameMainButton.BtnMenPai),
        [Id.EquipForgeUI] = _ => Ui.Open<EquipForgeUI>(),
        [Id.WuXuePage] = kind => Hub(GameMainButton.BtnWuXue, hub =>
            {
                if (kind != 0 && hub.GetChildPage(GameMainButton.BtnWuXue) is WuXuePage page)
                    page.ShowKind((WuXueConfigType)kind);
            }),
        [Id.HorseMainUI] = Horse,
        [Id.FashionUI] = kind => Ui.Open<FashionUI>(window => window.ShowPage(kind == 0 ? (int)FashionType.ClothFashionType : (int)kind)),
        [Id.HuntUI] = page => GameEvent.Get<IHuntUI>().ShowHuntUI(true, page),
        [Id.HuntDanYaoPage] = _ => GameEvent.Get<IHuntUI>().ShowHuntUI(true, 0),
        [Id.PetUI] = Page<PetUI>,
        [Id.WingMainUI] = Wing,
        [Id.FaBaoUI] = page => Page<FaBaoUI>(page, GameEvent.Get<IFaBaoUI>().ShowFaBaoUI),
        [Id.MiJingMainUI] = _ => GameEvent.Get<IBattleUI>().ShowMiJingMainUI(),
        [Id.XiaLvMainUI] = _ => Ui.Open<XiaLvMainUI>(),
        [Id.CustomBossMainUI] = _ => GameEvent.Get<ICustomBossUI>().ShowCustomBossUI(),
        [Id.BattleMainSimple] = _ => Hub(GameMainButton.BtnChallenge),
        [Id.SaoDangUI] = _ => Level(page => page.JumpSaoDangUI()),
        [Id.HuntExpUI] = _ => Level(page => page.JumpHuntExpUI()),
        [Id.BattleMainDiff] = _ =>
            Level(page =>
            {
                if (SelectChapterDataMgr.Instance.CurSelectDiffcult != LevelDifficultType.DifficultElite)
                    page.JumpBattleDiff();
            }),
        [Id.StoneCompoundUI] = type => Ui.Open<StoneCompoundUI>(window => window.Init((ComposeType)type)),
        [Id.ShowPage] = _ => Hub(GameMainButton.BtnShop),
        [Id.ShopUI] = _ => GameEvent.Get<IShopUI>().ShowShopUI(),
        [Id.SignInUI] = page => GameEvent.Get<IWelfareUI>().ShowSignInUI((SignInType)Math.Max(1, page)),
        [Id.WelfareUI] = page => GameEvent.Get<IWelfareUI>().ShowWelfareUI((WelfareType)page),
        [Id.ElvesMainUI] = page => Page<ElvesMainUI>(page, GameEvent.Get<IElvesUI>().ShowElvesMainUI),
        [Id.SacredBeastMainUI] = page =>
            // its tens say which beast
            GameEvent
                .Get<ISacredBeastUI>()
                .ShowSacredBeastMainUI((SacredBeastUIPageType)Math.Max(1, page % 10), (SacredBeastType)Math.Max(1, page / 10)),
        [Id.SummonUI] = page => GameEvent.Get<ISummonUI>().ShowSummonUI((EnumSummonUITabType)Math.Max(1, page)),
        [Id.GalaxyUI] = _ => GameEvent.Get<IGalaxyUI>().ShowGalaxyUI(),
        [Id.SpiritUI] = page => Page<SpiritUI>(page, GameEvent.Get<ISpiritUI>().ShowSpiritUI),
        [Id.TianGongUI] = page => Page<TianGongUI>(page, GameEvent.Get<ITianGongUI>().ShowTianGongUI),
        [Id.BianShenUI] = page => Page<BianShenUI>(page, GameEvent.Get<IBianShenUI>().ShowBianShenUI),
        [Id.SacredEquipMainUI] = _ => GameEvent.Get<ISacredEquipUI>().ShowSacredEquipMainUI(),
        [Id.WenZhangUI] = _ => GameEvent.Get<IWenZhangUI>().ShowWenZhangUI(false),
        [Id.WingMainUIWakeUp] = Wing,
        [Id.HorseMainUIWakeUp] = Horse,
        [Id.RolePage] = _ => Hub(GameMainButton.BtnRole),
        [Id.TianFuUI] = _ => GameEvent.Get<ITianFuUI>().ShowTianFuUI(),
        [Id.WuXingLingUI] = _ => GameEvent.Get<IWuXingLingUI>().ShowWuXingLingUI(),
        [Id.JingMaiUI] = _ => GameEvent.Get<IJingMaiUI>().ShowJingMaiUI(),
        [Id.LingGenSysUI] = Page<LingGenSysUI>,
        [Id.LongHunUI] = page => Page<LongHunUI>(page, GameEvent.Get<ILongHunUI>().ShowLongHunUI),
    };

    /// <summary>A page is of no use to the player while another window lies over it.</summary>
    static void Hub(GameMainButton page, Action<GameMainUI>? then = null) =>
        UISys.Mgr.GetWindowAsync<GameMainUI>(hub =>
        {
            UISys.Mgr.CloseAllTopWindow();
            hub.JumpPage(page);
            then?.Invoke(hub);
        });

    static void Level(Action<MainLevelPage> jump) => Hub(GameMainButton.BtnChallenge, hub =>
        {
            if (hub.GetChildPage(GameMainButton.BtnChallenge) is MainLevelPage page)
                jump(page);
        });

    static void Page<W>(uint page)
        where W : SceneWindow, new() => Ui.Open<W>(window => window.ShowPage((int)page), wait: true);

    /// <param name="open">The feature's own event, which others may hear, too.</param>
    static void Page<W>(uint page, Action open)
        where W : SceneWindow
    {
        open();
        if (page != 0)
            UISys.Mgr.GetWindowAsync<W>(window => window.ShowPage((int)page));
    }

    static void Horse(uint tab) => GameEvent.Get<IHorseUI>().ShowHorseMainUI((EnumHorseMainUITabType)Math.Max(1, tab));

    static void Wing(uint tab) => GameEvent.Get<IWingUI>().ShowWingMainUI((EnumWingMainUITabType)Math.Max(1, tab));

    public void JumpUI(uint[] arrJumpParams)
    {
        if (arrJumpParams is not [var window, ..] || !m_dicUIJumpAction.TryGetValue((UiWindowIdEnum)window, out var jump))
            return;
        Ui.Close<EquipPropertyTipsUI>();
        Ui.Close<FashionItemTipsUI>();
        Ui.Close<HighQualityFashionTipsUI>();
        // the way from the end of a fight begins in the hub
        if (UISys.Mgr.GetAllWindowList().OfType<BattleResultUI>().FirstOrDefault() is { } result)
        {
            BattleSys.Instance.SetUIJumpParam(arrJumpParams);
            result.Back();
            return;
        }
        jump(arrJumpParams.ElementAtOrDefault(1));
    }
}
