using static net.MatchPlayerStatus;

namespace GameLogic;

/// <summary>One of those who are about to fight each other, or do so now.</summary>
public sealed class PvpMatchPlayerData(MatchPlayerData data, MatchTeamPlayerStatus status)
{
    public MatchPlayerData SvrData => data;
    public ulong RoleId => data.RoleBaseShowData.RoleID;
    public CSRoleBaseShowData BaseShowData => data.RoleBaseShowData;
    public MatchTeamPlayerStatus Status { get; set; } = status;
    public bool IsReady => Status == MatchTeamPlayerStatus.MATCH_TEAM_PLAYER_STATUS_TEAM_CONFIRMED;
}

/// <summary>Looks for opponents on the ladder, and leads into the fight with them. The server alone says how far that is.</summary>
public sealed class PvpSys : BaseLogicSys<PvpSys>
{
    readonly List<PvpMatchPlayerData> m_matchTeamPlayerDatas = [],
        m_battlePlayerDatas = [];
    ChapterConfig? m_pvpChapterCfg;
    GameTimer? m_pvpMatchAddTime;
    int m_autoCancleTime,
        m_matchTotalTime;

    public MatchPlayerStatus MatchState { get; set; }

    /// <summary>Who looks for opponents, or has found some, cannot start other battles.</summary>
    public bool IsMatching => MatchState is MATCH_PLAYER_STATUS_MATCH or MATCH_PLAYER_STATUS_TEAM;

    /// <summary>Seconds of the present search.</summary>
    public int GetPvpMatchAddTime() => m_matchTotalTime;

    /// <summary>Who is not ready by then has missed it; 0: nobody waits.</summary>
    public int GetAutoCancleTime() => m_autoCancleTime;

    public IReadOnlyList<PvpMatchPlayerData> GetAllMatchPlayerDatas() => m_matchTeamPlayerDatas;

    public PvpMatchPlayerData? GetMatchPlayerData(ulong roleId) => m_matchTeamPlayerDatas.Find(player => player.RoleId == roleId);

    public PvpMatchPlayerData? GetBattlePlayerData(ulong roleId) => m_battlePlayerDatas.Find(player => player.RoleId == roleId);

    public int GetReadyPlayerCnt() => m_matchTeamPlayerDatas.Count(player => player.IsReady);

    public ChapterConfig? GetPvpChapterCfg() =>
        m_pvpChapterCfg ??= LevelCfgMgr.Instance.GetFirstChpCfgByChpType(ChapterType.CHAPTER_TYPE_PVP);

    public override bool OnInit()
    {
        Net.On<CSPvpStartMatchRes>(OnStartMatch);
        Net.On<CSPvpNotifyEnterBattle>(EnterBattle);
        Net.On<CSPvpNotifyMatchSucc>(OnFound);
        Net.On<CSPvpNotifyMatchTeamData>(push =>
        {
            foreach (var told in push.PlayerStatus.PlayerData.Take(push.PlayerStatus.PlayerCount))
                if (GetMatchPlayerData(told.RoleID) is { } player)
                    player.Status = (MatchTeamPlayerStatus)told.Status;
            GameEvent.Get<IPvpLogic>().OnPvpMatchTeamPlayerStateChange();
        });
        Net.On<CSPvpNotifyMatchTeamCancel>(_ => m_autoCancleTime = 0);
        Net.On<CSNotifyUnfinishPvpBattleData>(_ =>
        {
            // a new day or a new connection changes nothing for who is still in it
            if (!BattleSys.Instance.IsInBattle())
                MessageBox.Show(
                    Ui.GetText(ID_LABEL_CHALLENGE_TITLE),
                    Ui.GetText(ID_LABEL_CHALLENGE_CONTENT),
                    Ui.GetText(ID_LABEL_GO_CHALLENGE),
                    Ui.GetText(ID_LABEL_GIVEUP_CHALLENGE),
                    PvpNetMsgMgr.Instance.ContinuePvpBattleReq,
                    () => PvpNetMsgMgr.Instance.PvpBattleLeaveReq()
                );
        });
        Net.On<CSNotifyMatchPlayerStatus>(push => ChangeState((MatchPlayerStatus)push.Status));
        Dev.Await(() => IsMatching);
        return true;
    }

    public override void OnRoleLogout()
    {
        MatchState = MATCH_PLAYER_STATUS_INIT;
        m_matchTeamPlayerDatas.Clear();
        m_battlePlayerDatas.Clear();
        m_matchTotalTime = 0;
    }

    void OnStartMatch(CSPvpStartMatchRes res)
    {
        if (res.Result.Ret == (int)Refusal.Barred)
            Ui.Tip(ID_LABEL_PVP_CHENGFA_TIME_TIP, Math.Max(1, res.PunishEndTime - TimeUtil.GetServerSeconds()));
        else if (!Net.Refuses(res))
        {
            StartClock();
            GameEvent.Get<IPvpUI>().ShowPvpMatchTipUI(true);
        }
    }

    /// <summary>Whoever has asked for a fight is ready for it.</summary>
    void OnFound(CSPvpNotifyMatchSucc push)
    {
        m_matchTeamPlayerDatas.Clear();
        foreach (var entry in push.TeamData.PlayerData.Take(push.TeamData.PlayerCount))
            if (GetMatchPlayerData(entry.PlayerData.RoleBaseShowData.RoleID) == null)
                m_matchTeamPlayerDatas.Add(new(entry.PlayerData, (MatchTeamPlayerStatus)entry.Status));
        m_autoCancleTime = (int)TimeUtil.GetServerSeconds() + PvpConfigMgr.Instance.GetPvpIntParam(PvpFuncID.MatchConfirmMaxTime);
        GameEvent.Get<IPvpLogic>().OnPvpMatchTeamPlayerDataChange();
        PvpNetMsgMgr.Instance.PvpConfirmMatchReq();
    }

    void EnterBattle(CSPvpNotifyEnterBattle push)
    {
        if (Net.Refuses(push))
            return;
        m_battlePlayerDatas.Clear();
        m_battlePlayerDatas.AddRange(
            push.PlayerData.Take(push.PlayerCnt)
                .Select(player => new PvpMatchPlayerData(player, MatchTeamPlayerStatus.MATCH_TEAM_PLAYER_STATUS_BATTLE))
        );
        BattleSys.Instance.StartPvp(push);
    }

    void ChangeState(MatchPlayerStatus now)
    {
        if (now == MatchState)
            return;
        var before = MatchState;
        MatchState = now;
        GameEvent.Get<IPvpLogic>().OnPvpMatchStateChange(before, now);
        if (IsMatching)
            StartClock();
        else
            StopClock();
    }

    // ---- how long it takes
    void StartClock()
    {
        if (GameTimer.IsNull(m_pvpMatchAddTime))
            m_pvpMatchAddTime = GameTimerMgr.Instance.CreateLoopTimer("PvpMatchAddTime", 1, () =>
            {
                if (IsMatching)
                    m_matchTotalTime++;
                if (m_matchTotalTime <= 0)
                    StopClock();
            });
    }

    void StopClock()
    {
        GameTimerMgr.Instance.DestroyTimer(m_pvpMatchAddTime);
        (m_pvpMatchAddTime, m_matchTotalTime) = (null, 0);
        GameEvent.Get<IPvpUI>().ShowPvpMatchTipUI(false);
    }
}
