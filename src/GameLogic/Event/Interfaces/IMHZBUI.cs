namespace GameLogic;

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
    void UpdateMHZBMoney(); // arena money stored
    void ShowMHZBBattleMatchUI(Action? cb); // opens the matching
    void MHZBGetBattleRecordData(CSMHZBGetBattleRecordRes resData); // battle records stored
    void ShowMHZBChallengeRecordUI(); // opens the challenge records
    void ShowMHZBAwardUI(); // opens the rank rewards
    void ShowMHZBRankUI(); // opens the top list
    void CloseMHZBRankUI(); // top list closed
    void ShowMHZBMainUI(bool moveToSelf, bool showRangChange); // opens the arena
    void UpdateMHZBData(); // arena data stored
    void UpdateMHZBMatchPlayerListData(); // opponents stored
    void ShowMHZBLineupUI(LordInfoData lordInfoData); // opens the lineup
    void ShowMHZBChangeSquadUI(); // opens the change of squad
    void UpdateMHZBRedPoint(); // red mark of the arena
    void OnUnLockSlot(int slotID); // slot unlocked

    // opens the change of rank
    void ShowRankingChangeUI(LordInfoData lordInfoData, CSRankInfo rankInfo, CSBootyAwardList bootyAwardList, string Title);
}
