namespace GameLogic;

/// <summary>How a chapter ended: how far, what for, and how much wiser the hero is.</summary>
public partial class BattleResultUI : UIWindow
{
    const float FillSeconds = 0.6f,
        Delay = 0.1f,
        Tall = 150,
        Foot = 205,
        SmallTall = 122,
        SmallFoot = 200,
        Won = -165,
        Lost = -150;

    static readonly Mood s_won = new("dawn", "wine", Mood.GoldDust),
        s_lost = new("stage-moon", "moon", Mood.Petals);

    uint m_previousLevel,
        m_soundId;
    bool m_haveShowLevelUp,
        m_countsDamage;
    AdType m_advert;

    /// <summary>The end of a fight is no time to read landscapes.</summary>
    public static void Prepare(ChapterType where)
    {
        foreach (var mood in (ReadOnlySpan<Mood>)[PlaceOf(where), s_lost, Mood.Moonrise])
            UiSprites.Find(mood.Place);
    }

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
    }

    /// <summary>The battle behind it stands still, the hero does not.</summary>
    protected override void OnUpdate()
    {
        if (Engine.Time.Scale == 0)
            DEngineUtil.UnscaleUpdate(m_figure.GoModelRootTrans, Engine.Time.RealDelta);
    }

    protected override void OnDestroy()
    {
        UiSounds.Stop(ref m_soundId);
        GameEvent.Get<ILevelUpUI>().CloseLevelUpUI();
    }

    public void InitUI(CSFinChapterRes resData)
    {
        if (
            Game.Me is not { } me
            || LevelCfgMgr.Instance.GetChapterCfg(resData.Chapter.ChapterID, (LevelDifficultType)resData.Chapter.Difficult)
                is not { } chapter
        )
            return;
        m_countsDamage = BattleModes.Of((ChapterType)chapter.ChapterType).Has(ModeTraits.CountsDamage);
        SetScene(IsWon(resData), chapter);
        AudioSys.GameMgr.HushBgm();
        m_soundId = AudioSys.GameMgr.PlayUISoundEffect(
            IsWon(resData) ? SysEffectSoundID.SysSoundBattleResult : SysEffectSoundID.SysSoundJieMiBaoDefeat
        );
        m_textChapter.Set(chapter.Name);
        m_goDifficult.Show(chapter.Difficult > (int)LevelDifficultType.DifficultNormal);
        m_textDifficult.Set(MainLevelPage.NameOf((LevelDifficultType)chapter.Difficult));
        m_stages.Fill(chapter.StageCount, (mark, i) => mark.Set(i + 1, i < resData.Stage, i + 1 == chapter.StageCount));
        m_stages.Root.Show(!m_countsDamage && chapter.StageCount > 1);
        m_goDamage.Show(m_countsDamage);
        m_textDamage.Set(DamageOf(resData));
        m_textWon.Set(UiCaptions.Translate(HasEnd ? "挑战成功|Victory" : "战果已记下|Well Fought"));
        m_goDefeat.Show(resData is { DefeatGlobal: > 0, Stage: > 0 });
        m_textDefeat.Set($"{resData.DefeatGlobal}%");
        m_goRecord.Show(resData.Stage > me.GetMaxPassStage((LevelDifficultType)resData.Chapter.Difficult, resData.Chapter.ChapterID));
        m_previousLevel = me.LastLevel;
        ShowAwards(resData.BootyAwardList);
        m_goAwards.Show(m_awards.Count > 0);
        bool normal = chapter.ChapterType == (int)ChapterType.CHAPTER_TYPE_NORMAL;
        bool alike = (ChapterType)chapter.ChapterType is ChapterType.CHAPTER_TYPE_FOREVER or ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE;
        ShowWaysToGrow(!IsWon(resData) && !alike && (normal || resData.PlayerCount < 2));
        m_goWanted.Show(normal);
        if (normal)
            m_textWanted.SetNeed(
                (long)me.FightVal,
                LevelCfgMgr.Instance.WantedPower(chapter.ChapterID, (LevelDifficultType)chapter.Difficult)
            );
        m_advert =
            resData.Chapter.Difficult == (int)LevelDifficultType.DifficultNormal
                ? AdType.AD_TYPE_NORMAL_BATTLE_SETTLEMENT
                : AdType.AD_TYPE_ELITE_BATTLE_SETTLEMENT;
        m_btnPlayAd.Show(
            (normal || chapter.ChapterType == (int)ChapterType.CHAPTER_TYPE_MHZB)
                && Adverts.Offered(m_advert)
                && Awards(resData, BootyItemType.BOOTY_ITEM_TYPE_GOLD).Any()
        );
        RunSteps(
            ShowExp(me.LastLevel, me.LastExp, Awards(resData, BootyItemType.BOOTY_ITEM_TYPE_EXP).Sum(award => (long)award.AwardItemCnt))
        );
        OnInit(resData);
    }

    protected virtual void OnInit(CSFinChapterRes resData) { }

    /// <summary>Elsewhere one does as much as one can.</summary>
    protected virtual bool HasEnd => !m_countsDamage;

    protected virtual bool IsWon(CSFinChapterRes resData) => resData.IsFinChapter != 0 && (!m_countsDamage || DamageOf(resData) > 0);

    protected static long DamageOf(CSFinChapterRes resData) =>
        resData.PlayerStatDataList.Take(resData.PlayerCount).Sum(player => (long)BattleResultPlayerItem.Damage(player));

    /// <summary>Nobody who lost shall stand in the sun.</summary>
    void SetScene(bool won, ChapterConfig chapter)
    {
        var mood = won ? PlaceOf(chapter) : s_lost;
        m_imgPlace.Set(mood.Place);
        UiGround.Fit(Root, mood);
        Drift(m_tfAir, mood.Air);
        m_textWon.Show(won);
        m_textLost.Show(!won);
        if (won)
            SetEffect(m_effNode, CommonEffectID.EffectGetRewardUI);
        m_goGround.Show(won);
        new Who().Stand(m_figure, won ? Tall : SmallTall, won ? Foot : SmallFoot, won ? Won : Lost);
        m_figure.SetBool(AnimatorParamDefine.Show, false);
        if (won)
            RunSteps(Rejoice());
        UiMotion.Rise((won ? m_textWon : m_textLost).Node);
    }

    /// <summary>The story is won in the land itself.</summary>
    static Mood PlaceOf(ChapterConfig chapter) =>
        chapter.ChapterType == (int)ChapterType.CHAPTER_TYPE_NORMAL && chapter.IconName != ""
            ? s_won with
            {
                Place = chapter.IconName,
            }
            : PlaceOf((ChapterType)chapter.ChapterType);

    static Mood PlaceOf(ChapterType type) => BattleSys.Modes.GetValueOrDefault(type).Place ?? s_won;

    /// <summary>The rarest first, money last; a few have room for their names. On the last level experience is worth nothing.</summary>
    void ShowAwards(CSBootyAwardList awards)
    {
        const int named = 5;
        BootyBaseShowData[] all =
        [
            .. BootyHelper
                .Shown(awards, withExp: ExpOf(m_previousLevel) > 0)
                .Select(BootyHelper.GetBaseShowData)
                .OfType<BootyBaseShowData>()
                .GroupBy(shown => (shown.type, shown.ItemId, shown.Quality, IsGear(shown.type) ? shown : null))
                .Select(AddedUp)
                .OrderBy(shown => shown.type is BootyItemType.BOOTY_ITEM_TYPE_GOLD or BootyItemType.BOOTY_ITEM_TYPE_EXP)
                .ThenByDescending(shown => shown.Quality),
        ];
        bool few = all.Length <= named;
        m_awards.Fill(few ? all : [], (cell, shown) =>
        {
            cell.SetShown(shown);
            cell.ActiveName(true);
        });
        m_manyAwards.Fill(few ? [] : all, (cell, shown) => cell.SetShown(shown));
        m_manyAwards.Root.Show(!few);
    }

    /// <summary>Each piece has attributes of its own.</summary>
    static bool IsGear(BootyItemType type) =>
        type
            is BootyItemType.BOOTY_ITEM_TYPE_EQUIP
                or BootyItemType.BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP
                or BootyItemType.BOOTY_ITEM_TYPE_SACRED_EQUIP
                or BootyItemType.BOOTY_ITEM_TYPE_SACRED_EQUIP_FIX
                or BootyItemType.BOOTY_ITEM_TYPE_LONGHUN_EQUIP;

    static BootyBaseShowData AddedUp(IEnumerable<BootyBaseShowData> same)
    {
        var first = same.First();
        first.Num = same.Sum(shown => shown.Num);
        return first;
    }

    /// <summary>The blade goes up, and again after a breath.</summary>
    IEnumerable<float> Rejoice()
    {
        const float raised = 1.8f,
            breath = 2.6f;
        while (true)
        {
            m_figure.SetBool(AnimatorParamDefine.Show, true);
            yield return raised;
            m_figure.SetBool(AnimatorParamDefine.Show, false);
            yield return breath;
        }
    }

    static IEnumerable<CSBootyAwardItem> Awards(CSFinChapterRes resData, BootyItemType type) =>
        resData.BootyAwardList.AwardItem.Take((int)resData.BootyAwardList.AwardItemCnt).Where(award => award.AwardItemType == (int)type);

    /// <summary>After a defeat: up to three places where the hero can become stronger.</summary>
    void ShowWaysToGrow(bool lost)
    {
        if (lost)
            EquipPage.TellWhatHelps();
        PowerBoostGuide[] guides = lost ? [.. PowerBoostGuideDataMgr.Instance.GetPowerBoostGuideLst().OfType<PowerBoostGuide>()] : [];
        m_goPowerBoost.Show(guides.Length > 0);
        m_guides.Fill(guides, (item, guide) =>
        {
            item.m_imgFunc.Set(guide.FuncIcon);
            item.m_textFunc.Set(guide.FuncName);
            item.m_dot.Show(PowerBoostGuideDataMgr.Instance.GetFuncPowerBoostState(guide.FuncID));
            item.Click(() => UIJumpMsg.Instance.JumpUI(guide.LinkParam));
        });
    }

    /// <summary>To the next level; 0: there is none.</summary>
    static long ExpOf(uint level)
    {
        var levels = PlayerExpConfigMgr.Instance;
        return levels.GetPlayerExpConfig(level + 1) == null ? 0 : levels.GetPlayerExpConfig(level)?.Exp ?? 0;
    }

    void ShowBar(uint level, float ratio)
    {
        m_textHeroLevel.Set($"Lv.{level}");
        m_imgBar.Fill = ratio;
    }

    /// <summary>
    /// The bar fills once for each level gained, and then as far as the rest reaches. On the last level it stays full.
    /// </summary>
    IEnumerable<float> ShowExp(uint level, long exp, long gained)
    {
        long need = ExpOf(level),
            rest = exp + gained;
        ShowBar(level, Part(exp));
        for (long left = rest; ; left -= need, need = ExpOf(++level))
        {
            bool wraps = need > 0 && left >= need;
            float from = level == m_previousLevel ? Part(exp) : 0,
                to = Part(left);
            uint shown = level;
            m_textExp.Set(need == 0 ? "" : $"{Ui.Number(Math.Min(left, need))}/{Ui.Number(need)}");
            yield return Delay;
            Tween.Value(Root, from, to, FillSeconds, fill => ShowBar(shown, fill)).Real();
            yield return FillSeconds;
            if (!wraps)
                break;
        }
        CheckLevel();

        float Part(long have) => need == 0 ? 1 : Ui.Ratio(have, need);
    }

    /// <summary>Once, when the bar has shown it or the player does not want to wait.</summary>
    bool CheckLevel()
    {
        if (m_haveShowLevelUp)
            return false;
        m_haveShowLevelUp = true;
        if (Game.Me is not { } me || m_previousLevel == 0 || m_previousLevel >= me.Level)
            return false;
        UiSounds.Stop(ref m_soundId); // the new level has a fanfare of its own
        GameEvent.Get<ILevelUpUI>().ShowLevelUpUI(m_previousLevel, me.Level);
        return true;
    }

    void OnClickPlayAdBtn() => Adverts.Watch(m_advert);

    void OnClickCloseBtn()
    {
        if (CheckLevel())
            return;
        Close();
        BattleSys.Instance.LeaveBattle(true, null);
    }
}

/// <summary>A stage of the way; the last one is the boss's.</summary>
public sealed partial class ResultStage : UIWindowWidget
{
    public void Set(int number, bool won, bool boss)
    {
        m_imgMark.Set(won ? "milestone-lit" : "milestone");
        m_textNumber.SetOrHide(boss ? null : number.ToString());
        m_imgBoss.Show(boss);
    }
}
