using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>The festival pays by the rules of other events, but keeps its own counts.</summary>
public class FestivalTests
{
    const uint Firefly = 240381,
        Wings = 217006,
        Voucher = 200301;

    static async Task<(Client Client, Role Role)> Enter(World world, string name)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        (role.Level, role.ShownGroup, role.ShownSince) = (9, "feast", Clock.Day - 1);
        world.EnterAgain(role);
        return (client, role);
    }

    [Fact]
    public async Task Words_are_exchanged_several_at_once_and_eight_phrases_for_wings()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "finder");
        using var _ = client;
        for (uint word = Firefly; word < Firefly + 4; word++)
            role.Add(word, 11);
        Assert.Equal((NotAllowed, NoneLeft, NothingSold), (Exchange(2, 0), Exchange(2, 11), Exchange(99, 1)));
        Assert.Equal((0, 1, NoneLeft), (Exchange(1, 1), role.Items[Wings], Exchange(1, 1)));
        uint before = role.Gold;
        Assert.Equal((NotEnough, 0, before + 12000, NotEnough), (Exchange(2, 4), Exchange(2, 3), role.Gold, Exchange(2, 1)));

        int Exchange(uint prize, uint times) => client.Try(new CSFestivalJiziExchangeReq { DangWei = prize, ExchangeCnt = times });
    }

    [Fact]
    public async Task What_is_spent_and_topped_up_pays_here_too()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "spender");
        using var _ = client;
        role.Diamond = 200;
        Assert.Equal((NotAllowed, NotAllowed, NotAllowed), (Spent(1), Charged(60), Night(60, 1)));
        Assert.Equal((0, NoneLeft, 0, 140u), (Pack(1), Pack(1), Pack(3), role.Diamond));
        Assert.Equal((0, TakenAlready, NotAllowed), (Spent(1), Spent(1), Spent(2)));

        role.Add(Voucher, 20);
        var goods = world
            .Server.Authored.List<CSGoodsInfoEntry>("Goods")
            .First(one => one is { GoodType: (byte)GoodsKind.Diamonds, Coupon: > 0, Param1: >= 60 and < 300 });
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = goods.GoodsID }));
        Assert.Equal((0, TakenAlready, NotAllowed), (Charged(60), Charged(60), Charged(300)));
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Night(60, 1), Night(60, 1), Night(60, 2), Night(60, 3, daily: false)));
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Pack(2));

        int Pack(uint pack) => client.Try(new CSFestLevelLimitGiftBuyReq { DangWei = pack });
        int Spent(int level) => client.Try(new CSGetFestCumuConsumeAwardReq { CumuMoneyLevel = level });
        int Charged(int money) => client.Try(new CSGetFestCumuChargeAwardReq { CumuMoney = money });
        int Night(int diamonds, int day, bool daily = true) =>
            client.Try(
                new CSGetFestLianXuChargeAwardReq
                {
                    IsDaily = (byte)(daily ? 1 : 0),
                    Day = day,
                    Diamond = diamonds,
                }
            );
    }
}
