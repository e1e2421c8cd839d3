using GameBase;
using net;
using ResDef;

namespace Game.Tests;

/// <summary>Buying, signing in and claiming, between the game and its world.</summary>
[Collection("game")]
public class ShopTests
{
    static ShopNetMsgMgr Requests => ShopNetMsgMgr.Instance;

    [Fact]
    public void A_morning_at_the_market()
    {
        GameRun.Enter("market");
        var (shop, benefits) = (ShopDataMgr.Instance, WelfareDataMgr.Instance);
        GameRun.Until(() => benefits.IsCanSignIn(true), "a day to sign");
        Assert.Equal((true, false), (shop.IsBoxSystemOpen(), ActivityTaskDataMgr.Instance.CheckTaskComplete(6, 601)));
        WelfareNetMgr.Instance.SignInDailyReq(1);
        GameRun.Until<GetRewardUI>();
        Assert.Equal(
            (false, 1, true),
            (benefits.IsCanSignIn(true), benefits.CurSignDayNum, ActivityTaskDataMgr.Instance.CheckTaskComplete(6, 601))
        );
        UISys.Mgr.CloseWindow<GetRewardUI>();

        int drawn = -1;
        using (GameRun.Listen(IShopUI_Event.ShowOpenBoxUI, (_, _, paid) => drawn = paid))
        {
            Assert.True(shop.CheckBoxRedPoint(1));
            Requests.BuyBoxReq(shop.GetBoxId(1), 1, 0, false);
            GameRun.Until(() => drawn == 0, "the box");
        }
        Assert.False(shop.IsBoxFree(1));

        shop.UpdateDataFromSrv();
        GameRun.Until(() => shop.GetCurDiamondGoodsDatas().Count == 6, "the goods");
        GameRun.Until(() => GameTime.realtimeSinceStartup > 2, "the first moments");
        Requests.ChargeCheckReq(1001, false);
        GameRun.Until<TipUI>();
        Requests.ChargeCheckReq(1001, true);
        GameRun.Until<ButtonTipTitleConfirmUI>(); // there are no vouchers
        GameRun.Leave();
        Assert.Equal((0, false, false), (shop.GetCurDiamondGoodsDatas().Count, shop.IsBoxSystemOpen(), benefits.IsCanSignIn(false)));
    }

    [Fact]
    public void The_window_that_sells_diamonds_stays_open_until_some_are_bought()
    {
        GameRun.Enter("buyer");
        Ui.Open<QuickBuyUI>();
        GameRun.Until<QuickBuyUI>();
        GameRun.Push(new CSChargeDataRes()); // at midnight
        Assert.True(UISys.Mgr.CheckWindowValid<QuickBuyUI>(true));
        GameRun.Push(new CSChargeDataRes { Rmb = 6 });
        Assert.False(UISys.Mgr.CheckWindowValid<QuickBuyUI>(false));
        GameRun.Leave();
    }

    [Fact]
    public void Who_buys_what_a_price_lacks_sees_it_at_once()
    {
        GameRun.Enter("founder");
        Ui.Open<LeagueBuildLeagueUI>(window => window.Init(false));
        GameRun.Until<LeagueBuildLeagueUI>();
        var price = UISys.Mgr.GetWindow<LeagueBuildLeagueUI>()!.m_cost.m_money.m_textHave;
        var me = Me!;
        Color With(uint diamonds)
        {
            me.UpdateRoleBaseData(
                new()
                {
                    RoleID = me.roleid,
                    RoleName = me.roleName,
                    Level = (ushort)me.Level,
                    BodyType = (byte)me.BodyType,
                    Diamond = diamonds,
                },
                false
            );
            Dev.Step();
            return price.Color;
        }
        Assert.NotEqual(With(1), With(99999));
        GameRun.Leave();
    }

    sealed class Web : IHttpRequest
    {
        public readonly List<string> Asked = [];

        public void Request(
            string url,
            IReadOnlyDictionary<string, string>? form,
            DHttpRequest.CallBack? callback,
            float timeout,
            bool recordLog
        ) => Asked.Add(url);
    }

    [Fact]
    public void An_order_is_paid_by_the_stores_price_and_simulated_for_developers_only()
    {
        GameRun.Enter("payer");
        ShopDataMgr.Instance.UpdateDataFromSrv();
        GameRun.Until(() => ShopDataMgr.Instance.GetGoodInfo(1001) != null, "the goods");
        var (charge, web) = (DataCenterSys.Instance.ChargeMgr, new Web());
        try
        {
            DHttpRequest.RegistImp(web);
            charge.StartCharge(1001);
            string order = Assert.Single(web.Asked);
            Assert.Contains(
                $"/order?statistics_name=demo&uin={DataCenterSys.Instance.GetUserLoginId()}&goodid=1001&platformid=0&worldid=1&",
                order
            );
            Assert.EndsWith($"&pid=0&roleid={Me!.roleid}", order);

            const string good = """{"ret":0,"OrderID":"o-1","goodid":1001}""";
            charge.OnCreateOrder(CSMsgResult.NoError, good);
            Assert.Single(web.Asked);
            GameRuntime.IsDeveloper = true;
            charge.OnCreateOrder(CSMsgResult.NoError, good);
            Assert.EndsWith("&app_order_id=o-1&amount=6", web.Asked[1]);
            foreach (
                string bad in (string[])
                    [
                        "",
                        "[]",
                        "{}",
                        """{"ret":3}""",
                        """{"ret":0,"OrderID":""}""",
                        """{"ret":0,"OrderID":7,"goodid":1001}""",
                        """{"ret":0,"OrderID":"o","goodid":"x"}""",
                        """{"ret":0,"OrderID":"o","goodid":5}""",
                    ]
            )
                charge.OnCreateOrder(CSMsgResult.NoError, bad);
            charge.OnCreateOrder(CSMsgResult.PingTimeOut, "");
            Assert.Equal(2, web.Asked.Count);
        }
        finally
        {
            GameRuntime.IsDeveloper = false;
            DHttpRequest.RegistImp(new GameNative.HttpRequestImp());
        }
        GameRun.Leave();
    }

