namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IMobileBindAwardUI
{
    void OnShowMobileBindAwardUI(); // opens the binding reward
    void OnShowMobileBindUI(); // opens the phone binding
    void UpdateMobileBindData(); // binding stored
    void UpdateCountDown(int recoverTime); // seconds until another code
}
