namespace GameLogic;

public sealed class ThemeShopNetMgr : NetModule<ThemeShopNetMgr>;
