namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "CloseMainActivityUI", "OnRedDotValueChange", "CloseGameMainUI", "PlayUseStmaAnime", "UpdateBagSize")]
public interface ICommUI
{
    void ShowConsentAgreementUI();
    void ShowWaitUI(uint echoSeq);
    void ShowWaitUITip(uint echoSeq, string tip);
    void FinWaitUI(uint echoSeq);
    void ShowLoadingUI(Action? onLoaded);
    void CloseLoadingUI();
    void UpdateLoadingUIProgress(uint curValue, uint maxValue); // loading progress in per cent
    void UpdateLoadingUITips(string tips);
    void ShowFadeUI(Action? onLoaded); // fade instead of the loading screen
    void OnLevelLoaded();
    void OnLoadFinish();
    void ShowGmPannel();
    void ShowGameMainUI(Action? onLoaded);
    void UpdataGuaJiData(CSGuaJiData data);
    void UpdateGameMainJHRedNote(bool bShow, bool isNew);
    void OnActivityOpenChg();
    void MainUIShowed();
    void ShowEquipPageModel(bool isShow);
    void ShowGetRewardUI(CSBootyAwardList awardList, bool bShowExp, bool haveAdFun, AdType adType);
    void ShowGetBigPrizeUI(CSBootyAwardItem data);
    void DispatchDestroyUI(string uiType); // reward window destroyed
    void ShowGetRewardUIInBattle(int librarySkillId);
    void CloseGetRewardUIInBattle();
    void ShowSaoDangUI(); // sweep rewards appended
    void RefreshSaoDang();
    void ShowGameWorldTip(CSBroadcastNotifyRes msg); // text for all players
    void ShowChangeNameUI();
    void CloseChangeNameUI();
    void ShowChangeSexUI();
    void CloseChangeSexUI();
    void ShowCommonChooseUI(CommonChooseParam param); // opens a selection by quality
    void ShowPropertyDetailUI(EquipPropertyDetailUIType type, uint index);
    void ShowFashionYuanFenUI();
    void ShowAsyncWaitUI(string className); // wait sign, window loading
    void ShowAsyncWaitUITip(string recordName, string showTip); // wait sign with a text, window loading
    void RemoveAsyncWaitRecord(string className); // loading of a window ended
    void CacheUnFinishLevelData(CSNotifyUnFinishLevelData resData);
    void UpdateRedData(RedNodeType redType, int param);
    void ShowEmojiEditorUI();

    // opens the choice of rewards
    void ShowCommonOptionalUI(BootyAwardListArray addList, BootyAwardListArray previewList, ReqActionShell reqAction, uint arg1);
    void ShowCommonBoxTip(CSBootyAwardList bootyList, float posX); // content of a reward box
    void ShowMainActivityUI();
    void UpdateActivityNextOpenTime(int activityType, int openTime);
    void OnActivityTaskCfgUpdate();
    void OnActivityTaskDataUpdate();
    void OnRedDotValueChangeByType(RedNodeType redType, int param, bool value); // red node set
}
