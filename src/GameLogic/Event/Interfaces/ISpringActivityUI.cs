/*
 * UI events for the spring festival: sign-in, discount, challenge and red packets have their own
 * window and update signal, so one page can refresh alone.
 */
namespace GameLogic;

/// <summary>
/// ISpiritUI also has SetCurSelectSpirit, there with a typed uint.
/// </summary>
[DEventInterface(DEventGroup.GroupUI, "SetCurSelectSpirit", "SpringRefreshLeftTime", "OnSpringDiscountRedPointChanged")]
public interface ISpringActivityUI
{
    void SpringActivityDataChange();
    void ShowSpringActivityUI();
    void ShowSpringSignUI();
    void ShowSpringDiscountUI();
    void ShowSpringChallengeUI();
    void ShowSpringMainUI(); // opens the new-year window
    void ShowSpringRedPacketUI();
    void SpringSignDataUpdate();
    void SpringDiscountDataUpdate();
    void SpringChallengeDataUpdate();
    void SpringRedPackageDataUpdate();
    void SpringActivityDataUpdate();
    void OnSpringChallengeChapterChanged(uint chapterId);
}
