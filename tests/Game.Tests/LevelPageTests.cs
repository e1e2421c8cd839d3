namespace Game.Tests;

/// <summary>What the level page asks, refuses and remembers.</summary>
[Collection("game")]
public class LevelPageTests
{
    const ResDef.LevelDifficultType Normal = ResDef.LevelDifficultType.DifficultNormal,
        Elite = ResDef.LevelDifficultType.DifficultElite,
        Hell = ResDef.LevelDifficultType.DifficultHell;

    static MainLevelPage Page => (MainLevelPage)UISys.Mgr.GetWindow<GameMainUI>()!.GetChildPage(GameMainButton.BtnChallenge)!;
    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();
    static bool Asks => UISys.Mgr.CheckWindowValid<ButtonTipTitleConfirmUI>(false);

    /// <summary>Two chapters open at each difficulty, the first of them passed.</summary>
    static void Enter(string name, int elite = 2)
    {
        GameRun.Enter(name);
        Me!.UpdataLevelData(
            new()
            {
                UnlockCount = 3,
                UnlockList =
                [
                    .. Enumerable
                        .Range(1, 3)
                        .Select(difficulty => new net.CSUnLockChapterInfo
                        {
                            ChapterType = 1,
                            Difficult = difficulty,
                            ChapterID = difficulty == 2 ? elite : 2,
                        }),
                ],
                ChapterDataCount = 1,
                ChapterDataList =
                [
                    new()
                    {
                        Chapter = new() { ChapterID = 1, Difficult = 1 },
                        MaxPassStage = 3,
                    },
                ],
            }
        );
        Dev.Step(30);
        Ui.Close<UnlockNewChapterUI>();
        Dev.Step(30);
    }

    static void Choose(int chapter, ResDef.LevelDifficultType difficulty)
    {
        SelectChapterDataMgr.Instance.ChangeSelectChpater(chapter, difficulty, 0);
        Dev.Step(2);
    }

    static void Team(bool captain) =>
        TeamSys.Instance.OnNotifyTeamPlayerData(
            new()
            {
                Chapter = new()
                {
                    ChapterID = SelectChapterDataMgr.Instance.CurSelectChapterId,
                    Difficult = (int)SelectChapterDataMgr.Instance.CurSelectDiffcult,
                },
                PlayerCount = 2,
                TeamPlayerData =
                [
                    new()
                    {
                        IsCaptain = (byte)(captain ? 1 : 0),
                        RoleBaseData = new() { RoleID = Me!.roleid },
                    },
                    new()
                    {
                        IsCaptain = (byte)(captain ? 0 : 1),
                        RoleBaseData = new() { RoleID = 7, RoleName = "mate" },
                    },
                ],
            }
        );

    [Fact]
    public void An_older_chapter_asks_first_and_a_player_in_a_match_is_refused_before_anything_is_kept()
    {
        Enter("starter");
        Choose(1, Normal);
        PvpSys.Instance.MatchState = net.MatchPlayerStatus.MATCH_PLAYER_STATUS_MATCH;
        Saved.LastSelectChapterID = -1;
        GameRun.Click("m_btnEnter");
        Assert.Equal((false, -1), (Asks, Saved.LastSelectChapterID));
        PvpSys.Instance.MatchState = net.MatchPlayerStatus.MATCH_PLAYER_STATUS_INIT;
        GameRun.Click("m_btnEnter");
        GameRun.Until<ButtonTipTitleConfirmUI>();
        Assert.Equal(1, Saved.LastSelectChapterID);
        Ui.Close<ButtonTipTitleConfirmUI>();
        GameRun.Leave();
    }

    /// <summary>Elites are open one after the other, and none before its land has been passed by day.</summary>
    [Fact]
    public void A_closed_chapter_says_what_is_still_missing()
    {
        Enter("locked", elite: 1);
        Assert.Equal(["通关普通空钟岭", "通关精英萤灯泽"], new[] { false, true }.Select(Says));
        GameRun.Leave();

        static string Says(bool passed)
        {
            if (passed)
                Me!.UpdataLevelData(
                    new()
                    {
                        ChapterDataCount = 1,
                        ChapterDataList =
                        [
                            new()
                            {
                                Chapter = new() { ChapterID = 2, Difficult = 1 },
                                MaxPassStage = 3,
                            },
                        ],
                    }
                );
            Ui.Open<SelectChapterUI>(window => window.InitUI(2, Elite));
            Dev.Step(10);
            string words = UISys.Mgr.GetWindow<SelectChapterUI>()!.m_textLockTips.Content;
            Ui.Close<SelectChapterUI>();
            return words;
        }
    }

