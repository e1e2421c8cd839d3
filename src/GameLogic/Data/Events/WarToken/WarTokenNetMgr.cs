namespace GameLogic;

public sealed class WarTokenNetMgr : NetModule<WarTokenNetMgr>
{
    static WarTokenDataMgr Data => WarTokenDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyWarTokenLevelCfg>(Data.UpdateLevelCfg);
        On<CSNotifyWarTokenPrivilegeCfg>(Data.UpdatePrivilegeCfg);
        On<CSNotifyWarTokenParamCfg>(Data.UpdateParamCfg);
        On<CSNotifyWarTokenData>(Data.UpdateData);
    }

    public void WarTokenBuyReq(int count) => Request(new CSWarTokenBuyReq { Count = count });

    public void WarTokenAwardReq(int level, WarTokenAwardType type) =>
        Request(new CSWarTokenAwardReq { Level = level, AwardType = (int)type });
}
