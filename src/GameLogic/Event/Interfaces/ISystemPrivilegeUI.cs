/*
 * UI events for privileges: funcType picks the function, levelType the level to buy.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISystemPrivilegeUI
{
    void ShowSystemPrivilegeUI(FuncType funcType);
    void ShowSystemPrivilegeBuyUI(FuncType funcType, PrivilegeLevelType levelType);
    void UpdateSysPrivilegeConfig();
    void UpdateSysPrivilegeData();
}
