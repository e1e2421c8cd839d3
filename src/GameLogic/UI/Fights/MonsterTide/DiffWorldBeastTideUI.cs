using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The places where hordes come. One whistle calls them.</summary>
public sealed partial class DiffWorldBeastTideUI() : SceneWindow(s_mood, 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_DIAMOND)
{
    static readonly Mood s_mood = new("ch_unlit-marsh", "night", Mood.Sparks, Song: SysMusicID.BeastTideWatch);
    static readonly Color s_night = new(0.5f, 0.5f, 0.66f, 1);

    ChapterGates<BeastTideSelectChapterUIItem> m_gates = null!;
    List<ChapterConfig> m_listChapterConfig = [];
    int m_curSelectIdx;

    static MonsterTideDataMgr Data => MonsterTideDataMgr.Instance;
    static TeamSys Team => TeamSys.Instance;

    /// <summary>null: the card after the last one.</summary>
    ChapterConfig? Centred => m_listChapterConfig.ElementAtOrDefault(m_curSelectIdx);

    /// <summary>null: still closed.</summary>
    CSBeastTideChapterData? Known => Centred is { } chapter ? Data.GetBesatTideChapterData((uint)chapter.ChapterID) : null;
    static BeastTideChapterConfig? Part =>
        LevelCfgMgr.Instance.GetBeastTideChapterConfig((uint)Data.CurSelectChapterID, (uint)Data.CurSelectSection);

    protected override void RegisterEvent()
    {
        RefreshOn(
            IMonsterTideUI_Event.OnNotifyBeastTideData,
            IMonsterTideUI_Event.OnBeastTideRedoubleRes,
            IEquipUI_Event.OnUpdateBagItemData,
            IAchieveUI_Event.OnAchieveChanged
        );
        On(ITeamLogic_Event.OnTeamInfoChange, () => Centre(false));
        On(ITeamLogic_Event.OnInviteInfoChange, ShowInvites);
    }

    /// <summary>Whoever looks for a partner calls out for one.</summary>
    static IEnumerable<Way> Ways =>
        [
            new("chat", Translate("聊天|Chat"), () => Ui.Open<ChatUI>(chat => chat.Show(CS_CHAT_TYPE.CS_CHAT_WORLD, default))),
            new(
                "medal-1",
                Translate("成就|Feats"),
                () =>
                {
                    if (Game.IsOpen(FuncType.FUNC_TYPE_ACHIEVE, tip: true))
                        GameEvent.Get<IAchieveUI>().ShowAchieveUI();
                },
                AchieveInfoMgr.Instance.IsQuickGetAward() && Game.IsOpen(FuncType.FUNC_TYPE_ACHIEVE)
            ),
        ];

    void ShowInvites()
    {
        int count = Team.GetInveteCountByChapterType(ChapterType.CHAPTER_TYPE_BEAST_TIDE, LevelDifficultType.DifficultNormal);
        m_btnTeamInvite.Show(count > 0);
        m_textTeamInviteNum.Set(count);
    }

