namespace GameLogic;

[DEventInterface(
    DEventGroup.GroupUI,
    "HandLevelEmjio",
    "RefreshWorldBossTime",
    "StartExpFly",
    "ShowMonkRandomSkillUI",
    "CloseMonkRandomSkillUI",
    "ShowTaoistRandomSkillUI",
    "OnTaoistRollRes",
    "OnMonkSuccess"
)]
public interface IBattleUI
{
    void ShowBattleMainUI(); // battle loaded, opens the main page
    void ShowPauseUI(ChapterType chapterType);
    void ShowBattleResultUI(CSFinChapterRes resData);
    void CloseBattleResultUI();
    void ChooseRandomSkillId(int skillId); // random skill gained
    void ShowLevelEventOpenBoxUI(uint gid, int skillCnt, int[] skillList);
    void CloseLevelEventOpenBoxUI();
    void ShowEvilRandomSkillUI(uint gid, int skillId);
    void OnInsideExpChange(AddExpParam param);
    void RefreshBattleUIGold();
    void ShowReliveUI(bool isPvp);
    void CloseReliveUI();
    void ShowMysteriousLadyBossUI(uint gid, int skillCnt, int[] skillList); // opens the lady's shop
    void OnLearnSkillSuccess(); // level-up skill learned
    void OnLearnEvilSkillSuccess(); // the evil spirit's gift learned
    void OnLevelEventSuccess(LevelEventType eventType, CSSelectLevelEventRes resData);
    void ShowRandomSkillUI(CSLevelEventData data);
    void ShowSkillTipUI(int skillId);
    void CloseSkillTipUI();
    void MainPlayerMPChg();
    void MainPlayerZhaoShiChg();
    void ShowXyQuickLearnSkill(uint gid, int skillCnt, int[] skillList); // opens the skill choice, ZevevOvav
    void RefreshXYQuickLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt); // refreshes the skill choice, ZevevOvav
    void CloseXYQuickLearnSkillUI(); // closes the skill choice, ZevevOvav
    void OnShowFigthChange(ulong oldFight, ulong newFight); // combat power rose
    void ShowZevevOvavRuleUI();
    void CloseAllBattleUI(bool leaveBattle);
    void OnEnterStageLeftTime(uint resDataLeftTime, bool isEnd); // countdown to the next stage
    void OnXYRankChgEvent(CSNotifyXyRankChangeEvent resData);
    void ShowWaitOtherUI(bool show);
    void CloseAllEventUI();
    void UpdateLevelEmjioData();
    void ShowWorldBossMainUI(bool show);
    void ShowWorldBossRuleUI();
    void ShowWorldBossAwardUI();
    void ShowWorldBossLearnSkill(uint gid, int skillCnt, int[] skillList);
    void ShowMHZBLearnSkill(uint gid, int skillCnt, int[] skillList);
    void RefreshMHZBLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt);
    void CloseMHZBLearnSkill();
    void ShowLeagueBossLearnSkill(uint gid, int skillCnt, int[] skillList);
    void RefreshLeagueBossLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt);
    void CloseLeagueBossLearnSkill();

    // refreshes the skill choice, world boss and others
    void RefreshWorldBossLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt);
    void CloseWorldBossLearnSkill(); // closes the skill choice, world boss and others
    void UpdataWorldBossInfo();
    void RefreshBuyBossFightCnt();
    void RefreshWorldBossData();
    void ShowRuleUI(string content);
    void RefreshBuyXYFightCnt(); // daily challenges stored
    void ShowMiJingMainUI();
    void ShowCustomBossRuleUI();
    void ShowHellLevelLearnSkill(uint gid, int skillCnt, int[] skillList);
    void RefreshHellLevelLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt);
    void CloseHellLevelLearnSkillUI();
    void OnPlayLongHunSkill();
    void OnPlayerSummon();
    void ShowTeleporterLoadingUI(TeleporterParam param);
    void HideTeleporterLoadingUI(uint itemId);
    void ShowElementTeamQuickSkill(uint gid, int skillCnt, int[] skillList);
    void RefreshElementTeamQuickSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt);
    void CloseElementTeamQuickSkill();
    void OnElementTeamRankChgEvent(CSNotifyElementTeamRankChange resData);
    void RefreshTanSheShootCnt(uint shootCnt); // shots left
    void RefreshLYXFShootCnt(uint totalShootCnt, uint curShootCnt); // balls left
    void ShowLYXFGuideTips(bool isShow);
    void CloseElementTeamBattleInfoUI();
    void ShowBattleEmojiUI(bool bShow);
    void NotifyShowBattleEmojiLeftTime(ulong roleID, float time); // emoji cooldown of a role
    void RefreshBeastTideGoldNum(ulong gold);
    void OnLvUpRandomSkillUIClose();
    void OnShowBeastTideRandomSKillUI(BattleCore.LevelEventParam param); // skill choice due
    void OnBossSuperArmorChg(bool set);
    void BuffDataChange(int buffId); // buffs of the player changed
    void OnBossToughnessChanged(uint actorID, int totalCfgDamage, int currentDamage, int type);
}
