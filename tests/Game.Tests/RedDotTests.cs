using net;
using ResDef;

namespace Game.Tests;

[Collection("game")]
public class RedDotTests
{
    const RedNodeType Shop = RedNodeType.RedNodeTypeExchangeShop;
    const int RoadShop = (int)ExchangeShopType.EXCHANGE_SHOP_XIAKE_ROAD;
    const ushort ShopDot = (ushort)RedDotDefine.RedDot3003,
        RoadDot = (ushort)RedDotDefine.RedDot2003,
        PageDot = (ushort)RedDotDefine.RedDot1004;

    static RedNodeDataMgr Marks => RedNodeDataMgr.Instance;
    static RedDotDataMgr Tree => RedDotDataMgr.Instance;
    static string Values => string.Join(' ', new[] { ShopDot, RoadDot, PageDot }.Select(id => Tree.GetRedDotNode(id)!.Value));

    [Fact]
    public void A_mark_climbs_the_tree_and_goes_when_it_was_seen()
    {
        GameRun.Enter("dots");
        int told = 0;
        CSMsgDelegate answer = (_, _) => told++;
        GameClient.Instance.RegCmdHandle(Net.Id<CSClearRedNodeRes>(), answer);
        var heard = new List<int>();
        Tree.AddListener(ShopDot, heard.Add);
        var dot = UISys.Mgr.GetWindow<GameMainUI>()!.CreateWidgetByType<RedDotNodeWidget>()!;
        dot.Init(RedDotDefine.RedDot2003);
        Assert.False(dot.Visible);

        Marks.SetRedDataByType(Shop, RoadShop, true);
        Assert.Equal("1 0 0", Values);
        Dev.Step();
        Assert.Equal(("1 1 0", true), (Values, dot.Visible));
        Dev.Step();
        Assert.Equal("1 1 1", Values);
        Tree.ChangeState(PageDot, false); // only leaves can be switched
        Assert.Equal("1 1 1", Values);

        Tree.ChangeState(ShopDot, false);
        Tree.ChangeState(ShopDot, false);
        GameRun.Until(() => told > 0, "the server's answer");
        Dev.Step(2);
        Assert.Equal((1, false, "0 0 0"), (told, Marks.GetRedDataByType(Shop), Values));
        Assert.False(dot.Visible);

        Marks.SetRedDataByType(Shop, RoadShop, true);
        Marks.ClearRedDataByType(Shop, RoadShop, false); // by a window that does not know the tree
        Dev.Step(30);
        Assert.Equal((1, "0 0 0"), (told, Values));
        Assert.Equal([1, 0, 1, 0], heard);

        GameClient.Instance.RmvCmdHandle(Net.Id<CSClearRedNodeRes>(), answer);
        Marks.SetRedDataByType(Shop, RoadShop, true);
        GameRun.Leave();
        Assert.Equal((false, "0 0 0"), (Marks.GetRedDataHaveParam(Shop), Values));
    }

    [Fact]
    public void Marks_are_kept_by_type_and_by_parameter()
    {
        const RedNodeType equip = RedNodeType.RedNodeTypeNewEquip;
        GameRun.Enter("dots");
        Marks.SetRedDataByType(equip, 7, true);
        Marks.SetRedDataByType(equip, 5, true);
        Marks.SetRedDataByType(RedNodeType.RedNodeTypeTitle, -1, true);
        Assert.Equal(
            (true, true, true, true),
            (
                Marks.GetRedDataByType(1),
                Marks.GetRedDataByTypeAndParam(1, 5),
                Marks.GetRedDataByTypeAndParam(1, 7),
                Marks.GetRedDataByTypeAndParam(23, uint.MaxValue)
            )
        );

        var seen = new List<(RedNodeType, int)>();
        Action<RedNodeType, int> note = (type, param) => seen.Add((type, param));
        GameEvent.AddListener(ICommUI_Event.UpdateRedData, note);
        Marks.ClearRedDataByType(equip, 0, false);
        Assert.Equal(
            (false, true, true),
            (Marks.GetRedDataByType(equip), Marks.GetRedDataByTypeAndParam(1, 5), Marks.GetRedDataHaveParam(equip))
        );
        Marks.ClearRedDataByType(RedNodeType.RedNodeTypeWarToken, 3, true); // never was on
        Assert.Equal([(equip, 5)], seen);
        GameEvent.RemoveListener(ICommUI_Event.UpdateRedData, note);
        GameRun.Leave();
    }

    [Fact]
    public void What_was_not_looked_at_is_marked_quietly_until_he_looks()
    {
        GameRun.Enter("curious");
        var news = News.Daily(FuncType.FUNC_TYPE_XIAKE_VALUE);
        var dot = UISys.Mgr.GetWindow<GameMainUI>()!.CreateWidgetByType<RedDot>()!;
        dot.Show(false, news);
        Assert.Equal((true, false), (dot.Visible, dot.Calls));
        dot.Show(true, news);
        Assert.True(dot.Calls);
        news.Look();
        dot.Show(false, news);
        Assert.False(dot.Visible);
        GameRun.Leave();
        GameRun.Enter("curious");
        Assert.False(news.IsNew());

        Assert.False(WelfareDataMgr.GrowFundNews.IsNew()); // no page shows it yet
        GameRun.Push(new CSGuideFuncOpenedRes { FuncOpenedCnt = 1, FuncOpenedList = [(uint)FuncType.FUNC_TYPE_GROW_FUND] });
        Assert.True(WelfareDataMgr.GrowFundNews.IsNew());
        GameRun.Leave();
    }
}
