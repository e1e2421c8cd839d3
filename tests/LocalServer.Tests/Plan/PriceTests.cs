using System.Text.Json;
using LocalServer.Players;
using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>What the late trades cost, and give with all their parts, at the level of a month's end.</summary>
public class PriceTests(ITestOutputHelper output)
{
    [Fact]
    public void They_cost_and_give_what_is_planned()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        // the next level of the whole trade takes so many and so much copper for each level that it will have
        Check(
            "tokens",
            18,
            2,
            250,
            tables
                .Rows<FiveElemTokenLevelConfig>()
                .Where(row => row.Level < 18)
                .Select(row => ((long)row.NeedItemCnt, (long)row.NeedMoneyCnt))
        );
        Check(
            "seals",
            15,
            2,
            300,
            tables.Rows<SealLevelConfig>().Where(row => row.Level <= 15).Select(row => ((long)row.ConsumeItemCnt, (long)row.CurrencyCnt))
        );
        Check(
            "craft",
            12,
            2,
            350,
            tables
                .Rows<TianGongBaseLevelConfig>()
                .Where(row => row.TianGongLevel < 12)
                .Select(row => ((long)row.NeedItemCnt, (long)row.NeedMoneyCnt))
        );
        Check(
            "dragon",
            15,
            2,
            300,
            tables
                .Rows<LongHunLvUpConfig>()
                .Where(row => row.LongHunLv <= 15)
                .Select(row => ((long)row.NeedItemCnt, (long)row.MoneyNum))
                .Concat(tables.Rows<LongHunEquipUpLevelConfig>().Where(row => row.Level <= 15).Select(row => (0L, 5L * row.MoneyNum)))
        );

        // as far as a player usually is with their other pages by then
        var role = new Role { Level = 42 };
        for (int token = 1; token <= 5; token++)
            role.Tokens[token] = 18;
        for (uint seal = 1001; seal <= 1004; seal++)
            role.Seals[seal] = new()
            {
                Level = 15,
                Stage = 2,
                Talents = [1, 2, 3, 4, 5],
            };
        role.SealResonances.Add(1);
        for (uint work = 1; work <= 4; work++)
            role.Crafts[work] = new()
            {
                Level = 12,
                Star = 1,
                Tempered = [12, 120, 0, 0],
            };
        role.CraftLinks.Add(1);
        role.Dragon.Level = 15;
        foreach (uint piece in (uint[])[111, 121, 131, 141, 151])
            Features.LongHun.Add(role, tables, piece);
        foreach (var piece in role.Dragon.Pieces)
        {
            piece.IsWorn = true;
            piece.Level = 15;
            piece.Star = 3;
            piece.Extras = [];
        }
        Gives("tokens", 18, 6, Features.WuXingLing.Bonuses(role, tables));
        Gives("seals", 15, 10, Features.WenZhang.Bonuses(role, tables));
        Gives("craft", 12, 12, Features.TianGong.Bonuses(role, tables));
        Gives("dragon", 15, 12, Features.LongHun.Bonuses(role, tables));

        // attack, of which health is planned to be ten times as much
        void Gives(string trade, int level, int first, IEnumerable<ResAttrImpactData> gains)
        {
            double part = Worth(gains) / (first * level * (level + 9) / 10.0);
            output.WriteLine($"{trade} gives {part:P0}");
            Assert.InRange(part, 0.9, 1.1);
        }

