namespace LocalServer.Tests;

/// <summary>Who waits at the end of a stage, and what he wants for his goods.</summary>
public class MeetingTests
{
    const int Snuffer = 2,
        Merchant = 3,
        Debt = 5090;

    static void Do(Client client, string line)
    {
        client.Send(new CSGMReq { input = line });
        Assert.StartsWith("done", client.Until<CSGMRes>().msg);
    }

    /// <summary>A strong hero wins the first stage of the second chapter, where somebody waits.</summary>
    static async Task<(Client Client, CSLevelEventData Met)> Meet(World world, int who)
    {
        var client = await world.Enter("dev");
        Do(client, "finchapter 1");
        Do(client, "train 3000");
        Do(client, $"meet {who}");
        Assert.Equal(0, client.Start(2));
        var end = client.Ask<CSLevelFinStageRes>(
            new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) }
        );
        var events = end.PlayerList[0].EventList.Take(end.PlayerList[0].EventCount).ToList();
        return (client, Assert.Single(events, e => e.EventType == who));
    }

    [Fact]
    public async Task The_Snuffers_gift_costs_health()
    {
        using var world = new World(developer: true);
        var (client, met) = await Meet(world, Snuffer);
        using var _ = client;
        client.Send(new CSSelectLevelEventReq { EventGID = (int)met.EventGID });
        var learnt = client.Until<CSNotifyLearnSkill>();
        Assert.Equal([met.SkillList[0], Debt], learnt.SkillList.Take(learnt.SkillCount));
        Assert.Equal(0, client.Until<CSSelectLevelEventRes>().Result.Ret);
        // he fights on with both, and the server believes the weaker hero's next stage
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var next = client.Until<CSLevelNotifyEnterStage>();
        Assert.Contains((uint)Debt, next.PlayerData[0].PlayerData.SkillList);
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(next) }).Result.Ret);
    }

    [Fact]
    public async Task A_merchant_sells_each_piece_once_and_only_to_who_stands_before_her()
    {
        using var world = new World(developer: true);
        var (client, met) = await Meet(world, Merchant);
        using var _ = client;
        int Buy(int basket, int piece) =>
            client.Ask<CSBossBuyItemRes>(new CSBossBuyItemReq { BossEventID = basket, BuyIdx = piece }).Result.Ret;
        var role = world.RoleOf(client);
        var piece = world.Server.Tables.Rows<MysteriousLadyBossConfig>().First(row => row.LadyBossEventID == met.SkillList[0]).AttrItemData[
            0
        ];
        role.Gold = piece.CurrencyNum - 1;
        Assert.Equal(NotEnough, Buy(met.SkillList[0], 0));
        role.Gold = piece.CurrencyNum;
        int had = role.Items.GetValueOrDefault(piece.GoodID);
        Assert.Equal(
            (0, NoneLeft, NobodyThere, NotAllowed),
            (Buy(met.SkillList[0], 0), Buy(met.SkillList[0], 0), Buy(met.SkillList[0] + 1, 0), Buy(met.SkillList[0], 3))
        );
        Assert.Equal((0u, had + (int)piece.GoodNum), (role.Gold, role.Items[piece.GoodID]));
        // she wants money, not a choice
        Assert.Equal(WrongState, client.Try(new CSSelectLevelEventReq { EventGID = (int)met.EventGID }));
    }
}
