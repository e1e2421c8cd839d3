using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>What deeds have earned stands first, then what can be bought.</summary>
public sealed partial class FireworksGetGoodsUI() : StallWindow(Mood.Lanterns, new(5813, 1.15f))
{
    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_YANHUA;

    static FireworksDataMgr Data => FireworksDataMgr.Instance;
    static FireworksNetMgr Requests => FireworksNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IFireworksUI_Event.FireworksDataChange);

    protected override void OnCreate() => Say(Translate("勤快的有送，懒得走的我卖。|Those who get about earn them. I sell to the others."));

    public override void Refresh()
    {
        var ways = Data.Ways.ToList();
        m_rows.Fill(
            [
                .. ways.Select(way => (Way: way, Offer: default(CSYanHuaBuyItemCfgEntry))),
                .. Data.Offers.Select(offer => (Way: default(CSYanHuaActGetItemCfgEntry), Offer: offer)),
            ],
            (row, entry) =>
            {
                if (entry.Way is { } way)
                    Draw(row, way);
                else if (entry.Offer is { } offer)
                    Draw(row, offer);
            }
        );
    }

    /// <summary>What all ways have earned.</summary>
    void OnClickAllBtn()
    {
        if (
            !Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_FIREWORKS_ACTIVITY_FINISH)
            && !Ui.Refuse(!Data.Ways.Any(Data.IsDone), ID_LABEL_FIREWORKS_NO_REWARD_TO_GET)
        )
            Requests.YanHuaActGetItemReq(true, 0);
    }

    static CSBootyAwardList Some(uint count) =>
        new()
        {
            AwardItemCnt = 1,
            AwardItem =
            [
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = (int)Data.Item,
                    AwardItemCnt = (int)count,
                },
            ],
        };

    static void Draw(ClaimRow row, CSYanHuaActGetItemCfgEntry way)
    {
        uint done = Data.GetItemHasFinishCnt(way.GetType),
            times = way.Param == 0 ? 1 : done / way.Param;
        row.Draw(
            $"+{way.ItemCnt}",
            Some(way.ItemCnt * Math.Max(1, times)),
            Data.IsDone(way) ? new(ID_LABEL_FIREWORKS_GET, Dot: true) : new(ID_LABEL_FIREWORKS_NOT_REACHED, Grey: true),
            () =>
            {
                if (Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_FIREWORKS_ACTIVITY_FINISH))
                    return;
                if (Data.IsDone(way))
                    Requests.YanHuaActGetItemReq(false, way.GetType);
                else
                    Ui.Tip(ID_LABEL_FIREWORKS_TASK_NOT_FINISH);
            },
            way.Desc.Replace("{0}", $"{done}")
        );
    }

    static void Draw(ClaimRow row, CSYanHuaBuyItemCfgEntry offer)
    {
        var money = (CurrencyType)offer.MoneyType;
        row.Draw(
            $"×{offer.BuyCnt}",
            Some(offer.BuyCnt),
            new(0, Price: Ui.PriceMark(money, offer.MoneyCnt)),
            () =>
            {
                if (!Ui.Refuse(!Game.IsOpen(Activity), ID_LABEL_FIREWORKS_ACTIVITY_FINISH) && !Ui.Lacks(money, offer.MoneyCnt))
                    Requests.YanHuaActBuyItemReq(offer.BuyCnt);
            },
            Translate(offer.BuyCnt == 1 ? "单支的|A single one" : "整捆的，送一支|A bundle; one is free")
        );
    }
}
