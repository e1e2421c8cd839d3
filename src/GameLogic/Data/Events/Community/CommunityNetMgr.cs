namespace GameLogic;

public sealed class CommunityNetMgr : NetModule<CommunityNetMgr>
{
    public override void Init() => On<CSConmunityConfigData>(CommunityDataMgr.Instance.UpdateCommunityCfg);
}
