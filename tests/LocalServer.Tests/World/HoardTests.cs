namespace LocalServer.Tests;

/// <summary>Whoever collects for years owns more than one message has room for.</summary>
[Collection("alone")]
public class HoardTests
{
    [Fact]
    public async Task A_hoard_is_told_whole()
    {
        const int many = 600;
        using var world = new World();
        using var client = await world.Enter("magpie");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        (role.HasEverything, role.Level) = (true, 100);
        Heard(client);
        for (int i = 0; i < many; i++)
        {
            Features.LongHun.Add(role, tables, 111);
            Features.SacredEquip.Add(role, tables, tables.Rows<SacredEquipBootyConfig>().First().BootyID);
            Features.TianFu.Add(role, tables, tables.Rows<QiYuanConfig>().First().QiYuanID, soul: false);
            Players.Rewards.AddPiece(role, tables, tables.Rows<EquipConfig>().First().ItemID, 1, 1);
            role.AddPet((uint)tables.Rows<PetBaseConfig>().First().PetID, 2);
        }
        role.Pieces[^1].IsWorn = true;
        foreach (var goods in tables.Rows<GoodsConfig>())
            role.Items[(uint)goods.ItemID] = 999;

        // all at once, as out of many chests; then after a login
        var (error, log) = (Console.Error, new StringWriter());
        Console.SetError(log);
        try
        {
            client.Send(new CSUpLongHunLevelReq());
            Assert.Equal(many, Heard(client).Pieces);
            using var again = await world.Enter("magpie");
            Assert.Equal((many, many), Heard(again));
        }
        finally
        {
            Console.SetError(error);
        }
        Assert.Equal("", log.ToString());
    }

    static (int Pieces, int Talents) Heard(Client client)
    {
        var (pieces, talents) = (0, 0);
        client.Send(new CSHeatBeatReq());
        while (client.Next()!.Body.Message is var message and not CSHeatBeatRes)
        {
            if (message is CSNotifyLongHunBagData bag)
                pieces += (int)bag.LongHunItemCnt;
            if (message is CSNotifyQiYuanData fates)
                talents += (int)fates.QiYuanCnt;
        }
        client.Settle();
        return (pieces, talents);
    }
}
