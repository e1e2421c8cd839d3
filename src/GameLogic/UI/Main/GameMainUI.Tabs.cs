using static GameLogic.GameMainButton;
using static ResDef.FuncType;

namespace GameLogic;

public sealed partial class GameMainUI
{
    /// <summary>Icons of the tabs: their size, and how far the one in view rises.</summary>
    const float Small = 0.67f,
        Big = 0.83f,
        Rise = 24;

    static readonly Color s_locked = UICommonCfg.ParseColor("a58866");

    /// <param name="Func">The function behind the tab.</param>
    /// <param name="Red">Something waits on the page.</param>
    /// <param name="RedDot">Lights the tab, too.</param>
    sealed record TabInfo(
        GameMainButton Type,
        FuncType Func,
        string Icon,
        Func<UIWindowBase, Node, HomeChildPage?> Create,
        Func<GameMainUI, bool> Red,
        RedDotDefine RedDot = 0
    )
    {
        static CSChannelMiniGameCfgEntry? MiniGame => ChannelMiniGameEntryDataMgr.Instance.GetCurChannelDisplayMiniGameCfg();

        public bool IsOpen => Type == BtnChannelMiniGame ? ChannelMiniGameEntryDataMgr.Instance.CheckMiniGameOpen() : Game.IsOpen(Func);

        /// <summary>Where nothing may be sold only the hero and his battles are left.</summary>
        public bool IsShown =>
            Type switch
            {
                BtnRole or BtnChallenge => true,
                _ when WelfareDataMgr.Instance.IsShieldCharge => false,
                BtnShop => World?.IsNotCanShowShop != true,
                BtnMenPai => !FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.Tribe),
                BtnChannelMiniGame => IsOpen,
                _ => true,
            };

        public bool HasPage =>
            Type switch
            {
                BtnChallenge => true,
                BtnChannelMiniGame => IsOpen,
                _ => IsShown && IsOpen,
            };

        /// <summary>New functions fly to these tabs.</summary>
        public bool IsUnlockTarget => Type is BtnJiangHu or BtnRole or BtnChallenge or BtnMenPai;

