namespace GameLogic;

public enum RelayBattleStatus
{
    StatusInit = 0,
    StatusLogining = 1,
    StatusLoadingErr = 2,
    StatusLogined = 3,
}

/// <summary>What the core needs for a fight of several players: its frames come from the server, and its commands go there.</summary>
public sealed record RelayBattleStartParam(BattleClient m_client, RelayFrameDataSet m_relaySource, bool m_slowMode)
{
    internal (BattleRuntimeInput, BattleStep) Bind()
    {
        var (input, step) = (new BattleRelayInput(), new BattleRelayStep());
        input.BindSource(m_client, m_relaySource);
        step.BindSource(m_client, m_relaySource);
        return (input, step);
    }
}

/// <summary>Joins a fight of several players and keeps the line to it.</summary>
public sealed class RelayBattleMgr
{
    public const uint WaitId = 1000007;
    const double FrameTime = 1 / 60.0,
        LoginTimeout = 2;

    BattleClient? m_client;
    bool m_isTold;

    public RelayBattleStatus Status { get; private set; }
    public bool IsInRelayBattle => Status is RelayBattleStatus.StatusLogining or RelayBattleStatus.StatusLogined;

    /// <param name="enter">Once the server has let the player in. Never after <see cref="Reset"/>.</param>
    public void StartRelayLevel(CSRoomInfo room, Action<RelayBattleStartParam> enter)
    {
        Reset();
        var (client, frames) = (new BattleClient(), new RelayFrameDataSet());
        client.RegEventHandle(
            (type, error) =>
            {
                if (type != ClientSocketEventType.EventConnected)
                {
                    Fail(type == ClientSocketEventType.EventConnectTimeout ? (int)ID_ERROR_RELAY_CONNECT_TIMEOUT : error);
                    return;
                }
                GameEvent.Get<ICommUI>().FinWaitUI(WaitId);
                Status = RelayBattleStatus.StatusLogined;
                enter(new(client, frames, client.SlowMode));
            }
        );
        if (
            !client.Connect(
                FrameTime,
                frames,
                room.RelaySvrHost,
                room.RelaySvrPort,
                room.RoomID,
                room.RoomSeq,
                Game.Me?.roleid ?? 0,
                LoginTimeout
            )
        )
        {
            Fail((int)ID_ERROR_RELAY_CONNECT_TIMEOUT);
            return;
        }
        (m_client, Status) = (client, RelayBattleStatus.StatusLogining);
        GameEvent.Get<ICommUI>().ShowWaitUI(WaitId);
    }

    void Fail(int why)
    {
        Status = RelayBattleStatus.StatusLoadingErr;
        GameEvent.Get<ICommUI>().FinWaitUI(WaitId);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(new() { m_content = TextConfigMgr.Instance.GetText(why), m_btnNum = 1 });
    }

    /// <summary>Runs when the notice is closed, by whichever button.</summary>
    void CancelOnceRead()
    {
        bool reads = UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false);
        if (m_isTold && !reads)
            CancelRelayBattle();
        else
            m_isTold = reads;
    }

    void CancelRelayBattle()
    {
        Reset();
        BattleSys.Instance.StopBattle(false);
    }

    public void Reset()
    {
        m_client?.Close(false);
        m_client?.Destroy();
        (m_client, Status, m_isTold) = (null, RelayBattleStatus.StatusInit, false);
        GameEvent.Get<IRelayBattleUI>().Reset();
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (Status == RelayBattleStatus.StatusLoadingErr)
            CancelOnceRead();
        if (!IsInRelayBattle || BattleSys.Instance.GetLevelMgr().Status == LevelStatus.StatusWaitExitHome)
            return;
        m_client!.Update();
        // what has arrived may have ended it
        if (m_client != null)
            GameEvent.Get<IRelayBattleUI>().UpdateRelayUI(m_client);
    }

    /// <summary>Before each step of the core.</summary>
    public void OnFixedUpdate()
    {
        if (IsInRelayBattle)
            m_client!.LateUpdate();
    }
}
