namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface IXiaKeXingLogic
{
    void OnXiaKeXingDataChange(); // hero-token data or settings stored
    void OnPrivilegeDataChange(); // privileges stored
}
