using LocalServer.Players;

namespace LocalServer.Tests;

public class TianFuTests
{
    const uint Lot = 224101;
    const int NoRoom = 22;
    const CurrencyType Fate = CurrencyType.CURRENCY_QIYUANZHENQI;

    [Fact]
    public async Task Lots_bring_favours_that_are_hung_raised_and_refined()
    {
        using var world = new World();
        using var client = await world.Enter("lotdrawer");
        var role = world.RoleOf(client);
        role.Level = 22;
        Assert.Equal(NotEnough, Draw());
        role.Items[Lot] = 30;
        for (int i = 0; i < 30; i++)
            Assert.Equal(0, Draw());
        Assert.Equal((30, NotEnough), (role.Talents.Count, Draw()));

        // two of a kind at most; the soul has a place of its own, which opens later
        Talent first = Own(13),
            second = Own(13),
            third = Own(13),
            soul = Own(1, soul: true);
        soul.Adds.Add(new(1, 0.5f, 6));
        Assert.Equal((0, 0, NoRoom, Locked), (Hang(first, 2), Hang(second, 3), Hang(third, 4), Hang(third, 13)));
        Assert.Equal((Locked, 0, 0), (client.Try(new CSWearQiHunReq { QiHunGID = soul.Gid, EquipPos = 1 }), Hang(third, 2), first.Place));

        Assert.Equal(NotEnough, Raise(third, 1));
        role.Earn(Fate, 1000);
        Assert.Equal((0, 22u, NotAllowed), (Raise(third, 50), third.Level, Raise(third, 1))); // never above the hero
        uint spent = 1000 - role.Held(Fate);
        Assert.Equal(WrongState, Refine(third)); // it still hangs
        Assert.Equal((0, 0, 1002u), (client.Try(new CSUnWearQiYuanReq { QiYuanGID = third.Gid }), Refine(third), role.Held(Fate)));
        Assert.True(spent > 50);

        long before = Attack();
        role.Level = 24;
        Assert.Equal(0, client.Try(new CSWearQiHunReq { QiHunGID = soul.Gid, EquipPos = 1 }));
        Assert.True(Attack() > before);

        world.Restart();
        using var again = await world.Enter("lotdrawer");
        var told = again.Until<CSNotifyQiHunData>();
        Assert.Equal((1, 1u, 1), (told.Total, told.QiHunCnt, told.QiHunList[0].EquipPos));

        // whoever is refined at once has been met, too
        role = world.RoleOf(again);
        role.Items[Lot] = 1;
        int known = role.Talents.Count;
        again.Send(new CSQiYuanCollectReq { AutoTiLian = 1, AutoTiLianQuality = 99 });
        var passing = again.Until<CSNotifyQiYuanData>(news => news.DelQiYuanCnt > 0);
        Assert.Equal((passing.DelQiYuanList[0], known), (passing.QiYuanList[0].QiYuanGID, role.Talents.Count));

        int Draw() => client.Try(new CSQiYuanCollectReq());
        int Hang(Talent one, byte place) => client.Try(new CSWearQiYuanReq { QiYuanGID = one.Gid, EquipPos = place });
        int Raise(Talent one, uint times) => client.Try(new CSQiYuanUpLevelReq { QiYuanGID = one.Gid, Times = times });
        int Refine(Talent one) => client.Try(new CSQiYuanTiLianReq { QiYuanCnt = 1, QiYuanGIDList = [one.Gid] });
        long Attack() =>
            (long)LocalServer.Features.TianFu.Bonuses(role, world.Server.Tables).Where(attr => attr.DataType == 2).Sum(attr => attr.Value);
        Talent Own(uint id, bool soul = false)
        {
            var one = new Talent
            {
                Gid = ++role.LastTalent,
                Id = id,
                IsSoul = soul,
            };
            role.Talents.Add(one);
            return one;
        }
    }
}
