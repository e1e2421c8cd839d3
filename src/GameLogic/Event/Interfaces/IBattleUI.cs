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
    void ShowPauseUI(ChapterType chapterType); // opens the pause window
    void ShowBattleResultUI(CSFinChapterRes resData); // opens the result
    void CloseBattleResultUI(); // closes the result
    void ChooseRandomSkillId(int skillId); // random skill gained
    void ShowLevelEventOpenBoxUI(uint gid, int skillCnt, int[] skillList); // opens the box event
    void CloseLevelEventOpenBoxUI(); // closes the box event
    void ShowEvilRandomSkillUI(uint gid, int skillId); // opens the evil skill offer
    void OnInsideExpChange(AddExpParam param); // battle level and experience set
    void RefreshBattleUIGold(); // gold of the battle
    void ShowReliveUI(bool isPvp); // opens the revive window
    void CloseReliveUI(); // closes the revive window
    void ShowMysteriousLadyBossUI(uint gid, int skillCnt, int[] skillList); // opens the lady's shop
    void OnLearnSkillSuccess(); // level-up skill learned
    void OnLearnEvilSkillSuccess(); // the evil spirit's gift learned
    void OnLevelEventSuccess(LevelEventType eventType, CSSelectLevelEventRes resData); // level event granted
    void ShowRandomSkillUI(CSLevelEventData data); // opens the random-skill choice
    void ShowSkillTipUI(int skillId); // skill tip on
    void CloseSkillTipUI(); // skill tip off
    void MainPlayerMPChg(); // mana changed
    void MainPlayerZhaoShiChg(); // moves changed
    void ShowXyQuickLearnSkill(uint gid, int skillCnt, int[] skillList); // opens the skill choice, ZevevOvav
    void RefreshXYQuickLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt); // refreshes the skill choice, ZevevOvav
    void CloseXYQuickLearnSkillUI(); // closes the skill choice, ZevevOvav
    void OnShowFigthChange(ulong oldFight, ulong newFight); // combat power rose
    void ShowZevevOvavRuleUI(); // opens the ZevevOvav rules
    void CloseAllBattleUI(bool leaveBattle); // closes all battle windows
    void OnEnterStageLeftTime(uint resDataLeftTime, bool isEnd); // countdown to the next stage
    void OnXYRankChgEvent(CSNotifyXyRankChangeEvent resData); // ZevevOvav ranking changed
    void ShowWaitOtherUI(bool show); // waiting for the others
    void CloseAllEventUI(); // closes all level events
    void UpdateLevelEmjioData(); // emojis stored
    void ShowWorldBossMainUI(bool show); // opens the world boss
    void ShowWorldBossRuleUI(); // opens its rules
    void ShowWorldBossAwardUI(); // opens its rewards
    void ShowWorldBossLearnSkill(uint gid, int skillCnt, int[] skillList); // opens the skill choice, world boss
    void ShowMHZBLearnSkill(uint gid, int skillCnt, int[] skillList); // opens the skill choice, arena
    void RefreshMHZBLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt); // refreshes the skill choice, arena
    void CloseMHZBLearnSkill(); // closes the skill choice, arena
    void ShowLeagueBossLearnSkill(uint gid, int skillCnt, int[] skillList); // opens the skill choice, league boss
    void RefreshLeagueBossLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt); // refreshes the skill choice, league boss
    void CloseLeagueBossLearnSkill(); // closes the skill choice, league boss

    // refreshes the skill choice, world boss and others
    void RefreshWorldBossLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt);
    void CloseWorldBossLearnSkill(); // closes the skill choice, world boss and others
    void UpdataWorldBossInfo(); // world-boss news changed
    void RefreshBuyBossFightCnt(); // fight count stored
    void RefreshWorldBossData(); // world-boss data stored
    void ShowRuleUI(string content); // opens a rule text
    void RefreshBuyXYFightCnt(); // daily challenges stored
    void ShowMiJingMainUI(); // opens the secret realm
    void ShowCustomBossRuleUI(); // opens the custom-boss rules
    void ShowHellLevelLearnSkill(uint gid, int skillCnt, int[] skillList); // opens the skill choice, hell level
    void RefreshHellLevelLearnSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt); // refreshes the skill choice, hell level
    void CloseHellLevelLearnSkillUI(); // closes the skill choice, hell level
    void OnPlayLongHunSkill(); // dragon-soul skill cast
    void OnPlayerSummon(); // summon appears
    void ShowTeleporterLoadingUI(TeleporterParam param); // teleporter bar on
    void HideTeleporterLoadingUI(uint itemId); // teleporter bar off
    void ShowElementTeamQuickSkill(uint gid, int skillCnt, int[] skillList); // opens the skill choice, tower
    void RefreshElementTeamQuickSkill(uint gid, int skillCnt, int[] skillList, int rerandCnt); // refreshes the skill choice, tower
    void CloseElementTeamQuickSkill(); // closes the skill choice, tower
    void OnElementTeamRankChgEvent(CSNotifyElementTeamRankChange resData); // tower ranking changed
    void RefreshTanSheShootCnt(uint shootCnt); // shots left
    void RefreshLYXFShootCnt(uint totalShootCnt, uint curShootCnt); // balls left
    void ShowLYXFGuideTips(bool isShow); // guide shown or hidden
    void CloseElementTeamBattleInfoUI(); // closes the team battle details
    void ShowBattleEmojiUI(bool bShow); // emoji panel on or off
    void NotifyShowBattleEmojiLeftTime(ulong roleID, float time); // emoji cooldown of a role
    void RefreshBeastTideGoldNum(ulong gold); // gold of the beast tide
    void OnLvUpRandomSkillUIClose(); // skill choice finished
    void OnShowBeastTideRandomSKillUI(BattleCore.LevelEventParam param); // skill choice due
    void OnBossSuperArmorChg(bool set); // super armour on or off
    void BuffDataChange(int buffId); // buffs of the player changed
    void OnBossToughnessChanged(uint actorID, int totalCfgDamage, int currentDamage, int type); // boss toughness changed
}
