namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "SetCurSelectSpirit", "SpringRefreshLeftTime", "OnSpringDiscountRedPointChanged")]
public interface ISpringActivityUI
{
    void SpringActivityDataChange(); // data or settings stored
    void ShowSpringActivityUI(); // opens the spring activity
    void ShowSpringSignUI(); // opens the sign-in
    void ShowSpringDiscountUI(); // opens the discounts
    void ShowSpringChallengeUI(); // opens the challenge
    void ShowSpringMainUI(); // opens the new-year window
    void ShowSpringRedPacketUI(); // opens the red packets
    void SpringSignDataUpdate(); // sign-in changed
    void SpringDiscountDataUpdate(); // discounts changed
    void SpringChallengeDataUpdate(); // challenge changed
    void SpringRedPackageDataUpdate(); // red packets changed
    void SpringActivityDataUpdate(); // activity changed
    void OnSpringChallengeChapterChanged(uint chapterId); // challenge chapter picked
}
