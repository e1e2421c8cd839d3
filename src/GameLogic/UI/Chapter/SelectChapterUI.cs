namespace GameLogic;

/// <summary>The chapters of the main story at one difficulty, side by side; the one in the middle can be chosen.</summary>
public sealed partial class SelectChapterUI() : SceneWindow(s_mood)
{
    const LevelDifficultType Elite = LevelDifficultType.DifficultElite,
        Hell = LevelDifficultType.DifficultHell;

    static readonly Mood s_mood = new("world", "night", Mood.GoldDust);

    static readonly Color s_night = new(0.42f, 0.45f, 0.62f, 1);

    ChapterGates<SelectChapterUIItem> m_gates = null!;
    List<ChapterConfig> m_listChapterConfig = [];
    LevelDifficultType m_curSelectDifficult,
        m_lastSelectDifficult;
    int m_curSelectIdx;

    /// <summary>null: the card after the last chapter.</summary>
    ChapterConfig? Centred => m_listChapterConfig.ElementAtOrDefault(m_curSelectIdx);

    protected override void OnCreate()
    {
        m_imgPlace.Color = s_night;
        m_gates = new(this, m_scrollChapter, CenterOnChild);
    }

    protected override void OnUpdate() => m_gates.Update();

    public void InitUI(int curSelectId, LevelDifficultType difficult)
    {
        (m_lastSelectDifficult, m_curSelectDifficult) = (m_curSelectDifficult, difficult);
        m_listChapterConfig = Story(difficult);
        m_gates.Show(m_listChapterConfig);
        m_gates.Centre(Math.Max(0, m_listChapterConfig.FindIndex(row => row.ChapterID == curSelectId)), true);
    }

    static bool Unlocked(ChapterConfig chapter) => ActorHelper.CheckChapterUnlock(chapter.ChapterID, (LevelDifficultType)chapter.Difficult);

    /// <summary>All chapters that can be played, open to the player or not.</summary>
    internal static List<ChapterConfig> Story(LevelDifficultType difficult) =>
        LevelCfgMgr
            .Instance.GetDiffcultAllChapterCfgs(difficult, ChapterType.CHAPTER_TYPE_NORMAL)
            .FindAll(row => row is { ChapterID: not 0, IsLocked: not 1 });

    void CenterOnChild(int index)
    {
        m_curSelectIdx = index;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSlideChapter);
        RefreshLater();
    }

    public override void Refresh()
    {
        ShowDifficulties();
        var chapter = Centred;
        bool open = chapter != null && Unlocked(chapter);
        m_btnPrevious.Show(m_curSelectIdx > 0);
        m_btnNext.Show(chapter != null);
        m_textChapterName.Set(chapter == null ? Ui.GetText(ID_TITLE_COMING_SOON) : Ui.ChapterName(chapter));
        m_textChapterDesc.Set(chapter?.Desc ?? "");
        m_textLockTips.SetOrHide(chapter == null || open ? null : Missing(chapter));
        m_btnSelect.Show(open);
        var rewards = open ? BootyConfigMgr.Instance.GetBootyConfigByBootyID(chapter!.BootyID) : null;
        // in hell only the first victory brings them
        if (chapter != null && m_curSelectDifficult == Hell && Game.Me?.GetChapterInfo(chapter.ChapterID, Hell)?.PassCount > 0)
            rewards = rewards?.FindAll(reward => reward.ItemType != (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND);
        m_goRewardInfo.Show(rewards is { Count: > 0 });
        m_rewards.Fill(rewards, (cell, reward) =>
        {
            cell.InitItem(reward);
            cell.ActiveNum(false);
            cell.SetCallBack(_ => EquipItem.ClickItemFunc(reward, null, 0, true, false));
        });
    }

    /// <summary>Its row names the same chapter one difficulty lower. Once that is passed, the one before it in this difficulty is missing.</summary>
    static string Missing(ChapterConfig chapter)
    {
        var difficult = (LevelDifficultType)chapter.Difficult;
        return
            IsPassed(chapter.ChapterID, difficult - 1) && LevelCfgMgr.Instance.GetChapterCfg(chapter.ChapterID - 1, difficult) is { } before
            ? UiCaptions.Translate(
                $"通关{MainLevelPage.NameOf(difficult)}{before.Name}|Finish {before.Name} on {MainLevelPage.NameOf(difficult).ToLowerInvariant()}"
            )
            : chapter.UnlockDesc;
    }

    static bool IsPassed(int chapter, LevelDifficultType difficult) =>
        LevelCfgMgr.Instance.GetChapterCfg(chapter, difficult) is { } row && Game.Me?.GetMaxPassStage(difficult, chapter) >= row.StageCount;

    void ShowDifficulties()
    {
        m_goDifficultNode.Show(Centred != null);
        bool hell = Game.IsOpen(FuncType.FUNC_TYPE_LV_HELL);
        m_difficults.Fill(hell ? 3 : 2, (tab, i) =>
        {
            var difficult = LevelDifficultType.DifficultNormal + i;
            tab.m_textName.Set(MainLevelPage.NameOf(difficult));
            tab.Selected = difficult == m_curSelectDifficult;
            tab.Click(() => OnClickDiffcultBtn(difficult));
        });
    }

    void OnClickDiffcultBtn(LevelDifficultType difficult)
    {
        if (
            difficult == Elite && !Game.IsOpen(FuncType.FUNC_TYPE_LV_ELITE, tip: true)
            || difficult == Hell && !Game.IsOpen(FuncType.FUNC_TYPE_LV_HELL, tip: true)
        )
            return;
        InitUI(ActorHelper.GetCurUnlockChapterID(difficult, ChapterType.CHAPTER_TYPE_NORMAL), difficult);
    }

    void OnClickPreviousBtn() => m_gates.Centre(m_curSelectIdx - 1, false);

    void OnClickNextBtn() => m_gates.Centre(m_curSelectIdx + 1, false);

    void OnClickSelectBtn()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSelectChapter);
        if (Centred is { } chapter)
            ChapterChange.Ask(chapter.ChapterID, m_lastSelectDifficult, m_curSelectDifficult, Close);
    }
}
