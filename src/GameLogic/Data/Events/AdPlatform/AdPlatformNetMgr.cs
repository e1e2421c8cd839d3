namespace GameLogic;

public sealed class AdPlatformNetMgr : NetModule<AdPlatformNetMgr>
{
    public override void Init()
    {
        On<CSNotifyAdVideoWatchAwardCfg>(AdPlatformDataMgr.Instance.UpdateAdPlatConfig);
        On<CSNotifyAdVideoProgressAwardCfg>(AdPlatformDataMgr.Instance.UpdateProgressAwards);
        On<CSNotifyAdVideoData>(AdPlatformDataMgr.Instance.UpdateVideoData);
    }

    public void AdProAwardReq(uint progress) => Request(new CSAdVideoProgressAwardReq { Progress = progress });
}
