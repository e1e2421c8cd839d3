namespace GameLogic;

/// <summary>One thing that may pop up when the player comes to the hub. It says itself when it is done.</summary>
public abstract class UnlockProgress
{
    public virtual void Init() { }

    public virtual void OnRoleLogout() { }

    public abstract void StartProgress();

    /// <summary>What the step waits for still stands.</summary>
    public abstract bool IsShown { get; }

    /// <summary>Nothing that the player has just done brings it: it waits while he reads something else.</summary>
    public virtual bool IsPatient => false;

    /// <summary>It comes only when nothing else has since the player is at the hub; what had to wait comes another time.</summary>
    public virtual bool ComesAlone => false;

    protected static void RequestReCheck() => UnlockUIController.Instance.MakeDirty();

    protected void EndProgress() => UnlockUIController.Instance.MoveNext(this);
}

/// <summary>It wants to sell something. Of all offers one a day comes by itself, never on the first day.</summary>
public abstract class OfferProgress : UnlockProgress
{
    public override bool IsPatient => true;

    public override bool ComesAlone => true;

    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();

    internal static bool MayCome =>
        !WelfareDataMgr.Instance.ForceHideFirstTime && TimeUtil.GetSpanDay(Saved.LastDailyAutoShowTime, TimeUtil.GetServerSeconds(), 0) > 0;

    public static void Seen()
    {
        var saved = Saved;
        saved.LastDailyAutoShowTime = TimeUtil.GetServerSeconds();
        saved.Save();
    }
}

/// <summary>Shows what waits for the player at the hub, one after the other and always in the same order.</summary>
public sealed class UnlockUIController : BaseLogicSys<UnlockUIController>
{
    internal readonly List<UnlockProgress> Steps =
    [
        new UnlockChapterProgress(),
        new UnlockFuncProgress(),
        new ShowContinueLastLevelProgress(),
        new ArenaWeekProgress(),
        new FirstChargeProgress(),
        new TargetGiftProgress(),
        new SpecialSaleProgress(),
        new GuideStepProgress(),
    ];
    readonly Queue<Action> m_late = [];
    int m_idx = -1;
    bool m_bNeedReCheck,
        m_drity,
        m_hasShown,
        m_waits,
        m_isCovered;

    public bool IsInProgress => m_idx >= 0;

    public override bool OnInit()
    {
        foreach (var progress in Steps)
            progress.Init();
        GameEvent.AddListener(ICommUI_Event.MainUIShowed, () =>
        {
            m_hasShown = false;
            m_isCovered = IsInProgress;
            MakeDirty();
        });
        GameEvent.AddListener(IWelfareUI_Event.TargetGiftDataChange, MakeDirty);
        return true;
    }

    public void MakeDirty() => m_drity = true;

    /// <summary>As soon as the player is at the hub, or in a window over it: a fight or the loading screen would hide what he is told.</summary>
    public void AtHub(Action tell) => m_late.Enqueue(tell);

    public override void OnUpdate()
    {
        while (m_late.Count > 0 && IsAtHub && !UISys.Mgr.CheckWindowValid<LoadingUI>(true))
            Guard.Call(m_late.Dequeue(), nameof(AtHub));
        // a step that failed, or whose window did, holds nobody up; what it had left to show comes in the next round
        if (IsInProgress && !Steps[m_idx].IsShown)
        {
            m_bNeedReCheck = true;
            Start(m_idx + 1);
        }
        // who gives up a fight comes home over what had opened behind its result: it is shown again
        if (m_isCovered && IsHubFree)
        {
            m_isCovered = false;
            if (IsInProgress && Steps[m_idx].IsPatient)
                Start(m_idx);
        }
        if (m_waits && !IsInProgress && IsHubFree)
            m_drity = true;
        if (!m_drity)
            return;
        m_drity = false;
        Check();
    }

    internal static bool IsAtHub => UISys.Mgr.CheckWindowValid<GameMainUI>(false) && !BattleSys.Instance.IsInBattle();

    static bool IsHubFree => UISys.Mgr.GetWindowInUse() is GameMainUI;

    void Check()
    {
        if (!IsAtHub)
            return;
        if (IsInProgress)
            m_bNeedReCheck = true;
        else
        {
            m_waits = false;
            Start(0);
        }
    }

    void Start(int idx)
    {
        for (; idx < Steps.Count; idx++)
            if (Steps[idx].IsPatient && !IsHubFree)
                m_waits = true;
            else if (!(m_hasShown && Steps[idx].ComesAlone) && (Steps[idx] is not OfferProgress || OfferProgress.MayCome))
                break;
        if (idx < Steps.Count && IsAtHub)
        {
            m_idx = idx;
            Guard.Call(Steps[idx].StartProgress, Steps[idx].GetType().Name);
            if (!Steps[idx].IsShown)
                return;
            m_hasShown = true;
            if (Steps[idx] is OfferProgress)
                OfferProgress.Seen();
            return;
        }
        m_idx = -1;
        if (!m_bNeedReCheck)
            return;
        m_bNeedReCheck = false;
        MakeDirty();
    }

    /// <summary>Only the step that is running can end; the same window may also have been opened by hand.</summary>
    public void MoveNext(UnlockProgress who)
    {
        if (IsInProgress && Steps[m_idx] == who)
            Start(m_idx + 1);
    }

    public override void OnRoleLogout()
    {
        foreach (var progress in Steps)
            progress.OnRoleLogout();
        m_late.Clear();
        m_idx = -1;
        m_bNeedReCheck = false;
        m_drity = false;
        m_hasShown = false;
        m_waits = false;
        m_isCovered = false;
    }
}
