namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "CloseWuXueDetailUI")]
public interface IWuXueUI
{
    void UpdateWuXueData();
    void ShowWuXueDetailUI(uint wuxueId);
    void ShowWuXueZhaoShiUseUI(WuXueInstallPos pos);
    void InstallZhaoShiSuccess();
    void WuXueLvUpResult(bool success);
    void WuXueActiveResult(bool success); // outcome of learning
    void ShowWuXueFromDetailUI(uint wuxueId); // opens the move of an active skill
}
