using static GameLogic.GameMainButton;

namespace GameLogic;

/// <summary>The hub between battles: full pages side by side, a tab for each, what the player owns and the last word of the chat.</summary>
public sealed partial class GameMainUI : UIWindow
{
    sealed class Way
    {
        /// <summary>The page from which a fight has taken the player away: there he comes home.</summary>
        public GameMainButton Left { get; set; } = BtnChallenge;
    }

    const int FrameRate = 30;
    const float SwipeLength = 100;

    readonly UICenterOnChild m_centerOnChild = new();
    readonly List<HomeChildPage> m_listHomeChilds = [];
    Node m_content = null!;
    int m_curIndex;

    /// <summary>The player chose the next page, so it may be heard.</summary>
    bool m_isChosen;

    /// <summary>The world page says so itself.</summary>
    bool m_worldWaits,
        m_worldIsNew;

    static WorldInfo? World => DataCenterSys.Instance.DirMgr.GetWorldInfo(DataCenterSys.Instance.DirMgr.LoginWorldId);

    public override bool IsFixedUI() => true;

    protected override void RegisterEvent()
    {
        On(IFuncOpenLogic_Event.OnFuncOpenDataChange, _ => CheckHomeOpen());
        On(IActorLogicEvent_Event.OnMainPlayerLevelChange, CheckHomeOpen);
        On(ICommUI_Event.OnActivityOpenChg, CheckHomeOpen);
        On(IChannelMiniGameUI_Event.OnCloseMiniGameUI, HandleChangePage);
        On(IEquipUI_Event.ToShopUI, HandleShopPage);
        On(ICommUI_Event.UpdateGameMainJHRedNote, (waits, isNew) =>
        {
            (m_worldWaits, m_worldIsNew) = (waits, isNew);
            RefreshLater();
        });
        RefreshOn(
            ILevelUI_Event.OnSelectChapter,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IEquipUI_Event.UpdateEquipRedNode,
            IHuntUI_Event.HuntUIUpdate,
            ISacredEquipUI_Event.UpdateSacredEquipBagRedState,
            IPetUI_Event.UpdatePetData,
            IWuXueUI_Event.UpdateWuXueData,
            IShopLogicEvent_Event.OnBuyBoxSrvDataChange,
            IMenPaiLogic_Event.OnMenPaiRedChange,
            IMenPaiUI_Event.OnMenPaiEncouterChanged,
            IChannelMiniGameUI_Event.RefreshMiniGameUIData
        );
    }

    protected override void OnCreate()
    {
        m_content = new("Content", m_goPages)
        {
            AnchorLow = Vector2.Zero,
            AnchorHigh = Vector2.One,
            ExtraSize = Vector2.Zero,
        };
        m_goPages.Need<UiTouch>();
        var view = m_goPages.Add<ScrollView>();
        (view.Content, view.Vertical) = (m_content, false);
        m_centerOnChild.Init(view, SwipeLength);
        m_centerOnChild.SetOnStartDragCallback(OnStartDrag);
        m_centerOnChild.SetOnDragCallBack(_ => MoveHighlight());
        m_centerOnChild.SetCallback(OnEndDrag);
        FillTabs();
        Engine.Layout.Now(Root);
        CheckHomeOpen();
    }

    protected override void OnVisible()
    {
        Drift(m_tfPetals, Mood.Petals);
        AudioSys.GameMgr.PlayWantedBgm(SysMusicID.Hub);
        App.FrameRate = FrameRate;
        AskForGroupBuy();
    }

    /// <summary>They would fall over what there is to read on the other pages.</summary>
    void ShowPetals(bool show)
    {
        if (m_tfPetals.Active == show)
            return;
        m_tfPetals.Show(show);
        if (show)
            Drift(m_tfPetals, Mood.Petals);
    }

    /// <summary>Who came through an invitation to buy together sees the offer, once.</summary>
    static void AskForGroupBuy()
    {
        if (
            MiniGameShareInfo.m_inviter_chapterId == ""
            || !Game.IsOpen(ActivityType.ACTIVITY_TYPE_WECHAT_GROUP_BUYING)
            || !Game.IsOpen(FuncType.FUNC_TYPE_WECHAT_GROUP_BUYING)
        )
            return;
        WeChatGroupBuyDataMgr.Instance.IsBtnClickOpenUI = true;
        WeChatGroupBuyNetMgr.Instance.GroupBuyDataReq();
        MiniGameShareInfo.m_inviter_chapterId = "";
    }

    protected override void OnUpdate()
    {
        m_centerOnChild.Update();
        TellLevelPage();
    }

    protected override void OnHidden() => TellLevelPage();

    /// <summary>The level page is heard, and the host's button shown, only while it is in view and no other window lies over it.</summary>
    void TellLevelPage()
    {
        if (GetChildPage(BtnChallenge) is not MainLevelPage page)
            return;
        bool inFront = IsOnTop && GetCurPageIndex() == BtnChallenge;
        page.PlaySound(inFront);
        page.m_itemRoleNode.ShowUserInfoButton(inFront);
    }

