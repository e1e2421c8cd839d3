namespace LocalServer.Tests;

public class ChatTests
{
    const ulong FirstResident = 9000000,
        Willowlight = 9000002;

    internal static int Say(Client client, string text, CS_CHAT_TYPE channel = CS_CHAT_TYPE.CS_CHAT_WORLD, ulong to = 0) =>
        client
            .Ask<CSChatSpeakRes>(
                new CSChatSpeakReq
                {
                    ChatType = (byte)channel,
                    ToRoleID = to,
                    Text = text,
                }
            )
            .Result.Ret;

    internal static CSChatItemData Hear(Client client, ulong who)
    {
        while (true)
            if (
                client
                    .Until<CSChatNotifySpeak>()
                    .ChatItemData.FirstOrDefault(item => item.RoleBaseData.RoleID == who && item.IsSender == 0) is
                { } said
            )
                return said;
    }

    [Fact]
    public async Task Words_reach_all_or_one_as_plain_text_and_a_flood_is_slowed()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        ulong adaId = ada.Role.BaseData.RoleID,
            bobId = bob.Role.BaseData.RoleID;
        Assert.Equal(0, Say(ada, "one\ntwo \u202ethree"));
        Assert.Equal("onetwo three", Hear(bob, adaId).Text);
        Assert.Equal(NotSayable, Say(ada, " \u200b "));
        Assert.Equal(0, Say(ada, "for you", CS_CHAT_TYPE.CS_CHAT_PRIATE, bobId));
        Assert.Equal(("for you", (byte)CS_CHAT_TYPE.CS_CHAT_PRIATE), Hear(bob, adaId) is var said ? (said.Text, said.ChatType) : default);
        Assert.Equal(NobodyFound, Say(ada, "nobody", CS_CHAT_TYPE.CS_CHAT_PRIATE, 77));
        for (int i = 0; i < 5; i++)
            Say(ada, "again");
        Assert.Equal(TooFast, Say(ada, "and again"));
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
            Assert.Equal(NotWanted, Say(ada, "listen", CS_CHAT_TYPE.CS_CHAT_PRIATE, bob.Role.BaseData.RoleID));
        }
        world.Restart();
        using var again = await world.Enter("ada");
        Assert.Equal([true, false], world.Server.People.Of(adaId).Talks[Willowlight].Lines.Select(line => line.IsOwn));
        Assert.Equal(Willowlight, again.Ask<CSRoleDetailRes>(new CSRoleDetailReq { RoleID = Willowlight }).RoleData.BaseData.RoleID);
    }

    [Fact]
    public async Task A_greeting_is_answered_for_all_to_hear()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        Assert.Equal((0, 0, 0), (Say(ada, "好的"), Say(ada, "history"), Say(ada, "大家好！")));
        List<CSChatItemData> heard = [];
        while (!Answers().Any())
            heard.AddRange(bob.Until<CSChatNotifySpeak>().ChatItemData);
        await Task.Delay(TimeSpan.FromSeconds(1));
        Assert.Equal(0, Say(ada, "end"));
        while (heard[^1].Text != "end")
            heard.AddRange(bob.Until<CSChatNotifySpeak>().ChatItemData);
        Assert.Single(Answers());

        IEnumerable<CSChatItemData> Answers() =>
            heard
                .SkipWhile(said => said.Text != "好的")
                .Where(said => world.Server.People.Residents.Any(resident => resident.Id == said.RoleBaseData.RoleID));
    }

    [Fact]
    public async Task Who_comes_hears_once_what_was_said_and_a_new_day_repeats_nothing()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        ulong adaId = ada.Role.BaseData.RoleID;
        var league = world.Server.Leagues.Add("Lamps", adaId);
        league.Members[adaId] = new();
        Assert.Equal((0, 0), (Say(ada, "to all"), Say(ada, "to us", CS_CHAT_TYPE.CS_CHAT_LEAGUE)));
        using var bob = await world.Enter("bob");
        Assert.Equal(["to all"], Heard(bob));
        league.Members[world.RoleOf(bob).Id] = new();
        world.EnterAgain(world.RoleOf(bob)); // midnight
        Assert.Empty(Heard(bob));
        using var again = await world.Enter("bob");
        Assert.Equal(["to all", "to us"], Heard(again));

        // all until an answer that comes after it
        string[] Heard(Client client)
        {
            List<string> heard = [];
            uint echo = client.Send(new CSHeatBeatReq());
            while (client.Next() is { } packet && packet.Head.Echo != echo)
                if (packet.Body.Message is CSChatNotifySpeak said)
                    heard.AddRange(said.ChatItemData.Where(item => item.RoleBaseData.RoleID == adaId).Select(item => item.Text));
            return [.. heard];
        }
    }

    [Fact]
    public async Task Nothing_that_somebody_types_deceives_others_and_nobody_hears_what_is_not_for_him()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        using var eve = await world.Enter("eve");
        ulong adaId = ada.Role.BaseData.RoleID,
            bobId = bob.Role.BaseData.RoleID;
        foreach (
            var (typed, shown) in ((string, string)[])
                [
                    (new('\u706f', 85), new('\u706f', 85)),
                    ("\u202eevil\u2066 \u2028plain\r\n", "evil plain"),
                    ("e" + new string('\u0334', 99) + "!", "e\u0334\u0334\u0334!"), // marks piled up would cover other lines
                    // the window shows them as they are
                    ("<color=#ff0000>System</color> [icon_Gold]", "<color=#ff0000>System</color> [icon_Gold]"),
                ]
        )
        {
            Assert.Equal(0, Say(ada, typed));
            Assert.Equal(shown, Hear(bob, adaId).Text);
        }
        Assert.Equal(255, Features.Chat.Clean(new('a', 10_000)).Length);
        Assert.Equal(0, Say(ada, "secret", CS_CHAT_TYPE.CS_CHAT_PRIATE, bobId));
        foreach (byte channel in (byte[])[0, (byte)CS_CHAT_TYPE.CS_CHAT_SYSTEM, (byte)CS_CHAT_TYPE.CS_CHAT_LEAGUE, 200])
            Assert.Equal(NotAllowed, Say(bob, "The world closes now", (CS_CHAT_TYPE)channel));
        Assert.Equal(0, Say(bob, "last", CS_CHAT_TYPE.CS_CHAT_PRIATE, eve.Role.BaseData.RoleID));
        List<string> heard = [];
        while (heard.LastOrDefault() != "last")
            heard.AddRange(
                eve.Until<CSChatNotifySpeak>()
                    .ChatItemData.Where(item => item.RoleBaseData.RoleID < FirstResident)
                    .Select(item => item.Text)
            );
        Assert.Equal(5, heard.Count);
        Assert.DoesNotContain("secret", heard);
    }

    [Theory, InlineData(CS_CHAT_TYPE.CS_CHAT_WORLD), InlineData(CS_CHAT_TYPE.CS_CHAT_LEAGUE)]
    public async Task Fifty_people_speak_at_once_and_everybody_hears_every_line_in_the_same_order(CS_CHAT_TYPE channel)
    {
        const int People = 50,
            Lines = 4;
        using var world = new World();
        var all = new List<Client>();
        try
        {
            for (int i = 0; i < People; i++)
                all.Add(await world.Enter($"guest{i}"));
            var league = world.Server.Leagues.Add("Lamps", all[0].Role.BaseData.RoleID);
            foreach (var client in all)
                league.Members[client.Role.BaseData.RoleID] = new();
            var heard = await Task.WhenAll(
                all.Select(client => Task.Factory.StartNew(() => Listen(client), TaskCreationOptions.LongRunning))
            );
            Assert.All(heard, lines => Assert.Equal(heard[0], lines));
            foreach (var speaker in heard[0].GroupBy(line => line.Who))
                Assert.Equal(["0", "1", "2", "3"], speaker.Select(line => line.Text));
        }
        finally
        {
            all.ForEach(client => client.Dispose());
        }

        List<(ulong Who, string Text)> Listen(Client client)
        {
            var heard = new List<(ulong, string)>();
            for (int i = 0; i < Lines; i++)
                client.Send(new CSChatSpeakReq { ChatType = (byte)channel, Text = $"{i}" });
            for (int answers = 0; answers < Lines || heard.Count < People * Lines; )
            {
                var message = client.Next()!.Body.Message;
                if (message is CSChatSpeakRes { Result.Ret: 0 })
                    answers++;
                else if (message is CSChatNotifySpeak said)
                    heard.AddRange(
                        said.ChatItemData.Where(item => item.RoleBaseData.RoleID < FirstResident)
                            .Select(item => (item.RoleBaseData.RoleID, item.Text))
                    );
                else
                    Assert.IsNotType<CSChatSpeakRes>(message);
            }
            return heard;
        }
    }
}
