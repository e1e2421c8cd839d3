namespace GameLogic;

/// <summary>Lanes of small games: one after the other is won, and some of them pay.</summary>
public sealed partial class SpringChallengeUI() : NewYearWindow(Mood.Fair)
{
    /// <summary>From the foot of the lane up.</summary>
    static readonly Vector2[] s_spots = [new(-176, -236), new(24, -196), new(184, -78), new(-10, 18), new(-186, 130), new(24, 246)];

    uint m_currentChapter;

    protected override void RegisterEvent()
    {
        RefreshOn(ISpringActivityUI_Event.SpringChallengeDataUpdate);
        On(ISpringActivityUI_Event.OnSpringChallengeChapterChanged, chapter =>
        {
            m_currentChapter = chapter;
            RefreshLater();
        });
    }

    protected override void OnCreate()
    {
        CountDown(m_textLeftTime);
        // the one that was played last, else the last that is open
        List<uint> open = [.. Data.ChallengeChapters.Where(MiniGameChapterTabItem.IsOpen)];
        m_currentChapter = open.Contains(Requests.PlayedLane)
            ? Requests.PlayedLane
            : open.LastOrDefault(Data.ChallengeChapters.FirstOrDefault());
    }

    public override void Refresh()
    {
        var stages = Data.StagesOf(m_currentChapter).Take(s_spots.Length).ToList();
        int passed = Data.GetChapterPassState(m_currentChapter);
        m_stages.Fill(stages, (item, stage, i) =>
        {
            item.Draw(stage, passed, isLast: i == s_spots.Length - 1);
            item.Root.MoveTo(s_spots[i].X, s_spots[i].Y);
        });
        MiniGameStep.Lead(m_steps, s_spots[..stages.Count], i => stages[i].Stage <= passed);
        m_textProgress.Set(
            $"{MiniGameChapterTabItem.NameOf(Data.ChallengeChapters.TakeWhile(chapter => chapter != m_currentChapter).Count())}  "
                + $"{passed}/{stages.Count}"
        );
        m_awards.Set(
            [
                .. Data.GetAwardCfgByChapter(m_currentChapter)
                    .Select(award => new StepBox(
                        award.Stage,
                        award.BootyAwardList,
                        Data.IsChallengeAwardRewarded(award.ChapterID, award.Stage),
                        () => Requests.OnNewYearChallengeAwardReq(award.ChapterID, award.Stage)
                    )),
            ],
            passed
        );
        m_chapters.Fill(Data.ChallengeChapters, (tab, chapter, i) =>
        {
            tab.Draw(chapter, i);
            tab.Selected = chapter == m_currentChapter;
        });
    }
}

/// <summary>A game on the lane.</summary>
public sealed partial class MiniGameItem : UIWindowWidget
{
    public void Draw(CSNYABattleCfgEntry stage, int passed, bool isLast)
    {
        bool won = stage.Stage <= passed,
            open = stage.Stage <= passed + 1;
        m_imgStage.Set((isLast ? "game-boss" : "game-stage") + (won ? "_off" : ""));
        m_imgStage.Gray(!open);
        m_textStage.SetOrHide(open && !won ? $"{stage.Stage}" : null);
        m_goPass.Show(won);
        m_imgLock.Show(!open);
        m_goNext.Show(open && !won);
        Click(() =>
        {
            if (!Ui.Refuse(!open, ID_LABEL_BEAST_TIDE_LASTSECTON_LOCK))
                SpringActivityNetMgr.Instance.OnNewYearChallengeMiniGameReq(stage.ChapterID, stage.Stage, stage.MiniGameType);
        });
    }
}

/// <summary>One of the lanes.</summary>
public sealed partial class MiniGameChapterTabItem : UIWindowWidget
{
    static readonly string[] s_pictures = ["home_img_dao001", "home_img_dao002", "home_img_dao003"],
        s_names = ["荷塘|The Pond", "高楼|The Towers", "雪地|The Green"];

    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;

    internal static bool IsOpen(uint chapter) => Data.GetOpenDayByChapterId(chapter) <= Data.CurrentActivityDay;

    internal static string NameOf(int place) => UiCaptions.Translate(s_names[place % s_names.Length]);

    public void Draw(uint chapter, int place)
    {
        bool open = IsOpen(chapter);
        m_imgChapter.Set(s_pictures[place % s_pictures.Length]);
        m_textName.Set(NameOf(place));
        m_tfLock.Show(!open);
        m_textName.Show(open);
        m_textLockTips.Set(ID_LABEL_NEW_YEAR_OPEN_DAY, Data.GetOpenDayByChapterId(chapter));
        m_dot.Show(Data.IsHaveChapterChallengeRedPoint(chapter));
        Click(() =>
        {
            if (!Ui.Refuse(!open, ID_LABEL_NEW_YEAR_CHALLENGE_UNLOCK_TIPS))
                GameEvent.Get<ISpringActivityUI>().OnSpringChallengeChapterChanged(chapter);
        });
    }
}
