namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShouWeiShanJiRefreshLeftTime")]
public interface IShouWeiShanJiUI
{
    void ShouWeiShanJiDataChange(); // guard mode stored
    void ShowGuardBlitzScoreChange(int score); // score of the battle
}
