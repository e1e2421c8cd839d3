using GameLogic;
using net;
using Xunit;

public class GoodsTests : RoleTest
{
    static ShopDataMgr Shop => ShopDataMgr.Instance;

    static CSGoodsInfoEntry Goods(uint id, GoodsKind kind, int price = 1, int sort = 0, int daily = 0, int ever = 0, int chapter = 0) =>
        new()
        {
            GoodsID = id,
            GoodType = (byte)kind,
            Price = price,
            SortID = sort,
            DailyLimitNum = daily,
            HisLimitNum = ever,
            ChapterLimit = chapter,
        };

    static void Sell(params CSGoodsInfoEntry[] goods) => Shop.UpdateData(new() { GoodsCount = (uint)goods.Length, GoodsList = [.. goods] });

    static void Bought(params (int id, int ever, int today)[] goods) =>
        Shop.UpdateChargeData(
            new()
            {
                Rmb = 1,
                DataNum = (short)goods.Length,
                ChargeData =
                [
                    .. goods.Select(g => new CSChargeDataEntry
                    {
                        GoodID = g.id,
                        BuyNum = g.ever,
                        TodayBuyNum = g.today,
                    }),
                ],
            }
        );

    [Fact]
    public void Goods_are_found_by_their_kind_and_target_gifts_stay()
    {
        Sell(
            Goods(1, GoodsKind.Diamonds),
            Goods(2, GoodsKind.GiftBag),
            Goods(3, GoodsKind.HeroPass),
            Goods(4, GoodsKind.ValueGift, 5),
            Goods(4, GoodsKind.ValueGift, 9),
            Goods(5, GoodsKind.TargetGift),
            Goods(6, GoodsKind.Voucher)
        );
        Assert.Equal((1, 1, 1), (Shop.GetCurDiamondGoodsDatas().Count, Shop.GetCurGiftBagDatas().Count, Shop.GetDJQInfoList().Count));
        Assert.Equal(
            (3u, 9, 5u),
            (Shop.GetXiaKeLingGoodsInfo()!.GoodsID, Shop.GetChaoZhiGiftBagDatas(4)!.Price, Shop.GetTargetGiftBagDatas(5)!.GoodsID)
        );
        Sell(Goods(1, GoodsKind.Diamonds));
        Assert.Null(Shop.GetGoodInfo(5));
        Assert.NotNull(Shop.GetTargetGiftBagDatas(5));
        PerRole.Drop();
        Assert.Null(Shop.GetTargetGiftBagDatas(5));
    }

    [Fact]
    public void Gift_bags_come_in_order_while_they_may_be_bought()
    {
        Sell(
            Goods(1, GoodsKind.GiftBag, sort: 9),
            Goods(2, GoodsKind.GiftBag, sort: 3, daily: 1),
            Goods(3, GoodsKind.GiftBag, sort: 1, ever: 2),
            Goods(4, GoodsKind.GiftBag, chapter: 5)
        );
        uint[] Ids() => [.. Shop.GetCurGiftBagDatas().Select(gift => gift.GoodsID)];
        Assert.Equal([3, 2, 1], Ids());
        Bought((2, 1, 1), (3, 2, 0), (1, 99, 99));
        Assert.Equal([1], Ids());
        Bought((2, 1, 0), (3, 1, 1));
        Assert.Equal([3, 2, 1], Ids());
        Assert.Equal((true, true, false), (Shop.CheckIsYHaveCharge(), Shop.IsFirstBuy(1), Shop.IsFirstBuy(2)));
    }

    [Theory]
    [InlineData(2)]
    [InlineData(1, 3)]
    [InlineData(2, 1, 2, 3)]
    public void The_dearest_pack_that_was_never_bought_is_recommended(int index, params int[] bought)
    {
        Sell(Goods(1, GoodsKind.Diamonds, 6, 1), Goods(2, GoodsKind.Diamonds, 30, 2), Goods(3, GoodsKind.Diamonds, 30, 3));
        Bought([.. bought.Select(id => (id, 1, 0))]);
        Assert.Equal(index, Shop.GetRecommendIndex(Shop.GetCurDiamondGoodsDatas()));
        Assert.Equal(-1, Shop.GetRecommendIndex([]));
    }

    [Theory]
    [InlineData(0, 9, 5)]
    [InlineData(10, 8, 2)]
    [InlineData(10, 10, 0)]
    [InlineData(10, 12, 0)]
    public void An_offer_ends_at_its_limit(uint limit, uint bought, uint left)
    {
        Shop.UpdateQuickBuyCfg(new() { CfgNum = 2, ConfigList = [new() { ItemID = 8 }, new() { ItemID = 7, limitCnt = limit }] });
        Shop.UpdateQuickBuyData(new() { Num = 1, BuyedItemList = [new() { ItemID = 7, BuyedCnt = bought }] });
        Assert.Equal(left, Shop.GetQuickBuyItemData(7)!.GetCanBuyCnt(5));
        Assert.Same(Shop.GetQuickBuyItemData(7), Shop.GetQuickBuyItemDataByCfgId(1));
        Assert.Null(Shop.GetQuickBuyItemDataByCfgId(2));
        Shop.UpdateQuickBuyData(new());
        Assert.Equal(0u, Shop.GetQuickBuyItemData(7)!.m_buyedCnt);
    }

    [Fact]
    public void The_price_is_that_of_the_shop_once_it_is_known()
    {
        Assert.Equal(Ui.GetText(TextDefine.ID_LABEL_SHOP_MONEY, 6), Ui.PriceText(1, 6));
        Sell(Goods(1, GoodsKind.Diamonds, 30));
        Assert.Equal(Ui.GetText(TextDefine.ID_LABEL_SHOP_MONEY, 30), Ui.PriceText(1, 6));
    }

    [Fact]
    public void Each_shop_keeps_its_own_items()
    {
        static CSGetShopItemRes Items(byte shop, params CSOneShopItemData[] items) =>
            new()
            {
                ShopType = shop,
                ShopItemCount = items.Length,
                ShopItemList = [.. items],
            };
        Shop.UpdateShopItemData(Items(7, new() { ItemID = 1, CurrencyNum = 5 }, new() { ItemID = 2 }));
        Shop.UpdateShopItemData(
            Items(
                1,
                new CSOneShopItemData
                {
                    ItemID = 3,
                    ItemCount = 2,
                    BuyItemCount = 2,
                }
            )
        );
        Assert.Equal(
            (true, true, false, true),
            (Shop.CheckMysticalFreeItemRedPoint(), Shop.ShopItemSoldOut(3), Shop.ShopItemSoldOut(2), Shop.ShopItemSoldOut(99))
        );
        Shop.UpdateShopItemData(Items(7, new CSOneShopItemData { ItemID = 2, IsBuy = 1 }));
        Assert.Equal((false, 1), (Shop.CheckMysticalFreeItemRedPoint(), Shop.GetShopItemDataByShoptype(1)!.ShopItemCount));
        Assert.Null(Shop.GetShopItemDataByItemId(1));
    }

    [Fact]
    public void Clicks_that_follow_too_soon_do_not_count()
    {
        TimeUtil.SetServerTime(1_000_000_000, 0);
        Assert.Equal((true, false), (Shop.CheckCanClick(), Shop.CheckCanClick()));
        TimeUtil.SetServerTime(1_000_000_003, 0);
        Assert.False(Shop.CheckCanClick());
        TimeUtil.SetServerTime(1_000_000_004, 0);
        Assert.True(Shop.CheckCanClick());
    }
}
