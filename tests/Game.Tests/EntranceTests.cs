using net;
using ResDef;

namespace Game.Tests;

[Collection("game")]
public class EntranceTests
{
    [Fact]
    public void An_entrance_shows_itself_while_there_is_something_behind_it()
    {
        GameRun.Enter("entrances");
        var page = (MainLevelPage)UISys.Mgr.GetWindow<GameMainUI>()!.GetChildPage(GameMainButton.BtnChallenge)!;
        Assert.Equal((false, false), (Shown("MainLvPageRankBtn"), Shown("MainLvPageFirstChargeBtn")));

        GameRun.Push(new CSGuideFuncOpenedRes { FuncOpenedCnt = 2, FuncOpenedList = [(uint)FuncType.FUNC_TYPE_RANK, (uint)FuncType.FUNC_TYPE_FIRST_CHARGE] });
        Assert.False(Shown("MainLvPageRankBtn"));   // open, but there is no window yet

        var asked = new List<CSRankIDCommonList>();
        Action<CSRankIDCommonList, bool> ranks = (type, _) => asked.Add(type);
        Action firstCharge = () => { };
        GameEvent.AddListener(IPlayerRankUI_Event.ShowPlayerRankUI, ranks);
        GameEvent.AddListener(IWelfareUI_Event.ShowFirstChargeUI, firstCharge);
        GameRun.Until(() => Shown("MainLvPageRankBtn"), "the entrance to the ranks");
        GameRun.Click("MainLvPageRankBtn");
        Assert.Equal([CSRankIDCommonList.RANKID_PLAYER_LEVEL], asked);

        Assert.False(Shown("MainLvPageFirstChargeBtn"));
        GameRun.Push(new CSNotifyActivityOpenConfig { ActivityCount = 1, ActivityList = [new() { ActivityType = (int)ActivityType.ACTIVITY_TYPE_FIRST_CHARGE, OpenTime = 1, EndTime = (uint)TimeUtil.GetServerSeconds() + 2 }] });
        Assert.True(Shown("MainLvPageFirstChargeBtn"));
        GameRun.Until(() => !Shown("MainLvPageFirstChargeBtn"), "the end of the offer");

        GameEvent.RemoveListener(IPlayerRankUI_Event.ShowPlayerRankUI, ranks);
        GameEvent.RemoveListener(IWelfareUI_Event.ShowFirstChargeUI, firstCharge);
        GameRun.Leave();

        bool Shown(string entrance) => page.Root.FindDeep(entrance) is { Shown: true };
    }
}
