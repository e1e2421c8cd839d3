namespace GameLogic;

/// <summary>How the shop writes what something costs, and how much it is.</summary>
static class ShopPrice
{
    public static string Amount(long number, TextDefine unit) => $"{number}{(ClientTables.Instance.English ? " " : "")}{Ui.GetText(unit)}";

    /// <summary>As this buyer pays it.</summary>
    public static string Of(int price, string showPrice1, string showPrice2)
    {
        string text = Ui.GetText(ID_LABEL_SHOP_MONEY, price);
        string shown = text;
        LocalizationManager.GetMoneyShowText(ref shown, showPrice1, showPrice2);
        return shown != "" ? shown : text;
    }
}
