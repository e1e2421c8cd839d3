namespace GameLogic;

/// <summary>A chapter that has just opened. It is the chosen one when the window closes.</summary>
public sealed partial class UnlockNewChapterUI : UIWindow
{
    int m_chapterId;
    LevelDifficultType m_difficultType;

    static readonly Mood s_mood = new("hub", "night", Mood.GoldDust);

    public override bool HoldsNews => true;
    public override Mood Mood => s_mood;

    public void InitUI(int chapterId, LevelDifficultType difficultType)
    {
        (m_chapterId, m_difficultType) = (chapterId, difficultType);
        if (LevelCfgMgr.Instance.GetChapterCfg(chapterId, difficultType) is not { } chapter)
            return;
        m_imgPlace.Set(chapter.IconName);
        m_textName.Set(chapter.Name);
        m_textDifficult.SetOrHide(difficultType == LevelDifficultType.DifficultNormal ? null : MainLevelPage.NameOf(difficultType));
        m_textDesc2.Set(chapter.Desc);
        m_skills.Fill(chapter.UnlockSkillId.Where(id => id != 0), (cell, id) => cell.InitSkillItemDisplay(id));
        Drift(m_tfAir, s_mood.Air);
        if (difficultType == LevelDifficultType.DifficultNormal)
            TellPlatform(chapterId);
    }

    protected override void OnFirstVisible()
    {
        UiMotion.Rise(m_textName.Node);
        UiMotion.Breathe(m_btnGo.Node);
    }

    void OnClickGoBtn() => Close();

    /// <summary>One store is asked for a review after the first chapter; two editions count how far players come.</summary>
    static void TellPlatform(int chapter)
    {
        if (
            chapter == 2
            && BaseConfigInfo.LocalAreaType == LocalAreaType.TW
            && Game.IsOpen(ActivityType.ACTIVITY_TYPE_GRADE)
            && Game.IsOpen(FuncType.FUNC_TYPE_GRADE)
        )
        {
            DZylLib.DealMessage(25, "");
            DZylLib.RequestStoreReivew();
        }
        if (!Edition.Is("ChapterReport"))
            return;
        var report = new DJsonData();
        report.AddDictData("CustomDataType", "ChapterReport");
        report.AddDictData("CustomDataValue", chapter);
        DZylLib.DealMessage(1000, DJson.Serialize(report) ?? "");
    }

    protected override void OnDestroy()
    {
        GameEvent.Get<ILevelUI>().OnUnlockNewChapterUIClose();
        if (Game.Me != null && m_chapterId > 0 && !TeamSys.Instance.IsFollower)
            TeamNetMsgMgr.Instance.TeamChangeSelectChapterReq(m_chapterId, m_difficultType, 0);
    }
}

/// <summary>A skill that the chapter brings. Some are not to be seen.</summary>
public sealed partial class UnlockSkillItem : UIWindowWidget
{
    public void InitSkillItemDisplay(int librarySkillId)
    {
        m_skill.RefreshData(librarySkillId, false);
        Show(m_skill.Visible);
        m_textName.Set(SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)librarySkillId)?.Name ?? "");
    }
}
