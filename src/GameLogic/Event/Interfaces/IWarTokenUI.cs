namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWarTokenUI
{
    void OnWarTokenDataChange();
    void ShowWarTokenBuyUI();
    void ShowWarTokenPrivilegeUI();
    void ShowWarTokenBuyScoreUI();
}
