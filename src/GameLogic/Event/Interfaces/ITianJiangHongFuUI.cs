namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITianJiangHongFuUI
{
    void ShowTJHFMainUI();
    void ShowPoolPreviewUI();
    void ShowTJHFStoreUI();
    void ShowTJHFGetRewardUI(CSBootyAwardList bootyAwardList);
    void ShowTJHFBigPriceRateUI(CSBlissActLotteryRes res);
    void RefreshMainUI(); // global data stored
    void RefreshStoreUI(); // activity data stored
}
