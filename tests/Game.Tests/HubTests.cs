namespace Game.Tests;

[Collection("game")]
public class HubTests
{
    static GameMainUI Hub => UISys.Mgr.GetWindow<GameMainUI>()!;

    static GameMainButton AfterSwipe(float way)
    {
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<WaitingUI>(false), "what the page has asked for");
        Assert.Null(Dev.Drag("m_goPages", new(way, 0)));
        Dev.Step(60);
        return Hub.GetCurPageIndex();
    }

    [Fact]
    public void A_swipe_turns_one_page_and_a_short_one_none()
    {
        GameRun.Enter("hub");
        Assert.Equal((GameMainButton.BtnChallenge, true), (Hub.GetCurPageIndex(), Hub.m_homeChat.Visible));
        Assert.Equal(GameMainButton.BtnChallenge, AfterSwipe(96));
        Assert.Equal((GameMainButton.BtnShop, false), (AfterSwipe(108), Hub.m_homeChat.Visible));
        Assert.False(Hub.GetChildPage(GameMainButton.BtnChallenge)!.Visible);
        Assert.Equal(GameMainButton.BtnJiangHu, AfterSwipe(300));
        Assert.Equal(GameMainButton.BtnJiangHu, AfterSwipe(300));
        Hub.JumpPage(GameMainButton.BtnChallenge);
        Dev.Step(60);
        Assert.True(Hub.GetChildPage(GameMainButton.BtnChallenge)!.Visible);
        GameRun.Leave();
    }

    [Fact]
    public void A_page_that_opens_leaves_the_one_in_view()
    {
        GameRun.Enter("hub");
        Ui.Close<GameMainUI>();
        FuncOpenMgr.Instance.OnRoleLogout();
        FuncOpenMgr.Instance.CheckOpenList([3]);
        GameEvent.Get<ICommUI>().ShowGameMainUI(null);
        GameRun.Until<GameMainUI>();
        Assert.Equal((GameMainButton.BtnChallenge, 0), (Hub.GetCurPageIndex(), Hub.GetGameMainIdx(GameMainButton.BtnChallenge)));
        FuncOpenMgr.Instance.CheckOpenList([1, 3]);
        Dev.Step(2);
        Assert.Equal((GameMainButton.BtnChallenge, 1), (Hub.GetCurPageIndex(), Hub.GetGameMainIdx(GameMainButton.BtnChallenge)));
        Assert.False(Hub.GetChildPage(GameMainButton.BtnJiangHu)!.Visible);
        GameRun.Leave();
    }

    [Fact]
    public void News_pass_twice_each_and_take_their_banner_with_them()
    {
        GameRun.Enter("hub");
        foreach (string news in (string[])["one", "{0} and {1}"])
            GameEvent
                .Get<ICommUI>()
                .ShowGameWorldTip(
                    new() { Msg = news, FormatMsg = news == "one" ? new() : new() { ParamCnt = 2, Params = ["two", "three"] } }
                );
        GameRun.Until<GameWorldTip>();
        List<string> seen = [];
        float before = float.MaxValue;
        GameRun.UntilLater(
            () =>
            {
                if (UISys.Mgr.GetWindow<GameWorldTip>() is not { IsCreated: true } banner)
                    return true;
                float at = banner.m_textTip.Node.Anchored.X;
                if (at > before + 100)
                    seen.Add(banner.m_textTip.Content);
                before = at;
                return false;
            },
            "the end of the news",
            60
        );
        Assert.Equal(["one", "one", "two and three", "two and three"], seen);
        GameRun.Leave();
    }

    [Fact]
    public void The_last_word_of_the_world_stands_in_the_hub()
    {
        GameRun.Enter("hub");
        GameRun.Until(() => Hub.m_homeChat.m_chat.Active && Hub.m_homeChat.m_richTextContent.Content.Contains('：'), "somebody who talks");
        Assert.False(Hub.m_homeChat.m_goEmpty.Active);
        GameRun.Leave();
    }

    [Fact]
    public void A_challenge_says_why_it_is_shut_until_it_opens()
    {
        GameRun.Enter("hub");
        GameEvent.Get<ICommUI>().ShowMainActivityUI();
        GameRun.Until<MainActivityUI>();
        var window = UISys.Mgr.GetWindow<MainActivityUI>()!;
        Dev.Step(2);
        string name = FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)ResDef.FuncType.FUNC_TYPE_MHZB)!.FuncName;
        var duels = window.m_rows.First(row => row.m_textTitle.Content == name);
        Assert.Equal(
            (true, false, true),
            (duels.m_btnUnlock.Node.Active, duels.m_btnOpenActivity.Node.Active, duels.m_textLockDes.Content != "")
        );
        FuncOpenMgr.Instance.CheckOpenList([(uint)ResDef.FuncType.FUNC_TYPE_MHZB]);
        using var open = GameRun.Listen(IMHZBUI_Event.ShowMHZBMainUI, (_, _) => { });
        window.RefreshLater();
        Dev.Step(2);
        Assert.Equal(
            (false, true, false),
            (duels.m_btnUnlock.Node.Active, duels.m_btnOpenActivity.Node.Active, duels.m_textTimer.Node.Active)
        );
        GameRun.Leave();
    }
}
