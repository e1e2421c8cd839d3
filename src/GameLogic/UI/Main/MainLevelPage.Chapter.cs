namespace GameLogic;

/// <summary>How the chosen chapter looks, and what else can be done with it.</summary>
public sealed partial class MainLevelPage
{
    /// <summary>The effect of land 0; the others follow.</summary>
    const int FirstView = 20100;

    static readonly Color s_plainName = UICommonCfg.ParseColor("fffbe6");

    readonly List<UIEffectGo> m_curEffecGo = [];
    ChapterConfig? m_effectsOf;

    /// <summary>Each difficulty is a function of its own, with a name.</summary>
    internal static string NameOf(LevelDifficultType difficult) =>
        FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)FuncType.FUNC_TYPE_LV_ELITE - 2 + (uint)difficult)?.FuncName ?? "";

    static Color ColorOf(TextDefine id) => UICommonCfg.ParseColor(Ui.GetText(id));

    /// <summary>Gold letters for the elite, plain ones without a rim for hell.</summary>
    void ShowName(ChapterConfig chapter)
    {
        string name = Ui.ChapterName(chapter);
        m_textChapterName.Set(m_selectDifficultType == Hell ? $"{name} ({Ui.GetText(ID_LABEL_CHAPTER_HELL)})" : name);
        bool elite = m_selectDifficultType == Elite;
        m_textChapterName.Color = elite ? ColorOf(ID_LABEL_CHAPTERNAME_COLOR_TOP) : s_plainName;
        m_textChapterName.Bottom = elite ? ColorOf(ID_LABEL_CHAPTERNAME_COLOR_BOTTOM) : null;
        var rim = m_textChapterName.Node.Need<TextOutline>();
        rim.Enabled = m_selectDifficultType != Hell;
        rim.Color = ColorOf(elite ? ID_LABEL_CHAPTERNAME_COLOR_OUTLINE_Elite : ID_LABEL_CHAPTERNAME_COLOR_OUTLINE_NORMAL);
    }

    /// <summary>
    /// Effects of its own take the place of a chapter's still picture;
    /// before that one moves what hangs in the air of its land.
    /// </summary>
    void ShowPicture(ChapterConfig chapter)
    {
        if (m_effectsOf == chapter)
            return;
        m_effectsOf = chapter;
        foreach (var effect in m_curEffecGo)
            effect.Destroy();
        m_curEffecGo.Clear();
        bool moves = chapter.EffectId is [not 0, ..];
        m_imgSelectChapter.Show(!moves);
        m_imgSelectChapter.Set(chapter.IconName);
        foreach (int id in moves ? chapter.EffectId : [FirstView + chapter.ChapterID])
            if (
                id != 0
                && UIEffectHelper.CreateUIEffectGoById((uint)id, m_tfEffectRoot, UIEffectSortingLayer.On(m_tfEffectRoot, 1)) is { } effect
            )
                m_curEffecGo.Add(effect);
    }

    protected override void OnSortingOrderChg()
    {
        foreach (var effect in m_curEffecGo)
            effect.ResetSortLayer();
    }

    void ShowEntrances(ChapterConfig chapter, PlayerData me)
    {
        m_btnIdleReward.Show(GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen());
        m_btnSaoDang.Show(chapter.IsCanSaoDang == 1 && me.GetCurUnlockChapterID(Normal, ChapterType.CHAPTER_TYPE_NORMAL) > 1);
        m_goSaoDaoFirstTip.Show(IsNew && Saved.IsClickSaoDangBtn == 0);
        ShowDots();
    }

    /// <summary>Some light up when their time has come.</summary>
    void ShowDots()
    {
        if (Chapter is not { } chapter)
            return;
        m_btnIdleReward.m_dot.Show(GuaJiDataMgr.Instance.CheckGuaJiRedPoint());
        m_btnSaoDang.m_dot.Show(
            AdDataMgr.Instance.GetADRemainCnt(AdType.AD_TYPE_SAODANG) >= 1
                && ActorHelper.GetMaxPassStage(m_selectChapterID, m_selectDifficultType) >= chapter.StageCount
        );
    }
}
