using static ResDef.FuncType;

namespace GameLogic;

using static Door;

/// <summary>The world beyond the trials: a map whose places lead to its other adventures.</summary>
public sealed partial class JiangHuPage : HomeChildPage
{
    const uint BackEffect = 65,
        FrontEffect = 66;

    /// <param name="Activity">Must be open for the red dot.</param>
    sealed record Place(
        JiangHuPageItem Item,
        FuncType Func,
        Door? Door,
        FuncMaskIdDef Mask = 0,
        RedDotDefine RedDot = 0,
        ActivityType Activity = 0
    )
    {
        public bool IsOpen => !NoSale && Game.IsOpen(Func) && Door?.Exists() == true;

        /// <summary>Something waits there, and the player may fetch it now.</summary>
        public bool Waits => FuncOpenMgr.Instance.CheckRedNoteByFuncType(Func) && IsOn;

        /// <summary>He has not been there yet.</summary>
        public bool IsNews => FuncOpenMgr.Instance.CheckIsNews(Func) && IsOn;

        bool IsOn => Activity == 0 || Game.IsOpen(Activity);
    }

    Place[] m_itemList = [];
    ParticleView[] m_particleSystems = [];
    Vector2 m_size;

    static bool NoSale => WelfareDataMgr.Instance.IsShieldCharge;

    protected override void BindMemberProperty() =>
        m_itemList = [
            new(
                m_itemWLMZ,
                FUNC_TYPE_CUSTOM_BOSS,
                Ask(ICustomBossUI_Event.ShowCustomBossUI) with
                {
                    Open = EnterCustomBoss,
                },
                FuncMaskIdDef.TribeChallenge
            ),
            new(m_itemXYC, FUNC_TYPE_XYC, Ask(ILevelUI_Event.ShowZevevOvavMainUI, null!)),
            new(m_itemSJG, FUNC_TYPE_SJG, Ask(IBattleUI_Event.ShowWorldBossMainUI, true), RedDot: RedDotDefine.RedDot2002),
            new(m_itemCT, FUNC_TYPE_CHAOTING, null),
            new(
                m_itemJJC,
                FUNC_TYPE_MIJING,
                Ask(IBattleUI_Event.ShowMiJingMainUI) with
                {
                    Open = EnterMiJing,
                },
                RedDot: RedDotDefine.RedDot2001,
                Activity: ActivityType.ACTIVITY_TYPE_MIJING
            ),
            new(m_itemShop, FUNC_TYPE_SHOP, Ask(IShopUI_Event.ShowShopUI)),
            new(m_itemFriend, FUNC_TYPE_FIREND, Ask(IFriendUI_Event.ShowFriendUI, FriendUITabType.MyFriend)),
            new(m_itemQXL, FUNC_TYPE_QXL, null),
            new(m_itemJS, FUNC_TYPE_JIUSI, Ask(IQunYingLuUI_Event.ShowQunYingLuUI, QunYingLuType.eQunYingWine), FuncMaskIdDef.Hieron),
            new(m_itemHY, FUNC_TYPE_HONGYAN, To<XiaLvMainUI>(), FuncMaskIdDef.TribeBond),
            new(
                m_itemYJSC,
                FUNC_TYPE_BEAST_TIDE,
                Ask(IMonsterTideUI_Event.ShowDiffWorldBeastTideUI) with
                {
                    Open = EnterBeastTide,
                },
                FuncMaskIdDef.DiffWorldBeast
            ),
            new(m_itemLeague, FUNC_TYPE_LEAGUE, Ask(ILeagueUI_Event.ShowLeagueMainUI)),
        ];

    protected override void RegisterEvent() =>
        OnAny(
            [
                IFuncOpenLogic_Event.UpdateEnterRedNote,
                IFuncOpenLogic_Event.OnFuncOpenDataChange,
                IQunYingLuUI_Event.UpdateTakeCardData,
                IActorLogicEvent_Event.OnMainPlayerLevelChange,
                IShopLogicEvent_Event.OnShopMysticalItemChange,
                IMenPaiLogic_Event.OnMenPaiNpcDataChange,
                ICustomBossUI_Event.RefreshAwardUIData,
                ICommUI_Event.UpdateRedData,
                ILeagueUI_Event.UpdateRedNode,
            ],
            OnChange
        );

