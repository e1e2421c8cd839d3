namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowWingSuitAttrUI")]
public interface IWingUI
{
    void ShowWingMainUI(EnumWingMainUITabType tabType);
    void OnWingDataChange();
    void OnWingStateChange();
}
