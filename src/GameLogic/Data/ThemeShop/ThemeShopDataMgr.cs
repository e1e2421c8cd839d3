namespace GameLogic;

public sealed class ThemeShopDataMgr : BaseLogicSys<ThemeShopDataMgr>
{
    public bool EntranceRed { get; set; } = true;
}
