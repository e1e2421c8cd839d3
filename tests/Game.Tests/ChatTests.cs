using net;

namespace Game.Tests;

/// <summary>What the chat makes of words: things among them, and talks that have grown long.</summary>
[Collection("game")]
public class ChatTests
{
    [Fact]
    public void Things_travel_with_words_and_brackets_of_others_stay_text()
    {
        GameRun.Enter("linker");
        var links = new Dictionary<string, string> { ["Sword"] = "[1|Sword|7|3|0|42]", ["Long Sword"] = "[1|Long Sword|8|2|0|42]" };
        Assert.Equal(
            "my [1|Long Sword|8|2|0|42], a [1|Sword|7|3|0|42], a Sword",
            ChatWords.WithLinks("my Long Sword, a Sword, a Sword", links)
        );
        Assert.Equal("Sword·Blade [1|Sword|7|3|0|42]", ChatWords.WithLinks("Sword·Blade Sword", links));
        Assert.Equal("[1|Sword|7|3|0|42] here", ChatWords.Safe("[1|Sword|7|3|0|42] here", links: true));
        Assert.Equal("[\u200bSword] here", ChatWords.Safe("[1|Sword|7|3|0|42] here"));
        foreach (
            string odd in (string[])
                ["[300|x|1|2|3|4]", "[1|x|99999999999999999999|2|3|4]", "[1|a|b|1|2|3|4]", "[1|x|٣|2|3|4]", "[icon_Gold]", "[9|x|1|2|3|4]"]
        )
            Assert.Equal("[\u200b" + odd[1..], ChatWords.Safe(odd, links: true));
        GameRun.Leave();
    }

    [Fact]
    public void Who_talks_while_he_waits_in_a_maze_room_is_called_there_when_somebody_comes_and_not_before()
    {
        GameRun.Enter("waiter");
        var room = new CSNotifyMazeRoomData
        {
            RoomData = new()
            {
                Diffculty = 1,
                RoleCnt = 1,
                RoleList = [Me!.roleid, 0],
            },
        };
        GameRun.Push(room);
        Ui.Open<ChatUI>();
        GameRun.Until<ChatUI>();
        GameRun.Push(room); // after a lost connection
        Assert.True(UISys.Mgr.CheckWindowValid<ChatUI>(true));
        (room.RoomData.RoleCnt, room.RoomData.RoleList[1]) = (2, 7);
        GameRun.Push(room);
        Assert.False(UISys.Mgr.CheckWindowValid<ChatUI>(false));
        GameRun.Until<LeagueMazeTeamUI>();
        GameRun.Leave();
    }

    /// <summary>Only what is seen has rows, however much was said.</summary>
    [Fact]
    public void A_talk_of_a_thousand_lines_scrolls_with_a_handful_of_rows()
    {
        GameRun.Enter("talker");
        const ulong partner = 77;
        for (int i = 0; i < 1000; i += 10)
            GameRun.Push(
                new CSChatNotifySpeak
                {
                    ChatItmeCnt = 10,
                    ChatItemData =
                    [
                        .. Enumerable
                            .Range(i, 10)
                            .Select(n => new CSChatItemData
                            {
                                ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_PRIATE,
                                Time = (uint)(1000 + n),
                                Text = $"line {n}",
                                RoleBaseData = new()
                                {
                                    RoleID = partner,
                                    RoleName = "Old Moss",
                                    Head = 1,
                                    HeadSex = 1,
                                },
                            }),
                    ],
                }
            );
        Ui.Open<ChatUI>(chat => chat.Show(CS_CHAT_TYPE.CS_CHAT_PRIATE, new ChatBaseData { roleId = partner, roleName = "Old Moss" }));
        GameRun.Until<ChatUI>();
        Dev.Step(30);
        var chat = UISys.Mgr.GetWindow<ChatUI>()!;
        Assert.Equal(1000, ChatSys.Instance.GetPrivateChatData(partner).Count);
        int Rows() => chat.Root.AllBelow<Text>().Count(text => text.Content.StartsWith("line "));
        int rows = Rows();
        for (int i = 1000; i > 0; i -= 50)
        {
            chat.m_rows.ScrollTo(i);
            Dev.Step(2);
        }
        Assert.InRange(rows, 5, 60);
        Assert.InRange(Rows(), 5, 60);
        Assert.True(MemoryTests.Least(30) < 30 * 24, "an open talk takes memory in each frame");

        // the last words stay in view above what he chooses from
        chat.m_rows.ScrollTo(1000);
        Dev.Step(2);
        GameRun.Click("m_btnGear");
        Dev.Step(5);
        Assert.True(chat.m_rows.IsAtEnd);
        GameRun.Click("m_btnGear");

        // whoever reads further up stays there, until he comes back to the last words by hand
        chat.m_rows.ScrollTo(400);
        Dev.Step(2);
        GameRun.Push(Said("new", partner));
        Dev.Step(5);
        Assert.Equal((1, false, true), (ChatSys.Instance.UnReadCount(partner), chat.m_rows.IsAtEnd, chat.m_btnUnread.Node.Active));
        chat.m_rows.ScrollTo(1000);
        Dev.Step(5);
        Assert.Equal((0, false), (ChatSys.Instance.UnReadCount(partner), chat.m_btnUnread.Node.Active));
        GameRun.Leave();
    }

