/*
 * UI events for the portrait settings: open windows, pass the tapped portrait on, and signal
 * changes to portrait, title or red dot.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IHeadSettingUI
{
    void ShowHeadSettingUI();
    void UpdateHeadInfo(); // portraits stored or name cleared
    void ShowPlayerChooseLocalPhotoUI();
    void SelectHeadItem(PlayerHeadItemParam praParam);
    void HeadInfoChange();
    void ShowGameClubButton(bool isShow);
    void RefreshRedPoint();
    void UpdateRoleTitleData();
}
