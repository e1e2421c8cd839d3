namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowAuthUI")]
public interface ILoginUI
{
    void ShowMainLogin(); // opens the login
    void CloseMainLogin(); // closes the login
    void OnLoadDirResult(CSMsgResult result); // server list loaded or failed
    void OnAuthResult(CSMsgResult result, AuthAccountObject? resAccount); // authentication answered
    void OnLoadDirSuccess(); // server list loaded
    void OnCurrDirChanged(); // other server selected
    void OnAuthSuccess(); // authentication succeeded
    void OnAuthFailed(); // authentication failed
    void OnAuthLogout(); // logged out
    void OnAccountLoginOK(bool haveRole, ulong roleID); // account logged in
    void UpdateRandomName(string name); // random name received
    void ShowCreateRoleUI(); // opens the role creation
    void CloseCreateRoleUI(); // closes the role creation
    void ShowNotifyUI(string title, string content); // opens the notice
    void ShowUserPrivacyUI(string title, string content); // opens the user agreement
    void SetAgreeUserPrivacy(bool agree); // agreement accepted or not
}
