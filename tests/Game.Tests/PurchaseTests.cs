using net;
using ResDef;

namespace Game.Tests;

[Collection("game")]
public class PurchaseTests
{
    [Fact]
    public void Missing_gold_is_offered_for_diamonds()
    {
        GameRun.Enter("buyer");
        var me = Me!;
        Assert.True(me.CheckCurrencyEnough(CurrencyType.CURRENCY_ASTRO_COIN, 0, true, null));
        Assert.False(me.CheckCurrencyEnough(CurrencyType.CURRENCY_GOLD, me.Gold + 250, false, null));
        Dev.Step(3);
        Assert.False(UISys.Mgr.CheckWindowValid<NotEnoughConfirmUI>(false));

        NotEnoughConfirmParam? asked = null;
        using (GameRun.Listen(IShopUI_Event.ShowNotEnoughConfirmUI, param => asked = param))
            Assert.False(ActorHelper.CheckCurrencyEnough(CurrencyType.CURRENCY_GOLD, me.Gold + 250, true));
        Assert.Equal((3, CurrencyType.CURRENCY_DIAMOND), (asked!.m_cost, asked.m_currencyType)); // a diamond buys 100
        GameRun.Until<NotEnoughConfirmUI>();
        UISys.Mgr.CloseWindow<NotEnoughConfirmUI>();

        GameRun.Leave();
    }

    /// <summary>Worlds have a message of their own for each kind of pack.</summary>
    [Fact]
    public void What_was_paid_for_is_shown_however_it_is_delivered()
    {
        GameRun.Enter("paid");
        CSBootyAwardList pack = new() { AwardItem = [new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD, AwardItemCnt = 5 }] };
        foreach (
            IMessage delivery in (IMessage[])
                [
                    new CSDailySuperValueGiftBuySuccRes { BootyAwardList = pack },
                    new CSNotifyCustomBagBuySuccAward { BootyAwardList = pack },
                    new CSNotifyDiamondDiyBuySuccAward { BootyAwardList = pack },
                ]
        )
        {
            GameRun.Push(delivery);
            GameRun.Until<GetRewardUI>();
            UISys.Mgr.CloseWindow<GetRewardUI>();
        }
        GameRun.Leave();
    }

    [Fact]
    public void Spending_diamonds_is_asked_until_the_player_has_had_enough_of_it()
    {
        GameRun.Enter("spender");
        var order = new List<string>();
        void Spend(uint count) =>
            Me!.ShowConfirmUICostDiamond(CurrencyType.CURRENCY_DIAMOND, count, () => order.Add($"paid {count}"), () => order.Add("closed"));
        Spend(0);
        Assert.Equal(["closed", "paid 0"], order);

        void Answer(int button, bool neverAgain)
        {
            GameRun.Until<ButtonTipTitleConfirmUI>();
            var window = UISys.Mgr.GetWindow<ButtonTipTitleConfirmUI>()!;
            Dev.Step();
            window.m_toggleSkip.Value = neverAgain;
            window.m_buttons[button].m_btnSelf.Clicked.Raise();
            Assert.False(UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false));
        }
        order.Clear();
        Spend(5);
        Answer(0, neverAgain: true); // who says no is asked again
        Spend(6);
        Answer(1, neverAgain: true);
        Spend(7);
        Assert.Equal(["closed", "closed", "paid 6", "closed", "paid 7"], order);

        GameRun.Leave();
        GameRun.Enter("spender");
        Spend(8);
        Answer(1, neverAgain: false);
        GameRun.Leave();
    }
}
