/*
 * UI events for the meridians: windows, one detail by id, and a data refresh.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IJingMaiUI
{
    void ShowJingMaiUI();
    void RefreshJingMaiData();
    void ShowJingMaiDetail(uint jingmaiId);
    void ShowJingMaiRule();
}
