using System.Globalization;

namespace GameLogic;

/// <summary>Turns a purchase that the server has cleared into an order and its payment. What was bought comes by push.</summary>
public sealed class ChargeMgr
{
    const int MostPackages = 5,
        ChargeReport = 18,
        HeroPassReport = 26,
        HeroPassGoods = 3;

    static PlatformConfigMgr Platform => PlatformConfigMgr.Instance;

    public ChargeMgr() => GameClient.Instance.RegCmdHandle(Net.Id<CSNotifyChargeSucc>(), OnNotifyChargeSucc);

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    public void StartCharge(uint goodID)
    {
        if (string.IsNullOrEmpty(Platform.CreateOrderUrl))
            return;
        var data = DataCenterSys.Instance;
        var account = data.AuthMgr.CurrAuthAccount;
        var url = new HttpRequestUrl(Platform.CreateOrderUrl);
        url.AddParam("statistics_name", DZylLib.GetStatisticsName());
        url.AddParam("uin", Text(account?.uin ?? 0));
        url.AddParam("goodid", Text(goodID));
        url.AddParam("platformid", Text(account?.channeltype ?? 0));
        url.AddParam("worldid", Text(data.DirMgr.LoginWorldId));
        url.AddParam("channel", account?.channelname ?? "");
        url.AddParam("device_id", DZylLib.GetDeviceID());
        url.AddParam("real_channel", DZylLib.GetChannelName());
        url.AddParam("pkg_name", Platform.PackageName);
        url.AddParam("pid", Text(DZylLib.GetPackageID()));
        url.AddParam("roleid", (Game.Me?.roleid ?? 0).ToString(CultureInfo.InvariantCulture));
        DHttpRequest.Request(url.UrlFullPath, OnCreateOrder, 0, false);
    }

    public void OnCreateOrder(CSMsgResult result, string response)
    {
        if (Ui.Refuse(result != CSMsgResult.NoError, ID_CHARGE_CREATE_ORDER_NET_ERROR, result))
            return;
        var json = DJson.Deserialize(response);
        if (Ui.Refuse(json == null, ID_CHARGE_PARSE_CREATE_ORDER_JSON_ERROR) || !json!.TryGetInt("ret", out int ret))
            return;
        if (Ui.Refuse(ret != 0, ID_CHARGE_CREATE_ORDER_RET_ERROR, ret) || !json.ContainsKey("OrderID"))
            return;
        string order = json.GetDataByKey<object>("OrderID") as string ?? "";
        if (Ui.Refuse(order == "", ID_CHARGE_CREATE_ORDER_EMPTY, 0))
            return;
        json.TryGetInt("goodid", out int id);
        if (ShopDataMgr.Instance.GetGoodInfo((uint)id) is not { } goods)
        {
            Ui.Tip(ID_CHARGE_GET_GOODS_INFO_FAILED, id);
            return;
        }
        if (json.GetDataByKey<object>("newItemID") is string { Length: > 0 } page)
            PayInBrowser(page, goods, order);
        else
            Pay(goods, order);
    }

    static void PayInBrowser(string page, CSGoodsInfoEntry goods, string order)
    {
        var url = new HttpRequestUrl(page);
        url.AddParam("productid", Text(goods.GoodsID));
        url.AddParam("app_order_id", order);
        url.AddParam("appid", Platform.WebPayAppID ?? "");
        Ui.OpenLink(url.UrlFullPath);
    }

    void Pay(CSGoodsInfoEntry goods, string order)
    {
        if (ZylPlatform.IsPcOrEditorPlatform())
            SimulatorPay(goods.Price, order);
        else if (ZylPlatform.IsSDKVersion())
        {
            string product = goods.PlatformID.ElementAtOrDefault(Math.Clamp(DZylLib.GetPackageID(), 0, MostPackages)) ?? "";
            if (Ui.Refuse(product == "", ID_CHARGE_GET_GOODS_INFO_FAILED, goods.GoodsID))
                return;
            DZylLib.Pay(Text(goods.GoodsID), product, goods.Name, Platform.PayUrl ?? "", 1, goods.Price, ExtraText(product, order));
        }
        DEventLogReport.ClickChargeBtn();
    }

    static string ExtraText(string product, string order)
    {
        if (!LocalizationManager.Instance.NeedTranslate)
            return order;
        var json = new DJsonData();
        json.AddDictData("PlatformID", product);
        json.AddDictData("OrderID", order);
        return DJson.Serialize(json) ?? "";
    }

    /// <summary>Stands in for the store's own report of a payment, so it is for developers only.</summary>
    public void SimulatorPay(float price, string app_order_id)
    {
        if (!GameRuntime.IsDeveloper || string.IsNullOrEmpty(Platform.PayUrl))
            return;
        var url = new HttpRequestUrl(Platform.PayUrl);
        url.AddParam("order_id", Guid.NewGuid().ToString());
        url.AddParam("app_order_id", app_order_id);
        url.AddParam("amount", price.ToString("0.######", CultureInfo.InvariantCulture));
        DHttpRequest.Request(url.UrlFullPath, null, 0, false);
    }

    /// <summary>The shop's own pushes deliver the goods; this one is for the platform's statistics.</summary>
    public void OnNotifyChargeSucc(CSMsgResult result, CSPkg? msg)
    {
        if (ZylUtil.CheckHaveError(result, msg, typeof(CSNotifyChargeSucc)) || msg!.Body.Message is not CSNotifyChargeSucc push)
            return;
        if (push.Result.Ret != 0)
        {
            UISys.Mgr.ShowTipMsg(push.Result);
            return;
        }
        if (!ZylPlatform.IsSDKVersion() || ShopDataMgr.Instance.GetGoodInfo(push.GoodID) is not { } goods)
            return;
        var json = new DJsonData();
        json.AddDictData("GoodID", Text(goods.GoodsID));
        json.AddDictData("Price", Text(goods.Price));
        json.AddDictData("OrderID", push.OrderID);
        json.AddDictData("Name", goods.Name);
        json.AddDictData("Money", Text(push.Money));
        json.AddDictData("GoodName", push.GoodName);
        json.AddDictData("Currency", push.CurrencyType);
        DZylLib.DealMessage(ChargeReport, DJson.Serialize(json) ?? "");
        if (goods.GoodType == HeroPassGoods)
            DZylLib.DealMessage(HeroPassReport, "");
    }
}