        public string Name =>
            (Type == BtnChannelMiniGame ? MiniGame?.EntranceName : FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)Func)?.FuncName) ?? "";
        public string Picture
        {
            get
            {
                if (!IsOpen)
                    return "Com_icon_suo003";
                if (Type == BtnChannelMiniGame && MiniGame is { EntranceIcon: not "" } game)
                    return game.EntranceIcon;
                if (Type == BtnRole && Game.Me?.BodyType == RoleBodyType.ROLE_BODY_MALE)
                    return "pic_m";
                return Icon;
            }
        }
    }

    static readonly TabInfo[] s_tabs =
    [
        new(BtnJiangHu, FUNC_TYPE_JIANGHU, "rktb_image_001", Page<JiangHuPage>, hub => hub.m_worldWaits, RedDotDefine.RedDot1001),
        new(BtnShop, FUNC_TYPE_MAIN_SHOP, "rktb_image_006", Page<ShopPage>, _ => ShopDataMgr.Instance.CheckShopPageRedPoint()),
        new(BtnRole, FUNC_TYPE_JUESE, "rktb_image_002", Page<EquipPage>, _ => RoleWaits(), RedDotDefine.RedDot1003),
        new(BtnChallenge, FUNC_TYPE_TIAOZHAN, "rktb_image_003", Page<MainLevelPage>, _ => false),
        new(BtnWuXue, FUNC_TYPE_WUXUE, "rktb_image_004", Page<WuXuePage>, _ => Game.Me?.WuXueData.CheckAllCanOperate() == true),
        new(
            BtnMenPai,
            FUNC_TYPE_MENPAI,
            "rktb_image_005",
            Page<MenPaiPage>,
            _ => MenPaiSys.Instance.CheckMainRedPoint(),
            RedDotDefine.RedDot1006
        ),
        new(BtnChannelMiniGame, FUNC_TYPE_COMM_MINI_GAME_BTN, "YSrktb_xyx", Page<MiniGamePage>, _ => MiniGameWaits()),
    ];

    static HomeChildPage? Page<P>(UIWindowBase owner, Node parent)
        where P : HomeChildPage, new() => owner.CreateWidgetByType<P>(parent);

    static bool RoleWaits() =>
        Game.Me is { } me
        && (
            me.EquipData.CheckCanEquip()
            || me.EquipData.CheckEquipBtnIsNew()
            || SacredEquipDataMgr.Instance.GetBagEquipRedState()
            || SacredEquipDataMgr.HasBundle
            || Game.IsOpen(FUNC_TYPE_HUNT) && HuntData.Instance.NeedRed()
            || DanYaoDataMgr.Instance.CheckCanEating()
            || AdDataMgr.Instance.CheckRedPoint(AdType.AD_TYPE_HUNT)
            || GuaJiDataMgr.Instance.CheckGuaJiRedPoint()
            || Game.IsOpen(FUNC_TYPE_DUANZAO) && me.EquipData.CheckCanStronger()
            || Game.IsOpen(FUNC_TYPE_YIGUI) && (me.FashionData.CheckAllCanActive() || me.FashionData.CheckHaveCanUpStar())
            || me.PetData.CheckPetCanFight()
            || me.EquipData.CheckCanInlay()
            || me.FaBaoData.CheckCanOperate()
            || GalaxyDataMgr.Instance.HaveMainRedPoint()
            || SacredBeastDataMgr.Instance.HaveRedPoint()
            || me.ElvesData.CheckCanOperate()
            || me.BianShenData.CheckCanOperate()
            || HorseSys.Instance.CheckAllPageRed()
            || WingDataMgr.Instance.CheckAllPageRed()
        );

    static bool MiniGameWaits() =>
        ChannelMiniGameEntryDataMgr.Instance is var game
        && (game.CheckHaveRewardToGet() || game.ChectIsClick() && !game.CheckPassAllStage());

    TabInfo[] m_shownTabs = [];

    void FillTabs()
    {
        m_shownTabs = [.. s_tabs.Where(tab => tab.IsShown)];
        m_tabs.Fill(m_shownTabs, (item, tab) =>
        {
            bool open = tab.IsOpen,
                waits = tab.Red(this);
            item.m_imgIcon.Set(tab.Picture);
            item.m_imgIcon.Color = open ? Color.White : s_locked;
            item.m_textName.Set(tab.Name);
            item.m_textUnSelected.Set(tab.Name);
            item.m_dot.Init(tab.RedDot);
            item.m_dot.CompatibleHistory(open && waits, open && tab.Type == BtnJiangHu && m_worldIsNew);
            item.Selected = tab.Type == GetCurPageIndex();
            item.Click(() => JumpPage(tab.Type));
            if (tab.IsUnlockTarget)
                FuncOpenMgr.Instance.AddTransform(tab.Func, item.Root);
        });
        MoveHighlight();
    }

    int TabOf(int page)
    {
        int before = 0;
        foreach (var tab in m_shownTabs)
            if (tab.Type < m_listHomeChilds[page].m_type)
                before++;
        return before;
    }

    /// <summary>The disc behind the tabs goes along with the pages, and the icon over it rises.</summary>
    void MoveHighlight()
    {
        if (m_listHomeChilds.Count == 0)
            return;
        float at = Math.Clamp(-m_content.Anchored.X / m_goPages.Rect.W, 0, m_listHomeChilds.Count - 1);
        int left = (int)at,
            right = Math.Min(left + 1, m_listHomeChilds.Count - 1);
        float tab = float.Lerp(TabOf(left), TabOf(right), at - left);
        float width = m_tabs.Root.Rect.W / m_shownTabs.Length;
        m_imgCheck.MoveTo((tab - (m_shownTabs.Length - 1) / 2f) * width, 0);
        for (int i = 0; i < m_tabs.Count; i++)
        {
            float near = Math.Max(0, 1 - Math.Abs(i - tab));
            var icon = m_tabs[i].m_imgIcon;
            icon.Node.LocalScale = new(float.Lerp(Small, Big, near));
            icon.MoveTo(0, Rise * near);
        }
    }
}
