namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IBindAccountActUI
{
    void ShowBindAccountActUI(); // opens the account binding
    void RefreshBindAccountActUI(); // binding data changed
}
