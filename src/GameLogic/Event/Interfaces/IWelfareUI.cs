namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowDongFuXunBaoUI", "SignInHideByDay")]
public interface IWelfareUI
{
    void ShowWelfareUI(WelfareType type);
    void ShowSignInUI(SignInType type);
    void ShowSingleChargeUI();
    void SignInSucc();
    void UpdataLimitChargeData();
    void RefreshFirstCharge();
    void RefreshSecondCharge();
    void ShowFirstChargeUI();
    void ShowFirstChargeGiftUI(); // opens the luxury first charge
    void RefreshFirstGiftCharge(); // luxury first charge set
    void OnCloseFirstChargeUI();
    void ShowSecondChargeUI();
    void RefreshLianXuCharge(); // consecutive charge changed
    void GetLianXuAwardSucc();
    void UpdataLevelLimitGift();
    void UpdataFestivalSignData();
    void UpdataCollectWordData();
    void UpdataTotalChargeData();
    void ShowSuperVipUI();
    void UpdateIslandGiftData();
    void RefreshIslandGiftRed();
    void SendTruningGiftData(CSIslandGiftDrawRes data);
    void ShowTargetGiftUI(TargetGiftType giftType);
    void TargetGiftDataChange();
    void ShowZhaoCaiUI(bool bShow);
    void RefreshZhaoCaiMaoData();
    void RefreshZhaoCaiRecord();
    void UpdateFreeBuyData();
    void UpdateQuestuionData();
    void ShowQuestionUI(string title, string url, float delayCloseTime, bool isImageUrl);
    void UpdatePeraonalGift();
    void OnSevenDayDataChange();
    void OnSevenDayTaskCfgChange();
    void OnSevenDaySubTaskCfgChange();
    void OnSevenDayTaskCntAwardCfgChange();
    void OnSevenDayIconCfgChange();
    void CheckSevenDayEntrance();
    void UpdateDiamondGift();
    void OnXianJunBaoKuActCfgChange();
    void OnXianJunBaoKuActDataChange();
    void OnXianJunbaoKuActRecordChange();
    void ShowXianJunBaoKuUIBoxTip(CSBootyAwardList bootyList, float posX); // box not yet due clicked
    void OnXianJunBaoKuTurnResult(CSXianJunActTurnRes res);
    void ShowXianJunBaoKuRuleUI();
    void ShowMysticalTreasureUI();
    void ShowMysticalTreasureRuleUI();
    void ShowXianYuHuiKuiUI();
    void OnXianYuHuiKuiChange();
    void RefreshNewLianXuCharge();
    void RefreshTianTianCharge();
    void RefreshSeniorLianXuCharge();
    void GetNewLianXuAwardSucc();
    void GetTianTianAwardSucc();
    void GetSeniorLianXuAwardSucc();
    void RefreshJoinQQGroupRed();
    void ShowWeekendShopSelectUI(uint commondityID, int itemBoxIndex);
    void UpdateDailySuperValueGiftData();
    void UpdateSuperValueFundCfg();
    void UpdateSuperValueFundData();
    void UpdateGrowFundCfg();
    void UpdateGrowFundData();
    void RefreshSuperValueFundRed();
    void RefreshGrowFundRed();
    void ShowYongPanUI();
    void YongPanStartTurn(); // draw granted, wheel may turn
    void YongPanEndTurn();
    void SetYongPanCloseBtnOn(bool isOn);
    void UpdateYongPanData();
    void UpdateYongPanRoundAwardData();
    void SpecialSaleDataChange();
    void ShowSpecialSaleUI();
    void OnSpecialSaleUIClose();
    void OnLuckyWeekCardChange();
    void OnDiamondWeekCardChange();
    void OnSetXianJunClose(bool isOn);
    void ShowShareActivityUI();
    void OnShareActivityDataChange();
    void ShowGroupActivityUI();
    void OnGroupBuyActivityDataChange();
    void OnWeekendShopDataChange();
    void RefreshWeekendShopSelectUI(uint bootyID, int index);
    void CloseWeekendShopSelectUI();
    void ShowTeamLivenessUI();
    void UpdateDailyTaskData();
    void OnSingleChargeDataChange();
}