    static CSChatNotifySpeak Said(string text, ulong who, CS_CHAT_TYPE channel = CS_CHAT_TYPE.CS_CHAT_PRIATE) =>
        new()
        {
            ChatItmeCnt = 1,
            ChatItemData =
            [
                new()
                {
                    ChatType = (byte)channel,
                    Time = 5000,
                    Text = text,
                    RoleBaseData = new()
                    {
                        RoleID = who,
                        RoleName = "Old Moss",
                        Head = 1,
                        HeadSex = 1,
                    },
                },
            ],
        };

    /// <summary>What was typed for one never stands before all, and ending a talk takes nothing from the channels.</summary>
    [Fact]
    public void Talks_keep_their_own_words()
    {
        GameRun.Enter("whisperer");
        const ulong partner = 78;
        var moss = new ChatBaseData { roleId = partner, roleName = "Old Moss" };
        GameRun.Push(Said("to all", partner, CS_CHAT_TYPE.CS_CHAT_WORLD));
        GameRun.Push(Said("to you", partner));
        Ui.Open<ChatUI>(chat => chat.Show(CS_CHAT_TYPE.CS_CHAT_PRIATE, moss));
        GameRun.Until<ChatUI>();
        var chat = UISys.Mgr.GetWindow<ChatUI>()!;
        chat.m_inputChat.Value = "a secret";
        chat.Show(CS_CHAT_TYPE.CS_CHAT_WORLD, default);
        Assert.Equal("", chat.m_inputChat.Value);
        chat.Show(CS_CHAT_TYPE.CS_CHAT_PRIATE, moss);
        Assert.Equal("a secret", chat.m_inputChat.Value);
        ChatSys.Instance.RemovePrivateChatChannal(partner);
        GameRun.Until(() => ChatSys.Instance.GetPrivateChatData(partner).Count == 0, "the end of a talk");
        Assert.Contains(ChatSys.Instance.GetChatData(CS_CHAT_TYPE.CS_CHAT_WORLD), data => data.roleID == partner);

        // words to other worlds: some are free, the next costs a horn that he does not have
        chat.Show(CS_CHAT_TYPE.CS_CHAT_GLOBAL, default);
        Dev.Step(3);
        Assert.False(chat.m_imgHorn.Node.Active);
        GameRun.Push(new CSNotifyGlobalChatData { TotalFreeChatCnt = 10, HiddenTeamCardMsgTime = 1 });
        Dev.Step(3);
        Assert.True(chat.m_imgHorn.Node.Active);
        chat.m_inputChat.Value = "far away";
        GameRun.Click("m_btnSend");
        Dev.Step(30);
        Assert.Empty(ChatSys.Instance.GetChatData(CS_CHAT_TYPE.CS_CHAT_GLOBAL));

        // what was said in a league stays there
        GameRun.Push(Said("among us", partner, CS_CHAT_TYPE.CS_CHAT_LEAGUE));
        Assert.Single(ChatSys.Instance.GetChatData(CS_CHAT_TYPE.CS_CHAT_LEAGUE));
        GameRun.Push(new CSNotifyLeagueDissolve());
        Assert.Equal(
            (0, 0),
            (
                ChatSys.Instance.GetChatData(CS_CHAT_TYPE.CS_CHAT_LEAGUE).Count,
                ChatSys.Instance.UnReadCount(ChatSys.KeyOf(CS_CHAT_TYPE.CS_CHAT_LEAGUE, 0))
            )
        );

        // whoever is blocked later takes his words with him
        int news = ChatSys.Instance.UnReadCount(ChatSys.KeyOf(CS_CHAT_TYPE.CS_CHAT_WORLD, 0));
        GameRun.Push(
            new CSQueryBlackListDataRes
            {
                BlackListCnt = 1,
                BlackList =
                [
                    new()
                    {
                        RoleBaseData = new() { RoleID = partner, RoleName = "Old Moss" },
                    },
                ],
            }
        );
        Assert.DoesNotContain(
            ChatSys.Instance.GetChatData(CS_CHAT_TYPE.CS_CHAT_WORLD).Concat(ChatSys.Instance.GetHomePageChatData()),
            data => data.roleID == partner
        );
        Assert.Equal(Math.Max(0, news - 1), ChatSys.Instance.UnReadCount(ChatSys.KeyOf(CS_CHAT_TYPE.CS_CHAT_WORLD, 0)));
        GameRun.Leave();
    }
}