    [Fact]
    public void An_advert_is_claimed_once_and_then_takes_its_time()
    {
        GameRun.Enter("viewer");
        var adverts = AdDataMgr.Instance;
        GameRun.Until(() => adverts.GetAdConfigDataEntry(AdType.AD_TYPE_GOLD) != null, "the adverts");
        Assert.Equal(
            (false, 0, false),
            (
                adverts.CanShowAd(AdType.AD_TYPE_GOLD),
                adverts.GetADRemainCnt(AdType.AD_TYPE_GOLD),
                adverts.CheckRedPoint(AdType.AD_TYPE_GOLD)
            )
        );
        int failed = 0,
            granted = 0;
        using var fails = GameRun.Listen(IADLogic_Event.AdPlayFail, () => failed++);
        using var grants = GameRun.Listen(IADLogic_Event.AdWatchNotify, (_, _) => granted++);
        const string extra = """{"Extra":"3"}""";
        adverts.ShowAd(AdType.AD_TYPE_GOLD, extra, true);
        Assert.Equal(1, failed);
        try
        {
            GameRuntime.IsDeveloper = true;
            Assert.Equal((3, true), (adverts.GetADRemainCnt(AdType.AD_TYPE_GOLD), adverts.CheckRedPoint(AdType.AD_TYPE_GOLD)));
            adverts.ShowAd(AdType.AD_TYPE_GOLD, extra, true); // the world itself accepts no film from a player
            GameRun.Until(() => !UISys.Mgr.CheckWindowValid<WaitingUI>(true), "the answer");
            GameRun.Push(
                new CSWatchAdRewardRes
                {
                    AdType = 3,
                    BootyList = new() { AwardItemCnt = 1, AwardItem = [new() { AwardItemType = 4, AwardItemCnt = 5 }] },
                }
            );
            Assert.Equal(1, granted);
            adverts.ShowAd(AdType.AD_TYPE_GOLD, extra, true); // too soon
            adverts.OnSuccess("""{"ret":"1","msg":"the film broke"}""");
            foreach (
                string bad in (string[])
                    ["", "{}", """{"ret":"0"}""", """{"ret":"0","msg":"x"}""", """{"ret":"0","msg":"{\"Extra\":\"x\"}"}"""]
            )
                adverts.OnSuccess(bad);
            Assert.Equal((2, 1), (failed, granted));
        }
        finally
        {
            GameRuntime.IsDeveloper = false;
        }
        GameRun.Leave();
        Assert.Null(adverts.GetAdConfigDataEntry(AdType.AD_TYPE_GOLD));
    }

    [Fact]
    public void A_defeated_player_hears_first_of_what_helps_now()
    {
        GameRun.Enter("defeated");
        var guide = PowerBoostGuideDataMgr.Instance;
        var rows = PowerBoostConfigMgr.Instance.GetPowerBoostGuideLst();
        GameRun.Push(new CSGuideFuncOpenedRes { FuncOpenedCnt = rows.Count, FuncOpenedList = [.. rows.Select(row => row.FuncID)] });
        Assert.Equal(rows.Take(3), guide.GetPowerBoostGuideLst());
        guide.SetFuncPowerBoostState((FuncType)rows[1].FuncID, true);
        Assert.Equal([rows[1], rows[0], rows[2]], guide.GetPowerBoostGuideLst());
        GameRun.Leave();
        Assert.Equal([null, null, null], guide.GetPowerBoostGuideLst());
    }

    [Fact]
    public void A_casket_is_free_again_when_its_time_has_come()
    {
        const byte bamboo = (byte)BuyBoxType.BOX_TYPE_GOLD;
        GameRun.Enter("waiter");
        var shop = ShopDataMgr.Instance;
        long now = TimeUtil.GetServerSeconds();
        void Opened(long when) =>
            shop.UpdateBuyBoxData(new() { BuyBoxDataCount = 1, BuyBoxDataList = [new() { BoxType = bamboo, LastFreeTime = (uint)when }] });
        Opened(now);
        Assert.False(shop.IsBoxFree(bamboo));
        Opened(now - (shop.BoxFreeAt(bamboo)!.Value - now));
        Assert.True(shop.IsBoxFree(bamboo));
        GameRun.Leave();
    }
}
