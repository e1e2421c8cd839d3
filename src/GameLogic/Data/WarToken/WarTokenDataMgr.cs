namespace GameLogic;

public sealed class WarTokenDataMgr : BaseLogicSys<WarTokenDataMgr>
{
    public bool IsBuy => false;

    /// <summary>The name of who owns the token fades from one to the other.</summary>
    public static Color GetWarTokenNameTopColor() => UICommonCfg.ParseColor("ba5800");
    public static Color GetWarTokenNameBottomColor() => UICommonCfg.ParseColor("e18c06");

    public bool CheckHaveRedNode() => false;
}
