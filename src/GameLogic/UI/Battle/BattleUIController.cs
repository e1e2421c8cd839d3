namespace GameLogic;

/// <summary>Opens and closes the windows of battles as events ask for them.</summary>
public sealed class BattleUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IBattleUI_Event.ShowBattleMainUI, () => Ui.Open<BattleMainUI>());
        On(IBattleUI_Event.ShowPauseUI, type =>
        {
            if (type == ChapterType.CHAPTER_TYPE_BEAST_TIDE)
                Ui.Open<BeastTideSkillPauseUI>();
            else
                Ui.Open<PauseUI>();
        });
        On(IBattleUI_Event.ShowReliveUI, isPvp =>
        {
            if (isPvp)
                Ui.Open<ReliveUIPvp>();
            else
                Ui.Open<ReliveUI>(window => window.Init());
        });
        On(IBattleUI_Event.ShowRuleUI, text => Ui.Open<ZevevOvavRuleUI>(window => window.InitContent(text)));
        On(IBattleUI_Event.CloseReliveUI, CloseRelive);
        On(IBattleUI_Event.ShowBattleResultUI, ShowResult);
        On(IBattleUI_Event.CloseBattleResultUI, Ui.CloseAll<BattleResultUI>);
        On(IBattleUI_Event.ShowBattleEmojiUI, shown =>
        {
            if (shown)
                Ui.Open<BattleEmojiUI>();
            else
                Ui.Close<BattleEmojiUI>();
        });
        On(IBattleUI_Event.ShowRandomSkillUI, data =>
        {
            if (BattleSys.Instance.GetLevelMgr().Status == LevelStatus.StatusWaitExitHome)
                return;
            if (BattleSys.Instance.IsPvp)
                Ui.Open<PvpLevelUpRandomSkillUI>(window => window.Init(data));
            else
                Ui.Open<NewLevelUpRandomSkillUI>(window => window.Init(data));
        });
        On(IBattleUI_Event.ChooseRandomSkillId, skillId =>
        {
            if (
                !BattleSys.Instance.CheckNotShowAward() && SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)skillId) is { } row
            )
                Ui.Open<ChooseRandomSkillTipUI>(window => window.ShowDes(row.Name, row.Desc));
        });
        On(IBattleUI_Event.ShowSkillTipUI, skillId => Ui.Open<SkillTipUI>(window => window.Init(skillId)));
        On(IBattleUI_Event.CloseSkillTipUI, Ui.Close<SkillTipUI>);
        On(IBattleUI_Event.OnEnterStageLeftTime, (left, isEnd) => Ui.Open<NextStageCountDownUI>(window => window.Init(left, isEnd)));
        On(IBattleUI_Event.ShowLevelEventOpenBoxUI, (gid, count, skills) =>
            Ui.Open<LevelEventOpenBoxUI>(window => window.Init(gid, count, skills))
        );
        On(IBattleUI_Event.CloseLevelEventOpenBoxUI, Ui.Close<LevelEventOpenBoxUI>);
        On(IBattleUI_Event.ShowEvilRandomSkillUI, (gid, skill) => Ui.Open<EvilRandomSkillUI>(window => window.Init(gid, skill)));
        On(IBattleUI_Event.OnLearnEvilSkillSuccess, Ui.Close<EvilRandomSkillUI>);
        On(IBattleUI_Event.ShowMysteriousLadyBossUI, (_, count, offers) =>
            Ui.Open<MysteriousLadyBossUI>(window => window.Init(count, offers))
        );
        Offers<HellLevelLearnSkillUI>(
            IBattleUI_Event.ShowHellLevelLearnSkill,
            IBattleUI_Event.RefreshHellLevelLearnSkill,
            IBattleUI_Event.CloseHellLevelLearnSkillUI
        );
        Offers<LeagueLearnSkillUI>(
            IBattleUI_Event.ShowLeagueBossLearnSkill,
            IBattleUI_Event.RefreshLeagueBossLearnSkill,
            IBattleUI_Event.CloseLeagueBossLearnSkill
        );
        Offers<WorldBossLearnSkillUI>(
            IBattleUI_Event.ShowWorldBossLearnSkill,
            IBattleUI_Event.RefreshWorldBossLearnSkill,
            IBattleUI_Event.CloseWorldBossLearnSkill
        );
        Offers<WorldBossLearnSkillUI>(
            IBattleUI_Event.ShowMHZBLearnSkill,
            IBattleUI_Event.RefreshMHZBLearnSkill,
            IBattleUI_Event.CloseMHZBLearnSkill
        );
        On(IBattleUI_Event.ShowWorldBossMainUI, shown =>
        {
            if (shown)
                Ui.Open<WorldBossMainUI>();
            else
                Ui.Close<WorldBossMainUI>();
        });
        Fights(
            ChapterType.CHAPTER_TYPE_MHZB,
            () => GameEvent.Get<IMHZBUI>().ShowMHZBMainUI(true, false),
            res => Ui.Open<MHZBBattleResultUI>(window => window.InitUI(res)),
            Mood.Island
        );
        Fights(
            ChapterType.CHAPTER_TYPE_WORLD_BOSS,
            () => Ui.Open<WorldBossMainUI>(),
            res => Ui.Open<WorldBossResultUI>(window => window.InitUI(res))
        );
        On(IBattleUI_Event.ShowWorldBossAwardUI, () => Ui.Open<WorldBossAwardUI>(window => window.InitWorldBoss()));
        On(IBattleUI_Event.ShowWorldBossRuleUI, () => Ui.ShowRule(ID_LABEL_WORLD_BOSS_RULE_TIP));
        On(IBattleUI_Event.ShowCustomBossRuleUI, () => Ui.ShowRule(ID_LABEL_CUSTOM_BOSS_RULE_CONTENT));
        On(IBattleUI_Event.CloseAllEventUI, CloseChoices);
        On(IBattleUI_Event.CloseAllBattleUI, leaveBattle =>
        {
            Ui.Close<NextStageCountDownUI>();
            Ui.Close<PauseUI>();
            Ui.Close<ButtonTipTitleConfirmUI>(); // whether to leave what is over
            CloseRelive();
            CloseChoices();
            Ui.Close<SkillTipUI>();
            Ui.Close<BattleEmojiUI>();
            if (leaveBattle)
                Ui.Close<BattleMainUI>();
        });
        On(ILevelUpUI_Event.ShowLevelUpUI, (oldLevel, newLevel) => Ui.Open<LevelUpUI>(window => window.InitUI(oldLevel, newLevel)));
        On(ILevelUpUI_Event.CloseLevelUpUI, Ui.Close<LevelUpUI>);
    }

    static void CloseChoices()
    {
        Ui.Close<NewLevelUpRandomSkillUI>();
        Ui.Close<PvpLevelUpRandomSkillUI>();
        Ui.Close<LevelEventOpenBoxUI>();
        Ui.Close<EvilRandomSkillUI>();
        Ui.Close<MysteriousLadyBossUI>();
        Ui.CloseAll<SkillOfferWindow>();
    }

    static void CloseRelive()
    {
        Ui.Close<ReliveUI>();
        Ui.Close<ReliveUIPvp>();
    }

    static void ShowResult(CSFinChapterRes res)
    {
        var type = LevelCfgMgr.Instance.GetChapterType(res.Chapter.ChapterID, (LevelDifficultType)res.Chapter.Difficult);
        if (BattleSys.Modes.GetValueOrDefault(type).Result is { } show)
            show(res);
        else if (res.PlayerCount > 1)
            Ui.Open<BattleResultUIMulti>(window => window.InitUI(res));
        else
            Ui.Open<BattleResultUI>(window => window.InitUI(res));
    }
}
