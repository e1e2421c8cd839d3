namespace LocalServer.Tests;

public class PrivilegeCardTests
{
    [Fact]
    public async Task A_card_pays_once_for_what_the_mount_has_reached_and_shuts_out_the_other_one()
    {
        const uint voucher = 200301,
            fodder = 216101,
            plain = 11101,
            fine = 11102;
        using var world = new World();
        using var client = await world.Enter("rider");
        var role = world.RoleOf(client);
        role.Level = 30;
        role.HasEverything = true;
        role.Mount.Level = 12;
        role.Items[voucher] = 20;
        int Take(uint task) => client.Try(new CSGetTaskAwardReq { TaskType = 2081, TaskID = task });
        int Buy(uint card) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = card });
        Assert.Equal((NotAllowed, 0, NoneLeft), (Take(1), Buy(plain), Buy(fine)));
        int had = role.Items.GetValueOrDefault(fodder);
        Assert.Equal((0, TakenAlready, 0, NotAllowed), (Take(1), Take(1), Take(2), Take(3)));
        Assert.Equal((had + 30, 15), (role.Items[fodder], role.Items[voucher]));
        using var again = await world.Enter("rider");
        Assert.Equal(
            (208, 2081),
            again.Until<CSNotifySysPrivilegeCardData>().Privilege[0] is var card ? (card.FuncID, card.CardID) : default
        );
    }
}
