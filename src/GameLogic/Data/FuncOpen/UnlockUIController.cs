namespace GameLogic;

/// <summary>One thing that may pop up when the player comes to the hub. It says itself when it is done.</summary>
public abstract class UnlockProgress
{
    public virtual void Init() { }
    public virtual void OnRoleLogout() { }
    public abstract void StartProgress();

    protected static void RequestReCheck() => UnlockUIController.Instance.MakeDirty();
    protected void EndProgress() => UnlockUIController.Instance.MoveNext(this);
}

/// <summary>Shows what waits for the player at the hub, one after the other and always in the same order.</summary>
public sealed class UnlockUIController : BaseLogicSys<UnlockUIController>
{
    readonly UnlockProgress[] m_unlockProgresses = [new UnlockChapterProgress(), new UnlockFuncProgress(), new ShowContinueLastLevelProgress()];
    int m_idx = -1;
    bool m_bNeedReCheck, m_drity;

    public bool IsInProgress => m_idx >= 0;

    public override bool OnInit()
    {
        foreach (var progress in m_unlockProgresses) progress.Init();
        GameEvent.AddListener(ICommUI_Event.MainUIShowed, MakeDirty);
        GameEvent.AddListener(IWelfareUI_Event.TargetGiftDataChange, MakeDirty);
        return true;
    }

    public void MakeDirty() => m_drity = true;

    public override void OnUpdate()
    {
        if (!m_drity) return;
        m_drity = false;
        Check();
    }

    internal static bool IsAtHub => UISys.Mgr.CheckWindowValid<GameMainUI>(false) && !BattleSys.Instance.IsInBattle();

    void Check()
    {
        if (!IsAtHub) return;
        if (IsInProgress) m_bNeedReCheck = true;
        else Start(0);
    }

    void Start(int idx)
    {
        if (idx < m_unlockProgresses.Length && IsAtHub)
        {
            m_idx = idx;
            m_unlockProgresses[idx].StartProgress();
            return;
        }
        m_idx = -1;
        if (!m_bNeedReCheck) return;
        m_bNeedReCheck = false;
        MakeDirty();
    }

    /// <summary>Only the step that is running can end; the same window may also have been opened by hand.</summary>
    public void MoveNext(UnlockProgress who)
    {
        if (IsInProgress && m_unlockProgresses[m_idx] == who) Start(m_idx + 1);
    }

    public override void OnRoleLogout()
    {
        foreach (var progress in m_unlockProgresses) progress.OnRoleLogout();
        (m_idx, m_bNeedReCheck, m_drity) = (-1, false, false);
    }
}
