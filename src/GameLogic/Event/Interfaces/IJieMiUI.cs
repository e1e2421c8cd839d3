/*
 * UI events for two puzzle games, each with an opener by levelID and an end signal.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "OnJieMiUIClick")]
public interface IJieMiUI
{
    void ShowJieMiUI(uint levelID);
    /// <summary>
    /// isRepeat is separate from isSuccess, so four outcomes can arrive.
    /// </summary>
    void JiMiGameOver(bool isSuccess, bool isRepeat);
    void ShowTowerUI(uint levelID);
    void TowerGameOver(bool isSuccess, bool isRepeat);
}
