namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IAchieveUI
{
    void ShowAchieveUI();
    void OnAchieveChanged();
}
