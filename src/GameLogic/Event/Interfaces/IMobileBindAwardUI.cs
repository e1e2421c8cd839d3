/*
 * UI events for binding a phone: windows, changed data and the code countdown.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IMobileBindAwardUI
{
    void OnShowMobileBindAwardUI();
    void OnShowMobileBindUI();
    void UpdateMobileBindData();
    void UpdateCountDown(int recoverTime); // seconds until another code
}
