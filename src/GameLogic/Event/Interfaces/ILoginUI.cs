/*
 * UI events for login: directory loading, authorization, account login and role creation report
 * their outcome here, and windows open or close in response.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowAuthUI")]
public interface ILoginUI
{
    void ShowMainLogin();
    void CloseMainLogin();
    void OnLoadDirResult(CSMsgResult result);
    /// <summary>
    /// resAccount may be null, so check it before reading; result carries the outcome.
    /// </summary>
    void OnAuthResult(CSMsgResult result, AuthAccountObject? resAccount);
    void OnLoadDirSuccess();
    void OnCurrDirChanged();
    void OnAuthSuccess();
    void OnAuthFailed();
    void OnAuthLogout();
    /// <summary>
    /// roleID only has a use when haveRole is true.
    /// </summary>
    void OnAccountLoginOK(bool haveRole, ulong roleID);
    void UpdateRandomName(string name);
    void ShowCreateRoleUI();
    void CloseCreateRoleUI();
    void ShowNotifyUI(string title, string content);
    void ShowUserPrivacyUI(string title, string content);
    void SetAgreeUserPrivacy(bool agree);
}