    /// <summary>As for whoever comes back to a leader, who chooses for him.</summary>
    [Fact]
    public void A_choice_that_is_restored_at_the_login_and_refused_tells_nobody()
    {
        GameRun.Enter("returner");
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<TipUI>(false), "silence");
        (Saved.LastSelectChapterID, Saved.LastSelectDifficult) = (2, (int)Hell);
        SelectChapterDataMgr.Instance.OnRoleLogout();
        SelectChapterDataMgr.Instance.InitData();
        bool answered = false,
            told = false;
        Net.Request(new net.CSHeatBeatReq(), done: _ => answered = true);
        GameRun.Until(() => (told |= UISys.Mgr.CheckWindowValid<TipUI>(false)) || answered, "the server's answers");
        Assert.Equal((2, false), (SelectChapterDataMgr.Instance.CurSelectChapterId, told));
        GameRun.Leave();
    }

    [Fact]
    public void Who_has_a_partner_is_asked_before_a_change_parts_them()
    {
        Enter("leader");
        foreach (
            var (captain, from, to, asks) in new[]
            {
                (true, Elite, Normal, true),
                (true, Elite, Hell, true),
                (true, Hell, Elite, false),
                (false, Elite, Normal, true),
                (false, Hell, Normal, true),
            }
        )
        {
            Choose(1, from);
            Team(captain);
            Dev.Step(2);
            Assert.Equal(
                (!captain, captain && from == Hell, captain && from != Hell),
                (Page.m_goTeammate.Active, Page.m_goHellTeammate.Active, Page.m_btnEnter.Node.Active)
            );
            OpenAll();
            Page.OnClickDiffcultBtn(to);
            Dev.Step(5);
            Assert.True(asks == Asks, $"{(captain ? "captain" : "member")} from {from} to {to}");
            Ui.Close<ButtonTipTitleConfirmUI>();
            Dev.Step(5);
        }
        GameRun.Leave();
        Assert.False(TeamSys.Instance.IsInTeam());
    }

    /// <summary>The functions of the harder chapters, as the server tells them.</summary>
    static void OpenAll() => FuncOpenMgr.Instance.CheckOpenList([3, 301, 302, 303]);

    [Fact]
    public void A_sweep_where_nothing_is_passed_yet_says_why_not()
    {
        Enter("sweeper", elite: 1);
        Choose(1, Elite);
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<TipUI>(false), "silence");
        GameRun.Click("m_btnSaoDang");
        string why = Ui.GetText(TextDefine.ID_LABEL_SAODANG_SAODANGLOCKTIP);
        GameRun.Until(
            () => UISys.Mgr.GetWindow<TipUI>()?.Root.AllBelow<Text>().Any(text => text.Node.Shown && text.Content == why) == true,
            "the reason"
        );
        GameRun.Leave();
    }

    [Fact]
    public void Invitations_count_once_for_each_player_and_die_with_the_session()
    {
        Enter("guest");
        foreach (ulong who in (ulong[])[5, 5, 6])
            TeamSys.Instance.AddInviteData(
                new()
                {
                    InviteRoleBaseData = new() { RoleID = who },
                    Chapter = new() { ChapterID = 1, Difficult = 2 },
                }
            );
        Dev.Step(2);
        Assert.Equal((2, true), (TeamSys.Instance.GetAllInviteList().Count, Page.m_btnTeamInvite.Node.Active));
        TeamSys.Instance.RemoveInviteData(5);
        GameRun.UntilLater(() => TeamSys.Instance.GetAllInviteList().Count == 0, "the invitation's end", 40);
        TeamSys.Instance.AddInviteData(
            new()
            {
                InviteRoleBaseData = new() { RoleID = 5 },
                Chapter = new() { ChapterID = 1, Difficult = 2 },
            }
        );
        GameRun.Leave();
        Assert.Empty(TeamSys.Instance.GetAllInviteList());
    }
}
