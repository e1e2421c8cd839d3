namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "OnClickGetMoreBtn")]
public interface IAstrologyActUI
{
    void UpdateActCfg();
    void UpdateActData(); // full data stored
    void OnCountDataUpdate(); // partial data stored
    void OnRechargeDataUpdate();
    void OnConsumeDataUpdate();
    void OnTaskDataUpdate();
    void OnExchangeDataUpdate();
    void OnBoxDataUpdate();
    void OnDrawnRecordUpdate();
    void OnDrawnSuccess(uint lastHitCellID, CSBootyAwardList bootyList);
    void OnClickRewardBoxItem(CSBootyAwardList bootyList, Vector3 position); // closed or taken box clicked
    void WheelIsTurning(bool Isturn);
}
