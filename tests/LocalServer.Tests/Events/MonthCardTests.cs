using LocalServer.Players;

namespace LocalServer.Tests;

public class MonthCardTests
{
    const uint Crescent = 7801;

    [Fact]
    public async Task A_card_pays_on_thirty_days_and_can_be_had_again()
    {
        using var world = new World();
        using var client = await world.Enter("moonlender");
        var role = world.RoleOf(client);
        role.Add(200301, 20);
        Assert.Equal((NotAllowed, NotAllowed), (Buy(), Take())); // its open places come first
        Assert.Equal((NotAllowed, NotAllowed, 0, 0), (Choose(1, 1, 1111), Choose(2, 2, 1223), Choose(1, 2, 1122), Choose(2, 2, 1221)));
        (uint diamonds, uint stamina) = (role.Diamond, role.Stamina);
        Assert.Equal((0, NoneLeft, diamonds + 150, stamina + 50), (Buy(), Buy(), role.Diamond, role.Stamina));
        Assert.Equal((0, TakenAlready, NotAllowed), (Take(), Take(), Choose(2, 2, 1222)));
        Clock.Ahead = 29 * Clock.DaySeconds;
        Assert.Equal((0, NoneLeft), (Take(), Buy()));
        Clock.Ahead = 30 * Clock.DaySeconds;
        Assert.Equal((NotAllowed, 0, 0), (Take(), Buy(), Take()));

        // who was here and forgot it finds it in a letter
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        role.Letters.Clear();
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        var left = role.Letters[5030].Gifts;
        var today = client.Ask<CSRecvSuperMonthCardAwardRes>(new CSRecvSuperMonthCardAwardReq { MonthCardType = 1 }).BootyAwardList;
        Assert.All(today.AwardItem.Take(today.AwardItemCnt), gift =>
            Assert.Contains(left, one => (one.AwardItemType, one.AwardItemID) == (gift.AwardItemType, gift.AwardItemID))
        );

        int Buy() => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = Crescent });
        int Take() => client.Try(new CSRecvSuperMonthCardAwardReq { MonthCardType = 1 });
        int Choose(uint kind, uint field, uint option) =>
            client.Try(
                new CSSuperMonthCardChooseBootyReq
                {
                    MonthCardType = 1,
                    BootyType = kind,
                    Field = field,
                    BootyID = option,
                }
            );
    }

    /// <summary>Its window says how much that is in all.</summary>
    [Fact]
    public async Task A_card_pays_for_all_its_days_also_to_who_stays_away()
    {
        const int full = 2,
            diamonds = 35; // each day
        using var world = new World();
        using var client = await world.Enter("moonlender");
        var role = world.OldHand(client);
        role.Add(200301, 20);
        foreach (uint kind in (uint[])[1, 2])
            client.Try(
                new CSSuperMonthCardChooseBootyReq
                {
                    MonthCardType = full,
                    BootyType = kind,
                    Field = 2,
                    BootyID = full * 1000 + kind * 100 + 22,
                }
            );
        Assert.Equal(
            (0, 0),
            (
                client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 7802 }),
                client.Try(new CSRecvSuperMonthCardAwardReq { MonthCardType = full })
            )
        );
        Assert.Equal((0.0, 4.0, 25.0, 0.0), (After(1), After(4), After(40), After(40)));

        double After(int days)
        {
            role.Letters.Clear();
            // nothing else is owed to him
            role.Runs.Clear();
            foreach (string other in role.Counts.OfDay.Keys.Where(key => !key.StartsWith("month card")).ToArray())
                role.Counts.OfDay.Remove(other);
            Clock.Ahead += days * Clock.DaySeconds;
            world.EnterAgain(role);
            return role.Letters.Values.SelectMany(letter => letter.Gifts)
                    .Where(gift => gift.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND)
                    .Sum(gift => gift.AwardItemCnt) / (double)diamonds;
        }
    }
}
