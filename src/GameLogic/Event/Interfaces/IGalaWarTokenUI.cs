/*
 * UI events for the war token: one data change and two purchase windows.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IGalaWarTokenUI
{
    void OnGalaWarTokenDataChange();
    void ShowGalaWarTokenBuyUI();
    void ShowGalaWarTokenBuyScoreUI();
}
