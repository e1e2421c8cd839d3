namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITianJiangHongFuUI
{
    void ShowTJHFMainUI(); // opens the activity
    void ShowPoolPreviewUI(); // opens the preview
    void ShowTJHFStoreUI(); // opens the store
    void ShowTJHFGetRewardUI(CSBootyAwardList bootyAwardList); // opens the rewards drawn
    void ShowTJHFBigPriceRateUI(CSBlissActLotteryRes res); // opens the top prize
    void RefreshMainUI(); // global data stored
    void RefreshStoreUI(); // activity data stored
}
