namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IDongFuXunBaoUI
{
    void DongFuXunBaoDataChange(); // activity data stored
    void RefereshRewardList(bool isPlayEffect); // final reward chosen
    void ShowDongFuXunBaoUI(); // opens the activity
    void ShowDongFuXunBaoBuyGiftUI(); // opens its gifts
    void ShowDongFuXunBaoAwardPreViewUI(); // opens the preview
    void ShowDongFuXunBaoFinalAwardChooseUI(); // opens the choice of the final reward
    void ShowDongFuXunBaoGetGiftUI(); // opens the ways to get more
    void ShowDongFuXunBaoTimesGiftUI(); // opens the rewards by count
}
