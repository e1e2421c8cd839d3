namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "CloseWuXueDetailUI")]
public interface IWuXueUI
{
    void UpdateWuXueData(); // martial arts stored
    void ShowWuXueDetailUI(uint wuxueId); // opens an art
    void ShowWuXueZhaoShiUseUI(WuXueInstallPos pos); // opens the choice of a move
    void InstallZhaoShiSuccess(); // move put in place
    void WuXueLvUpResult(bool success); // outcome of a level-up
    void WuXueActiveResult(bool success); // outcome of learning
    void ShowWuXueFromDetailUI(uint wuxueId); // opens the move of an active skill
}
