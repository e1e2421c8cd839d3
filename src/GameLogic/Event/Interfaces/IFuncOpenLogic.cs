namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IFuncOpenLogic
{
    void OnFuncOpenDataChange(FuncOpenTypeList changeList); // set of open functions merged
    void OnFuncOpen(FuncType type); // one function newly open
    void UpdateEnterRedNote(FuncType type); // red mark of an entry may differ
}
