namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IJingMaiUI
{
    void ShowJingMaiUI(); // opens the meridians
    void RefreshJingMaiData(); // meridians stored
    void ShowJingMaiDetail(uint jingmaiId); // opens a meridian
    void ShowJingMaiRule(); // opens the rules
}
