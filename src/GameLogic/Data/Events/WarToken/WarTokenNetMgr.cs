namespace GameLogic;

public sealed class WarTokenNetMgr : NetModule<WarTokenNetMgr>
{
    static WarTokenDataMgr D => WarTokenDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyWarTokenLevelCfg>(D.UpdateLevelCfg);
        On<CSNotifyWarTokenPrivilegeCfg>(D.UpdatePrivilegeCfg);
        On<CSNotifyWarTokenParamCfg>(D.UpdateParamCfg);
        On<CSNotifyWarTokenData>(D.UpdateData);
    }

    public void WarTokenBuyReq(int count) => Request(new CSWarTokenBuyReq { Count = count });

    public void WarTokenAwardReq(int level, WarTokenAwardType type) =>
        Request(new CSWarTokenAwardReq { Level = level, AwardType = (int)type });
}
