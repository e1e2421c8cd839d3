/*
 * UI events for the guard activity: changed data and the current score.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShouWeiShanJiRefreshLeftTime")]
public interface IShouWeiShanJiUI
{
    void ShouWeiShanJiDataChange();
    void ShowGuardBlitzScoreChange(int score);
}
