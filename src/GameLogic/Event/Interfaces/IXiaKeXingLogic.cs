namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IXiaKeXingLogic
{
    void OnXiaKeXingDataChange();
    void OnPrivilegeDataChange();
}
