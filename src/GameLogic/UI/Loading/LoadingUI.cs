namespace GameLogic;

/// <summary>Covers the screen while the game goes from one place to another. The caller's work starts once it is seen.</summary>
public sealed partial class LoadingUI : UIWindowTpl<LoadingUI>
{
    const float StartAfter = 0.2f,
        CloseAfter = 0.1f;

    GameTimer? m_loadTimer,
        m_closeTimer;

    static uint Uin => DataCenterSys.Instance.GetUserLoginId();

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    public override bool HoldsNews => true;

    public override bool IsCanClear() => false;

    protected override void RegisterEvent()
    {
        On(ICommUI_Event.UpdateLoadingUIProgress, SetProgress);
        On(ICommUI_Event.UpdateLoadingUITips, SetTips);
    }

    protected override void OnCreate() =>
        m_imgLoading.Show(UIReleaseTextureHelper.SetReleaseLogo(m_imgLoading, UIReleaseTextureHelper.LOADING_TEXTURE_NAME, false, true));

    public void Init(Action? action)
    {
        if (action == null)
            return;
        GameTimerMgr.Instance.DestroyTimer(m_loadTimer);
        GameTimerMgr.Instance.DestroyTimer(m_closeTimer); // the next way begins before this one is quite over
        App.FrameIn(StartAfter);
        m_loadTimer = GameTimerMgr.Instance.CreateUnscaleOnceTimer("start load", StartAfter, () =>
        {
            m_loadTimer = null;
            DEventLogReport.StartLoadingUi(Uin);
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Fault(e, name);
                GiveUp();
            }
        });
    }

    /// <summary>The way has failed: the player stands at the hub again or, if there is none, at the login.</summary>
    void GiveUp()
    {
        UISys.Mgr.CloseWindow(this);
        if (BattleSys.Instance.IsInBattle())
            BattleSys.Instance.LeaveBattle(false, null);
        if (Game.Me != null && !UISys.Mgr.IsRegistered<GameMainUI>())
            Guard.Call(() => GameEvent.Get<ICommUI>().ShowGameMainUI(null), name);
        if (!UISys.Mgr.IsRegistered<GameMainUI>())
            DataCenterSys.Instance.AuthMgr.LogoutToSelectServer();
    }

    public void SetProgress(uint cur, uint max)
    {
        (m_sliderProgress.Max, m_sliderProgress.Value) = (max, cur);
        m_goProgress.Show(true);
    }

    public void SetTips(string text) => m_textTips.Set(text);

    public void FinishLoad()
    {
        GameTimerMgr.Instance.DestroyTimer(m_closeTimer);
        App.FrameIn(CloseAfter);
        m_closeTimer = GameTimerMgr.Instance.CreateUnscaleOnceTimer("load finish", CloseAfter, () => UISys.Mgr.CloseWindow(this));
    }

    protected override void OnDestroy()
    {
        GameTimerMgr.Instance.DestroyTimer(m_loadTimer);
        GameTimerMgr.Instance.DestroyTimer(m_closeTimer);
        DEventLogReport.EndLoadingUi(Uin);
    }
}
