namespace GameLogic;

/// <summary>What the server says about the reward for having all content.</summary>
public sealed class SmallPkgNetMgr : Singleton<SmallPkgNetMgr>
{
    public void Init()
    {
        Net.On<CSNotifyDownloadPackActCfg>(SmallPkgSys.Instance.HandleRewards);
        Net.On<CSNotifyDownloadPackActData>(SmallPkgSys.Instance.HandleRewardState);
    }

    public void DownloadRackRewardReq() => Net.Request(new CSDownloadRackRewardReq());
}
