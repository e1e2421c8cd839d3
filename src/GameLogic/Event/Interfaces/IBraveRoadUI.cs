namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IBraveRoadUI
{
    void BraveRoadTaskDataUpdate(); // tasks stored
    void JumpChildPage(int newIndex); // goes to another page
    void BraveDataUpdate(); // brave-road data changed
    void BraveTokenDataUpdate(); // reward token changed
}
