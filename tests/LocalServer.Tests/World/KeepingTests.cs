using System.Text.Json;

namespace LocalServer.Tests;

/// <summary>What the hero has learnt and carries within is told at each login as he left it.</summary>
public class KeepingTests
{
    const uint Torn = 221101,
        Ginseng = 222001,
        Might = 222101,
        Brick = 227101,
        Lot = 224101,
        Soil = 225101,
        Cinnabar = 229101,
        Dust = 231101,
        Sky = 231111,
        Kite = 230001,
        Cog = 230101,
        Book = 228201,
        Chest = 228301;
    const uint Millionaire = 4006;

    static readonly JsonSerializerOptions s_whole = new() { IncludeFields = true };

    static readonly Type[] s_told =
    [
        typeof(CSNotifyWuXueData),
        typeof(CSNotifyHuntData),
        typeof(CSNotifyDanYaoUseData),
        typeof(CSNotifyDanYaoComposeData),
        typeof(CSNotifyJingMaiData),
        typeof(CSNotifyPlayerLingChiData),
        typeof(CSNotifyQiYuanData),
        typeof(CSNotifyTianGongData),
        typeof(CSNotifyLongHunData),
        typeof(CSNotifyLongHunSkillData),
        typeof(CSNotifyLongHunEquipSkillData),
        typeof(CSNotifyLongHunEquipData),
        typeof(CSNotifyFiveElemTokenData),
        typeof(CSNotifySealData),
        typeof(CSNotifyXianYuanData),
        typeof(CSNotifyGalaxyData),
        typeof(CSAchieveNotifyRes),
        typeof(CSNotifyTitleData),
    ];

    [Fact]
    public async Task All_that_he_has_raised_stands_after_a_new_login()
    {
        using var world = new World();
        Dictionary<Type, string> before,
            raised,
            after;
        using (var client = await world.Enter("keeper"))
            Prepare(world, client);
        using (var client = await world.Enter("keeper"))
        {
            before = Told(client);
            Raise(world, client);
        }
        using (var client = await world.Enter("keeper"))
            raised = Told(client);
        world.Restart();
        using (var client = await world.Enter("keeper"))
            after = Told(client);

        foreach (var kind in s_told)
        {
            Assert.True(before[kind] != raised[kind], $"{kind.Name} tells nothing of what was raised");
            Assert.True(raised[kind] == after[kind], $"{kind.Name}\n{raised[kind]}\n{after[kind]}");
        }
    }

    static void Prepare(World world, Client client)
    {
        var role = world.RoleOf(client);
        (role.Level, role.Gold, role.HasEverything) = (60, 100_000_000, true);
        foreach (uint item in (uint[])[Torn, Ginseng, Brick, Lot, Soil, Cinnabar, Dust, Sky, Kite, Cog, Book, Chest])
            role.Items[item] = 50;
        foreach (
            var money in (CurrencyType[])
                [CurrencyType.CURRENCY_HUNT_EXP, CurrencyType.CURRENCY_MAILUO, CurrencyType.CURRENCY_LONGSHI, CurrencyType.CURRENCY_LINGQI]
        )
            role.Earn(money, 10000);
    }

    static void Raise(World world, Client client)
    {
        var role = world.RoleOf(client);
        role.Did(Players.Deed.SpendGold, 100_000);
        Do(new CSStudyWuXueReq { WuXueID = 1 });
        Do(new CSInstallWuXueReq { WuXueID = 1, Pos = 1 });
        Do(new CSHuntHuntReq { Num = 10 });
        Do(new CSDanYaoStartComposeReq { DanYaoItemID = Might, ItemCnt = 2 });
        Do(new CSDanYaoFinishComposeReq { DanYaoItemID = Might });
        Do(new CSDanYaoUseAllReq());
        Do(new CSDanYaoStartComposeReq { DanYaoItemID = Might, ItemCnt = 1 });
        Do(new CSJingMaiLvUpReq { Times = 5 });
        Do(new CSPlayerUpLingChiReq());
        Do(new CSPlayerUpLingChiFiveEleReq { FiveEleType = 1 });
        while (!role.Talents.Exists(own => !own.IsSoul))
            Do(new CSQiYuanCollectReq());
        Do(new CSWearQiYuanReq { QiYuanGID = role.Talents.Find(own => !own.IsSoul)!.Gid, EquipPos = 2 });
        Do(new CSActivateTianGongReq { TianGongType = 1 });
        Do(new CSTianGongUpLvReq { TianGongType = 1 });
        Do(new CSWearTianGongReq { TianGongType = 1 });
        Do(new CSUpLongHunLevelReq());
        Do(new CSUpLongHunSkillReq { SkillID = 1 });
        Do(
            new CSItemUseReq
            {
                ItemGID = Chest,
                ItemID = Chest,
                ItemNum = 1,
            }
        );
        Do(new CSWearLongHunEquipReq { ItemGID = role.Dragon.Pieces[0].Gid });
        Do(new CSFiveElemTokenUpLevelReq { Type = 1 });
        Do(new CSSealUpLevelReq { SealID = 1001 });
        Do(new CSGalaxyUpLevelReq { GalaxyID = 1 });
        Do(
            new CSGalaxyMosaicStoneReq
            {
                GalaxyID = 1,
                GalaxyStoneGID = Sky,
                Hole = 1,
            }
        );
        (role.Seat, role.SeatSince) = (11, Clock.Now);
        Do(new CSTitleWearReq { TitleID = Millionaire });
        Do(new CSAchieveAllAwardReq());

        void Do<R>(IRequest<R> request)
            where R : class, IMessage<R>, IResult, new() =>
            Assert.True(client.Try(request) is var no && no == 0, $"{request.GetType().Name}: {no}");
    }

    /// <summary>The last of each kind, up to the answer to a request of no effect.</summary>
    static Dictionary<Type, string> Told(Client client)
    {
        var told = new Dictionary<Type, string>();
        uint echo = client.Send(new CSGetHeadInfoReq());
        while (client.Next() is { } packet && packet.Head.Echo != echo)
            if (packet.Body.Message is { } message && s_told.Contains(message.GetType()))
                told[message.GetType()] = JsonSerializer.Serialize(message.Keep(), message.GetType(), s_whole);
        return told;
    }
}