    void OnClickTeamInviteBtn()
    {
        if (!Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP_BY_MULITY))
            GameEvent.Get<ITeamUI>().ShowTeamInviteInfoUI();
    }

    protected override void OnCreate()
    {
        m_imgPlace.Color = s_night;
        m_gates = new(this, m_scrollChapter, CenterOnChild);
        UiMotion.Breathe(m_btnBegin.Node);
        m_team.Goal = ChapterType.CHAPTER_TYPE_BEAST_TIDE;
        m_team.Refuses = () =>
            Ui.Refuse(Centred is { CanMultiPlayer: 0 }, ID_LABEL_BEAST_TIDE_INVITE_TIP)
            || Ui.Refuse(Known == null, ID_LABEL_BEAST_TIDE_LASTSECTON_LOCK);
        ShowChapters();
        ShowInvites();
        // a night that was held together has opened the next one, for both
        var goal = Team.GetTargetChapterInfo();
        if (Team.IsInTeam() && Team.IsSelfCaptain() && (goal.ChapterID, goal.Section) != (Data.CurSelectChapterID, Data.CurSelectSection))
            TeamNetMsgMgr.Instance.TeamChangeSelectChapterReq(
                Data.CurSelectChapterID,
                LevelDifficultType.DifficultNormal,
                Data.CurSelectSection
            );
    }

    protected override void OnDestroy() => Data.SaveActorData();

    protected override void OnUpdate() => m_gates.Update();

    /// <summary>The card in the middle is the one of the last visit.</summary>
    void ShowChapters()
    {
        Data.LoadActorData();
        m_listChapterConfig = LevelCfgMgr
            .Instance.GetDiffcultAllChapterCfgs(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_BEAST_TIDE)
            .FindAll(row => row.IsLocked != 1);
        m_gates.Show(m_listChapterConfig);
        Centre(true);
    }

    int Chosen => m_listChapterConfig.FindIndex(row => row.ChapterID == Data.CurSelectChapterID);

    void Centre(bool atOnce)
    {
        m_gates.Centre(Math.Max(0, Chosen), atOnce);
        RefreshLater();
    }

    void CenterOnChild(int index)
    {
        m_curSelectIdx = index;
        if (Team.IsInTeam() && Chosen is >= 0 and var chosen && chosen != index)
        {
            Centre(false); // a swipe does not part the two
            return;
        }
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSlideChapter);
        if (Centred is { } chapter && chapter.ChapterID != Data.CurSelectChapterID)
            (Data.CurSelectChapterID, Data.CurSelectSection) = (
                chapter.ChapterID,
                (int)(Data.GetBesatTideChapterData((uint)chapter.ChapterID)?.Section ?? 1)
            );
        RefreshLater();
    }

    public override void Refresh()
    {
        var chapter = Centred;
        var known = Known;
        m_ways.Fill(Ways, (entrance, way) => entrance.Set(way));
        m_team.Show(known != null);
        m_btnLeft.Show(m_curSelectIdx > 0);
        m_btnRight.Show(chapter != null);
        m_textChapterName.Set(chapter == null ? Ui.GetText(ID_TITLE_COMING_SOON) : chapter.Name);
        m_textChapterDesc.Set(chapter?.Desc ?? "");
        m_textLockTips.SetOrHide(chapter == null || known != null ? null : chapter.UnlockDesc);
        m_goCustomsPass.Show(chapter != null);
        m_sections.Fill(chapter == null ? 0 : LevelCfgMgr.Instance.GetBeastTideChapterSectionCount((uint)chapter.ChapterID), (item, i) =>
            item.UpdateUI(known, i + 1, OnClickSection)
        );
        m_goRewardInfo.Show(chapter != null);
        m_rewards.Fill(
            chapter == null ? null : BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)(Part?.ShowBootyID ?? (uint)chapter.BootyID)),
            (cell, reward) =>
            {
                cell.InitItem(reward);
                cell.SetCallBack(_ => EquipItem.ClickItemFunc(reward, null, 0, true, false));
            }
        );
        ShowCost(known != null);
    }

    void ShowCost(bool open)
    {
        m_goBegin.Show(open && !Team.IsFollower);
        m_goTeammate.Show(open && Team.IsFollower);
        m_textExpend.Show(open);
        m_tickets.Show(open);
        if (!open || Part is not { } part)
            return;
        uint times = Data.RedoubleCnt;
        m_textExpend.Set(ID_LABEL_BEAST_TIDE_CONSUM, times, times);
        m_imgGood.Set(ItemConfigMgr.Instance.GetGoodsConfig((int)part.ConsumeItemID)?.IconName_Man ?? "");
        m_tickets.InitUI((int)part.ConsumeItemID, true);
        m_textExpendNum.Set($"{Game.Have(part.ConsumeItemID)}/{part.ConsumeItemCnt * times}");
        m_btnDouble.Show(times < BeastTideConfigMgr.Instance.GetBeastTideParam(BeastTideParam.BEAST_TIDE_MAX_REDOUBLE_CNT));
        m_btnReset.Show(times > 1);
    }

    void OnClickSection(int section) =>
        Alone(() =>
        {
            Data.CurSelectSection = section;
            RefreshLater();
        });

    void OnClickLeftBtn() => Alone(() => m_gates.Centre(m_curSelectIdx - 1, false));

    void OnClickRightBtn() => Alone(() => m_gates.Centre(m_curSelectIdx + 1, false));

    // ---- the partner
    /// <summary>Two have agreed on one night: who wants another leaves first.</summary>
    static void Alone(Action change)
    {
        if (Team.IsInTeam())
            Ui.Confirm(Ui.GetText(ID_TIPS_TEAM_CANT_CHANGE_CHAPTER_LEAVE), () => TeamNetMsgMgr.Instance.LeaveBattleTeamReq(change));
        else
            change();
    }

    void OnClickUrgeBtn() => LevelPageMakeTeamUI.Urge();

    void OnClickLeaveBtn() => LevelPageMakeTeamUI.Leave();

    public override void Dismiss()
    {
        if (Team.IsInTeam())
            LevelPageMakeTeamUI.Leave(Close);
        else
            Close();
    }

    // ---- in
    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_BEAST_TIDE_RULE);

    void OnClickDoubleBtn() => MonsterTideNetMgr.Instance.BeastTideRedoubleReq(1);

    void OnClickResetBtn() => MonsterTideNetMgr.Instance.BeastTideRedoubleReq(0);

    void OnClickBeginBtn()
    {
        if (Part is not { } part || Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP))
            return;
        if (!ActorHelper.CheckItemEnough(part.ConsumeItemID, part.ConsumeItemCnt * Data.RedoubleCnt, true, true))
            return;
        if (Data.CheckCanClick() is > 0 and var wait)
        {
            Ui.Tip(ID_LABEL_BEAST_TIDE_NEED_WAIT_TIME, wait);
            return;
        }
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundClickBattleStart);
        Data.SaveActorData();
        LevelNetMsgMgr.Instance.StartChapterReq(Data.CurSelectChapterID, LevelDifficultType.DifficultNormal, Data.CurSelectSection);
    }
}

/// <summary>A part of a night: passed, chosen, or still closed.</summary>
public sealed partial class BeastTideChapterSectionItem : UIWindowWidget
{
    /// <param name="known">null: the whole chapter is closed.</param>
    public void UpdateUI(CSBeastTideChapterData? known, int section, Action<int> choose)
    {
        bool open = known != null && section <= known.Section,
            chosen = section == MonsterTideDataMgr.Instance.CurSelectSection;
        m_textNum.Set(section);
        m_textNum.Show(open);
        m_imgLock.Show(!open);
        m_imgPass.Show(open && section < known!.Section);
        m_imgSelect.Show(open && chosen);
        Click(() =>
        {
            if (!Ui.Refuse(!open, ID_LABEL_BEAST_TIDE_LASTSECTON_LOCK))
                choose(section);
        });
    }
}

/// <summary>A night as a picture in the moon gate.</summary>
public sealed partial class BeastTideSelectChapterUIItem : SelectChapterUIItem
{
    protected override bool IsOpen(ChapterConfig chapter) =>
        MonsterTideDataMgr.Instance.GetBesatTideChapterData((uint)chapter.ChapterID) != null;

    protected override int Stages(ChapterConfig chapter) => LevelCfgMgr.Instance.GetBeastTideChapterSectionCount((uint)chapter.ChapterID);
}
