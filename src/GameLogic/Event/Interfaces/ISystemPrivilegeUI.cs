namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISystemPrivilegeUI
{
    void ShowSystemPrivilegeUI(FuncType funcType); // opens the privileges
    void ShowSystemPrivilegeBuyUI(FuncType funcType, PrivilegeLevelType levelType); // opens the purchase
    void UpdateSysPrivilegeConfig(); // settings stored
    void UpdateSysPrivilegeData(); // cards stored
}
