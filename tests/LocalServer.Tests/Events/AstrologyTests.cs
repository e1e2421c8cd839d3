using LocalServer.Features;
using LocalServer.Players;
using static ResDef.CurrencyType;

namespace LocalServer.Tests;

public class AstrologyTests
{
    [Fact]
    public async Task A_coin_reads_a_star_and_its_light_buys_things()
    {
        using var world = new World();
        using var client = await world.Enter("gazer");
        var role = world.RoleOf(client);
        role.Earn(CURRENCY_ASTRO_COIN, 11);
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Read(1).Result.Ret);
        role.ShownGroup = "luck";
        var one = Read(1);
        Assert.Equal((0, 1, NotAllowed), (one.Result.Ret, role.StarsRead.Count, Read(3).Result.Ret));
        Assert.Equal(role.StarsRead[0].Star, one.LastHitCellID);
        role.Purse[CURRENCY_ASTRO_COIN] = 10;
        var ten = Read(2);
        Assert.Equal((0, 11, 110u), (ten.Result.Ret, role.StarsRead.Count, role.Held(CURRENCY_ASTRO_CREDIT)));
        role.Purse[CURRENCY_ASTRO_COIN] = 9;
        Assert.Equal((NotEnough, 0, TakenAlready, NotAllowed), (Read(2).Result.Ret, Box(5), Box(5), Box(15)));

        role.Purse[CURRENCY_ASTRO_CREDIT] = 250;
        uint gold = role.Gold;
        Assert.Equal((0, 2000u, 190u), (Buy(7, 2), role.Gold - gold, role.Held(CURRENCY_ASTRO_CREDIT)));
        Assert.Equal((NoneLeft, NotEnough, NotAllowed, NotAllowed), (Buy(7, 9), Buy(2, 1), Buy(7, 0), Buy(99, 1)));

        CSAstrologyActDrawRes Read(byte kind) => client.Ask<CSAstrologyActDrawRes>(new CSAstrologyActDrawReq { DrawType = kind });
        int Box(uint times) => client.Try(new CSAstrologyActBoxRewardReq { Times = times });
        int Buy(uint goods, uint count) => client.Try(new CSAstrologyActExchangeReq { ExchangeID = goods, ExchangeCnt = count });
    }

    [Fact]
    public async Task Errands_and_tiers_bring_coins_each_day()
    {
        using var world = new World();
        using var client = await world.Enter("runner");
        var role = world.RoleOf(client);
        (role.ShownGroup, role.Diamond) = ("luck", 1000);
        world.EnterAgain(role);
        Assert.Equal((0, TakenAlready, NotAllowed, 1u), (Errand(1), Errand(1), Errand(2), Coins()));
        // 0 asks for all that are reached
        Assert.Equal(NotAllowed, Spent(0));
        role.Pay(CURRENCY_DIAMOND, 250);
        Assert.Equal((0, TakenAlready, NotAllowed, 4u), (Spent(0), Spent(200), Spent(500), Coins()));
        role.Counts.Add(Charges.ChargedDiamonds, 60);
        Assert.Equal((0, NotAllowed, 6u), (TopUp(60), TopUp(300), Coins()));

        role.Counts.Add(Charges.ChargedDiamonds, 300);
        Assert.Equal(TakenAlready, TopUp(60));
        world.EnterAgain(role);

        // a new day counts anew, but all nights count together. What was topped up and not taken comes by letter
        Clock.Ahead = Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal((NotAllowed, NotAllowed, 0, NotAllowed), (Spent(60), TopUp(60), Errand(1), Errand(4)));
        Assert.Equal(6, Sent());

        // nor are the errands of a night lost on who goes to bed; other days have none
        role.HasEverything = true;
        role.Did(Deed.Victory, 3);
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(7, Sent());
        Clock.Ahead += 8 * Clock.DaySeconds;
        role.ShownGroup = null;
        world.EnterAgain(role);
        int sent = Sent();
        role.Did(Deed.Victory, 3);
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(sent, Sent());

        int Sent() =>
            role.Letters.Values.SelectMany(letter => letter.Gifts).Where(gift => gift.AwardItemID == 200072).Sum(gift => gift.AwardItemCnt);
        uint Coins() => role.Held(CURRENCY_ASTRO_COIN);
        int Errand(uint id) => client.Try(new CSReceiveAstrologyTaskReq { TaskID = id });
        int Spent(uint tier) => client.Try(new CSReceiveAstrologyConsumeReq { DangCi = tier });
        int TopUp(uint tier) => client.Try(new CSReceiveAstrologyRechargeReq { DangCi = tier });
    }
}
