/*
 * UI events for spirit roots: data refreshes, plus generated energy and the upgraded element type.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ILingGenUI
{
    void UpdateLingGenData();
    void HandLingQi(int lingqi); // spirit energy generated
    void UpdataLingQi();
    void LingGenLvUpSuccess(int fiveType);
}
