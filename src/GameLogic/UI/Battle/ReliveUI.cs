namespace GameLogic;

/// <summary>The hero has fallen: the player may bring him back while the time runs.</summary>
public sealed partial class ReliveUI() : StallWindow(Mood.Moonrise, new())
{
    /// <summary>Below this level whoever falls says what he has learnt from it.</summary>
    const int Seasoned = 5;

    int m_totalCntDown,
        m_costNum;
    GameTimer? m_timer;
    bool m_asked,
        m_buys;

    static BattleSys Battle => BattleSys.Instance;

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    protected override void OnCreate() => Own(Ui.PauseBattle());

    protected override void RegisterEvent()
    {
        On(IADLogic_Event.AdWatchNotify, (type, _) =>
        {
            if (type == AdType.AD_TYPE_DEATH)
                Battle.TryRelive(CmdReliveType.PVE_NORMAL_TYPE);
        });
        On(IShopUI_Event.OnQuickBuyUIShow, () => m_buys = true);
        On(IShopUI_Event.OnQuickBuyUIClose, () => m_buys = false);
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_timer);

    public void Init()
    {
        m_btnClose.Show(false);
        Say(
            UiCaptions.Translate(
                Game.Me?.Level < Seasoned
                    ? "地上一红，就该走开。\n下回我记得。|Red ground means: step aside.\nNext time I will."
                    : "只是躺一会儿。\n地上有点凉。|Just lying down a while.\nThe ground is rather cold."
            )
        );
        m_btnADRelive.Show(Adverts.Offered(AdType.AD_TYPE_DEATH) && !Battle.IsMulti());
        m_textADDesc.Set(ID_LABEL_AD_RELIVE, AdDataMgr.Instance.GetADRemainCnt(AdType.AD_TYPE_DEATH));
        m_totalCntDown = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ReliveMaxWaitTime);
        m_textLeftTime.Set(m_totalCntDown);
        m_textLeftCnt.Set(ID_BATTLE_RELIVE_LEFT_CNT, Battle.GetLeftReliveCnt());
        uint free = Game.Me?.FreeReliveCnt ?? 0;
        m_costNum = free > 0 ? 0 : LevelCfgMgr.Instance.GetReliveCostCfg(Battle.GetReliveCnt() + 1)?.Diamond ?? 0;
        m_imgCost.Show(free == 0);
        if (free > 0)
            m_textCost.Set(ID_BATTLE_FREE_RELIVE_CNT, free);
        else
            m_textCost.Set(m_costNum);
        GameTimerMgr.Instance.DestroyTimer(m_timer);
        m_timer = GameTimerMgr.Instance.CreateUnscaleLoopTimer("update relive ui", 1, Tick);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundHeroFalls);
    }

    /// <summary>Stands still while the server is asked or out of reach, or the player is, or diamonds are bought.</summary>
    void Tick()
    {
        if (m_asked || m_buys || UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(true) || !GameClient.Instance.IsEntered)
            return;
        m_textLeftTime.Set(Math.Max(0, --m_totalCntDown));
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundReviveCountDown);
        if (m_totalCntDown <= 0)
            OnClickGiveUpBtn();
    }

    void OnClickGiveUpBtn()
    {
        GameTimerMgr.Instance.DestroyTimer(m_timer);
        Close();
        Battle.StopBattle(true);
    }

    void OnClickADReliveBtn()
    {
        if (!m_asked)
            Adverts.Watch(AdType.AD_TYPE_DEATH, Battle.GetCurProcess(), (int)Battle.GetLevelMgr().GetCurMapId());
    }

    void OnClickReliveBtn()
    {
        if (m_asked || Ui.Lacks(CurrencyType.CURRENCY_DIAMOND, m_costNum))
            return;
        m_asked = true;
        LevelNetMsgMgr.Instance.ReliveReq(
            Battle.GetCurProcess(),
            Battle.GetLevelMgr().GetCurMapId(),
            () => Battle.TryRelive(CmdReliveType.PVE_NORMAL_TYPE),
            _ => m_asked = false
        );
    }
}

/// <summary>In a duel a fallen player waits for a free revival, or pays for one at once. The duel goes on meanwhile.</summary>
public sealed partial class ReliveUIPvp() : StallWindow(Mood.Moonrise)
{
    int m_costNum;
    bool m_asked;

    static BattleSys Battle => BattleSys.Instance;

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    protected override void OnCreate()
    {
        m_btnClose.Show(false);
        int prices = PvpConfigMgr.Instance.GetPvpIntParam(PvpFuncID.PvpReliveLadderPriceID);
        m_costNum = (int)(LadderPriceCfgMgr.Instance.GetLadderPriceCfg(prices, Battle.GetReliveCnt() + 1)?.CurrencyNum ?? 0);
        m_textCost.Set(m_costNum);
        long end = TimeUtil.GetServerSeconds() + PvpConfigMgr.Instance.GetPvpIntParam(PvpFuncID.PvpReliveTime);
        m_textTip.CountDown(end, ShowTime, () => m_textTip.Set(ShowTime(0)));
    }

    static string ShowTime(long left) => Ui.GetText(ID_LABEL_PVP_RELIVE_TIME_TIP, left);

    void OnClickFreeBtn() => Battle.TryRelive(CmdReliveType.PVP_FREE_TYPE);

    void OnClickCostBtn()
    {
        if (m_asked || Ui.Lacks(CurrencyType.CURRENCY_DIAMOND, m_costNum))
            return;
        m_asked = true;
        PvpNetMsgMgr.Instance.PvpReliveReq(() => Battle.TryRelive(CmdReliveType.PVP_DIAMOND_TYPE), _ => m_asked = false);
    }
}

/// <summary>Counts the seconds until something begins or ends.</summary>
public sealed partial class NextStageCountDownUI : UIWindow
{
    const float BelowCards = -540;

    int m_leftTime;
    GameTimer? m_timer;

    public void Init(uint leftTime, bool isEnd)
    {
        m_leftTime = (int)leftTime;
        m_textTip.Set(
            (IsOneMap, BattleSys.Instance.IsPvp) switch
            {
                (true, _) => isEnd ? ID_TIPS_BATTLE_NEXT_WAVE_TIP_END : ID_TIPS_BATTLE_NEXT_WAVE_TIP_START,
                (_, true) => ID_TIPS_BATTLE_NEXT_WAVE_TIP_END,
                _ => ID_TIPS_BATTLE_NEXT_WAVE_TIP,
            }
        );
        m_textTime.Set(m_leftTime);
        GameTimerMgr.Instance.DestroyTimer(m_timer);
        m_timer = GameTimerMgr.Instance.CreateLoopTimer(nameof(NextStageCountDownUI), 1, () =>
        {
            m_leftTime = Math.Max(0, m_leftTime - 1);
            m_textTime.Set(m_leftTime);
            if (m_leftTime == 0 && IsOneMap)
                Close();
        });
    }

    /// <summary>Whatever holds the fight is read without it; where the fight goes on, cards lie above it.</summary>
    protected override void OnUpdate()
    {
        m_goCount.Show(!BattleSys.Instance.IsPause);
        m_goCount.MoveTo(0, SkillCards.Lie ? BelowCards : 0);
    }

    /// <summary>There the fight goes on in the same place, and nothing else would close this.</summary>
    static bool IsOneMap => BattleSys.Instance.Has(ModeTraits.OneMap);

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_timer);
}
