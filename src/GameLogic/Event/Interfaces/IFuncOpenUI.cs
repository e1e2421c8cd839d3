namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IFuncOpenUI
{
    void ShowFuncOpenUI(FuncType funcType); // next unlocked function, or end
    void OnFuncOpenUIClose();
}
