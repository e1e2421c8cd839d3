namespace GameLogic;

/// <summary>An edition that fetches the rest of its content while it runs, and the reward for having it all.</summary>
public sealed class SmallPkgSys : BaseLogicSys<SmallPkgSys>
{
    bool m_haveGetReward;
    CSBootyAwardList? m_rewardList;

    static ISmallPkgUI Listeners => GameEvent.Get<ISmallPkgUI>();

    public override bool OnInit()
    {
        SmallPkgNetMgr.Instance.Init();
        return true;
    }

    public void HandleRewards(CSNotifyDownloadPackActCfg push)
    {
        m_rewardList = push.BootyAwardList;
        Listeners.OnRewardDataChg();
    }

    public void HandleRewardState(CSNotifyDownloadPackActData push)
    {
        m_haveGetReward = push.IsReward == 1;
        Listeners.OnHaveGetRewardChg();
    }

    /// <summary>By itself it downloads only where that costs nothing.</summary>
    public void OnLoginSucc()
    {
        DSmallPackage.Init();
        DSmallPackage.SetDownloadStateChgCB(() => Listeners.OnDownloadStateChg());
        if (GameClient.GetNetworkType() == CSNetworkType.CSNETWORK_WIFI)
            DSmallPackage.StartDownload();
    }

    public bool CheckCanEnterChapter(int chapterId) => !DSmallPackage.IsSmallPackage() || DSmallPackage.IsDownloadComplete();

    public bool IsGetReward() => m_haveGetReward;

    public CSBootyAwardList? GetAwardList() => m_rewardList;

    public override void OnRoleLogout()
    {
        DSmallPackage.StopDownload();
        (m_haveGetReward, m_rewardList) = (false, null);
    }
}
