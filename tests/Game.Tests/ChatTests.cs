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
        Assert.Equal("my [1|Long Sword|8|2|0|42], a [1|Sword|7|3|0|42], a Sword", ChatWords.WithLinks("my Long Sword, a Sword, a Sword", links));
        Assert.Equal("Sword·Blade [1|Sword|7|3|0|42]", ChatWords.WithLinks("Sword·Blade Sword", links));
        Assert.Equal("[1|Sword|7|3|0|42] here", ChatWords.Safe("[1|Sword|7|3|0|42] here", links: true));
        Assert.Equal("[\u200bSword] here", ChatWords.Safe("[1|Sword|7|3|0|42] here"));
        foreach (string odd in (string[])["[300|x|1|2|3|4]", "[1|x|99999999999999999999|2|3|4]", "[1|a|b|1|2|3|4]", "[1|x|٣|2|3|4]", "[icon_Gold]", "[9|x|1|2|3|4]"])
            Assert.Equal("[\u200b" + odd[1..], ChatWords.Safe(odd, links: true));
        GameRun.Leave();
    }

    /// <summary>Only what is seen has rows, however much was said.</summary>
    [Fact]
    public void A_talk_of_a_thousand_lines_scrolls_with_a_handful_of_rows()
    {
        GameRun.Enter("talker");
        const ulong partner = 77;
        for (int i = 0; i < 1000; i += 10)
            GameRun.Push(new CSChatNotifySpeak
            {
                ChatItmeCnt = 10,
                ChatItemData = [.. Enumerable.Range(i, 10).Select(n => new CSChatItemData { ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_PRIATE, Time = (uint)(1000 + n), Text = $"line {n}", RoleBaseData = new() { RoleID = partner, RoleName = "Old Moss", Head = 1, HeadSex = 1 } })],
            });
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
        GameRun.Leave();
    }
}
