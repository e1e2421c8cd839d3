namespace GameLogic;

public sealed class ChannelMiniGameUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IChannelMiniGameUI_Event.ShowChannelMiniGameMainUI, () => Ui.Open<ChannelMiniGameMainUI>(wait: true));
        On(IChannelMiniGameUI_Event.ShowMiniGameResult, (isSucceed, close, jump, repeat) => Ui.Open<MiniGameResultUI>(window =>
            {
                window.RefreshUI(isSucceed);
                window.SetAction(close, jump, repeat);
            }));
    }
}

/// <summary>The tab of the hub behind which the small games lie.</summary>
public sealed partial class MiniGamePage : HomeChildPage
{
    public override void OnCenterOn(bool isSelf)
    {
        if (!isSelf)
            return;
        if (!ChannelMiniGameEntryDataMgr.Instance.CheckPassAllStage())
            ChannelMiniGameNetMgr.Instance.MiniGameClickReq();
        GameEvent.Get<IChannelMiniGameUI>().ShowChannelMiniGameMainUI();
    }
}

/// <summary>The map of today's game: its stages, and what passing them pays.</summary>
public sealed partial class ChannelMiniGameMainUI() : SceneWindow(Mood.Lake)
{
    /// <summary>How far above the lower edge the next stage comes to lie.</summary>
    const int NextAt = 400;

    const float HeroScale = 52,
        HeroFoot = 6;

    uint m_currSelectChapterID = 1;
    bool m_isPlaced,
        m_hadNext;

    static ChannelMiniGameEntryDataMgr Data => ChannelMiniGameEntryDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IChannelMiniGameUI_Event.RefreshAllInfo,
            IChannelMiniGameUI_Event.RefreshMiniGameUIData,
            IActorLogicEvent_Event.OnMainPlayerLevelChange
        );

    /// <summary>The map that has something to play.</summary>
    protected override void OnCreate()
    {
        m_hero.UpdateMainPlayerModel();
        m_hero.ChangeScale(HeroScale);
        m_hero.ChangeLocalPos(new(0, HeroFoot, 300));
        m_hero.ChangeRotaY(-180);
        m_hero.Root.LetTouchesThrough();
        if (Data.GetCurChannelDisplayMiniGameCfg() is { MiniGameType: var type })
            ShowOpenMap(type);
    }

    void ShowOpenMap(int type)
    {
        if (Data.GetCSMiniGameChapterCfgList(type).Find(chapter => Data.GetUnlockStage(type, chapter.ChapterID) != null) is { } open)
            (m_currSelectChapterID, m_isPlaced) = (open.ChapterID, false);
    }

    public override void Refresh()
    {
        if (Data.GetCurChannelDisplayMiniGameCfg() is not { MiniGameType: var type })
            return;
        // its last stage has just been passed
        if (m_hadNext && Data.GetUnlockStage(type, m_currSelectChapterID) == null)
            ShowOpenMap(type);
        if (Data.GetMiniGameChapterCfg(type, m_currSelectChapterID) is { } map)
        {
            m_imgPlace.Set(map.ChapterBackground); // one picture behind the whole page
            SetTitle(map.GameName);
        }
        var stages = Data.GetMiniGameStageCfgList(type, m_currSelectChapterID);
        var next = Data.GetUnlockStage(type, m_currSelectChapterID);
        m_hadNext = next != null;
        m_levels.Fill(stages, (item, stage) =>
        {
            item.SetData(stage, stage == next);
            item.Root.MoveTo(stage.Entrance.posX, Up(stage.Entrance.posY));
        });
        MiniGameStep.Lead(m_dots, [.. stages.Select(stage => new Vector2(stage.Entrance.posX, Up(stage.Entrance.posY)))], i =>
            Data.CheckPassStage(stages[i].ChapterID, stages[i].Stage)
        );
        m_hero.Show(next != null);
        m_hero.Root.MoveTo(next?.Entrance.posX ?? 0, Up(next?.Entrance.posY ?? 0));
        ShowProgress(stages.Count);
        m_chapters.Fill(Data.GetCSMiniGameChapterCfgList(type), (tab, chapter) =>
        {
            tab.RefreshUI(chapter);
            tab.Selected = chapter.ChapterID == m_currSelectChapterID;
            tab.Click(() => Choose(chapter));
        });
        if (!m_isPlaced)
            PlaceMap(next);
    }

    /// <summary>Stages count from the foot of the map, its children from the middle.</summary>
    static float Up(float y) => y - UISys.Design.Y / 2;

    void ShowProgress(int stages)
    {
        uint chapter = m_currSelectChapterID,
            passed = Data.GetMiniGameChapterData(chapter)?.PassStageCnt ?? 0;
        m_textTtile.Set(ID_LABEL_QDXYX_REWARD_TITLE, passed, stages, TextConfigMgr.Instance.NumberToChinese((int)chapter));
        m_progress.Set(
            [
                .. Data.GetMiniGameAwardListByChapterID(chapter)
                    .Select(award => new StepBox(
                        award.StageProgress,
                        award.BootyAwardList,
                        Data.CheckChapterRewarReceive(chapter, award.StageProgress),
                        () => ChannelMiniGameNetMgr.Instance.RecvMiniGameAwardReq(award.StageProgress, chapter)
                    )),
            ],
            passed
        );
    }

    void PlaceMap(CSMiniGameStageCfg? next)
    {
        m_isPlaced = true;
        Engine.Layout.Now(Root);
        float most = m_scrollViewLevel.Range.Y;
        m_scrollViewLevel.Offset = new(0, most - Math.Clamp((next?.Entrance.posY ?? 0) - NextAt, 0, most));
    }

    void Choose(CSMiniGameChapterCfg chapter)
    {
        if (!Data.IsChapterOpen(chapter))
        {
            if (chapter.UnlockCondition == 0)
                Ui.Tip(ID_LABEL_QDXYX_CHAPTER_LIMIT_TYPE_0);
            else if (ChannelMiniGameMainUIItem.StoryName(chapter.UnlockCondition) is { } name)
                Ui.Tip(ID_LABEL_QDXYX_CHAPTER_LIMIT, name);
            return;
        }
        (m_currSelectChapterID, m_isPlaced, m_hadNext) = (chapter.ChapterID, false, false);
        RefreshLater();
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_QDXYX_RULE_CONTENT);

    /// <summary>New players whom the game shall guide stay until they have seen enough of it.</summary>
    public override void Dismiss()
    {
        if (
            Data.GetCurChannelDisplayMiniGameCfg() is { IsMiniGameGuideOn: 1 } entry
            && Ui.Refuse(!Data.CheckIsCurPassMaxStage(), ID_LABEL_QDXYX_STAGE_LIMIT, entry.UnlockMiniStage)
        )
            return;
        base.Dismiss();
        GameEvent.Get<IChannelMiniGameUI>().OnCloseMiniGameUI();
    }
}

