namespace GameLogic;

/// <summary>
/// The beast tide between its nights: how far the role has come, what
/// it has chosen, and how often cost and rewards are multiplied.
/// </summary>
public sealed class MonsterTideDataMgr : BaseLogicSys<MonsterTideDataMgr>
{
    readonly List<CSBeastTideChapterData> m_chapters = [];
    uint m_redoubleCnt;
    int m_lastClickTime;

    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();
    static BeastTideConfigMgr Tables => BeastTideConfigMgr.Instance;

    /// <summary>In a team the captain's counts.</summary>
    public uint RedoubleCnt => Math.Max(1, TeamSys.Instance.IsInTeam() ? (uint)TeamSys.Instance.RedoubleCnt : m_redoubleCnt);
    public IReadOnlyList<CSBeastTideChapterData> ChapterDatas => m_chapters;
    public int DamageFrontSize { get; private set; } = 18;
    public int CurSelectChapterID { get; set; }
    public int CurSelectSection { get; set; }
    public int RerandomSkillCount { get; private set; }

    public override bool OnInit()
    {
        DamageFrontSize = (int)Tables.GetBeastTideParam(BeastTideParam.BEAST_TIDE_DAMAGE_FONT_SIZE);
        return true;
    }

    public override void OnRoleLogout()
    {
        m_chapters.Clear();
        RerandomSkillCount = m_lastClickTime = CurSelectChapterID = CurSelectSection = 0;
        m_redoubleCnt = 0;
    }

    public void OnNotifyBeastTideData(CSNotifyBeastTideData res)
    {
        m_redoubleCnt = res.RedoubleCnt;
        var before = m_chapters.LastOrDefault();
        m_chapters.Clear();
        m_chapters.AddRange(res.ChapterList.Take((int)res.ChapterCnt));
        // what has just opened is what he wants to try next
        if (
            before != null
            && m_chapters.LastOrDefault() is { } last
            && (last.ChapterID, last.Section) != (before.ChapterID, before.Section)
        )
            Select((int)last.ChapterID, (int)last.Section);
        GameEvent.Get<IMonsterTideUI>().OnNotifyBeastTideData();
    }

    public void OnBeastTideRedoubleRes(CSBeastTideRedoubleRes res)
    {
        m_redoubleCnt = res.RedoubleCnt;
        GameEvent.Get<IMonsterTideUI>().OnBeastTideRedoubleRes();
    }

    /// <summary>null: not open yet.</summary>
    public CSBeastTideChapterData? GetBesatTideChapterData(uint chapterID) => m_chapters.Find(chapter => chapter.ChapterID == chapterID);

    /// <summary>What he chose last, or the first part of all.</summary>
    public void LoadActorData()
    {
        CurSelectChapterID = LevelCfgMgr.Instance.IsBeastTideChapterID(Saved.LastSelectBeastTideChapterID)
            ? Saved.LastSelectBeastTideChapterID
            : LevelCfgMgr.Instance.MinBeastTideChapterID;
        CurSelectSection = Math.Max(1, Saved.LastSelectBeastTideChapterSection);
    }

    public void Select(int chapter, int section)
    {
        (CurSelectChapterID, CurSelectSection) = (chapter, section);
        SaveActorData();
    }

    public void SaveActorData()
    {
        (Saved.LastSelectBeastTideChapterID, Saved.LastSelectBeastTideChapterSection) = (CurSelectChapterID, CurSelectSection);
        Saved.Save();
    }

    // ---- other skills, so often a night
    public void ResetRerandomSkillCount() => RerandomSkillCount = 0;

    public void AddRerandomSkillCount() => RerandomSkillCount++;

    public int RerandomsLeft =>
        Math.Max(0, (int)Tables.GetBeastTideParam(BeastTideParam.BEAST_TIDE_RERANDOM_SKILL_CNT) - RerandomSkillCount);

    /// <summary>Seconds until the next night may begin. With 0 it begins, and they count anew.</summary>
    public int CheckCanClick()
    {
        int now = TimeUtil.GetServerSeconds(),
            wait = (int)Tables.GetBeastTideParam(BeastTideParam.BEAST_TIDE_START_CLICK_CD) + m_lastClickTime - now;
        if (wait > 0)
            return wait;
        m_lastClickTime = now;
        return 0;
    }
}