    protected override void OnDestroy()
    {
        PerRole<Way>.Now.Left = BattleSys.Instance.IsInBattle() ? GetCurPageIndex() : BtnChallenge;
        foreach (var tab in s_tabs)
            if (tab.IsUnlockTarget)
                FuncOpenMgr.Instance.RemoveTransform(tab.Func);
    }

    // ---- pages
    /// <summary>Makes the pages that have become open; the one in view stays in view.</summary>
    void CheckHomeOpen()
    {
        var shown = GetCurPageIndex();
        int before = m_listHomeChilds.Count;
        foreach (var tab in s_tabs)
        {
            if (GetChildPage(tab.Type) != null || !tab.HasPage || tab.Create(this, m_content) is not { } page)
                continue;
            page.m_type = tab.Type;
            m_listHomeChilds.Add(page);
        }
        RefreshLater();
        if (m_listHomeChilds.Count == before)
            return;
        m_listHomeChilds.Sort((a, b) => a.m_type.CompareTo(b.m_type));
        for (int i = 0; i < m_listHomeChilds.Count; i++)
            Place(m_listHomeChilds[i], i);
        m_isChosen = false;
        m_centerOnChild.CenterOnChild(GetGameMainIdx(shown), true);
    }

    /// <summary>Each page is as big as the view, whatever size that has.</summary>
    static void Place(HomeChildPage page, int i)
    {
        page.m_idx = i;
        var root = page.Root;
        root.Index = i;
        root.AnchorLow = new(i, 0);
        root.AnchorHigh = new(i + 1, 1);
        root.ExtraSize = Vector2.Zero;
        root.Anchored = Vector2.Zero;
    }

    /// <summary>null: not open.</summary>
    public HomeChildPage? GetChildPage(GameMainButton btnType)
    {
        foreach (var page in m_listHomeChilds)
            if (page.m_type == btnType)
                return page;
        return null;
    }

    public GameMainButton GetCurPageIndex() =>
        m_curIndex < m_listHomeChilds.Count ? m_listHomeChilds[m_curIndex].m_type : PerRole<Way>.Now.Left;

    public int GetGameMainIdx(GameMainButton btnType) => GetChildPage(btnType)?.m_idx ?? 0;

    /// <summary>The neighbours come into view with the finger.</summary>
    void OnStartDrag()
    {
        m_isChosen = true;
        foreach (var page in m_listHomeChilds)
            if (Math.Abs(page.m_idx - m_curIndex) == 1)
                page.Show(true);
    }

    void OnEndDrag(int index)
    {
        m_curIndex = index;
        foreach (var page in m_listHomeChilds)
        {
            page.OnCenterOn(page.m_idx == index);
            page.Show(page.m_idx == index);
        }
        bool atTrials = GetCurPageIndex() == BtnChallenge;
        m_homeChat.Show(atTrials);
        ShowPetals(atTrials);
        if (m_isChosen)
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundMainUIClick);
        m_isChosen = false;
        MoveHighlight();
        RefreshLater();
    }

    /// <summary>The same as a press on that tab.</summary>
    public void JumpPage(GameMainButton pageBtn)
    {
        if (
            Array.Find(s_tabs, tab => tab.Type == pageBtn) is not { } tab
            || !Game.IsOpen(tab.Func, tip: true)
            || Ui.Refuse(GetChildPage(pageBtn) == null, ID_TIPS_NOT_OPEN)
        )
            return;
        int index = GetGameMainIdx(pageBtn);
        if (index == m_curIndex || !SeeEquipment(pageBtn))
            return;
        m_isChosen = true;
        m_centerOnChild.CenterOnChild(index, false);
        if (pageBtn == BtnWuXue)
            Game.Me?.WuXueData.SetCheckLevelUpRed(WuXueConfigType.WuXueNone, false);
    }

    public void HandleShopPage() => JumpPage(BtnShop);

    public void HandleChangePage() => JumpPage(BtnChallenge);

    /// <summary>
    /// New pieces count as seen once the player has been at the role
    /// page and goes elsewhere. False: there is no role to look at.
    /// </summary>
    static bool SeeEquipment(GameMainButton next)
    {
        const int Seen = -1,
            New = 1;
        var equipment = Game.Me?.EquipData;
        if (next == BtnRole)
        {
            if (equipment?.GetIsClickEquipBtn() == New)
                equipment.SetIsClickEquipBtn(Seen);
            return equipment != null;
        }
        if (next != BtnChannelMiniGame && equipment?.GetIsClickEquipBtn() == Seen)
            equipment.RemoveAllNewEquipItemGid();
        return true;
    }

    public override void Refresh()
    {
        string picture = LevelCfgMgr.Instance.GetChapterDifficultBkgName(SelectChapterDataMgr.Instance.CurSelectDiffcult);
        m_imgBkg.Set(picture == "" ? "hub" : picture);
        FillTabs();
    }
}
