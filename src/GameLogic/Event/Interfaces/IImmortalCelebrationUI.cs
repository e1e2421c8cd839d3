/*
 * UI events for the celebration: sign-in, task, archery and gift data change separately, and the
 * arrow animation has its own start signal.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IImmortalCelebrationUI
{
    void ShowImmortalCelebrationMainUI();
    void OnImmortalCelebrationSignDataChanged();
    void OnImmortalCelebrationTaskDataChanged();
    void OnImmortalCelebrationArcheryDataChanged();
    void OnImmortalCelebrationGiftDataChanged();
    void StartShotArrowAnimation();
    void ShowSignRetroActiveUI(uint day); // opens the missed days
}
