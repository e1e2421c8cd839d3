namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ISummonDisUI
{
    void UpdateSumDisData(); // dispatch points stored
    void UpdateSingleSumDisData(int pointId); // one dispatch point stored
    void UpdateSumDisRoleData(); // own dispatch data stored
    void UpdateSelfPointData(); // own points rebuilt
    void LookOtherPointData(); // points of another role rebuilt
    void UpdateDisFriendData(); // friends stored
    void FreshDisOpenRed(); // red mark of the entry
    void SummonOccupySucceed(); // point occupied
    void SummonOccupyAgain(); // recalled and sent again
}
