namespace LocalServer.Tests;

public class QunYingTests
{
    const uint Old = 2,
        OldTicket = 200020,
        StillBurning = 101,
        OfFour = 401;

    [Fact]
    public async Task Wine_brings_cards_and_those_who_know_each_other_make_stronger()
    {
        using var world = new World();
        using var client = await world.Enter("guest");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, Drink(Old, 1));
        (role.Level, role.OpenChapter, role.Diamond) = (20, 3, 100);
        role.Add(OldTicket, 3);

        Assert.Equal((0, 3, 100u), (Drink(Old, 1), role.Items[OldTicket], role.Diamond)); // the first bowl is free
        Assert.Equal((NotAllowed, 0, 40u), (Drink(Old, 3), Drink(Old, 5), role.Diamond)); // tickets first, then money
        Assert.Equal((0, 6, NotEnough), (role.Items.GetValueOrDefault(OldTicket), role.Cards.Values.Sum(), Drink(Old, 5)));
        role.Add(OldTicket, 30);
        for (int i = 0; i < 2; i++)
            Drink(Old, 5);
        Assert.Contains(role.Cards.Keys, id => world.Server.Tables.Rows<CardConfig>().First(card => card.CardId == id).Quality >= 5);

        role.Cards.Clear();
        (role.Cards[1], role.Cards[3]) = (1, 2);
        ulong before = new Players.Attributes(role, world.Server.Tables).Fight;
        Assert.Equal((NotEnough, Locked, 0, TakenAlready), (Bind(102), Bind(OfFour), Bind(StillBurning), Bind(StillBurning)));
        Assert.True(new Players.Attributes(role, world.Server.Tables).Fight > before);

        uint scraps = role.Held(CurrencyType.CURRENCY_CARDCHIP);
        Assert.Equal((0, NotEnough, scraps + 4), (Tear(3, 2), Tear(3, 1), role.Held(CurrencyType.CURRENCY_CARDCHIP)));
        Assert.Equal(NotEnough, Tear(1, -1));

        // six cards on the counter, others for money
        role.Earn(CurrencyType.CURRENCY_CARDCHIP, 1000);
        var counter = client
            .Ask<CSQueryExchangeShopRes>(new CSQueryExchangeShopReq { Type = 2 })
            .ExchangeShopData.AllItemData.ExchangeShopItemData;
        int had = role.Cards.GetValueOrDefault(counter[0].ItemID);
        Assert.Equal(
            (6, 0, had + 1),
            (
                counter.Count,
                client.Try(
                    new CSExchangeShopBuyReq
                    {
                        Type = 2,
                        ExchangeShopItemNO = counter[0].ExchangeShopItemNO,
                        BuyCnt = 1,
                    }
                ),
                role.Cards[counter[0].ItemID]
            )
        );
        Assert.Equal((0, 30u), (client.Try(new CSExchangeShopRefreshReq { Type = 2 }), role.Diamond));

        Clock.Ahead += Clock.DaySeconds;
        client.Send(new CSHeatBeatReq());
        Assert.Equal([0u, 0u], client.Until<CSTakeCardDataRes>().TakeCardDataList.Select(wine => wine.TodayTakeCardCnt)); // a new day

        client.Dispose();
        world.Restart();
        using var again = await world.Enter("guest");
        Assert.Equal([StillBurning], world.RoleOf(again).Bonds);

        int Drink(uint wine, uint count) => client.Try(new CSTakeCardTakeReq { TakeCardType = (byte)wine, TakeCnt = count });
        int Bind(uint id) => client.Try(new CSCardActivateReq { YuanfenId = id });
        int Tear(uint id, short count) =>
            client.Try(
                new CSCardResolveReq
                {
                    ResolveCardData = new() { CardNum = 1, CardData = [new() { CardId = id, CardNum = count }] },
                }
            );
    }
}
