/*
 * UI events that open the comment activity and refresh it.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IPingLunActUI
{
    void ShowPingLunActUI();
    void RefreshPingLunActUI();
}
