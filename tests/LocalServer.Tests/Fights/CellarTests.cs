using LocalServer.Features;
using LocalServer.Players;
using static net.WXDungeonEventTypeGroup;

namespace LocalServer.Tests;

public class CellarTests
{
    const int Chapter = 7001,
        Last = 5;

    internal static CSNotifyWXDungeonFloorData Ask(Client client, IMessage request)
    {
        client.Send(request);
        return client.Until<CSNotifyWXDungeonFloorData>();
    }

    /// <summary>Turns slabs until the wanted one lies open.</summary>
    internal static CSNotifyWXDungeonFloorData Find(Client client, CSNotifyWXDungeonFloorData floor, WXDungeonEventTypeGroup wanted)
    {
        for (int place = 0; floor.EventList.Take(floor.EventCount).All(card => card.EventType != (byte)wanted); place++)
            if (floor.EventList[place].EventType == 0)
                floor = Ask(client, new CSExploreWXDungeonReq { EventIndex = place });
        return floor;
    }

    /// <summary>From the first slab to the last chest, with a fight on the way; nothing is given before it was found.</summary>
    [Fact]
    public async Task Slabs_lead_down_to_the_last_chest()
    {
        using var world = new World();
        using var client = await world.Enter("mason");
        var role = world.RoleOf(client);
        role.Level = 40;
        role.HasEverything = true;
        role.Training = 3000;
        role.OpenChapter = 5;
        Assert.Equal(NotAllowed, client.Try(new CSExploreWXDungeonReq())); // nothing lies face down yet
        Assert.Equal(NotAllowed, client.Try(new CSEnterWXDungeonNextFloorReq()));
        Assert.Equal(NotAllowed, client.Try(new CSBuyWXDungeonExploreItemReq { BuyCount = 1 }));
        var floor = Ask(client, new CSWXDungeonBeginExploreReq());
        Assert.Equal((1, 30), (floor.IsExplore, floor.HeZuiChu));
        Assert.All(floor.EventList.Take(floor.EventCount), card => Assert.Equal(0, card.EventType));
        Assert.Equal(Locked, client.Start(Chapter));

        floor = Find(client, floor, WX_DUNGEON_EVENT_TYPE_BUFF);
        Assert.Equal(
            TakenAlready,
            client.Try(new CSExploreWXDungeonReq { EventIndex = floor.EventList.ToList().FindIndex(card => card.EventType != 0) })
        );
        floor = Find(client, floor, WX_DUNGEON_EVENT_TYPE_BOSS);
        Fight(client, floor);
        Assert.Equal(
            role.Name,
            client.Ask<CSGetWXDungeonRecordRes>(new CSGetWXDungeonRecordReq()) is var news
                ? news.RecordList[(int)news.RecordCnt - 1].RoleName
                : ""
        );

        floor = FindChest(client, role, floor);
        Assert.Equal(NotAllowed, client.Try(new CSAwardWXDungeonFinalBossReq())); // somebody sits on it
        Find(client, floor, WX_DUNGEON_EVENT_TYPE_BOSS);
        role.Cellar.HasBeaten = true;
        Assert.Equal((0, TakenAlready), (client.Try(new CSAwardWXDungeonFinalBossReq()), client.Try(new CSAwardWXDungeonFinalBossReq())));
    }

    /// <summary>On the last floor.</summary>
    static CSNotifyWXDungeonFloorData FindChest(Client client, Role role, CSNotifyWXDungeonFloorData floor)
    {
        for (int next = 2; next <= Last; next++)
        {
            role.Cellar.Chisels = 12;
            Find(client, floor, WX_DUNGEON_EVENT_TYPE_PORTAL);
            floor = Ask(client, new CSEnterWXDungeonNextFloorReq());
            Assert.Equal((next, 0, 0), (floor.CurrFloorID, floor.IsExplore, floor.BossState));
            floor = Ask(client, new CSWXDungeonBeginExploreReq());
        }
        role.Cellar.Chisels = 12;
        return Find(client, floor, WX_DUNGEON_EVENT_TYPE_FINALAWARD);
    }

