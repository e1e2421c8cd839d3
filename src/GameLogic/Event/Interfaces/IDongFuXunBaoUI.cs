namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IDongFuXunBaoUI
{
    void DongFuXunBaoDataChange();
    void RefereshRewardList(bool isPlayEffect); // final reward chosen
    void ShowDongFuXunBaoUI();
    void ShowDongFuXunBaoBuyGiftUI();
    void ShowDongFuXunBaoAwardPreViewUI();
    void ShowDongFuXunBaoFinalAwardChooseUI();
    void ShowDongFuXunBaoGetGiftUI(); // opens the ways to get more
    void ShowDongFuXunBaoTimesGiftUI();
}
