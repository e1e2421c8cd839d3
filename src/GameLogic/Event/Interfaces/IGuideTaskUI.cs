namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IGuideTaskUI
{
    void RefreshGuideTaskData();
    void HideGuideTaskBtn(bool isHide); // guide button hidden, all done
    void RefreshRed(); // guide tasks clicked
}
