using System.Globalization;
using LocalServer.Players;
using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>A normal player's first month: each day he does the day's tasks and spends on his trades what they bring. The last lines say how strong he is.</summary>
[Collection("world")]
public class StrengthTests(ITestOutputHelper output)
{
    /// <summary>A trade of the hero.</summary>
    /// <param name="Shares">Of all his attack on days 7 and 30, in hundredths.</param>
    /// <param name="Steps">All that makes it better; those that are refused are tried again tomorrow.</param>
    sealed record Trade(string Name, double[] Shares, Func<Role, Tables, IEnumerable<ResAttrImpactData>> Gives, params Func<Client, int>[] Steps);

    // what the world is planned to make of him
    static readonly int[] s_days = [7, 30];
    static readonly double[] s_attack = [1051, 8413], s_gear = [0.35, 0.19], s_level = [0.21, 0.05];
    static readonly (uint Grade, byte Quality, uint Level, uint Stone)[] s_worn = [(4, 3, 19, 2), (8, 5, 42, 4)];
    static readonly (int Day, int Level, int Passed)[] s_road = [(1, 9, 6), (2, 12, 6), (3, 14, 7), (5, 17, 8), (7, 19, 8), (8, 20, 9), (11, 24, 10), (14, 28, 10), (16, 30, 11), (21, 34, 11), (23, 36, 12), (24, 37, 12), (25, 38, 12), (26, 39, 12), (28, 40, 12), (29, 41, 12), (30, 42, 12)];
    const int SacredGearComes = 25;
    const uint RedStone = 210100;
    const int Red = 1;
    const int RunsADay = 22, IdleHours = 24;
    /// <summary>Gear and shops take two fifths, and the trades that are not listed here a third of the rest.</summary>
    const double ForTrades = 0.4;

    static readonly Trade[] s_trades =
    [
        new("transformations", [9.7, 3.0], Features.Transformations.Bonuses, [.. Each(1, 3, (c, i) => c.Try(new CSActivateBianShenReq { BianShenType = i })), .. Each(1, 3, (c, i) => c.Try(new CSBianShenUpLvReq { BianShenType = i }))]),
        new("pets", [3.6, 2.3], Features.Pets.Bonuses, c => c.Try(new CSPetLvUpReq { PetGID = 1 })),
        new("wardrobe", [0.9, 0.5], Features.Wardrobe.Bonuses, [.. Each(5201, 5206, (c, i) => c.Try(new CSUpFashionQualityReq { FashionID = i })), .. Each(5101, 5106, (c, i) => c.Try(new CSActiveFashionReq { FashionID = i })), .. Each(5203, 5206, (c, i) => c.Try(new CSActiveFashionReq { FashionID = i }))]),
        new("mounts", [3.6, 2.3], Features.Mounts.Bonuses, c => c.Try(new CSHorseLevelUpReq()), c => c.Try(new CSHorseStageUpReq()), c => c.Try(new CSHorseAwakeLevelUpReq())),
        new("martial arts", [4.8, 2.8], Features.MartialArts.Bonuses, [.. Each(7, 12, (c, i) => c.Try(new CSStudyWuXueReq { WuXueID = (uint)i })), .. Each(7, 12, (c, i) => c.Try(new CSUpWuXueLvReq { WuXueID = (uint)i }))]),
        new("hunt, elixirs", [4.2, 2.8], (role, tables) => [.. Features.Hunts.Bonuses(role, tables), .. Features.Elixirs.Bonuses(role, tables)], [c => c.Try(new CSHuntHuntReq { Num = 10 }), .. Each(222101, 222102, (c, i) => c.Try(new CSDanYaoStartComposeReq { DanYaoItemID = (uint)i, ItemCnt = 1 }) is var no and not 0 ? no : c.Try(new CSDanYaoFinishComposeReq { DanYaoItemID = (uint)i })), c => c.Try(new CSDanYaoUseAllReq())]),
        new("treasures", [5.4, 3.9], Features.Treasures.Bonuses, c => c.Try(new CSActivateFaBaoReq { FaBaoType = 1 }), c => c.Try(new CSFaBaoUpLvReq { FaBaoType = 1 }), c => c.Try(new CSFaBaoTemperReq { Type = 1, Count = 1 }), c => c.Try(new CSFaBaoBreakReq { Type = 1 })),
        new("wings", [4.6, 4.4], Features.Wings.Bonuses, c => c.Try(new CSWingLevelUpReq()), c => c.Try(new CSWingStageUpReq()), c => c.Try(new CSWingAwakeLevelUpReq())),
        new("meridians", [2.6, 4.2], Features.Meridians.Bonuses, [c => c.Try(new CSJingMaiLvUpReq { Times = 1 }), .. Each(1, 6, (c, i) => c.Try(new CSJingMaiExtraLvUpReq { JingMaiID = (uint)i }))]),
        new("spirits", [0, 4.4], Features.Spirits.Bonuses, c => c.Try(new CSActivateSpiritReq { SpiritID = 1 }), c => c.Try(new CSSpiritUpLvReq { SpiritID = 1 }), c => c.Try(new CSSpiritUpStarReq { SpiritID = 1, UseItemID = 219102 })),
        new("summons", [0, 4.0], Features.Summons.Bonuses, [c => c.Try(new CSActivateSummonReq { SummonID = 1 }), c => c.Try(new CSSummonUpLvReq { SummonID = 1 }), .. Each(1, 2, (c, i) => c.Try(new CSSummonAwakeUpLvReq { SummonID = 1, AwakeType = (uint)i }))]),
        new("spirit roots", [0, 3.4], Features.SpiritRoots.Bonuses, [c => c.Try(new CSPlayerUpLingChiReq()), .. Each(1, 5, (c, i) => c.Try(new CSPlayerUpLingChiFiveEleReq { FiveEleType = i }))]),
        new("sacred beasts", [0, 3.1], Features.Beasts.Bonuses, c => c.Try(new CSSacredBeastActiveReq { ID = 1 }), c => c.Try(new CSSacredBeastUpReq { ID = 1 }), c => c.Try(new CSSacredBeastUpFieldReq { ID = 1 })),
        new("sacred gear", [0, 3.1], Features.SacredGear.Bonuses, [.. Each(232301, 232302, (c, i) => c.Try(new CSItemUseReq { ItemGID = (uint)i, ItemID = (uint)i, ItemNum = 1 })), RaiseSacredGear]),
        new("elves", [0, 3.5], Features.Elves.Bonuses, c => c.Try(new CSElfActivateReq { ElfID = 1 }), c => c.Try(new CSElfLevelUpReq { ElfID = 1 }), c => c.Try(new CSElfPromotionReq { ElfID = 1, Cnt = 1 }), c => c.Try(new CSElfPromotionBreakReq { ElfID = 1 })),
        new("souls", [0, 0], Features.Souls.Bonuses, [.. Each(1, 7, (c, i) => c.Try(new CSSoulUseAllReq { SoulType = i }))]),
    ];

