using net;
using ResDef;

namespace Game.Tests;

/// <summary>Friends and letters, from the game to its server and back.</summary>
[Collection("game")]
public class SocialTests
{
    static FriendMgr Friends => FriendMgr.Instance;
    static FriendNetMsgMgr Ask => FriendNetMsgMgr.Instance;

    static int Count(FriendUITabType tab) => Friends.GetFriendData(tab).Count;

    [Fact]
    public void A_friend_is_made_and_gives_stamina_back()
    {
        GameRun.Enter("social");
        GameRun.Until(() => Count(FriendUITabType.ApplyList) == 1 && Friends.GetFindData().Count > 0, "an application and recommendations");
        Assert.True(Friends.CheckAllRedNote(false));
        Ask.HandleFriendAddReq(Friends.GetFriendData(FriendUITabType.ApplyList)[0].roleId, ApplyProcEnum.APPLY_PROC_PASS, 1);
        GameRun.Until(() => (Friends.GetFriendCnt(), Count(FriendUITabType.ApplyList)) == (1, 0), "a friend");
        Ask.FriendSendTiliReq(0, true, 0);
        GameRun.Until(
            () => (Count(FriendUITabType.GetTili), Friends.CanSendTiLiCnt(), Friends.todaySendCount) == (1, 0, 1u),
            "a gift in return"
        );
        uint stamina = Me!.Stma;
        Ask.FriendGetTiliReq(0, true, 0);
        GameRun.Until(
            () => Me.Stma == stamina + FriendCfgMgr.Instance.GetSendTiLiVal() && Count(FriendUITabType.GetTili) == 0,
            "more stamina"
        );
        GameRun.Leave();
        Assert.Equal(0, Friends.GetFriendCnt());
    }

    [Fact]
    public void A_league_knows_at_once_who_has_gone()
    {
        GameRun.Enter("leaguer");
        static LeagueMemberData Members(params byte[] online) =>
            new() { MemberCnt = online.Length, MemberList = [.. online.Select(here => new LeagueMemberEntry { Online = here })] };
        GameRun.Push(new CSNotifyLeagueData { LeagueMemberData = Members(1, 1) });
        GameRun.Push(new CSNotifyLeagueMemberData { LeagueMemberData = Members(0, 1) });
        GameRun.Until(() => LeagueDataMgr.Instance.Members is [{ Online: 1 }, { Online: 0 }], "one who is away");
        GameRun.Leave();
    }

    [Fact]
    public void Whoever_waits_before_the_maze_reads_that_the_room_has_been_closed()
    {
        const ulong captain = 9000001;
        GameRun.Enter("waiter");
        var maze = LeagueDataMgr.Instance;
        var room = new CSNotifyMazeRoomData
        {
            RoomData = new() { RoleCnt = 2, RoleList = [captain, Me!.roleid] },
        };
        GameRun.Push(room);
        GameRun.Push(new CSNotifyMazeRoomDissolve());
        Assert.False(maze.HadRoom());
        Reads("房间已解散");

        // the pair of last week's maze has gone with it: nobody closes that room on Monday
        GameRun.Push(room);
        GameRun.Push(new CSNotifyLeagueMazeMapData());
        GameRun.Push(new CSNotifyLeagueMazeRoleData());
        Assert.Equal((false, false), (maze.HadMazeMapData(), maze.HadRoom()));
        GameRun.Leave();
    }

    [Fact]
    public void What_others_decide_about_a_player_in_his_league_he_reads_once()
    {
        GameRun.Enter("outcast");
        GameRun.Push(
            new CSNotifyLeagueData
            {
                LeagueBaseData = new() { LeagueID = 7, LeagueName = "Bench" },
            }
        );
        Decide(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_TRANSFER);
        Reads("你现在是Bench的盟主");

        GameRun.Fault("hang"); // nobody answers, and after a lost connection all is told again
        Decide(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_KICK);
        Reads("你已被请出联盟");
        Decide(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_KICK);
        Assert.False(RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeLeagueNews));
        GameRun.Fault("well");
        GameRun.Leave();

