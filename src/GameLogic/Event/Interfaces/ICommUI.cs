namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "CloseMainActivityUI", "OnRedDotValueChange", "CloseGameMainUI", "PlayUseStmaAnime", "UpdateBagSize")]
public interface ICommUI
{
    void ShowConsentAgreementUI(); // opens the consent
    void ShowWaitUI(uint echoSeq); // wait sign on
    void ShowWaitUITip(uint echoSeq, string tip); // wait sign on, with a text
    void FinWaitUI(uint echoSeq); // wait sign off
    void ShowLoadingUI(Action? onLoaded); // loading screen on
    void CloseLoadingUI(); // loading screen off
    void UpdateLoadingUIProgress(uint curValue, uint maxValue); // loading progress in per cent
    void UpdateLoadingUITips(string tips); // text on the loading screen
    void ShowFadeUI(Action? onLoaded); // fade instead of the loading screen
    void OnLevelLoaded(); // level started
    void OnLoadFinish(); // loading complete
    void ShowGmPannel(); // opens the GM panel
    void ShowGameMainUI(Action? onLoaded); // opens the main window
    void UpdataGuaJiData(CSGuaJiData data); // idle rewards stored
    void UpdateGameMainJHRedNote(bool bShow, bool isNew); // red mark of the page
    void OnActivityOpenChg(); // open activities stored
    void MainUIShowed(); // main window exists
    void ShowEquipPageModel(bool isShow); // role model on or off
    void ShowGetRewardUI(CSBootyAwardList awardList, bool bShowExp, bool haveAdFun, AdType adType); // opens the reward window
    void ShowGetBigPrizeUI(CSBootyAwardItem data); // opens the big prize
    void DispatchDestroyUI(string uiType); // reward window destroyed
    void ShowGetRewardUIInBattle(int librarySkillId); // reward shown in battle
    void CloseGetRewardUIInBattle(); // reward in battle hidden
    void ShowSaoDangUI(); // sweep rewards appended
    void RefreshSaoDang(); // sweep list refreshes
    void ShowGameWorldTip(CSBroadcastNotifyRes msg); // text for all players
    void ShowChangeNameUI(); // opens the renaming
    void CloseChangeNameUI(); // closes the renaming
    void ShowChangeSexUI(); // opens the change of sex
    void CloseChangeSexUI(); // closes the change of sex
    void ShowCommonChooseUI(CommonChooseParam param); // opens a selection by quality
    void ShowPropertyDetailUI(EquipPropertyDetailUIType type, uint index); // opens the attribute details
    void ShowFashionYuanFenUI(); // opens the fashion sets
    void ShowAsyncWaitUI(string className); // wait sign, window loading
    void ShowAsyncWaitUITip(string recordName, string showTip); // wait sign with a text, window loading
    void RemoveAsyncWaitRecord(string className); // loading of a window ended
    void CacheUnFinishLevelData(CSNotifyUnFinishLevelData resData); // unfinished level exists
    void UpdateRedData(RedNodeType redType, int param); // red node set or cleared
    void ShowEmojiEditorUI(); // opens the emoji editor

    // opens the choice of rewards
    void ShowCommonOptionalUI(BootyAwardListArray addList, BootyAwardListArray previewList, ReqActionShell reqAction, uint arg1);
    void ShowCommonBoxTip(CSBootyAwardList bootyList, float posX); // content of a reward box
    void ShowMainActivityUI(); // opens the activities
    void UpdateActivityNextOpenTime(int activityType, int openTime); // next opening times known
    void OnActivityTaskCfgUpdate(); // task settings stored
    void OnActivityTaskDataUpdate(); // task progress stored
    void OnRedDotValueChangeByType(RedNodeType redType, int param, bool value); // red node set
}
