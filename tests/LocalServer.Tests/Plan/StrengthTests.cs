using System.Globalization;
using LocalServer.Players;
using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>
/// A normal player's first month: each day he does the day's tasks and spends
/// on his trades what they bring. The last lines say how strong he is.
/// </summary>
public class StrengthTests(ITestOutputHelper output)
{
    // what the world is planned to make of him
    static readonly int[] s_days = [7, 30];
    static readonly double[] s_attack = [1051, 8413],
        s_gear = [0.35, 0.19],
        s_level = [0.21, 0.05];
    static readonly (uint Grade, byte Quality, uint Level, uint Stone)[] s_worn = [(4, 3, 19, 2), (8, 5, 42, 4)];
    const uint RedStone = 210100;
    const int Red = 1;

    /// <summary>A feature begins with nothing, even for who may enter all of them at once.</summary>
    [Fact]
    public async Task A_new_hero_is_equally_strong_whatever_features_there_are()
    {
        const int health = 950,
            attack = 40,
            power = 100;
        using var world = new World();
        using (var first = await world.Enter("newborn"))
            world.RoleOf(first).HasEverything = true;
        using var client = await world.Enter("newborn");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        Assert.Equal(1, role.Level);
        Assert.NotEmpty(Features.Feature.Bonuses);
        Assert.Empty(
            Features
                .Feature.Bonuses.Where(gives => gives(role, tables).Any(gift => gift.Value != 0))
                .Select(gives => gives.Method.DeclaringType!.Name)
        );
        Assert.Empty(
            Features.Feature.BattleSkills.Where(lends => lends(role, tables).Any()).Select(lends => lends.Method.DeclaringType!.Name)
        );
        Assert.Equal(power, (int)new Attributes(role, tables).Fight);
        foreach (var piece in role.Pieces)
            piece.IsWorn = false;
        var bare = new Attributes(role, tables);
        Assert.Equal((health, attack), (bare.Health, bare[ActorAttrDataType.Damage]));
    }

    /// <summary>What the windows promise reaches the battle, under the names that it has there.</summary>
    [Fact]
    public async Task Whatever_a_hero_has_counts_in_his_fights()
    {
        using var world = new World();
        using var client = await world.Enter("promised");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        var before = new Attributes(role, tables).Fought();
        role.Worn.First().Extras =
        [
            new(0, (byte)ActorAttrDataType.DamageReduce, 1, 12),
            new(0, (byte)ActorAttrDataType.SkyAtk, 1, 30),
            new(0, (byte)ActorAttrDataType.AttackSpeed, 1, 0.25f),
        ];
        var now = new Attributes(role, tables);
        var after = now.Fought();
        Assert.Equal(
            (12L << 32, 12L << 32, 30L << 32),
            (after.BulletDamageReduce - before.BulletDamageReduce, after.CollisionDamageReduce - before.CollisionDamageReduce, after.SkyAtk)
        );
        // an element comes with every blow; a quarter more blows are blows of four fifths of the time
        Assert.Equal((1L << 32, 1L << 32), (after.SkyHitRatio, after.SkyAddRatio));
        Assert.Equal(0.8, (double)after.AttackSpeed / before.AttackSpeed, 3);
        HashSet<ActorAttrDataType> told = [];
        var listed = now.Listed(told).AttrFloatItem;
        Assert.Equal(0.625f, listed.Single(item => item.AttrID == (int)ActorAttrDataType.AttackSpeed).Value);
        Assert.Equal(1, listed.Single(item => item.AttrID == (int)ActorAttrDataType.SkyHitRatio).Value);

        // what has fallen to nothing is said once more
        role.Worn.First().Extras = [];
        var gone = new Attributes(role, tables);
        Assert.Contains(gone.Listed(told).AttrFloatItem, item => item is { AttrID: (int)ActorAttrDataType.SkyAtk, Value: 0 });
        Assert.DoesNotContain(gone.Listed(told).AttrFloatItem, item => item.AttrID == (int)ActorAttrDataType.SkyAtk);
    }

    [Fact]
    public async Task Trades_make_a_hero_as_strong_as_is_planned()
    {
        using var world = new World();
        using var client = await world.Enter("steady");
        var role = world.RoleOf(client);
        var tables = world.Server.Tables;
        var month = new Month(client, role, tables);
        for (int day = 1; day <= s_days[^1]; day++)
        {
            month.Live(day);

            int at = Array.IndexOf(s_days, day);
            if (at < 0)
                continue;
            output.WriteLine($"day {day}, level {role.Level}: copper left {role.Gold}");
            double planned = 0,
                found = 0;
            Compare("level", s_attack[at] * s_level[at], 40 + 10 * (role.Level - 1));
            Compare("gear", s_attack[at] * s_gear[at], Gear(role, tables, s_worn[at]));
            foreach (var trade in Month.Trades)
                Compare(trade.Name, s_attack[at] * trade.Shares[at] / 100, Worth(trade.Gives(role, tables)));
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  all of it: planned {planned:0}, is {found:0}"));
            Assert.InRange(found / planned, 0.9, 1.1);

            void Compare(string what, double plan, double own)
            {
                output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {what, -16} planned {plan, 6:0} is {own, 6:0}"));
                (planned, found) = (planned + plan, found + own);
            }
        }
    }

    /// <summary>What a whole set adds: all six pieces as good as they usually are by then.</summary>
    static double Gear(Role role, Tables tables, (uint Grade, byte Quality, uint Level, uint Stone) how)
    {
        double Strength() =>
            (new Attributes(role, tables) is var all ? all[ActorAttrDataType.Damage] + all[ActorAttrDataType.MaxHp] / 10 : 0) / 2;
        var worn = role.Pieces.Where(piece => piece.IsWorn).ToList();
        foreach (var piece in worn)
            piece.IsWorn = false;
        double bare = Strength();
        foreach (
            var row in tables
                .Rows<EquipConfig>()
                .Where(row => row.PinJie == how.Grade && row.WearMinLv <= role.Level)
                .DistinctBy(row => row.Type)
                .ToList()
        )
        {
            var piece = Rewards.AddPiece(role, tables, row.ItemID, how.Quality, 2);
            (piece.IsWorn, piece.Level) = (true, how.Level);
            for (byte hole = 0; hole < row.OpenHoleList.Length; hole++)
                if (row.OpenHoleList[hole] is { StoneType: Red } open && open.OpenLevel <= how.Level)
                    piece.Stones[(byte)(hole + 1)] = RedStone + how.Stone;
        }
        return Strength() - bare;
    }

    /// <summary>Health counts a tenth of attack, and is planned to be ten times as much.</summary>
    static double Worth(IEnumerable<ResAttrImpactData> gives) =>
        gives
            .Where(attr => attr.AddType == (int)ActorAttrAddType.ABSOLUTE_VAL)
            .Sum(attr =>
                (ActorAttrDataType)attr.DataType switch
                {
                    ActorAttrDataType.Damage => attr.Value,
                    ActorAttrDataType.MaxHp => attr.Value / 10,
                    _ => 0,
                }
            ) / 2;
}
