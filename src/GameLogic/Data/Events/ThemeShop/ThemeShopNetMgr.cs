namespace GameLogic;

public sealed class ThemeShopNetMgr : NetModule<ThemeShopNetMgr>
{
    static ThemeShopDataMgr Data => ThemeShopDataMgr.Instance;

    public override void Init()
    {
        On<CSThemeExchangeMallCfgData>(Data.DisposeThemeShopCfg);
        On<CSThemeExchangeMallData>(Data.DisposeThemeShopData);
        On<CSNotifyThemeExchangeParamCfg>(Data.DisposeThemeShopParam);
    }

    public void ThemeExchangeReq(uint id, int count) => Request(new CSThemeExchangeReq { ExchangeID = id, ExchangeCount = count });
}
