namespace LocalServer.Tests;

public class MailTests
{
    static CSMailListData[] List(Client client) => [.. client.Ask<CSMailQueryListRes>(new CSMailQueryListReq()).MailListData];

    [Fact]
    public async Task A_letter_comes_once_and_pays_once()
    {
        using var world = new World();
        using var client = await world.Enter("reader");
        var mails = List(client);
        Assert.Equal(2, mails.Length);
        var letter = client.Ask<CSMailQueryDetailRes>(new CSMailQueryDetailReq { MailID = 1 }).MailData;
        Assert.Equal((false, 3), (letter.ReadTime == 0, letter.AttachData.AwardItemCnt));
        Assert.Equal([1ul], List(client).Where(mail => mail.ReadTime != 0).Select(mail => mail.MailID));

        uint gold = client.Role.BaseData.Gold;
        var taken = client.Ask<CSMailGetAllAttachRes>(new CSMailGetAllAttachReq { MailCount = 3, AllMailID = [1, 1, 77] }).MailGetAllAttach;
        Assert.Equal([0, 8, 1], taken.Select(entry => entry.Result.Ret));
        Assert.Equal(8, client.Ask<CSMailGetAttachRes>(new CSMailGetAttachReq { MailID = 1 }).Result.Ret);
        Assert.Equal(gold + 300, world.RoleOf(client).Gold);
        Assert.Equal([1ul], List(client).Where(mail => mail is { HaveAttach: not 0, AttachFetched: not 0 }).Select(mail => mail.MailID));
    }

    [Fact]
    public async Task Who_opens_a_function_is_greeted_with_things_that_exist()
    {
        using var world = new World();
        using var client = await world.Enter("rider");
        Assert.DoesNotContain(List(client), mail => mail.MailID == 1208);
        world.RoleOf(client).Level = 6;
        Assert.Contains(List(client), mail => mail.MailID == 1208);
        var tables = world.Server.Tables;
        Assert.DoesNotContain(tables.Rows<LetterConfig>().SelectMany(row => row.Gifts), gift =>
            gift.Type == 1 && tables.Rows<GoodsConfig>().All(goods => goods.ItemID != gift.ID)
        );
    }

    [Fact]
    public async Task Some_letters_wait_for_a_chapter()
    {
        using var world = new World();
        using var client = await world.Enter("walker");
        Assert.DoesNotContain(List(client), mail => mail.MailID == 101);
        world.RoleOf(client).RecordOf(1).Wins = 1;
        Assert.Contains(List(client), mail => mail.MailID == 101);
    }

    [Fact]
    public async Task Who_plays_on_hears_that_a_letter_has_come()
    {
        using var world = new World();
        using var client = await world.Enter("busy");
        Assert.NotEmpty(List(client));
        world.RoleOf(client).Level = 6; // mounts
        client.Send(new CSEquipItemAllReadReq());
        client.Until<CSMailQueryNewNumRes>();
        Assert.Contains(List(client), mail => mail.MailID == 1208);
    }

    [Fact]
    public async Task Letters_of_one_kind_lie_side_by_side_and_keep_their_gifts()
    {
        const uint kind = 5243;
        using var world = new World();
        using var client = await world.Enter("winner");
        List(client);
        foreach (int booty in new[] { 110251, 110311 })
            Features.Mail.Send(world.Server.Sessions.Of(world.RoleOf(client).Uin), kind, booty);
        ulong[] letters = [.. List(client).Select(mail => mail.MailID).Where(id => id % 1_000_000 == kind)];
        Assert.Equal(2, letters.Distinct().Count());
        Assert.All(letters, id => Assert.Equal(0, client.Try(new CSMailGetAttachReq { MailID = id })));
        Assert.All(letters, id => Assert.Equal(TakenAlready, client.Try(new CSMailGetAttachReq { MailID = id })));
    }

    [Fact]
    public async Task Gifts_wait_until_they_are_taken()
    {
        const int kind = 5252,
            withoutGifts = 2,
            longer = 40 * Clock.DaySeconds;
        using var world = new World();
        var client = await world.Enter("traveller");
        var role = world.RoleOf(client);
        client.Dispose();
        Features.Mail.Send(world.Server, role, kind, Players.Rewards.Of(110251));
        Clock.Ahead += longer;
        using var again = await world.Enter("traveller");
        Assert.Equal(2, List(again).Count(mail => mail.MailID is kind or withoutGifts));
        Clock.Ahead += longer;
        Assert.Equal(0, again.Try(new CSMailGetAttachReq { MailID = kind }));
        Assert.DoesNotContain(List(again), mail => mail.MailID is kind or withoutGifts);
    }

    /// <summary>What the disk has not taken has not been given.</summary>
    [Fact]
    public async Task Gifts_of_all_letters_wait_for_a_full_disk()
    {
        using var world = new World();
        using var client = await world.Enter("saver");
        List(client);
        world.Server.Faults.Do("full");
        Assert.Equal([NotKept], Take());
        Assert.Equal([NotKept], Take());
        world.MakeRoom();
        Assert.Equal([0], Take());

        int[] Take() =>
            [
                .. client
                    .Ask<CSMailGetAllAttachRes>(new CSMailGetAllAttachReq { MailCount = 1, AllMailID = [1] })
                    .MailGetAllAttach.Select(one => one.Result.Ret),
            ];
    }
}
