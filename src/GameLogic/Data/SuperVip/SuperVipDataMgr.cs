namespace GameLogic;

public sealed class SuperVipDataMgr : BaseLogicSys<SuperVipDataMgr>
{
    public CSNotifyVipServiceCfg? CurVipCfg => null;
}
