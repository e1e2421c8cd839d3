namespace GameLogic;

/// <summary>A chapter as a picture in the moon gate, or the promise of more.</summary>
public partial class SelectChapterUIItem : UIWindowWidget
{
    protected override void OnCreate()
    {
        UISpriteHelper.Instance.SetCircle(m_imgChapterIcon, true);
        UISpriteHelper.Instance.SetCircle(m_comingSoonNode, true);
        m_comingSoonNode.Gray(true);
    }

    /// <summary>null: more chapters are to come.</summary>
    public void Show(ChapterConfig? chapter)
    {
        m_comingSoonNode.Show(chapter == null);
        m_imgChapterIcon.Show(chapter != null);
        m_goBkgSumStage.Show(chapter != null);
        bool locked = chapter != null && !IsOpen(chapter);
        m_imgLock.Show(locked);
        if (chapter == null)
            return;
        m_imgChapterIcon.Set(chapter.IconName);
        m_imgChapterIcon.Gray(locked);
        m_textSumStage.Set(ID_LABEL_SUM_STAGE_NUM, Stages(chapter));
    }

    protected virtual bool IsOpen(ChapterConfig chapter) =>
        ActorHelper.CheckChapterUnlock(chapter.ChapterID, (LevelDifficultType)chapter.Difficult);

    protected virtual int Stages(ChapterConfig chapter) => chapter.StageCount;
}
