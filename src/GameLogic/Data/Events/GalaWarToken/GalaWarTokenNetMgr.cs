namespace GameLogic;

public sealed class GalaWarTokenNetMgr : NetModule<GalaWarTokenNetMgr>
{
    static GalaWarTokenDataMgr Data => GalaWarTokenDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyGalaWarTokenLevelCfg>(Data.UpdateLevelCfg);
        On<CSNotifyGalaWarTokenParamCfg>(Data.UpdateParamCfg);
        On<CSNotifyGalaWarTokenData>(Data.UpdateData);
    }

    public void GalaWarTokenBuyReq(int count) => Request(new CSGalaWarTokenBuyReq { Count = count });

    public void GalaWarTokenAwardReq(int level, GalaWarTokenAwardType type) =>
        Request(new CSGalaWarTokenAwardReq { Level = level, AwardType = (int)type });

    public void GalaWarTokenAwardOneClickReq() => Request(new CSGalaWarTokenAwardOneClickReq());
}
