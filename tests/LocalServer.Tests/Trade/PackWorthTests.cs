namespace LocalServer.Tests;

/// <summary>What a pack says of its worth, beside what the shops ask for its parts.</summary>
public class PackWorthTests
{
    const int DiamondsPerYuan = 10,
        CopperPerDiamond = 100;

    /// <summary>Kinds that tell which part of it is to be paid; others tell how many times its price a pack is worth.</summary>
    static readonly int[] s_cheap = [(int)GoodsKind.ValueGift, (int)GoodsKind.SpringGift];

    /// <summary>In diamonds: of a feast's stall, or as many as another coin buys beside what has a price.</summary>
    static readonly Dictionary<int, double> s_unsold = new()
    {
        [210101] = 12,
        [210103] = 108,
        [210104] = 324,
        [210203] = 108,
        [210204] = 324,
        [210502] = 50,
        [210601] = 20,
        [210602] = 40,
    };

    [Fact]
    public void No_pack_claims_more_than_it_holds()
    {
        var authored = new Authored(english: true);
        Dictionary<int, double> prices = new(s_unsold);
        foreach (var offer in authored.List<CSQuickBuyConfigEntry>("QuickBuys"))
            if (offer.CurrencyType == (int)CurrencyType.CURRENCY_DIAMOND)
                prices.TryAdd((int)offer.ItemID, offer.CurrencyNum);
        var packs = authored.List<CSGoodsInfoEntry>("Goods").Where(pack => pack.DiscountRate > 0).ToList();
        Assert.NotEmpty(packs);
        Assert.All(packs, pack =>
        {
            double worth = pack.BootyList.AwardItem.Sum(award => Worth(award, prices)) / (pack.Price * DiamondsPerYuan),
                claimed = s_cheap.Contains(pack.GoodType) ? 100.0 / pack.DiscountRate : pack.DiscountRate / 100.0;
            Assert.InRange(claimed, 1, 1.05 * worth);
        });
        Assert.All(authored.List<Features.LevelLimitGifts.Pack>("LevelLimitGifts").Where(pack => pack.Discount > 0), pack =>
        {
            double worth = pack.BootyAwardList.AwardItem.Sum(award => Worth(award, prices)),
                price = pack.CurrencyType == (int)CurrencyType.CURRENCY_GOLD
                    ? pack.CurrencyCnt / (double)CopperPerDiamond
                    : pack.CurrencyCnt;
            Assert.InRange(10.0 / pack.Discount, 1, 1.05 * worth / price);
        });
    }

    static double Worth(CSBootyAwardItem award, Dictionary<int, double> prices) =>
        award.AwardItemCnt
        * (BootyItemType)award.AwardItemType switch
        {
            BootyItemType.BOOTY_ITEM_TYPE_DIAMOND or BootyItemType.BOOTY_ITEM_TYPE_STMA => 1,
            BootyItemType.BOOTY_ITEM_TYPE_GOLD => 1.0 / CopperPerDiamond,
            _ => prices[award.AwardItemID],
        };
}
