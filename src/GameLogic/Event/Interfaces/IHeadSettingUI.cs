namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IHeadSettingUI
{
    void ShowHeadSettingUI(); // opens the portraits
    void UpdateHeadInfo(); // portraits stored or name cleared
    void ShowPlayerChooseLocalPhotoUI(); // opens the file choice for a photo
    void SelectHeadItem(PlayerHeadItemParam praParam); // portrait, frame or title picked
    void HeadInfoChange(); // own portrait differs
    void ShowGameClubButton(bool isShow); // club button on or off
    void RefreshRedPoint(); // red mark of the portraits
    void UpdateRoleTitleData(); // titles stored
}
