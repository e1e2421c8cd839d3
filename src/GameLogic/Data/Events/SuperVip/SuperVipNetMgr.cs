namespace GameLogic;

public sealed class SuperVipNetMgr : NetModule<SuperVipNetMgr>
{
    public override void Init() => On<CSNotifyVipServiceCfg>(SuperVipDataMgr.Instance.HandSurperVipData);
}
