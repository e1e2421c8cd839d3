using System.Numerics;

namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "OnClickGetMoreBtn")]
public interface IAstrologyActUI
{
    void UpdateActCfg(); // settings stored
    void UpdateActData(); // full data stored
    void OnCountDataUpdate(); // partial data stored
    void OnRechargeDataUpdate(); // recharge part changed
    void OnConsumeDataUpdate(); // consumption part changed
    void OnTaskDataUpdate(); // task part changed
    void OnExchangeDataUpdate(); // exchange part changed
    void OnBoxDataUpdate(); // boxes changed
    void OnDrawnRecordUpdate(); // draw records stored
    void OnDrawnSuccess(uint lastHitCellID, CSBootyAwardList bootyList); // draw granted
    void OnClickRewardBoxItem(CSBootyAwardList bootyList, Vector3 position); // closed or taken box clicked
    void WheelIsTurning(bool Isturn); // wheel turns or stops
}
