namespace GameLogic;

/// <summary>
/// Choices of skills that a battle offers by itself, and repeats until it has heard the answer. One window at a time, a
/// moment after the offer; an answer that was lost on the way is sent again.
/// </summary>
public abstract class SkillOfferQueue
{
    const float Delay = 1;

    readonly List<LevelEventParam> m_waiting = [];
    readonly Dictionary<uint, Action> m_answers = [];
    LevelEventParam? m_current;
    GameTimer? m_delay;
    bool m_inLevel,
        m_isShowing;

    protected SkillOfferQueue() =>
        GameEvent.AddListener(IBattleLogic_Event.OnSendRandomSkillCmd, (gid, skill) =>
            Answer(gid, () => BattleCoreSys.Instance.SelectRandomSkill(gid, skill))
        );

    protected bool IsInLevel => m_inLevel;
    public bool IsShowing => m_isShowing;
    protected abstract void Open(LevelEventParam offer);

    /// <summary>Nothing is learnt any more when the result is on its way.</summary>
    static bool IsOver =>
        BattleCoreSys.Instance.IsCurrBattleFinish || BattleSys.Instance.GetLevelMgr().Status == LevelStatus.StatusWaitExitHome;

    /// <summary>Something else is on the screen: the offer waits.</summary>
    protected virtual bool IsHeld => false;

    public virtual void OnStartLevel() => m_inLevel = true;

    public void OnLeaveLevel()
    {
        (m_inLevel, m_isShowing, m_current) = (false, false, null);
        m_answers.Clear();
        m_waiting.Clear();
        GameTimerMgr.Instance.DestroyTimer(m_delay);
        m_delay = null;
    }

    public void OnLearnRandomSkillEvent(LevelEventParam offer)
    {
        // while a reconnect catches up, old offers are skipped: open ones are offered again
        if (!m_inLevel || IsOver || BattleCoreSys.Instance.IsCatchingUp)
            return;
        if (m_answers.TryGetValue(offer.GID, out var again))
            again();
        else if (!m_isShowing)
            Show(offer);
        else if (m_current?.GID != offer.GID && !m_waiting.Contains(offer))
            m_waiting.Add(offer);
    }

    /// <param name="again">Says the same once more.</param>
    protected void Answer(uint gid, Action again)
    {
        if (!m_inLevel)
            return;
        if (m_current?.GID == gid)
            m_current = null;
        m_answers.TryAdd(gid, again);
    }

    /// <summary>A window that goes while the next choice is on its way does not take that one along.</summary>
    protected void OnWindowClosed()
    {
        if (!m_inLevel || !m_isShowing || m_delay != null)
            return;
        m_isShowing = false;
        ShowNext();
    }

    void ShowNext()
    {
        m_waiting.RemoveAll(offer => m_answers.ContainsKey(offer.GID));
        if (m_waiting is not [var next, ..])
            return;
        m_waiting.RemoveAt(0);
        Show(next);
    }

    void Show(LevelEventParam offer)
    {
        (m_current, m_isShowing) = (offer, true);
        GameTimerMgr.Instance.DestroyTimer(m_delay);
        m_delay = GameTimerMgr.Instance.CreateUnscaleOnceTimer("check learn skill timer", Delay, () =>
        {
            m_delay = null;
            if (IsOver)
            {
                (m_isShowing, m_current) = (false, null);
                return;
            }
            if (m_current != null && IsHeld)
            {
                Show(m_current);
                return;
            }
            if (m_current is { canLearnNum: 1, skillCount: > 0 } now)
            {
                Open(now);
                return;
            }
            // one that cannot be shown must not hold up the others
            DLogger.Warning("[learnSkill]offer {0} cannot be shown", offer.GID);
            (m_isShowing, m_current) = (false, null);
            ShowNext();
        });
    }
}