        static void Decide(LEAGUE_LOG_TYPE news) =>
            GameRun.Push(
                new CSNotifyRedNodeData
                {
                    RedNodeCount = 1,
                    RedNodeList = [new() { RedNodeType = (int)RedNodeType.RedNodeTypeLeagueNews, RedNodeParam = (int)news }],
                }
            );
    }

    static void Reads(string told) =>
        GameRun.Until(() => UISys.Mgr.GetWindow<TipUI>()?.Root.AllBelow<Text>().Any(text => text.Content == told) == true, told);

    /// <summary>The bond that needs most of this card needs two.</summary>
    [Fact]
    public void A_card_that_a_bond_waits_for_is_not_chosen_to_be_torn()
    {
        const uint card = 1;
        GameRun.Enter("tearer");
        CSCardData[] own = [new() { CardId = card, CardNum = 5 }];
        GameRun.Push(new CSNotifyCardBagCardData { CardNum = 1, CardData = own });
        GameRun.Until(() => QunYingDataMgr.Instance.CountOf(card) == 5, "five cards");
        Assert.Equal(3, Chosen());
        uint[] bonds = [.. QunYingDataMgr.BondsOf(CardConfigMgr.Instance.GetCardCfgById(card)!)];
        GameRun.Push(new CSNotifyCardActivatedData { ActivateNum = (short)bonds.Length, YuanfenList = bonds });
        GameRun.Until(() => bonds.All(QunYingDataMgr.Instance.GetQunyingId), "all bonds");
        Assert.Equal(5, Chosen());
        GameRun.Leave();

        static int Chosen()
        {
            Ui.Open<CardResolveUI>(window => window.Init(card));
            GameRun.Until<CardResolveUI>();
            int chosen = UISys.Mgr.GetWindow<CardResolveUI>()!.m_count.Value;
            Ui.Close<CardResolveUI>();
            return chosen;
        }
    }

    /// <summary>Their windows have asked yesterday.</summary>
    [Fact]
    public void The_wine_and_the_likes_of_a_new_day_are_heard()
    {
        GameRun.Enter("owl");
        var (cards, ladder) = (QunYingDataMgr.Instance, PvpDataMgr.Instance);
        GameRun.Until(() => cards.IsFree(TakeCardType.TAKE_CARD_TYPE_LOW), "today's wine");
        foreach (byte left in (byte[])[0, 1])
        {
            GameRun.Push(
                new CSTakeCardDataRes
                {
                    TakeCardDataList =
                    [
                        new()
                        {
                            TakeCardType = 1,
                            RemainFreeCount = left,
                            GetTime = 1,
                        },
                    ],
                }
            );
            GameRun.Push(new CSPvpPlayerLikeDataRes { CanLike = left });
            GameRun.Until(
                () => (cards.IsFree(TakeCardType.TAKE_CARD_TYPE_LOW), ladder.PvpPlayerStatueCanLike) == (left > 0, left > 0),
                "news"
            );
        }
        GameRun.Leave();
    }

    [Fact]
    public void Letters_arrive_and_pay_what_they_hold()
    {
        GameRun.Enter("reader");
        var mail = MailDataMgr.Instance;
        mail.QueryMailList();
        GameRun.Until(() => mail.GetUnReadMailCnt() == 2, "two letters");
        ulong id = mail.GetMailList().Single(letter => letter.HaveAttach != 0).MailID;
        uint gold = Me!.Gold;
        mail.FetchAllMailAttach();
        GameRun.Until<GetRewardUI>();
        Assert.Equal((1, gold + 300, (byte)1), (mail.GetUnReadMailCnt(), Me.Gold, mail.GetMailData(id)!.AttachFetched));
        mail.QueryMailList();
        mail.QueryMailDetail(2);
        GameRun.Until(() => mail.GetUnReadMailCnt() == 0, "all read");
        Assert.Equal(2, mail.GetMailList().Count);

        // the next letter of a kind takes the place of the one that has been read
        var before = mail.GetMailList().Single(letter => letter.MailID == id);
        GameRun.Push(
            new CSMailQueryListRes
            {
                MailCount = 1,
                MailListData =
                [
                    new()
                    {
                        MailID = id,
                        SendTime = before.SendTime + 1,
                        HaveAttach = 1,
                        Title = "again",
                    },
                ],
            }
        );
        GameRun.Until(() => mail.GetUnReadMailCnt() == 1, "another letter of its kind");
        Assert.Equal((2, "again", null), (mail.GetMailList().Count, mail.GetMailList()[0].Title, mail.GetMailData(id)));
        GameRun.Leave();
    }

    [Fact]
    public void A_partner_may_wait_for_a_night_that_cannot_be_chosen()
    {
        GameRun.Enter("partner");
        Ui.Open<DiffWorldBeastTideUI>();
        GameRun.Until<DiffWorldBeastTideUI>();
        MonsterTideDataMgr.Instance.Select(9999, 1);
        GameRun.Push(new CSNotifyTeamPlayerData { PlayerCount = 1, TeamPlayerData = [new() { RoleBaseData = new() { RoleID = 7 } }] });
        Dev.Step(3);
        Assert.True(TeamSys.Instance.IsInTeam());
        GameRun.Leave();
    }
}
