namespace GameLogic;

public static partial class Ui
{
    /// <summary>
    /// In vouchers where they pay for it; else real money: the shop's
    /// price, or this one while the shop does not know the goods.
    /// </summary>
    public static string PriceText(uint goodsId, uint price)
    {
        if (Game.Vouchers(goodsId) is > 0 and var vouchers)
            return VoucherText(vouchers);
        if (ShopDataMgr.Instance.GetGoodInfo(goodsId) is { } goods)
            return PriceText(goods.Price, goods.ShowPrice1, goods.ShowPrice2);
        return PriceText((int)price, "", "");
    }

    /// <summary>The same, short enough for the button of a row.</summary>
    public static string PriceMark(uint goodsId, uint price) =>
        Game.Vouchers(goodsId) is > 0 and var vouchers
            ? $"{UICommonCfg.GetRichIconName(ShopCards.VoucherIcon)}{vouchers}"
            : PriceText(goodsId, price);

    public static string PriceMark(CurrencyType money, long sum) =>
        $"{UICommonCfg.GetCurrencyIconName(money, isRichText: true)}{Number(sum)}";

    /// <summary>So much money, as goods of that price cost it; where there are none, as many vouchers as are worth it.</summary>
    public static string SumText(int money)
    {
        if (ShopDataMgr.Instance.GetGoodOfPrice(money) is { } goods)
            return PriceText(goods.GoodsID, (uint)money);
        return Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON) && ShopDataMgr.Instance.VoucherWorth is > 0 and var worth
            ? VoucherText((money + worth - 1) / worth)
            : PriceText(money, "", "");
    }

    /// <summary>What is there of such a sum, counted as it is.</summary>
    public static int PartOfSum(int money) =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON) && ShopDataMgr.Instance.VoucherWorth is > 0 and var worth ? money / worth : money;

    static string VoucherText(int vouchers) =>
        UiCaptions.Translate(vouchers == 1 ? "1 张代金券|1 voucher" : $"{vouchers} 张代金券|{vouchers} vouchers");

    /// <summary>As this buyer pays it.</summary>
    public static string PriceText(int price, string showPrice1, string showPrice2)
    {
        string text = GetText(ID_LABEL_SHOP_MONEY, price),
            shown = text;
        LocalizationManager.GetMoneyShowText(ref shown, showPrice1, showPrice2);
        return shown != "" ? shown : text;
    }

    /// <summary>A part that exists in the colour of each quality: card-1 to card-8, orb, tag.</summary>
    public static void SetQuality(this Image image, string part, ColorQuality quality) =>
        image.Set($"{part}-{Math.Clamp((int)quality, 1, 8)}");

    static readonly Color s_rose = new(1, 0.62f, 1);

    /// <summary>A name in the colour of its quality, as the ground needs it.</summary>
    public static void SetQuality(this Text label, ColorQuality quality)
    {
        label.Color = UiGround.IsDark(label.Node) ? UICommonCfg.GetQualityColor(quality) : UICommonCfg.GetQualityColorOnPaper(quality);
        // the best things have more than one colour
        if (quality == ColorQuality.COLOR_GOLD)
            label.Node.Need<GradientColor>().Right = s_rose;
        if (label.Node.Get<GradientColor>() is { } tint)
            tint.Enabled = quality == ColorQuality.COLOR_GOLD;
    }

    /// <summary>Tells what it is.</summary>
    public static void ShowItem(CSBootyAwardItem award) => EquipItem.ClickItemFunc(null, award, 0, true, false);

    public static void ShowItem(uint item) => EquipItem.SimpleClickFunc(item, 0, true, 1);

    /// <summary>True: stop, the player was told what is missing.</summary>
    public static bool Lacks(uint item, long need) =>
        Refuse(Game.Have(item) < need, ID_LABEL_CURRENCY_NOT_ENOUGH, ItemConfigDataMgr.Instance.GetItemConfig(item)?.ItemName ?? "");

    /// <summary>Pays by a request. What is missing is offered or told instead; who buys money on the way has asked already.</summary>
    public static void Spend(uint item, long count, CurrencyType money, long sum, Action ask)
    {
        if (count > 0 && !ActorHelper.CheckItemEnough(item, (uint)count, ShowQuickBuy: true, showTip: true))
            return;
        if (sum <= 0 || ActorHelper.CheckCurrencyEnough(money, (uint)sum, true, ask))
            ask();
    }

    public static void ConfirmPurchase(string what, CurrencyType money, long sum, Action yes) =>
        ConfirmPurchase(what, UICommonCfg.GetCurrencyIconName(money, isRichText: false), sum, yes);

    public static void ConfirmPurchase(string what, string icon, long sum, Action yes) =>
        Confirm(GetText(ID_LABEL_HEAD_COST, Number(sum), UICommonCfg.GetRichIconName(icon), what), yes);

    /// <summary>True: stop, the player was told, and where it can be bought, the shop opens.</summary>
    public static bool Lacks(CurrencyType money, long need) =>
        !ActorHelper.CheckCurrencyEnough(money, (uint)Math.Clamp(need, 0, uint.MaxValue), true);
}