    protected override void OnCreate()
    {
        foreach (var place in m_itemList)
        {
            place.Item.Click(() => Enter(place));
            place.Item.m_goRed.Init(place.RedDot);
        }
        SetEffect(m_tfBkgLayer, BackEffect);
        SetEffect(m_tfBkgLayerTop, FrontEffect);
        m_particleSystems = [.. m_tfBkgLayer.AllBelow<ParticleView>(), .. m_tfBkgLayerTop.AllBelow<ParticleView>()];
        OnChange();
    }

    /// <summary>The air moves only while somebody looks.</summary>
    public override void OnCenterOn(bool isSelf)
    {
        foreach (var particles in m_particleSystems)
        {
            if (isSelf)
            {
                particles.Play();
                continue;
            }
            particles.Stop();
            particles.Clear();
        }
    }

    protected override void OnUpdate()
    {
        var room = m_scrollWorld.Node.Rect;
        if (m_size != new Vector2(room.W, room.H))
            Spread(m_size = new(room.W, room.H));
    }

    /// <summary>The picture grows with the screen, and the places stay where they are in it.</summary>
    void Spread(Vector2 size)
    {
        float more = Math.Max(size.X / UISys.Design.X, size.Y / UISys.Design.Y) - 1;
        m_world.Get<UiBox>()!.SetHeight((int)(UISys.Design.Y * (1 + more)));
        foreach (var place in m_itemList)
        {
            var at = place.Item.Root.Get<UiBox>()!.Style;
            place.Item.Root.MoveTo(at.X * more, at.Y * more);
        }
    }

    /// <summary>Also of places whose activity is closed.</summary>
    public override bool CheckRedNote() => m_itemList.Any(place => FuncOpenMgr.Instance.CheckRedNoteByFuncType(place.Func));

    /// <summary>The tab of this page must know even while nobody looks at the page.</summary>
    void OnChange()
    {
        GameEvent.Get<ICommUI>().UpdateGameMainJHRedNote(m_itemList.Any(place => place.Waits), m_itemList.Any(place => place.IsNews));
        RefreshLater();
    }

    public override void Refresh()
    {
        foreach (var place in m_itemList)
        {
            place.Item.Root.Show(place.Door != null && (place.Mask == 0 || !FuncMaskConfigMgr.Instance.GetFuncMaskState(place.Mask)));
            place.Item.Draw(place.Func, place.IsOpen, place.Waits, place.IsNews);
        }
    }

    static void Enter(Place place)
    {
        if (Game.IsOpen(NoSale ? FUNC_TYPE_CHAOTING : place.Func, tip: true) && !Ui.Refuse(!place.IsOpen, ID_TIPS_NOT_OPEN))
            place.Door?.Open();
    }

    static void EnterCustomBoss()
    {
        if (!Ui.Refuse(CustomBossDataMgr.Instance.IsCustomBossEnd(), ID_LABEL_CUSTOM_BOSS_END))
            GameEvent.Get<ICustomBossUI>().ShowCustomBossUI();
    }

    void EnterMiJing()
    {
        GameEvent.Get<IBattleUI>().ShowMiJingMainUI();
        var saved = ClientSaveData.Instance.GetSaveData<MiJingSaveData>();
        saved.m_lastClickTime = TimeUtil.GetServerSeconds();
        saved.Save();
        OnChange();
    }

    static void EnterBeastTide()
    {
        if (TeamSys.Instance.IsInTeam())
            SoloDoor.Ask(OpenAndSee, Open);
        else
            OpenAndSee();

        static void Open() => GameEvent.Get<IMonsterTideUI>().ShowDiffWorldBeastTideUI();
        static void OpenAndSee()
        {
            Open();
            RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeDailyBeastTide, 0, true);
        }
    }
}
