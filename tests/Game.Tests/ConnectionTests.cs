namespace Game.Tests;

/// <summary>What the player sees when the world does not answer.</summary>
[Collection("game")]
public class ConnectionTests
{
    [Fact]
    public void A_world_that_no_one_knows_is_given_up_with_its_reason()
    {
        GameRun.Until<MainLoginUI>();
        GameClient.Instance.Connect("nobody.invalid", 1, false);
        GameRun.Until(() => GameClient.Instance.Status == GameClientStatus.StatusClose, "the end of the attempt");
        Assert.Equal((int)GameNative.GameClientDisconnReason.ReasonSocketErr, GameClient.Instance.LastNetErrCode);
    }

    [Fact]
    public void A_silent_world_is_noticed_and_found_again()
    {
        GameRun.Enter("silent");
        GameRun.Fault("hang");
        double silent = Time.Real;
        GameRun.UntilLater(() => !GameClient.Instance.IsEntered, "the suspicion", 30);
        Assert.InRange(Time.Real - silent, 18, 24); // three heartbeats, five seconds apart, of which each waits eight
        GameRun.UntilLater(() => UISys.Mgr.CheckWindowValid<Tip_NetDisconn>(true), "the question", 60);
        GameRun.Fault("well");
        GameRun.Click("m_btnReconnect");
        GameRun.Until(
            () => !UISys.Mgr.CheckWindowValid<Tip_NetDisconn>(false) && !UISys.Mgr.CheckWindowValid<WaitingUI>(true),
            "the world",
            60
        );
        GameRun.Click("m_btnEnter");
        GameRun.Until(() => BattleSys.Instance.IsInBattle(), "a battle", 30);
        BattleSys.Instance.StopBattle(true);
        GameRun.Until<BattleResultUI>(30);
        GameRun.Leave();
    }

    [Fact]
    public void A_lost_world_is_sought_three_times_before_the_player_is_asked()
    {
        GameRun.Enter("seeker");
        var attempts = new List<double>();
        using (GameRun.Listen(ICommUI_Event.ShowWaitUITip, (_, _) => attempts.Add(Time.Real)))
            for (int loss = 0; loss < 2; loss++)
            {
                attempts.Clear();
                GameRun.Fault("gone");
                GameRun.UntilLater(() => UISys.Mgr.CheckWindowValid<Tip_NetDisconn>(true), "the question", 60);
                attempts.Add(Time.Real);
                Assert.Equal(4, attempts.Count);
                foreach (var (before, next) in attempts.Zip(attempts.Skip(1)))
                    Assert.InRange(next - before, 9.6, 9.7);
                Dev.Step(15 * 60);
                Assert.Equal(4, attempts.Count);

                GameRun.Fault("well");
                GameRun.Click("m_btnReconnect");
                GameRun.Until(() => GameClient.Instance.IsEntered && !UISys.Mgr.CheckWindowValid<WaitingUI>(true), "the world", 60);
            }
        GameRun.Leave();
    }

    /// <summary>Its answer does not have the next number, as others do.</summary>
    [Fact]
    public void Cards_turned_into_chips_are_answered()
    {
        GameRun.Enter("cards");
        bool refused = false; // there is no such card
        Net.Request(new net.CSCardResolveReq(), refused: () => refused = true);
        GameRun.Until(() => refused, "the answer");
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
        GameRun.Click("m_head");
        GameRun.Until<PersonSettingUI>();
        GameRun.Leave();
    }
}
