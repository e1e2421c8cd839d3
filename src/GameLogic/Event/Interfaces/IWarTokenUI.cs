namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IWarTokenUI
{
    void OnWarTokenDataChange(); // war token stored
    void ShowWarTokenBuyUI(); // opens the token purchase
    void ShowWarTokenPrivilegeUI(); // opens the privileges
    void ShowWarTokenBuyScoreUI(); // opens the score purchase
}
