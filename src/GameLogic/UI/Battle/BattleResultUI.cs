namespace GameLogic;

/// <summary>How a chapter ended: how far, what for, and how much wiser the hero is.</summary>
public partial class BattleResultUI : UIWindow
{
    const float FillSeconds = 0.6f, Delay = 0.1f;

    uint m_previousLevel, m_soundId;
    bool m_haveShowLevelUp;
    AdType m_advert;

    public override bool IsFixedUI() => true;
    public override bool HoldsNews => true;

    public override bool Back()
    {
        OnClickCloseBtn();
        return true;
    }

    protected override void RegisterEvent() => On(IADLogic_Event.AdWatchNotify, (_, _) => m_btnPlayAd.Show(false));

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleUI>().CloseElementTeamBattleInfoUI();
        Own(Ui.PauseBattle());
        SetEffect(m_effNode, CommonEffectID.EffectGetRewardUI);
        m_soundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBattleResult);
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_goCard);

    protected override void OnDestroy()
    {
        UiSounds.Stop(ref m_soundId);
        GameEvent.Get<ILevelUpUI>().CloseLevelUpUI();
    }

    public void InitUI(CSFinChapterRes resData)
    {
        if (Ui.Me is not { } me || LevelCfgMgr.Instance.GetChapterCfg(resData.Chapter.ChapterID, (LevelDifficultType)resData.Chapter.Difficult) is not { } chapter) return;
        m_textTitle.Set(ID_LABEL_NORMAL_TITLE);
        if (resData.IsFinChapter != 0) m_textResult.Set(ID_LABEL_BEAST_TIDE_CHALLENGE_SUCCESS);
        m_textChapter.Set(chapter.Name);
        m_goDifficult.Show(chapter.Difficult > (int)LevelDifficultType.DifficultNormal);
        m_textDifficult.Set(MainLevelPage.NameOf((LevelDifficultType)chapter.Difficult));
        m_textStage.Set(resData.Stage);
        m_goDefeat.Show(resData.DefeatGlobal > 0);
        m_textDefeat.Set($"{resData.DefeatGlobal}%");
        m_goRecord.Show(resData.Stage > me.GetMaxPassStage((LevelDifficultType)resData.Chapter.Difficult, resData.Chapter.ChapterID));
        m_previousLevel = me.LastLevel;
        m_awards.FillAwards(resData.BootyAwardList);
        bool normal = chapter.ChapterType == (int)ChapterType.CHAPTER_TYPE_NORMAL;
        ShowWaysToGrow(resData.IsFinChapter == 0 && normal && resData.PlayerCount < 2);
        m_advert = resData.Chapter.Difficult == (int)LevelDifficultType.DifficultNormal ? AdType.AD_TYPE_NORMAL_BATTLE_SETTLEMENT : AdType.AD_TYPE_ELITE_BATTLE_SETTLEMENT;
        m_btnPlayAd.Show(normal && Adverts.Offered(m_advert) && Awards(resData, BootyItemType.BOOTY_ITEM_TYPE_GOLD).Any());
        RunSteps(ShowExp(me.LastLevel, me.LastExp, Awards(resData, BootyItemType.BOOTY_ITEM_TYPE_EXP).Sum(award => (long)award.AwardItemCnt)));
        OnInit(resData);
    }

    protected virtual void OnInit(CSFinChapterRes resData) { }

    static IEnumerable<CSBootyAwardItem> Awards(CSFinChapterRes resData, BootyItemType type) =>
        resData.BootyAwardList.AwardItem.Take((int)resData.BootyAwardList.AwardItemCnt).Where(award => award.AwardItemType == (int)type);

    /// <summary>After a defeat: up to three places where the hero can become stronger.</summary>
    void ShowWaysToGrow(bool lost)
    {
        PowerBoostGuide[] guides = lost ? [.. PowerBoostGuideDataMgr.Instance.GetPowerBoostGuideLst().OfType<PowerBoostGuide>()] : [];
        m_goPowerBoost.Show(guides.Length > 0);
        m_guides.Fill(guides, (item, guide) =>
        {
            item.m_imgFunc.Set(guide.FuncIcon);
            item.m_textFunc.Set(guide.FuncName);
            item.m_dot.Show(PowerBoostGuideDataMgr.Instance.GetFuncPowerBoostState(guide.FuncID));
            item.Click(() =>
            {
                BattleSys.Instance.SetUIJumpParam(guide.LinkParam);
                OnClickCloseBtn();
            });
        });
    }

    static long ExpOf(uint level) => PlayerExpConfigMgr.Instance.GetPlayerExpConfig(level)?.Exp ?? 0;

    void ShowBar(uint level, float ratio)
    {
        m_textHeroLevel.Set($"Lv.{level}");
        m_imgBar.Fill = ratio;
    }

    /// <summary>The bar fills once for each level gained, and then as far as the rest reaches. Beyond the last level it stays full.</summary>
    IEnumerable<float> ShowExp(uint level, long exp, long gained)
    {
        long need = ExpOf(level), rest = exp + gained;
        ShowBar(level, need == 0 ? 1 : Ui.Ratio(exp, need));
        for (long left = rest; ; left -= need, need = ExpOf(++level))
        {
            bool wraps = need > 0 && left >= need && PlayerExpConfigMgr.Instance.GetPlayerExpConfig(level + 1) != null;
            float from = level == m_previousLevel ? Ui.Ratio(exp, need) : 0, to = need == 0 ? 1 : Ui.Ratio(left, need);
            uint shown = level;
            m_textExp.Set(need == 0 ? "" : $"{Math.Min(left, need)}/{need}");
            yield return Delay;
            Tween.Value(Root, from, to, FillSeconds, fill => ShowBar(shown, fill)).Real();
            yield return FillSeconds;
            if (!wraps) break;
        }
        CheckLevel();
    }

    /// <summary>Once, when the bar has shown it or the player does not want to wait.</summary>
    bool CheckLevel()
    {
        if (m_haveShowLevelUp) return false;
        m_haveShowLevelUp = true;
        if (Ui.Me is not { } me || m_previousLevel == 0 || m_previousLevel >= me.Level) return false;
        GameEvent.Get<ILevelUpUI>().ShowLevelUpUI(m_previousLevel, me.Level);
        return true;
    }

    void OnClickPlayAdBtn() => Adverts.Watch(m_advert);

    void OnClickCloseBtn()
    {
        if (CheckLevel())
        {
            UiSounds.Stop(ref m_soundId);
            return;
        }
        Close();
        BattleSys.Instance.LeaveBattle(true, null);
    }
}
