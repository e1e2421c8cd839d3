namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "HuntBreakSuc", "HuntIsJumpAnim", "ShowEquipPageModel")]
public interface IHuntUI
{
    void ShowHuntUI(bool isShow, uint page); // opens the hunt
    void HuntUIUpdate(); // hunt data stored
    void HuntHuntRes(); // hunt answered
    void HuntAddExp(); // hunt brings experience
    void HuntSliderAddExp(); // experience effect arrived
    void RefreshDanYaoPage(); // elixirs used
    void SwitchToWitchTab(HuntUITabType tab); // tab of the hunt changed
}
