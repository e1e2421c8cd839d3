/*
 * UI events for the MHZB mode: matching, line-up, ranks, records and awards. Replies such as
 * battle records travel with the event, while money, data and red-dot updates are bare signals
 * that send listeners to the stored state.
 */
namespace GameLogic;

/// <summary>
/// the names listed here have no method below, so a sender gets no check of arguments from this
/// interface.
/// </summary>
[DEventInterface(
    DEventGroup.GroupUI,
    "CloseMHZBBattleMatchUI",
    "MHZBStartBattleRes",
    "ShowMHZBRuleUI",
    "RefreshBattleUnitWaveInfo",
    "ShowMHZBChallengeUI",
    "CloseMHZBChallengeUI",
    "ShowMHZBChallengeTipUI",
    "UpdateLineUpData",
    "ShowMHZBBuyNumUI",
    "ShowMHZBExchangeUI",
    "ShowMHZBRecordUI",
    "UpDateMHZBRecordData",
    "ShowMHZBUnitInfoUI",
    "UpdateGoToBattleUnitList",
    "ShowMHZBUnitChangeUI",
    "ShowMHZBBuySlotUI",
    "SendReRandomSkill",
    "ShowMHZBTopShowUI",
    "UpdateMHZBLastTopThreeData",
    "OnUnLocGuardBeastkUnit"
)]
public interface IMHZBUI
{
    void UpdateMHZBMoney();
    /// <summary>
    /// cb may be null, so test it before invoking.
    /// </summary>
    void ShowMHZBBattleMatchUI(Action? cb);
    void MHZBGetBattleRecordData(CSMHZBGetBattleRecordRes resData);
    void ShowMHZBChallengeRecordUI();
    void ShowMHZBAwardUI();
    void ShowMHZBRankUI();
    void CloseMHZBRankUI();
    /// <summary>
    /// the two flags set separately whether to move to the player's own entry and whether to show
    /// the rank change.
    /// </summary>
    void ShowMHZBMainUI(bool moveToSelf, bool showRangChange);
    void UpdateMHZBData();
    void UpdateMHZBMatchPlayerListData();
    void ShowMHZBLineupUI(LordInfoData lordInfoData);
    void ShowMHZBChangeSquadUI();
    void UpdateMHZBRedPoint();
    void OnUnLockSlot(int slotID);

    // opens the change of rank
    void ShowRankingChangeUI(LordInfoData lordInfoData, CSRankInfo rankInfo, CSBootyAwardList bootyAwardList, string Title);
}
