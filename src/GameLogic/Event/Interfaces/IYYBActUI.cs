namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IYYBActUI
{
    void ShowYYBActUI();
    void RefreshYYBActUI();
}
