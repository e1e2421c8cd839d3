namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "ShowDongFuXunBaoUI", "SignInHideByDay")]
public interface IWelfareUI
{
    void ShowWelfareUI(WelfareType type); // opens the benefits on a page
    void ShowSignInUI(SignInType type); // opens the sign-in
    void ShowSingleChargeUI(); // opens the single charge
    void SignInSucc(); // sign-in stored
    void UpdataLimitChargeData(); // consumption rewards changed
    void RefreshFirstCharge(); // first charge changed
    void RefreshSecondCharge(); // second charge changed
    void ShowFirstChargeUI(); // opens the first charge
    void ShowFirstChargeGiftUI(); // opens the luxury first charge
    void RefreshFirstGiftCharge(); // luxury first charge set
    void OnCloseFirstChargeUI(); // first charge closed
    void ShowSecondChargeUI(); // opens the second charge
    void RefreshLianXuCharge(); // consecutive charge changed
    void GetLianXuAwardSucc(); // consecutive reward taken
    void UpdataLevelLimitGift(); // level gifts changed
    void UpdataFestivalSignData(); // festival sign-in changed
    void UpdataCollectWordData(); // word collection changed
    void UpdataTotalChargeData(); // cumulative charge changed
    void ShowSuperVipUI(); // opens the super VIP
    void UpdateIslandGiftData(); // island gift set
    void RefreshIslandGiftRed(); // red mark of the island gift
    void SendTruningGiftData(CSIslandGiftDrawRes data); // island-gift draw granted
    void ShowTargetGiftUI(TargetGiftType giftType); // opens a target gift
    void TargetGiftDataChange(); // target gifts stored
    void ShowZhaoCaiUI(bool bShow); // opens ZhaoCai
    void RefreshZhaoCaiMaoData(); // ZhaoCai stored
    void RefreshZhaoCaiRecord(); // ZhaoCai records stored
    void UpdateFreeBuyData(); // free purchase changed
    void UpdateQuestuionData(); // questionnaire changed
    void ShowQuestionUI(string title, string url, float delayCloseTime, bool isImageUrl); // opens the questionnaire
    void UpdatePeraonalGift(); // personal gift changed
    void OnSevenDayDataChange(); // carnival tasks stored
    void OnSevenDayTaskCfgChange(); // carnival tasks set
    void OnSevenDaySubTaskCfgChange(); // carnival sub-tasks set
    void OnSevenDayTaskCntAwardCfgChange(); // carnival count rewards set
    void OnSevenDayIconCfgChange(); // carnival icons set
    void CheckSevenDayEntrance(); // entry of the carnival may differ
    void UpdateDiamondGift(); // own gift changed
    void OnXianJunBaoKuActCfgChange(); // treasury settings stored
    void OnXianJunBaoKuActDataChange(); // treasury data stored
    void OnXianJunbaoKuActRecordChange(); // treasury records stored
    void ShowXianJunBaoKuUIBoxTip(CSBootyAwardList bootyList, float posX); // box not yet due clicked
    void OnXianJunBaoKuTurnResult(CSXianJunActTurnRes res); // draw granted
    void ShowXianJunBaoKuRuleUI(); // opens the rules
    void ShowMysticalTreasureUI(); // opens the mystical treasure
    void ShowMysticalTreasureRuleUI(); // opens its rules
    void ShowXianYuHuiKuiUI(); // opens the diamond return
    void OnXianYuHuiKuiChange(); // diamond return stored
    void RefreshNewLianXuCharge(); // new consecutive charge changed
    void RefreshTianTianCharge(); // daily charge changed
    void RefreshSeniorLianXuCharge(); // senior charge changed
    void GetNewLianXuAwardSucc(); // new consecutive reward taken
    void GetTianTianAwardSucc(); // daily-charge reward taken
    void GetSeniorLianXuAwardSucc(); // senior reward taken
    void RefreshJoinQQGroupRed(); // red mark of the group
    void ShowWeekendShopSelectUI(uint commondityID, int itemBoxIndex); // opens the choice of goods
    void UpdateDailySuperValueGiftData(); // daily value gift stored
    void UpdateSuperValueFundCfg(); // value fund settings stored
    void UpdateSuperValueFundData(); // value fund stored
    void UpdateGrowFundCfg(); // growth fund settings stored
    void UpdateGrowFundData(); // growth fund stored
    void RefreshSuperValueFundRed(); // red mark of the value fund
    void RefreshGrowFundRed(); // red mark of the growth fund
    void ShowYongPanUI(); // opens the YongPan wheel
    void YongPanStartTurn(); // draw granted, wheel may turn
    void YongPanEndTurn(); // wheel has stopped
    void SetYongPanCloseBtnOn(bool isOn); // close button on or off
    void UpdateYongPanData(); // wheel data stored
    void UpdateYongPanRoundAwardData(); // round reward taken
    void SpecialSaleDataChange(); // special sale stored
    void ShowSpecialSaleUI(); // opens the special sale
    void OnSpecialSaleUIClose(); // special sale closed
    void OnLuckyWeekCardChange(); // week-card data or settings changed
    void OnDiamondWeekCardChange(); // diamond week card changed
    void OnSetXianJunClose(bool isOn); // close button on or off
    void ShowShareActivityUI(); // opens the sharing
    void OnShareActivityDataChange(); // invitations stored
    void ShowGroupActivityUI(); // opens the group buying
    void OnGroupBuyActivityDataChange(); // group buying stored
    void OnWeekendShopDataChange(); // weekend shop stored
    void RefreshWeekendShopSelectUI(uint bootyID, int index); // goods picked
    void CloseWeekendShopSelectUI(); // closes the choice
    void ShowTeamLivenessUI(); // opens the team liveness
    void UpdateDailyTaskData(); // daily tasks stored
    void OnSingleChargeDataChange(); // single charge stored
}
