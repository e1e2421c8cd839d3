namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IBindAccountActUI
{
    void ShowBindAccountActUI();
    void RefreshBindAccountActUI();
}
