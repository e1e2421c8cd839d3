namespace GameLogic;

/// <summary>The hub between battles: full pages side by side, a tab for each, and what the player owns.</summary>
public sealed partial class GameMainUI : UIWindow
{
    const int Music = 2, FrameRate = 30;
    const float SwipeLength = 100, SlideTime = 0.22f;

    /// <param name="Open">The function behind the tab.</param>
    sealed record TabInfo(GameMainButton Type, FuncType Func, string Icon, Func<UIWindowBase, Node, HomeChildPage?> Create);

    static readonly TabInfo[] s_tabs =
    [
        new(GameMainButton.BtnJiangHu, FuncType.FUNC_TYPE_JIANGHU, "rktb_image_001", None),
        new(GameMainButton.BtnShop, FuncType.FUNC_TYPE_MAIN_SHOP, "rktb_image_006", None),
        new(GameMainButton.BtnRole, FuncType.FUNC_TYPE_JUESE, "rktb_image_002", None),
        new(GameMainButton.BtnChallenge, FuncType.FUNC_TYPE_TIAOZHAN, "rktb_image_003", Page<MainLevelPage>),
        new(GameMainButton.BtnWuXue, FuncType.FUNC_TYPE_WUXUE, "rktb_image_004", None),
        new(GameMainButton.BtnMenPai, FuncType.FUNC_TYPE_MENPAI, "rktb_image_005", None),
    ];

    readonly List<HomeChildPage> m_listHomeChilds = [];
    int m_curIndex;

    static HomeChildPage? None(UIWindowBase owner, Node parent) => null;
    static HomeChildPage? Page<P>(UIWindowBase owner, Node parent) where P : HomeChildPage, new() => owner.CreateWidgetByType<P>(parent);
    static bool Unlocked(TabInfo tab) => tab.Type == GameMainButton.BtnChallenge || FuncOpenMgr.Instance.CheckFuncOpen(tab.Func, false);

    public override bool IsFixedUI() => true;

    protected override void RegisterEvent()
    {
        On(IFuncOpenLogic_Event.OnFuncOpenDataChange, _ => CheckHomeOpen());
        On(IActorLogicEvent_Event.OnMainPlayerLevelChange, CheckHomeOpen);
        On(ICommUI_Event.OnActivityOpenChg, CheckHomeOpen);
        On(ILevelUI_Event.OnSelectChapter, (_, _, _) => RefreshLater());
    }

    protected override void OnCreate()
    {
        m_content.Need<UiTouch>();
        m_content.Need<PointerEvents>().Add(PointerKind.DragEnd, Swipe);
        CheckHomeOpen();
    }

    protected override void OnVisible()
    {
        SetEffect(m_tfPetals, MainLoginUI.Petals)?.UnscaleUpdate(MainLoginUI.PetalsBefore);
        AudioSys.GameMgr.PlayWantedBgm(Music);
        App.FrameRate = FrameRate;
    }

    /// <summary>The level page is heard only while no other window of the stack lies over it; tips and flashes do not count.</summary>
    protected override void OnUpdate() => HearPage(UISys.Mgr.GetUIWindowStack(this).m_windowList is [.., var top] && top == this);
    protected override void OnHidden() => HearPage(false);

    void HearPage(bool heard)
    {
        if (m_listHomeChilds[m_curIndex] is MainLevelPage page) page.PlaySound(heard);
    }

    // ---- pages
    void CheckHomeOpen()
    {
        var shown = GetCurPageIndex();
        int before = m_listHomeChilds.Count;
        foreach (var tab in s_tabs)
        {
            if (GetChildPage(tab.Type) != null || !Unlocked(tab) || tab.Create(this, m_content) is not { } page) continue;
            page.m_type = tab.Type;
            m_listHomeChilds.Add(page);
        }
        RefreshLater();
        if (m_listHomeChilds.Count == before) return;
        m_listHomeChilds.Sort((a, b) => a.m_type.CompareTo(b.m_type));
        for (int i = 0; i < m_listHomeChilds.Count; i++) m_listHomeChilds[i].m_idx = i;
        CenterOn(GetGameMainIdx(shown), slide: 0);
    }

    public HomeChildPage? GetChildPage(GameMainButton btnType) => m_listHomeChilds.Find(page => page.m_type == btnType);
    public GameMainButton GetCurPageIndex() => m_curIndex < m_listHomeChilds.Count ? m_listHomeChilds[m_curIndex].m_type : GameMainButton.BtnChallenge;
    public int GetGameMainIdx(GameMainButton btnType) => GetChildPage(btnType)?.m_idx ?? 0;

    void CenterOn(int index, int slide)
    {
        m_curIndex = index;
        foreach (var page in m_listHomeChilds)
        {
            page.OnCenterOn(page.m_idx == index);
            page.Show(page.m_idx == index);
        }
        RefreshLater();
        if (slide != 0 && m_listHomeChilds[index].Root is var root)
            Tween.Run(root, SlideTime, t => root.MoveTo(slide * (1 - t) * UISys.Design.X, 0)).Ease(Engine.Ease.OutCubic);
    }

    void Swipe(Pointer pointer)
    {
        float way = pointer.Position.X - pointer.Start.X;
        int next = m_curIndex - Math.Sign(way);
        if (Math.Abs(way) * UISys.Design.X / Screen.Width <= SwipeLength || next < 0 || next >= m_listHomeChilds.Count) return;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundMainUIClick);
        CenterOn(next, -Math.Sign(way));
    }

    /// <summary>The same as a press on that tab.</summary>
    public void JumpPage(GameMainButton pageBtn)
    {
        var tab = Array.Find(s_tabs, tab => tab.Type == pageBtn);
        if (tab == null || tab.Type != GameMainButton.BtnChallenge && !FuncOpenMgr.Instance.CheckFuncOpen(tab.Func, true)) return;
        int index = GetGameMainIdx(pageBtn);
        if (index == m_curIndex) return;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundMainUIClick);
        CenterOn(index, Math.Sign(index - m_curIndex));
    }

    public override void Refresh()
    {
        string picture = LevelCfgMgr.Instance.GetChapterDifficultBkgName(SelectChapterDataMgr.Instance.CurSelectDiffcult);
        m_imgBkg.Set(picture == "" ? "hub" : picture);
        m_tabs.Fill(s_tabs, (item, tab) =>
        {
            bool open = Unlocked(tab);
            string name = FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)tab.Func)?.FuncName ?? "";
            item.m_imgIconOn.Set(tab.Icon);
            item.m_imgIcon.Set(open ? tab.Icon : "Com_icon_suo003");
            item.m_textName.Set(name);
            item.m_textNameOff.Set(name);
            item.m_dot.Show(GetChildPage(tab.Type)?.CheckRedNote() == true);
            item.Selected = tab.Type == GetCurPageIndex();
            item.Click(() => JumpPage(tab.Type));
        });
    }
}
