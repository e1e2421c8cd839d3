/*
 * UI events for the game club; the two windows are named only in the attribute.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowGameClubMainUI", "ShowGameClubRuleUI")]
public interface IGameClubUI
{
    void UpdateGameClubData();
}
