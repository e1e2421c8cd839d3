/*
 * Logic events for function unlocking; IFuncOpenUI holds the window side.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IFuncOpenLogic
{
    /// <summary>
    /// carries a list of changed types, whereas OnFuncOpen reports a single one.
    /// </summary>
    void OnFuncOpenDataChange(FuncOpenTypeList changeList);
    void OnFuncOpen(FuncType type);
    void UpdateEnterRedNote(FuncType type);
}
