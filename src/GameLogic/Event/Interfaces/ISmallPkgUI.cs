/*
 * UI events for the package download: reward state, reward data and download state.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISmallPkgUI
{
    void OnHaveGetRewardChg();
    void OnRewardDataChg();
    void OnDownloadStateChg();
}