        void Check(string trade, int level, int material, int copper, IEnumerable<(long Material, long Copper)> steps)
        {
            int levels = level * (level + 1) / 2;
            double needs = steps.Sum(step => step.Material) / (double)(material * levels),
                pays = steps.Sum(step => step.Copper) / (double)(copper * levels);
            output.WriteLine($"{trade}: {needs:P0} {pays:P0}");
            Assert.InRange(needs, 0.9, 1.1);
            Assert.InRange(pays, 0.9, 1.1);
        }
    }

    /// <summary>Who has taken one would have taken the other, too.</summary>
    [Fact]
    public void No_two_tasks_share_a_number() =>
        Assert.Empty(
            new Authored(english: true)
                .List<JsonElement>("Tasks")
                .Select(row => row.GetProperty("Task"))
                .GroupBy(task => (task.GetProperty("TaskType").GetInt32(), task.GetProperty("TaskID").GetInt32()))
                .Where(same => same.Count() > 1)
                .Select(same => same.Key)
        );

    /// <param name="Share">Of all the hero's attack by then, in hundredths.</param>
    /// <param name="Copper">What the plan has for it, all month.</param>
    sealed record Late(
        string Name,
        double Share,
        int Opens,
        int Copper,
        Func<Role, Tables, IEnumerable<ResAttrImpactData>> Gives,
        params Func<Client, int>[] Steps
    );

    static int Sum(int level, int first) => first * level * (level + 1) / 2;

    static readonly Late[] s_late =
    [
        new("talents", 5.6, 19, Sum(30, 200), Features.TianFu.Bonuses),
        new(
            "tokens",
            3.5,
            23,
            Sum(18, 250),
            Features.WuXingLing.Bonuses,
            [.. Each(1, 5, (c, i) => c.Try(new CSFiveElemTokenUpLevelReq { Type = i }))]
        ),
        new("dragon", 5.1, 29, Sum(15, 300), Features.LongHun.Bonuses, c => c.Try(new CSUpLongHunLevelReq())),
        new(
            "seals",
            4.3,
            31,
            Sum(15, 300),
            Features.WenZhang.Bonuses,
            [
                .. Each(1001, 4, (c, i) => c.Try(new CSSealUpLevelReq { SealID = i })),
                .. Each(1001, 4, (c, i) => c.Try(new CSSealUpStageReq { SealID = i })),
                .. Each(0, 20, (c, i) => c.Try(new CSSealActiveTalentReq { SealID = 1001 + i / 5, TalentID = 1 + i % 5 })),
                c => c.Try(new CSSealActiveResonanceReq { ResonanceID = 1 }),
            ]
        ),
        new(
            "craft",
            3.6,
            33,
            Sum(12, 350),
            Features.TianGong.Bonuses,
            [
                .. Each(1, 4, (c, i) => c.Try(new CSActivateTianGongReq { TianGongType = (uint)i })),
                .. Each(1, 4, (c, i) => c.Try(new CSTianGongUpLvReq { TianGongType = (uint)i })),
                .. Each(1, 4, (c, i) => c.Try(new CSTianGongUpStarLvReq { TianGongType = (uint)i })),
                .. Each(1, 4, (c, i) => c.Try(new CSTianGongTemperReq { Type = i, Count = 1 })),
            ]
        ),
        new(
            "star tides",
            3.7,
            34,
            Sum(11, 350),
            Features.Galaxy.Bonuses,
            [
                .. Each(1, 7, (c, i) => c.Try(new CSGalaxyUpLevelReq { GalaxyID = i })),
                .. Each(1, 7, (c, i) => c.Try(new CSGalaxyUpStageReq { GalaxyID = i })),
            ]
        ),
    ];

    /// <summary>
    /// What the tasks of each day bring, and the copper that is meant for
    /// each, are enough to come as far as is planned by the end of a month.
    /// </summary>
    [Fact]
    public async Task A_month_of_tasks_brings_them_as_far_as_is_planned()
    {
        const int players = 3; // chance has a hand in some
        using var world = new World();
        double[] parts = new double[s_late.Length];
        for (int i = 0; i < players; i++)
        {
            using var client = await world.Enter($"patient{i}");
            foreach (var (at, part) in LiveMonth(world, client).Index())
                parts[at] += part / players;
        }
        Assert.All(parts, part => Assert.InRange(part, 0.85, 1.15));
    }

    /// <summary>How much of what is planned each of them gives in the end.</summary>
    IEnumerable<double> LiveMonth(World world, Client client)
    {
        const double attack = 8413;
        const int last = 42,
            lastDay = 30,
            deeds = 100_000;
        var (role, tables) = (world.RoleOf(client), world.Server.Tables);
        for (int level = s_late[0].Opens; level <= last; level++)
        {
            int day = lastDay - last + level,
                passed = level switch
                {
                    < 20 => 8,
                    < 24 => 9,
                    < 30 => 10,
                    < 36 => 11,
                    _ => 12,
                };
            (role.Level, role.OpenChapter, role.CreateTime) = ((ushort)level, passed + 1, Clock.Now - (uint)((day - 1) * Clock.DaySeconds));
            foreach (int chapter in Enumerable.Range(1, passed))
                role.RecordOf(chapter, 1).BestStage = Story.Row(tables, chapter, 1)!.StageCount;
            role.Counts.OfDay.Clear();
            foreach (var deed in Enum.GetValues<Deed>())
                role.Did(deed, deeds);
            client.Try(new CSGetAllTaskAwardReq { TaskType = 6 });
        }
        foreach (uint plan in (uint[])[230001, 230002, 230003, 230004])
            role.Items[plan] = 1; // one comes with a letter, diamonds buy the others
        for (uint art = 1; art <= 12; art++)
            role.Arts[art] = 1;
        MeetPeople(client, role, tables);
        foreach (var late in s_late)
        {
            role.Gold = (uint)late.Copper;
            if (late.Name == "dragon")
                DressDragon(client, role);
            while (late.Steps.Count(step => step(client) == 0) > 0) { }
            double part = Worth(late.Gives(role, tables)) / (attack * late.Share / 100);
            output.WriteLine($"{late.Name}: {part:P0}, copper left {role.Gold} of {late.Copper}");
            yield return part;
        }
    }

    /// <summary>Draws all lots, hangs up the best two of each kind, gives the rest back, and raises whoever is behind.</summary>
    static void MeetPeople(Client client, Role role, Tables tables)
    {
        while (client.Try(new CSQiYuanCollectReq()) == 0) { }
        var rows = tables.Rows<QiYuanConfig>().ToDictionary(row => row.QiYuanID);
        var best = role
            .Talents.Where(own => !own.IsSoul)
            .GroupBy(own => rows[own.Id].QiYuanType)
            .SelectMany(kind => kind.OrderByDescending(own => rows[own.Id].Quality).Take(2))
            .OrderByDescending(own => rows[own.Id].Quality)
            .ToList();
        for (int i = 0; i < best.Count; i++)
            client.Try(new CSWearQiYuanReq { QiYuanGID = best[i].Gid, EquipPos = (byte)(i + 2) });
        foreach (var some in role.Talents.Where(own => own is { Place: 0, IsSoul: false }).Chunk(20).ToList())
            client.Try(new CSQiYuanTiLianReq { QiYuanCnt = (byte)some.Length, QiYuanGIDList = [.. some.Select(own => own.Gid)] });
        while (
            role.Talents.Where(own => own.Place > 0).MinBy(own => own.Level) is { } behind
            && client.Try(new CSQiYuanUpLevelReq { QiYuanGID = behind.Gid, Times = 1 }) == 0
        ) { }
    }

    /// <summary>Opens its chests, puts on what is missing, and raises that.</summary>
    static void DressDragon(Client client, Role role)
    {
        client.Try(new CSItemUseReq { ItemID = 228301, ItemNum = (uint)role.Items.GetValueOrDefault(228301u) });
        foreach (var piece in role.Dragon.Pieces.ToList())
        {
            client.Try(new CSWearLongHunEquipReq { ItemGID = piece.Gid });
            client.Try(new CSUpLongHunEquipLevelReq { ItemGID = piece.Gid, IsTen = 1 });
        }
    }

    static IEnumerable<Func<Client, int>> Each(int from, int count, Func<Client, int, int> step) =>
        Enumerable.Range(from, count).Select(i => new Func<Client, int>(client => step(client, i)));

    static double Worth(IEnumerable<ResAttrImpactData> gains) =>
        gains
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