/// <summary>A footprint on the way between two stages.</summary>
public sealed partial class MiniGameStep : UIWindowWidget
{
    const int Between = 5;

    /// <param name="passed">From this stage on the way is open.</param>
    internal static void Lead(Rows<MiniGameStep> steps, Vector2[] stages, Func<int, bool> passed) =>
        steps.Fill(Math.Max(0, stages.Length - 1) * Between, (step, i) =>
        {
            var at = Vector2.Lerp(stages[i / Between], stages[i / Between + 1], (i % Between + 1f) / (Between + 1));
            step.Root.MoveTo(at.X, at.Y);
            step.Root.Need<Group>().Alpha = passed(i / Between) ? 1 : 0.35f;
        });
}

/// <summary>A stage on the map.</summary>
public sealed partial class ChannelMiniGameMainUIItem : UIWindowWidget
{
    static ChannelMiniGameEntryDataMgr Data => ChannelMiniGameEntryDataMgr.Instance;

    internal static string? StoryName(uint chapter) =>
        LevelCfgMgr.Instance.GetChapterCfg((int)chapter, LevelDifficultType.DifficultNormal)?.Name;

    public void SetData(CSMiniGameStageCfg stage, bool isNext)
    {
        bool passed = Data.CheckPassStage(stage.ChapterID, stage.Stage),
            open = Data.IsStageOpen(stage);
        string? story = stage.UnlockCondition == 0 ? null : StoryName(stage.UnlockCondition);
        Root.Show(stage.Entrance.icon != "");
        m_imgIcon.Set(stage.Entrance.icon + (passed ? "_off" : ""));
        m_imgIcon.Gray(!open);
        m_textDesc.SetOrHide(passed || !open ? null : stage.Stage.ToString());
        m_goPass.Show(passed);
        m_imgLock.Show(!open);
        m_goNext.Show(isNext);
        m_goUnlockDecBkg.Show(!open && story != null);
        m_textUnlockDesc.Set(ID_LABEL_QDXYX_PASS_CHAPTER_UNLOCK, story ?? "");
        Click(() =>
        {
            if (open)
                ChannelMiniGameEntrySys.Instance.EnterCurMiniGameLevel(stage.ChapterID, stage.Entrance.param, stage.Stage, stage.CanJump);
            else if (ChannelMiniGameEntryDataMgr.IsAboveLevel(stage))
                Ui.Tip(ID_LABEL_QDXYX_LV_LIMIT, stage.Entrance.limitLv);
            else if (stage.UnlockCondition == 0)
                Ui.Tip(ID_LABEL_QDXYX_UNLOCK_NOTICE_CONTENT, Math.Max(1, stage.Stage) - 1);
            else if (story != null)
                Ui.Tip(ID_LABEL_QDXYX_PASS_CHAPTER_UNLOCK, story);
        });
    }
}