    /// <summary>A feature begins with nothing, even for who may enter all of them at once.</summary>
    [Fact]
    public async Task A_new_hero_is_equally_strong_whatever_features_there_are()
    {
        const int health = 950, attack = 40, power = 100;
        using var world = new World();
        using (var first = await world.Enter("newborn")) world.RoleOf(first).HasEverything = true;
        using var client = await world.Enter("newborn");
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        Assert.Equal(1, role.Level);
        Assert.NotEmpty(Features.Feature.Bonuses);
        Assert.Empty(Features.Feature.Bonuses.Where(gives => gives(role, tables).Any(gift => gift.Value != 0)).Select(gives => gives.Method.DeclaringType!.Name));
        Assert.Empty(Features.Feature.BattleSkills.Where(lends => lends(role, tables).Any()).Select(lends => lends.Method.DeclaringType!.Name));
        Assert.Equal(power, (int)new Attributes(role, tables).Fight);
        foreach (var piece in role.Pieces) piece.IsWorn = false;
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
        role.Worn.First().Extras = [new(0, (byte)ActorAttrDataType.DamageReduce, 1, 12), new(0, (byte)ActorAttrDataType.SkyAtk, 1, 30), new(0, (byte)ActorAttrDataType.AttackSpeed, 1, 0.25f)];
        var now = new Attributes(role, tables);
        var after = now.Fought();
        Assert.Equal((12L << 32, 12L << 32, 30L << 32), (after.BulletDamageReduce - before.BulletDamageReduce, after.CollisionDamageReduce - before.CollisionDamageReduce, after.SkyAtk));
        // an element comes with every blow; a quarter more blows are blows of four fifths of the time
        Assert.Equal((1L << 32, 1L << 32), (after.SkyHitRatio, after.SkyAddRatio));
        Assert.Equal(0.8, (double)after.AttackSpeed / before.AttackSpeed, 3);
        Assert.Equal(0.625f, now.Listed().AttrFloatItem.Single(item => item.AttrID == (int)ActorAttrDataType.AttackSpeed).Value);
    }

    /// <summary>Puts on what fits, takes the rest apart, and lifts all that he wears by a level.</summary>
    static int RaiseSacredGear(Client client)
    {
        uint[] pieces = [.. Enumerable.Range(1, 40).Select(i => (uint)i)];
        foreach (uint piece in pieces) client.Try(new CSWearSacredEquipReq { ItemGID = piece });
        client.Try(new CSSacredEquipDecomposeReq { EquipCnt = pieces.Length, EquipList = pieces });
        return pieces.Min(piece => client.Try(new CSUpSacredEquipLevelReq { ItemGID = piece, Times = 1 }));
    }

    static IEnumerable<Func<Client, int>> Each(int from, int to, Func<Client, int, int> step) => Enumerable.Range(from, to - from + 1).Select(i => new Func<Client, int>(client => step(client, i)));

