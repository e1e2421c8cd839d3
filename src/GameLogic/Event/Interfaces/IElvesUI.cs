/*
 * UI events for elves: open windows, move the selection by elvesId, and signal updated data
 * without a payload.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface IElvesUI
{
    void ShowElvesMainUI();
    void SetCurSelectElves(uint elvesId);
    void ShowElvesFight(uint elvesId);
    void OnElvesDataUpdate();
    void ShowElvesAidSelectUI(uint helpId, uint elvesId);
}
