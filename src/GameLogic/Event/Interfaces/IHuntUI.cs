/*
 * UI events for the hunt: results and experience gains are signalled apart from the moment their
 * effects arrive.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "HuntBreakSuc", "HuntIsJumpAnim", "ShowEquipPageModel")]
public interface IHuntUI
{
    /// <summary>
    /// one event both shows and hides, so check isShow before using page.
    /// </summary>
    void ShowHuntUI(bool isShow, uint page);
    void HuntUIUpdate();
    void HuntHuntRes();
    void HuntAddExp();
    void HuntSliderAddExp(); // experience effect arrived
    void RefreshDanYaoPage(); // elixirs used
    void SwitchToWitchTab(HuntUITabType tab);
}
