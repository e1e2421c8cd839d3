namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISmallPkgUI
{
    void OnHaveGetRewardChg(); // reward taken or not
    void OnRewardDataChg(); // rewards stored
    void OnDownloadStateChg(); // download state changed
}
