using LocalServer.Features;
using LocalServer.Players;
using static ResDef.CurrencyType;

namespace LocalServer.Tests;

public class MysticalTreasureTests
{
    const uint Dust = 240481;

    [Fact]
    public async Task Nine_searches_find_nine_things_and_the_later_ones_are_dearer()
    {
        using var world = new World();
        using var client = await world.Enter("asker");
        var role = world.RoleOf(client);
        (role.ShownGroup, role.Diamond) = ("young", 1000);
        Assert.Equal(NotRunning, Find().Result.Ret);
        role.ShownGroup = "luck";
        Assert.Equal((NotEnough, 1000u), (Find().Result.Ret, role.Diamond));
        role.Add(Dust, 17);
        role.Diamond = 5;
        Assert.Equal((NotEnough, 17), (Find().Result.Ret, role.Items[Dust]));
        role.Diamond = 1000;
        List<uint> prices = [];
        for (int i = 0; i < 9; i++)
        {
            uint before = role.Diamond;
            var found = Find();
            Assert.Equal(0, found.Result.Ret);
            uint won = (uint)
                found
                    .BootyAwardList.AwardItem.Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND)
                    .Sum(award => award.AwardItemCnt);
            prices.Add(before + won - role.Diamond);
        }
        Assert.Equal([10, 10, 20, 30, 40, 50, 60, 80, 100], prices);
        Assert.Equal((NoneLeft, 1, 1), (Find().Result.Ret, role.Items[Dust], role.Items[218005]));
        world.EnterAgain(role);
        var told = client.Until<CSNotifyJiangHuActData>();
        Assert.Equal((9u, 9), (told.PurchasedCnt, told.BootyList.Take(9).Select(one => one.CellID).Distinct().Count()));

        CSJiangHuActFindRes Find() => client.Ask<CSJiangHuActFindRes>(new CSJiangHuActFindReq());
    }

    [Fact]
    public async Task What_is_paid_meanwhile_brings_points_for_dust()
    {
        using var world = new World();
        using var client = await world.Enter("payer");
        var role = world.RoleOf(client);
        role.Counts.Add(Charges.ChargedMoney, 500);
        role.ShownGroup = "luck";
        var player = world.Server.Sessions.Of(role.Uin);
        world.Server.Game.Enter(player);
        Assert.Equal(0u, role.Held(CURRENCY_TREASURE_SCORE));
        role.Counts.Add(Charges.ChargedMoney, 12);
        world.Server.Game.Change(player);
        world.Server.Game.Change(player);
        Assert.Equal(12u, role.Held(CURRENCY_TREASURE_SCORE));
        Assert.Equal(
            (0, 2),
            (
                client.Try(
                    new CSExchangeShopBuyReq
                    {
                        Type = 10,
                        ExchangeShopItemNO = 1001,
                        BuyCnt = 2,
                    }
                ),
                role.Items[Dust]
            )
        );
    }

    /// <summary>Prizes and costs are written down in two places.</summary>
    [Fact]
    public void All_nine_are_worth_what_they_cost()
    {
        var authored = new Authored(english: true);
        var prizes = authored.List<Prize>("MysticalTreasurePrizes");
        Assert.Equal((9, 9), (prizes.Count, authored.List<System.Text.Json.JsonElement>("MysticalTreasureSearches").Count));
        double cost = authored
            .List<System.Text.Json.JsonElement>("MysticalTreasureSearches")
            .Sum(search => search.GetProperty("Diamonds").GetInt32() + 30 * search.GetProperty("Dust").GetInt32());
        Assert.InRange(prizes.Sum(prize => prize.Awards.AwardItem.Sum(DrawTests.Worth)) / cost, 1, 1.3);
    }
}
