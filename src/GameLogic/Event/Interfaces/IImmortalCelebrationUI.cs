namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IImmortalCelebrationUI
{
    void ShowImmortalCelebrationMainUI(); // opens the celebration
    void OnImmortalCelebrationSignDataChanged(); // sign-in stored
    void OnImmortalCelebrationTaskDataChanged(); // tasks stored
    void OnImmortalCelebrationArcheryDataChanged(); // archery stored
    void OnImmortalCelebrationGiftDataChanged(); // gifts stored
    void StartShotArrowAnimation(); // arrow shot
    void ShowSignRetroActiveUI(uint day); // opens the missed days
}
