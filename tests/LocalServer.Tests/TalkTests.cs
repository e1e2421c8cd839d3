namespace LocalServer.Tests;


[Collection("world")]
public class TalkTests
{
    const ulong FirstResident = 9000000, Willowlight = 9000002;

    static int Say(Client client, string text, CS_CHAT_TYPE channel = CS_CHAT_TYPE.CS_CHAT_WORLD, ulong to = 0)
        => client.Ask<CSChatSpeakRes>(new CSChatSpeakReq { ChatType = (byte)channel, ToRoleID = to, Text = text }).Result.Ret;

    static CSChatItemData Hear(Client client, ulong who)
    {
        while (true)
            if (client.Until<CSChatNotifySpeak>().ChatItemData.FirstOrDefault(item => item.RoleBaseData.RoleID == who && item.IsSender == 0) is { } said) return said;
    }

    [Fact]
    public async Task Words_reach_all_or_one_as_plain_text_and_a_flood_is_slowed()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        ulong adaId = ada.Role.BaseData.RoleID, bobId = bob.Role.BaseData.RoleID;
        Assert.Equal(0, Say(ada, "one\ntwo \u202ethree"));
        Assert.Equal("onetwo three", Hear(bob, adaId).Text);
        Assert.NotEqual(0, Say(ada, " \u200b "));
        Assert.Equal(0, Say(ada, "for you", CS_CHAT_TYPE.CS_CHAT_PRIATE, bobId));
        Assert.Equal(("for you", (byte)CS_CHAT_TYPE.CS_CHAT_PRIATE), Hear(bob, adaId) is var said ? (said.Text, said.ChatType) : default);
        Assert.NotEqual(0, Say(ada, "nobody", CS_CHAT_TYPE.CS_CHAT_PRIATE, 77));
        for (int i = 0; i < 5; i++) Say(ada, "again");
        Assert.NotEqual(0, Say(ada, "and again"));
        Assert.Equal(0, Say(bob, "still free"));
    }

    [Fact]
    public async Task A_resident_answers_the_blocked_are_not_heard_and_talks_are_remembered()
    {
        using var world = new World();
        ulong adaId;
        using (var ada = await world.Enter("ada"))
        {
            adaId = ada.Role.BaseData.RoleID;
            Assert.Equal(0, Say(ada, "hello", CS_CHAT_TYPE.CS_CHAT_PRIATE, Willowlight));
            using var bob = await world.Enter("bob");
            bob.Ask<CSAddBlackListRes>(new CSAddBlackListReq { RoleID = adaId });
            Assert.NotEqual(0, Say(ada, "listen", CS_CHAT_TYPE.CS_CHAT_PRIATE, bob.Role.BaseData.RoleID));
        }
        world.Restart();
        using var again = await world.Enter("ada");
        Assert.Equal([true, false], world.Server.People.Of(adaId).Talks[Willowlight].Lines.Select(line => line.IsOwn));
        Assert.Equal(Willowlight, again.Ask<CSRoleDetailRes>(new CSRoleDetailReq { RoleID = Willowlight }).RoleData.BaseData.RoleID);
    }

    [Fact]
    public async Task Fifty_people_speak_at_once_and_everybody_hears_every_line_in_the_same_order()
    {
        const int People = 50, Lines = 4;
        using var world = new World();
        var all = new List<Client>();
        try
        {
            for (int i = 0; i < People; i++) all.Add(await world.Enter($"guest{i}"));
            var heard = await Task.WhenAll(all.Select(client => Task.Factory.StartNew(() => Listen(client), TaskCreationOptions.LongRunning)));
            Assert.All(heard, lines => Assert.Equal(heard[0], lines));
            foreach (var speaker in heard[0].GroupBy(line => line.Who)) Assert.Equal(["0", "1", "2", "3"], speaker.Select(line => line.Text));
        }
        finally { all.ForEach(client => client.Dispose()); }

        static List<(ulong Who, string Text)> Listen(Client client)
        {
            var heard = new List<(ulong, string)>();
            for (int i = 0; i < Lines; i++) client.Send(new CSChatSpeakReq { ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_WORLD, Text = $"{i}" });
            for (int answers = 0; answers < Lines || heard.Count < People * Lines;)
            {
                var message = client.Next()!.Body.Message;
                if (message is CSChatSpeakRes { Result.Ret: 0 }) answers++;
                else if (message is CSChatNotifySpeak said) heard.AddRange(said.ChatItemData.Where(item => item.RoleBaseData.RoleID < FirstResident).Select(item => (item.RoleBaseData.RoleID, item.Text)));
                else Assert.IsNotType<CSChatSpeakRes>(message);
            }
            return heard;
        }
    }
}
