namespace GameLogic;

/// <summary>The chapters of the main story at one difficulty.</summary>
public sealed partial class SelectChapterUI : PanelWindow
{
    static readonly LevelDifficultType[] s_difficults = [LevelDifficultType.DifficultNormal, LevelDifficultType.DifficultElite, LevelDifficultType.DifficultHell];

    List<ChapterConfig> m_listChapterConfig = [];
    LevelDifficultType m_curSelectDifficult;

    public void InitUI(int curSelectId, LevelDifficultType difficult)
    {
        m_curSelectDifficult = difficult;
        ReadChapters();
        m_chapters.Chosen = Math.Max(0, m_listChapterConfig.FindIndex(row => row.ChapterID == curSelectId));
        RefreshLater();
    }

    void ReadChapters() => m_listChapterConfig = LevelCfgMgr.Instance.GetDiffcultAllChapterCfgs(m_curSelectDifficult, ChapterType.CHAPTER_TYPE_NORMAL)
        .FindAll(row => row is { ChapterID: not 0, IsLocked: not 1 });

    protected override void OnCreate() => m_chapters.OnChoose(_ =>
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSlideChapter);
        RefreshLater();
    });

    bool Unlocked(ChapterConfig chapter) => Ui.Me?.CheckChapterUnlock(chapter.ChapterID, m_curSelectDifficult) == true;

    public override void Refresh()
    {
        bool hell = FuncOpenMgr.Instance.CheckFuncOpen(FuncType.FUNC_TYPE_LV_HELL, false);
        m_difficults.Fill(s_difficults.Where(difficult => hell || difficult != LevelDifficultType.DifficultHell), (tab, difficult) =>
        {
            tab.m_textName.Set(MainLevelPage.NameOf(difficult));
            tab.Selected = difficult == m_curSelectDifficult;
            tab.Click(() => ChangeDifficult(difficult));
        });
        m_chapters.Fill(m_listChapterConfig, (item, chapter) =>
        {
            bool open = Unlocked(chapter);
            item.m_textChapterName.Set(Ui.ChapterName(chapter));
            UISpriteHelper.Instance.SetCircle(item.m_imgChapterIcon, true);
            item.m_imgChapterIcon.Set(chapter.IconName);
            item.m_imgChapterIcon.Gray(!open);
            item.m_imgLock.Show(!open);
            item.m_textSumStage.Set(ID_LABEL_SUM_STAGE_NUM, chapter.StageCount);
            item.m_textChapterDesc.Set(chapter.Desc);
            item.m_textLockTips.SetOrHide(open ? null : chapter.UnlockDesc);
        });
        m_btnSelect.Show(m_listChapterConfig.ElementAtOrDefault(m_chapters.Chosen) is { } chosen && Unlocked(chosen));
    }

    void ChangeDifficult(LevelDifficultType difficult)
    {
        if (difficult == LevelDifficultType.DifficultElite && !FuncOpenMgr.Instance.CheckFuncOpen(FuncType.FUNC_TYPE_LV_ELITE, true)) return;
        InitUI(Ui.Me?.GetCurUnlockChapterID(difficult, ChapterType.CHAPTER_TYPE_NORMAL) ?? 1, difficult);
    }

    void OnClickSelectBtn()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSelectChapter);
        if (m_listChapterConfig.ElementAtOrDefault(m_chapters.Chosen) is not { } chapter) return;
        TeamNetMsgMgr.Instance.TeamChangeSelectChapterReq(chapter.ChapterID, m_curSelectDifficult, 0);
        Close();
    }
}
