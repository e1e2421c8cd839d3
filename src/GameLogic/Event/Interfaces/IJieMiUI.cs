namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "OnJieMiUIClick")]
public interface IJieMiUI
{
    void ShowJieMiUI(uint levelID); // opens the puzzle
    void JiMiGameOver(bool isSuccess, bool isRepeat); // puzzle over
    void ShowTowerUI(uint levelID); // opens the tower game
    void TowerGameOver(bool isSuccess, bool isRepeat); // tower game over
}
