using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

public class GearTests
{
    const uint Blade = 110003;

    /// <summary>Souls from old gear end with the day's measure; half of what reforging cost comes back in any case.</summary>
    [Fact]
    public async Task Each_day_has_its_measure_of_souls()
    {
        using var world = new World();
        using var client = await world.Enter("salvage");
        var role = world.RoleOf(client);
        var tables = world.Server.Tables;
        long most = tables.Rows<PlayerExpConfig>().First(row => row.Level == role.Level).DailyMaxHunQi;
        uint Burn(int reforged)
        {
            var piece = Rewards.AddPiece(role, tables, Blade, 8, 4);
            piece.Souls = reforged;
            uint before = role.Held(CurrencyType.CURRENCY_EQUIP_QIHUN);
            Assert.Equal(0, client.Try(new CSEquipDecomposeReq { EquipCnt = 1, EquipList = [piece.Gid] }));
            return role.Held(CurrencyType.CURRENCY_EQUIP_QIHUN) - before;
        }
        uint each = Burn(0);
        Assert.True(each > 0);
        while (Equipment.SoulsToday(role) + each <= most)
            Assert.Equal(each, Burn(0));
        Assert.Equal(most, Equipment.SoulsToday(role) + Burn(0));
        Assert.Equal((0u, 50u), (Burn(0), Burn(100)));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(21, 6)]
    [InlineData(60, 8)]
    public async Task What_falls_can_be_worn_at_once(int level, int grade)
    {
        using var world = new World();
        using var client = await world.Enter("finder");
        var role = world.RoleOf(client);
        role.Level = (ushort)level;
        for (int i = 0; i < 30; i++)
        {
            var found = Assert.Single(Finds.Gear(role, world.Server.Tables, 1, sure: true));
            Assert.Equal(grade, world.Server.Tables.Rows<EquipConfig>().First(row => row.ItemID == found.AwardItemID).PinJie);
        }
    }

    [Fact]
    public void Supper_is_found_now_and_then()
    {
        var found = Enumerable.Range(0, 1000).SelectMany(_ => Finds.Stamina()).ToList();
        Assert.InRange(found.Count, 50, 250);
        Assert.All(found, supper =>
            Assert.Equal(((int)BootyItemType.BOOTY_ITEM_TYPE_STMA, 5), (supper.AwardItemType, supper.AwardItemCnt))
        );
    }
}
