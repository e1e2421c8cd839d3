/*
 * UI events for summon dispatch: refresh everything, or a single point by pointId, with own,
 * foreign and friend data kept apart.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISummonDisUI
{
    void UpdateSumDisData();
    void UpdateSingleSumDisData(int pointId);
    void UpdateSumDisRoleData();
    void UpdateSelfPointData();
    void LookOtherPointData();
    void UpdateDisFriendData();
    void FreshDisOpenRed();
    void SummonOccupySucceed();
    void SummonOccupyAgain(); // recalled and sent again
}