    [Fact]
    public async Task Trades_make_a_hero_as_strong_as_is_planned()
    {
        using var world = new World();
        using var client = await world.Enter("steady");
        var role = world.RoleOf(client);
        var tables = world.Server.Tables;
        Dictionary<Func<Client, int>, long> prices = [];
        for (int day = 1; day <= s_days[^1]; day++)
        {
            var now = s_road.Last(step => step.Day <= day);
            (role.Level, role.OpenChapter, role.CreateTime) = ((ushort)now.Level, Math.Min(now.Passed + 1, 12), Clock.Now - (uint)((day - 1) * Clock.DaySeconds));
            foreach (int chapter in Enumerable.Range(1, now.Passed)) role.RecordOf(chapter, 1).BestStage = Story.Row(tables, chapter, 1)!.StageCount;
            role.Counts.OfDay.Clear();
            foreach (var deed in Enum.GetValues<Deed>()) role.Did(deed, 1000);
            role.Gold += (uint)(ForTrades * Copper(tables, role.OpenChapter));
            // an egg and each first thing come with letters
            foreach (uint first in (uint[])[211001, 211002, 211003, 218001, 219001, 220001, 233001, 234001]) role.Items[first] = 20;
            if (day == SacredGearComes) role.Add(232301, 4);
            if (role.Pets.Count == 0)
            {
                role.AddPet(1, 2);
                role.FightingPets[1] = 1;
                (role.Wardrobe[5201], role.Wardrobe[5202]) = (new(), new());
            }
            role.Roots.FlowedAt -= Math.Min(role.Roots.FlowedAt, Clock.DaySeconds);
            role.Pets[0].Quality = (byte)(day < 14 ? 2 : day < 24 ? 3 : 4);
            client.Try(new CSGetAllTaskAwardReq { TaskType = 6 });
            Spend(client, role, prices);

            int at = Array.IndexOf(s_days, day);
            if (at < 0) continue;
            output.WriteLine($"day {day}, level {role.Level}: copper left {role.Gold}");
            double planned = 0, found = 0;
            Compare("level", s_attack[at] * s_level[at], 40 + 10 * (role.Level - 1));
            Compare("gear", s_attack[at] * s_gear[at], Gear(role, tables, s_worn[at]));
            foreach (var trade in s_trades) Compare(trade.Name, s_attack[at] * trade.Shares[at] / 100, Worth(trade.Gives(role, tables)));
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  all of it: planned {planned:0}, is {found:0}"));
            Assert.InRange(found / planned, 0.9, 1.1);

            void Compare(string what, double plan, double own)
            {
                output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {what,-16} planned {plan,6:0} is {own,6:0}"));
                (planned, found) = (planned + plan, found + own);
            }
        }
    }

    /// <summary>What a day in this chapter brings, idle hours and all.</summary>
    static double Copper(Tables tables, int chapter) => Story.Row(tables, chapter, 1) is not { } row ? 0
        : IdleHours * row.GuaJiGoldValue + RunsADay * Rewards.Of((int)row.BootyID).Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD).Sum(award => award.AwardItemCnt);

    /// <summary>What a whole set adds: all six pieces as good as they usually are by then.</summary>
    static double Gear(Role role, Tables tables, (uint Grade, byte Quality, uint Level, uint Stone) how)
    {
        double Strength() => (new Attributes(role, tables) is var all ? all[ActorAttrDataType.Damage] + all[ActorAttrDataType.MaxHp] / 10 : 0) / 2;
        var worn = role.Pieces.Where(piece => piece.IsWorn).ToList();
        foreach (var piece in worn) piece.IsWorn = false;
        double bare = Strength();
        foreach (var row in tables.Rows<EquipConfig>().Where(row => row.PinJie == how.Grade && row.WearMinLv <= role.Level).DistinctBy(row => row.Type).ToList())
        {
            var piece = Rewards.AddPiece(role, tables, row.ItemID, how.Quality, 2);
            (piece.IsWorn, piece.Level) = (true, how.Level);
            for (byte hole = 0; hole < row.OpenHoleList.Length; hole++)
                if (row.OpenHoleList[hole] is { StoneType: Red } open && open.OpenLevel <= how.Level) piece.Stones[(byte)(hole + 1)] = RedStone + how.Stone;
        }
        return Strength() - bare;
    }

    /// <summary>The cheapest step next, as long as anything can be paid: what a step took tells what the next one will.</summary>
    static void Spend(Client client, Role role, Dictionary<Func<Client, int>, long> prices)
    {
        for (bool hasMoved = true; hasMoved;)
        {
            hasMoved = false;
            PriorityQueue<Func<Client, int>, long> steps = new(s_trades.SelectMany(trade => trade.Steps).Select(step => (step, prices.GetValueOrDefault(step))));
            while (steps.TryDequeue(out var step, out _))
            {
                long had = role.Gold;
                if (step(client) != 0) continue;
                steps.Enqueue(step, prices[step] = had - role.Gold);
                hasMoved = true;
            }
        }
    }

    /// <summary>Health counts a tenth of attack, and is planned to be ten times as much.</summary>
    static double Worth(IEnumerable<ResAttrImpactData> gives)
        => gives.Where(attr => attr.AddType == (int)ActorAttrAddType.ABSOLUTE_VAL).Sum(attr => (ActorAttrDataType)attr.DataType switch { ActorAttrDataType.Damage => attr.Value, ActorAttrDataType.MaxHp => attr.Value / 10, _ => 0 }) / 2;
}
