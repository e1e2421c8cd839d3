/*
 * UI events that separate a refresh of the data from one of the groups.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IElementTeamUI
{
    void RefreshData();
    void RefreshGroupData();
}
