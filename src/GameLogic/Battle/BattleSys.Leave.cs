namespace GameLogic;

/// <summary>How battles end, and the way home.</summary>
public sealed partial class BattleSys
{
    /// <summary>
    /// Beyond this, unused pictures and sounds are released on the way home. It counts the whole process:
    /// most of them lie outside of managed memory.
    /// </summary>
    const long Plenty = 500 << 20;

    uint[] m_uiJumpParam = [];

    /// <summary>Window to open after the return to the hub.</summary>
    public void SetUIJumpParam(uint[] param) => m_uiJumpParam = param;

    /// <summary>The rules say that the stage is over.</summary>
    public void OnLevelEnd()
    {
        if (Replay != null)
            return;
        if (IsClientOnly ? HaveFinishAllLevel() : m_battleStatus != (int)BattleStatus.BATTLE_STATUS_FIN_STAGE)
            m_levelMgr.OnLevelEnd();
        else
            m_levelMgr.OpenGate(true);
    }

    /// <summary>Tells the server how far the player came. Its answer, not this, ends the battle.</summary>
    public void StopBattle(bool fromFightFailed)
    {
        if (!IsInBattle() || m_levelMgr.Status == LevelStatus.StatusWaitExitHome)
            return;
        BLogger.Info("stop battle, failed: {0}", fromFightFailed);
        if (Replay != null)
            LeaveBattle(true, null);
        else if (IsClientOnly)
            StopClientBattle(fromFightFailed);
        else if (IsPvp)
            StopDuel(fromFightFailed);
        else
        {
            m_levelMgr.SetWaitFinStageReq(LevelNetMsgMgr.Instance.SendStageFailReq() ?? LevelNetMsgMgr.Instance.FinChapterReq());
            m_relayMgr.Reset();
        }
    }

    public void LeaveBattle(bool jumpMain, Action? action)
    {
        bool onTheSide = IsClientOnly && Replay == null;
        m_relayMgr.Reset();
        BattleCoreSys.Instance.DestroyBattle();
        m_levelMgr.LeaveLevel();
        StopLoading();
        BattleGMList.Clear();
        GameEvent.Get<IBattleUI>().CloseBattleResultUI();
        GameEvent.Get<IBattleUI>().CloseAllBattleUI(true);
        m_listRunData.Clear();
        m_setOutTogether = false;
        Replay = null;
        Ui.Close<ReplayUI>();
        (IsPause, Engine.Time.Scale) = (false, 1);
        DEngineUtil.SetFrameRate(HubFrameRate);
        DEventLogReport.UpdateMapId("");
        GameEvent.Get<IBattleLogic>().OnLeaveBattle();
        CameraMgr.OnLeaveBattle();
        if (jumpMain)
            LeaveBattleShowGameMainUI(onTheSide);
        else
            m_curChapterCfg = null;
        action?.Invoke();
    }

    void LeaveBattleShowGameMainUI(bool onTheSide) =>
        GameEvent
            .Get<ICommUI>()
            .ShowLoadingUI(() =>
            {
                Progress(30, ID_TIPS_LOADING_GO_MAIN);
                if (Environment.WorkingSet > Plenty)
                    UISys.ForgetUnseen();
                GameEvent
                    .Get<ICommUI>()
                    .ShowGameMainUI(() =>
                    {
                        Progress(100);
                        GameEvent.Get<ICommUI>().OnLoadFinish();
                        var from = CurChapterType;
                        // only now is the battle no longer the player's place
                        if (m_levelMgr.Status == LevelStatus.StatusInit)
                            m_curChapterCfg = null;
                        GuideSys.Instance.GuideOverFirstOpenMainUI();
                        UnlockUIController.Instance.MakeDirty();
                        (uint[] jump, m_uiJumpParam) = (m_uiJumpParam, []);
                        UIJumpMsg.Instance.JumpUI(jump);
                        if (jump.Length > 0)
                            return;
                        if (!onTheSide && Modes.TryGetValue(from, out var mode))
                            mode.Home();
                        if (onTheSide && ChannelMiniGameEntrySys.Instance.IsMiniGameFuncActivityOn())
                            GameEvent.Get<IChannelMiniGameUI>().ShowChannelMiniGameMainUI();
                    });
            });

    /// <summary>False: the player is not in a battle, or is on the way home already.</summary>
    public bool SafeBackToHome()
    {
        if (!IsInBattle() || m_levelMgr.Status is LevelStatus.StatusWaitExitHome or LevelStatus.StatusInit)
            return false;
        LeaveBattle(true, null);
        return true;
    }

    /// <summary>The world has been away, but this very stage is being fought: its end is told once the line stands.</summary>
    public bool GoesOn(CSNotifyUnFinishLevelData open)
    {
        if (
            !IsInBattle()
            || IsClientOnly
            || m_levelMgr.Status is LevelStatus.StatusInit or LevelStatus.StatusWaitExitHome
            || open.Chapter.ChapterID != CurrChapter
            || open.Chapter.Difficult != m_curChapterCfg!.Difficult
        )
            return false;
        bool next = m_levelMgr.Status == LevelStatus.StatusWaitGoNext && open.Stage == m_curStage + 1,
            same = open.Stage == m_curStage;
        // a world that has begun anew no longer knows who fights together: each goes on alone
        bool alone = same && IsMulti() && m_levelMgr.Status is not (LevelStatus.StatusWaitFinStage or LevelStatus.StatusWaitGoNext);
        if (next || alone)
            LevelNetMsgMgr.Instance.ReqForceReEnterStage();
        return next || same;
    }

    /// <summary>After a new connection the server may be elsewhere than this client.</summary>
    public void CheckServerStatusMatch(CSNotifyLevelRoomStatus room)
    {
        if (!m_levelMgr.IsLoadedStatus)
            return;
        bool over = room.BattleStatus is (int)BattleStatus.BATTLE_STATUS_FIN_CHAPTER or (int)BattleStatus.BATTLE_STATUS_FREE;
        int stage = room.BattleStatus == (int)BattleStatus.BATTLE_STATUS_FIN_STAGE ? room.Stage - 1 : room.Stage;
        if (over || room.Chapter.ChapterID != CurrChapter || room.Chapter.Difficult != m_curChapterCfg!.Difficult)
        {
            LeaveBattle(true, null);
            LevelNetMsgMgr.Instance.QueryUnFinishBattle();
        }
        else if (stage != m_curStage)
        {
            if (m_levelMgr.Status != LevelStatus.StatusWaitGoNext || stage != m_curStage + 1)
                LeaveBattle(true, null);
            LevelNetMsgMgr.Instance.ReqForceReEnterStage();
        }
    }
}
