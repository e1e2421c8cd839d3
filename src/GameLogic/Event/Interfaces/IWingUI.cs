namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowWingSuitAttrUI")]
public interface IWingUI
{
    void ShowWingMainUI(EnumWingMainUITabType tabType); // opens the wings
    void OnWingDataChange(); // wings stored
    void OnWingStateChange(); // wings put on or taken off
}