/// <summary>One of the maps of a game.</summary>
public sealed partial class ChannelChapterItem : UIWindowWidget
{
    public void RefreshUI(CSMiniGameChapterCfg chapter)
    {
        bool open = ChannelMiniGameEntryDataMgr.Instance.IsChapterOpen(chapter);
        m_imgChapterIcon.Set(chapter.ChapterIcon);
        m_imgChapterIcon.Show(open);
        m_textChapterName.Set(chapter.ChapterName);
        m_goLock.Show(!open);
        m_dot.Show(ChannelMiniGameEntryDataMgr.Instance.CheckChapterRedPoint(chapter.ChapterID));
    }
}

/// <summary>How a small game ended, and what now.</summary>
public sealed partial class MiniGameResultUI : UIWindow
{
    const float Tall = 128,
        Foot = 140,
        ClearOfTitle = 20,
        Won = -205,
        Lost = -155;

    Action? m_onGameEndCB,
        m_onJumpChallengeCB,
        m_onRepeatChallengeCB;

    public override Mood Mood => Mood.Sunrise;
    public override bool HoldsNews => true;

    protected override void OnCreate()
    {
        Own(Ui.PauseBattle());
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBattleResult);
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);

    public void RefreshUI(bool isSucc)
    {
        m_goVictory.Show(isSucc);
        m_goDefeat.Show(!isSucc);
        m_imgPlace.Set((isSucc ? Mood.Sunrise : Mood.Moonrise).Place);
        SetEffect(m_tfRays, isSucc ? Mood.Rays : 0u);
        new Who().Stand(m_figure, Tall, isSucc ? Foot : Foot + ClearOfTitle, isSucc ? Won : Lost);
        m_figure.SetBool(AnimatorParamDefine.Show, isSucc);
        bool canJump = ChannelMiniGameEntrySys.Instance.IsJumpStage();
        m_btnJumpChallenge.Show(!isSucc);
        m_textJumpChallenge.Set(canJump ? ID_LABEL_QDXYX_JUMP_STAGE : ID_LABEL_QDXYX_EXIT_STAGE);
        m_btnRepeatChallenge.Show(!isSucc);
        m_btnClose.Show(isSucc);
        m_btnLeave.Show(!isSucc && canJump); // else the first button leads out
        var prize = isSucc ? ChannelMiniGameEntrySys.Instance.Prize : null;
        m_goPrize.Show(prize != null);
        m_awards.FillAwards(prize);
    }

    public void SetAction(Action? closeAction, Action? jumpChallengeAction, Action? repeatChallengeAction) =>
        (m_onGameEndCB, m_onJumpChallengeCB, m_onRepeatChallengeCB) = (closeAction, jumpChallengeAction, repeatChallengeAction);

    public override void Dismiss()
    {
        m_onGameEndCB?.Invoke();
        Close();
    }

    void OnClickCloseBtn() => Dismiss();

    void OnClickLeaveBtn() => Dismiss();

    void OnClickJumpChallengeBtn()
    {
        if (ChannelMiniGameEntrySys.Instance.IsJumpStage())
            m_onJumpChallengeCB?.Invoke();
        else
            Dismiss();
    }

    void OnClickRepeatChallengeBtn()
    {
        (m_onRepeatChallengeCB ?? m_onGameEndCB)?.Invoke();
        Close();
    }
}
