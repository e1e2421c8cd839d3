namespace Game.Tests;

/// <summary>What the player sees when the world does not answer.</summary>
[Collection("game")]
public class ConnectionTests
{
    [Fact]
    public void An_attempt_that_cannot_start_keeps_its_reason()
    {
        GameRun.Until<MainLoginUI>();
        Assert.False(GameClient.Instance.Connect("nobody.invalid", 1, false));
        Assert.Equal((GameClientStatus.StatusClose, (int)GameNative.GameClientDisconnReason.ReasonSocketErr), (GameClient.Instance.Status, GameClient.Instance.LastNetErrCode));
    }

    [Fact]
    public void A_silent_world_is_noticed_and_found_again()
    {
        GameRun.Enter("silent");
        GameRun.Fault("hang");
        GameRun.UntilLater(() => UISys.Mgr.CheckWindowValid<Tip_NetDisconn>(true), "the question", 90);
        GameRun.Fault("well");
        GameRun.Click("m_btnReconnect");
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<Tip_NetDisconn>(false) && !UISys.Mgr.CheckWindowValid<WaitingUI>(true), "the world", 60);
        GameRun.Click("m_btnEnter");
        GameRun.Until(() => BattleSys.Instance.IsInBattle(), "a battle", 30);
        BattleSys.Instance.StopBattle(true);
        GameRun.Until<BattleResultUI>(30);
        GameRun.Leave();
    }

    [Fact]
    public void A_lost_answer_gives_the_game_back_after_a_while()
    {
        GameRun.Enter("waiting");
        GameRun.Fault("drop 4146");
        double asked = Time.Real;
        TeamNetMsgMgr.Instance.TeamChangeSelectChapterReq(1, ResDef.LevelDifficultType.DifficultNormal, 0);
        GameRun.Until(() => UISys.Mgr.CheckWindowValid<WaitingUI>(true), "the sign that one waits");
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<WaitingUI>(true), "the end of waiting", 20);
        Assert.InRange(Time.Real - asked, 7.9, 9);
        GameRun.Click("m_btnHead");
        GameRun.Until<PersonSettingUI>();
        GameRun.Leave();
    }
}
