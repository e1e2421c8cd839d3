namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IBraveRoadUI
{
    void BraveRoadTaskDataUpdate();
    void JumpChildPage(int newIndex);
    void BraveDataUpdate();
    void BraveTokenDataUpdate();
}
