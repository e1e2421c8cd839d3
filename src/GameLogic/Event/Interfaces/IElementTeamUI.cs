namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IElementTeamUI
{
    void RefreshData(); // tower data stored
    void RefreshGroupData(); // tower groups stored
}
