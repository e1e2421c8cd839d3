namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IHolidayActUI
{
    void ShowHolidayActUI(HolidayActType type); // opens the holiday activities
    void UpdataLimitChargeData(); // consumption rewards changed
    void RefreshLianXuCharge(); // consecutive charge changed
    void GetLianXuAwardSucc(); // consecutive charge reward taken
    void UpdataLevelLimitGift(); // level gifts changed
    void UpdataCollectWordData(); // word collection changed
    void UpdataTotalChargeData(); // cumulative charge changed
    void OnFestActCfgChange(); // festival settings stored
}
