namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IYYBActUI
{
    void ShowYYBActUI(); // opens the activity
    void RefreshYYBActUI(); // activity data or settings stored
}
