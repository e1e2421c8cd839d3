namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IAchieveUI
{
    void ShowAchieveUI(); // opens the achievements
    void OnAchieveChanged(); // achievements rebuilt
}
