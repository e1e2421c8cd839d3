/*
 * UI events for holiday activities: one opener picks the page by type, and separate updates let a
 * page react only to its own data.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IHolidayActUI
{
    void ShowHolidayActUI(HolidayActType type);
    void UpdataLimitChargeData(); // consumption rewards changed
    void RefreshLianXuCharge(); // consecutive charge changed
    void GetLianXuAwardSucc();
    void UpdataLevelLimitGift();
    void UpdataCollectWordData();
    void UpdataTotalChargeData();
    void OnFestActCfgChange();
}
