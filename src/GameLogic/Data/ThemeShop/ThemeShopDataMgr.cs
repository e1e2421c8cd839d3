namespace GameLogic;

public sealed class ThemeShopDataMgr : BaseLogicSys<ThemeShopDataMgr>;
