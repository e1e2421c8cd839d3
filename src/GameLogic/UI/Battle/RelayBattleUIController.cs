namespace GameLogic;

/// <summary>Tells the player why a fight with others does not go on.</summary>
public sealed class RelayBattleUIController : UiController
{
    enum RelayBattleUICtrlStatus
    {
        RelayUiIdle,
        RelayWaitOtherReady,
        RelayTraceReady,
        RelayOffline,
        RelayOfflineAutoConnect,
        RelayTryReady,
        RelayBattleFinish,
    }

    RelayBattleUICtrlStatus m_currStatus;

    public override void RegUIMessage()
    {
        On(IRelayBattleUI_Event.UpdateRelayUI, client => SwitchStatus(GetDesiredStatus(client), client));
        On(IRelayBattleUI_Event.Reset, () => SwitchStatus(RelayBattleUICtrlStatus.RelayUiIdle, null));
        On(IBattleUI_Event.ShowWaitOtherUI, show =>
        {
            if (show)
                Ui.Open<WaitOtherUI>();
            else
                Ui.Close<WaitOtherUI>();
        });
    }

    static RelayBattleUICtrlStatus GetDesiredStatus(BattleClient client) =>
        client switch
        {
            { Status: BattleClientStatus.StatusBattle } => RelayBattleUICtrlStatus.RelayUiIdle,
            { IsOfflineAndAutoConnecting: true } => RelayBattleUICtrlStatus.RelayOfflineAutoConnect,
            { IsWaitOtherReady: true } => RelayBattleUICtrlStatus.RelayWaitOtherReady,
            { IsFirstTryReady: true } => RelayBattleUICtrlStatus.RelayTryReady,
            { IsTraceReady: true } => RelayBattleUICtrlStatus.RelayTraceReady,
            { IsOfflined: true } => RelayBattleUICtrlStatus.RelayOffline,
            // a world that has just begun anew may let him go on alone: it says so before its first answer
            { Status: BattleClientStatus.StatusFinish } when !GameClient.Instance.IsPingValid() =>
                RelayBattleUICtrlStatus.RelayOfflineAutoConnect,
            { Status: BattleClientStatus.StatusFinish } => RelayBattleUICtrlStatus.RelayBattleFinish,
            _ => RelayBattleUICtrlStatus.RelayUiIdle,
        };

    void SwitchStatus(RelayBattleUICtrlStatus status, BattleClient? client)
    {
        if (status == m_currStatus)
        {
            // the fight stands still until the player has answered
            bool asks = status is RelayBattleUICtrlStatus.RelayOffline or RelayBattleUICtrlStatus.RelayBattleFinish;
            if (asks && !UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false))
                Enter(status, client!);
            return;
        }
        Leave(m_currStatus);
        m_currStatus = status;
        if (client != null)
            Enter(status, client);
    }

    static void Enter(RelayBattleUICtrlStatus status, BattleClient client)
    {
        switch (status)
        {
            case RelayBattleUICtrlStatus.RelayWaitOtherReady:
                GameEvent.Get<IBattleUI>().ShowWaitOtherUI(true);
                break;
            case RelayBattleUICtrlStatus.RelayTraceReady:
                GameEvent.Get<ICommUI>().ShowLoadingUI(() => { });
                break;
            case RelayBattleUICtrlStatus.RelayOfflineAutoConnect:
                Wait(ID_LABEL_RELAY_OFFLINE_AUTOCONNECT);
                break;
            case RelayBattleUICtrlStatus.RelayTryReady:
                Wait(ID_LABEL_RELAY_TRY_READY);
                break;
            case RelayBattleUICtrlStatus.RelayOffline:
                Ask(
                    ID_LABEL_RELAY_OFFLINE,
                    ("放弃|Give up", () => BattleSys.Instance.StopBattle(true)),
                    ("回到战斗|Rejoin", client.TryReReadyFromOffline)
                );
                break;
            case RelayBattleUICtrlStatus.RelayBattleFinish:
                Ask(ID_LABEL_RELAY_BATTLE_FINISH, ("确定|OK", () => BattleSys.Instance.StopBattle(false)));
                break;
        }
    }

    static void Leave(RelayBattleUICtrlStatus status)
    {
        switch (status)
        {
            case RelayBattleUICtrlStatus.RelayWaitOtherReady:
                GameEvent.Get<IBattleUI>().ShowWaitOtherUI(false);
                break;
            case RelayBattleUICtrlStatus.RelayTraceReady:
                GameEvent.Get<ICommUI>().CloseLoadingUI();
                break;
            case RelayBattleUICtrlStatus.RelayOfflineAutoConnect or RelayBattleUICtrlStatus.RelayTryReady:
                GameEvent.Get<ICommUI>().FinWaitUI(RelayBattleMgr.WaitId);
                break;
            // left open, its button would stop whatever is fought then
            case RelayBattleUICtrlStatus.RelayOffline or RelayBattleUICtrlStatus.RelayBattleFinish:
                GameEvent.Get<IConfirmUI>().CloseTipTitleConfirmUI();
                break;
        }
    }

    static void Wait(TextDefine tip) => GameEvent.Get<ICommUI>().ShowWaitUITip(RelayBattleMgr.WaitId, Ui.GetText(tip));

    static void Ask(TextDefine what, params (string Caption, Action Then)[] answers)
    {
        var question = new ButtonTipTitleConfirmUIParam { m_content = Ui.GetText(what), m_btnNum = answers.Length };
        for (int i = 0; i < answers.Length; i++)
            question.SetButtonInfo(i, UiCaptions.Translate(answers[i].Caption), "", answers[i].Then);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(question);
    }
}

/// <summary>The others are still on their way to the fight.</summary>
public sealed partial class WaitOtherUI : UIWindow
{
    const float DotTime = 0.5f;
    const int MostDots = 3;

    int m_dotNum;
    GameTimer? m_timer;

    protected override void OnCreate()
    {
        m_timer = GameTimerMgr.Instance.CreateUnscaleLoopTimer(nameof(WaitOtherUI), DotTime, Tick);
        Tick();
    }

    void Tick()
    {
        m_dotNum = (m_dotNum + 1) % (MostDots + 1);
        m_text.Set(ID_LABEL_WAIT_OTHER_DESC, new string('.', m_dotNum));
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_timer);
}
