namespace GameLogic;

/// <summary>How much of something the shop sells.</summary>
static class ShopAmount
{
    public static string Of(long number, TextDefine unit) => $"{number}{(ClientTables.Instance.English ? " " : "")}{Ui.GetText(unit)}";
}
