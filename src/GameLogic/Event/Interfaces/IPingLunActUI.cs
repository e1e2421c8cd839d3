namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IPingLunActUI
{
    void ShowPingLunActUI(); // opens the review
    void RefreshPingLunActUI(); // review data changed
}
