namespace GameLogic;

/// <summary>Chapter and difficulty that the player, or his party, has chosen at the hub.</summary>
public sealed class SelectChapterDataMgr : DataCenterModule<SelectChapterDataMgr>
{
    bool m_bInit;

    public int CurSelectChapterId { get; set; }
    public LevelDifficultType CurSelectDiffcult { get; set; }
    public int CurSelectSection { get; set; }

    public override void Init() => GameEvent.AddListener(IActorLogicEvent_Event.OnMainPlayerLevelDataChange, InitData);

    /// <summary>Once a login: the last choice of this role, else the chapter it has come to.</summary>
    public void InitData()
    {
        if (m_bInit || Game.Me is not { } me)
            return;
        m_bInit = true;
        var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
        (CurSelectChapterId, CurSelectDiffcult) = (saved.LastSelectChapterID, (LevelDifficultType)saved.LastSelectDifficult);
        if (Missing)
            (CurSelectChapterId, CurSelectDiffcult) = (
                me.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL),
                LevelDifficultType.DifficultNormal
            );
        if (Missing)
            CurSelectChapterId = 1;
        TeamNetMsgMgr.Instance.ReportSelectChapter(CurSelectChapterId, CurSelectDiffcult);
    }

    bool Missing =>
        GuideSys.Instance.CheckIsGuideChapter(CurSelectChapterId)
        || LevelCfgMgr.Instance.GetChapterCfg(CurSelectChapterId, CurSelectDiffcult) == null;

    /// <summary>The player's own choice stays for the next evening; that of whoever leads him does not.</summary>
    public void Choose(int chapter, LevelDifficultType difficult, int section)
    {
        ChangeSelectChpater(chapter, difficult, section);
        var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
        if ((saved.LastSelectChapterID, saved.LastSelectDifficult) == (chapter, (int)difficult))
            return;
        (saved.LastSelectChapterID, saved.LastSelectDifficult) = (chapter, (int)difficult);
        saved.Save();
    }

    public void ChangeSelectChpater(int chapterId, LevelDifficultType difficult, int section)
    {
        if ((chapterId, difficult, section) == (CurSelectChapterId, CurSelectDiffcult, CurSelectSection))
            return;
        (CurSelectChapterId, CurSelectDiffcult, CurSelectSection) = (chapterId, difficult, section);
        GameEvent.Get<ILevelUI>().OnSelectChapter(chapterId, difficult, section);
    }

    public override void OnRoleLogout() =>
        (m_bInit, CurSelectChapterId, CurSelectDiffcult, CurSelectSection) = (false, 1, LevelDifficultType.DifficultNormal, 0);
}
