using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Goods for diamonds. Whoever spends much in these days pays less.</summary>
public sealed partial class SpringDiscountUI() : NewYearWindow(Mood.Market, GoldAndDiamonds)
{
    const int PercentAStep = 10;

    protected override void RegisterEvent() => RefreshOn(ISpringActivityUI_Event.SpringDiscountDataUpdate);

    protected override void OnCreate()
    {
        CountDown(m_textLeftTime);
        new Who(5843).Stand(m_figure, 112, 96, Who.ToTheRight);
    }

    static int Cut(int discount) => (SpringActivityDataMgr.FullPrice - discount) * PercentAStep;

    public override void Refresh()
    {
        var (shop, steps) = (Data.Shop, Data.Discounts.ToList());
        long spent = (long)Math.Min(long.MaxValue, shop.Diamond);
        int cut = Cut(shop.Discount);
        m_imgFill.Fill = StepBar.Reached([.. steps.Select(step => new StepBox(step.Diamond, new(), false, () => { }))], spent);
        m_textSpent.Set(UiCaptions.Translate($"已花 {spent} 钻石|{spent} spent"));
        m_steps.Fill(steps, (mark, step) => mark.Draw(Cut(step.Discount), step.Diamond, spent >= step.Diamond));
        m_tfDiscount.Show(cut > 0);
        m_textDiscount.Set(ID_LABEL_NEW_YEAR_DISCOUNT, cut);
        if (steps.Find(step => step.Diamond > spent) is { } next)
            m_textTips.Set(ID_LABEL_NEW_YEAR_DISCOUNT_TIPS, shop.NextDiscout, Cut(next.Discount));
        else
            m_textTips.Set(Translate("再低，我就得睡店里了。|Any cheaper, and I sleep in the shop."));
        m_goods.Fill(Data.Goods, (GoodsCard card, CSNYAShopCfgEntry goods) =>
        {
            var (money, left, price) = ((CurrencyType)goods.CurrencyType, Data.Left(goods), Data.PriceOf(goods));
            var award = goods.BootyAwardList.AwardItem[0];
            card.Set(
                new(
                    BootyHelper.GetBaseShowData(award)!,
                    UICommonCfg.GetCurrencyIconName(money),
                    price,
                    Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, left),
                    cut,
                    Gone: left == 0,
                    Have: Game.Me?.GetMoney(money) ?? 0
                ),
                () =>
                {
                    if (Ui.Refuse(left == 0, ID_LABEL_NEW_YEAR_LIMIT_TIPS) || Ui.Lacks(money, price))
                        return;
                    GameEvent
                        .Get<IShopUI>()
                        .ShowItemQuickBuyUI(
                            new()
                            {
                                ItemID = award.AwardItemID,
                                FillItemCnt = award.AwardItemCnt,
                                ItemCnt = left,
                                BuyCnt = 1,
                                SinglePrice = price,
                                CurrencyType = money,
                                BtnAction = count =>
                                {
                                    if (!Ui.Lacks(money, (long)price * count))
                                        Requests.OnDiscountItemBuyReq(goods.ShopID, count);
                                },
                            }
                        );
                }
            );
        });
    }
}

/// <summary>From so much on it is cheaper.</summary>
public sealed partial class SliderItem : UIWindowWidget
{
    public void Draw(int cut, int from, bool reached)
    {
        m_imgMark.Set(reached ? "orb-5" : "orb-1");
        m_textDiscount.Set(ID_LABEL_NEW_YEAR_DISCOUNT, cut);
        m_textCost.Set(from);
    }
}