    static void Fight(Client client, CSNotifyWXDungeonFloorData floor)
    {
        Assert.Equal(0, client.Start(Chapter));
        var hall = client.Until<CSLevelNotifyEnterStage>();
        var offer = client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(hall) }).PlayerList[0].EventList[0];
        Assert.Equal(0, client.Try(new CSWXDungeonConfirmSkillReq { EventGID = offer.EventGID }));
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var fight = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal(floor.BuffCount, fight.WuXingDungeonData.BuffCnt);
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(fight) }).Result.Ret);
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal(1, result.IsFinChapter);
        Assert.True(result.BootyAwardList.AwardItemCnt > 1);
        Assert.Equal(Locked, client.Start(Chapter)); // he lies there already
    }

    /// <summary>A new day lays new slabs, and yesterday's chisels are paid for; what costs nothing needs no store.</summary>
    [Fact]
    public async Task Each_day_begins_above()
    {
        using var world = new World();
        using var client = await world.Enter("early");
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything) = (40, true);
        Ask(client, new CSWXDungeonBeginExploreReq());
        Ask(client, new CSExploreWXDungeonReq { EventIndex = 3 });
        role.Cellar.Day--;
        client.Send(new CSGetWXDungeonFloorDataReq());
        var floor = client.Until<CSNotifyWXDungeonFloorData>();
        Assert.Equal((0, 30), (floor.IsExplore, floor.HeZuiChu));
        Assert.Contains(5343ul, role.Letters.Keys);
        Assert.Equal((0, NoneLeft, NotAllowed), (Take(5001), Take(5001), Take(5002)));

        int Take(uint goods) => client.Try(new CSXianJieActGiftAwardReq { GiftID = goods });
    }

    /// <summary>He has beaten whoever sat on it, and only forgot to open it before midnight.</summary>
    [Fact]
    public async Task The_last_chest_of_yesterday_comes_by_letter()
    {
        using var world = new World();
        using var client = await world.Enter("sleepy");
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything) = (40, true);
        FindChest(client, role, Ask(client, new CSWXDungeonBeginExploreReq()));
        Assert.Empty(Midnight()); // somebody sat on it
        var floor = FindChest(client, role, Ask(client, new CSWXDungeonBeginExploreReq()));
        role.Cellar.HasBeaten = true;
        var chest = floor.EventList.First(card => card.EventType == (byte)WX_DUNGEON_EVENT_TYPE_FINALAWARD).BootyAwardList;
        Assert.Equal(
            chest.AwardItem.Take(chest.AwardItemCnt).Sum(award => award.AwardItemCnt),
            Assert.Single(Midnight()).Gifts.Sum(gift => gift.AwardItemCnt)
        );

        // his fight with whoever sits on it ends after midnight
        floor = FindChest(client, role, Ask(client, new CSWXDungeonBeginExploreReq()));
        role.Run = new()
        {
            Chapter = Chapter,
            Ground = Last,
            Cellar = new(),
            Damage = 7,
            IsStageWon = true,
            IsOver = true,
        };
        Assert.Single(Midnight());
        var won = client.Ask<CSFinChapterRes>(new CSFinChapterReq()).BootyAwardList;
        Assert.All(chest.AwardItem.Take(chest.AwardItemCnt), award =>
            Assert.Contains(award.AwardItemID, won.AwardItem.Select(one => one.AwardItemID))
        );

        List<Letter> Midnight()
        {
            role.Cellar.Day--;
            Assert.Equal(1, Ask(client, new CSGetWXDungeonFloorDataReq()).CurrFloorID);
            return [.. role.Letters.Where(letter => letter.Key % 1000000 == Leftovers.Letter).Select(letter => letter.Value)];
        }
    }
}
