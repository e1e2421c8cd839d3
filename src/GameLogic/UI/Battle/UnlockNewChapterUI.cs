namespace GameLogic;

/// <summary>A chapter that has just opened. It is the chosen one when the window closes.</summary>
public sealed partial class UnlockNewChapterUI : PanelWindow
{
    int m_chapterId;
    LevelDifficultType m_difficultType;

    public void InitUI(int chapterId, LevelDifficultType difficultType)
    {
        (m_chapterId, m_difficultType) = (chapterId, difficultType);
        if (LevelCfgMgr.Instance.GetChapterCfg(chapterId, difficultType) is not { } chapter) return;
        UISpriteHelper.Instance.SetCircle(m_imgChapterIcon, true);
        m_imgChapterIcon.Set(chapter.IconName);
        m_textName.Set(chapter.Name);
        m_textDesc.Set(chapter.Desc);
        m_skills.Fill(chapter.UnlockSkillId.Where(id => id != 0), (cell, id) => cell.RefreshData(id, false));
    }

    protected override void OnDestroy()
    {
        GameEvent.Get<ILevelUI>().OnUnlockNewChapterUIClose();
        if (Ui.Me != null && m_chapterId > 0) TeamNetMsgMgr.Instance.TeamChangeSelectChapterReq(m_chapterId, m_difficultType, 0);
    }
}
