using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using LocalServer.Features;
using LocalServer.Network;
using LocalServer.Players;
using Xunit.Abstractions;

namespace LocalServer.Tests;

/// <summary>
/// Whatever makes the hero stronger, from its first step to its last. Somebody who can pay for everything asks for all there is: what he
/// has spent in the end is what the days of everybody else must bring, without events and without money. Nobody asks here for what takes
/// a list of things: pets that are eaten, stamps that are merged.
/// </summary>
public class LadderTests(ITestOutputHelper output)
{
    const int Top = 60,
        Month = 30,
        MostSteps = 20_000,
        Plenty = 1_000_000_000;
    const uint Copper = 200002,
        Diamonds = 200001;

    /// <summary>What a day leaves for shops, in diamonds, and for growth, in copper.</summary>
    const double Spends = 30,
        Earns = 24_000;

    /// <summary>For all of a kind: whoever raises six forms at once has time.</summary>
    const int MostDays = 3 * 365;

    /// <summary>For what only diamonds bring, and for a single step.</summary>
    const int MostSpent = 60,
        MostStill = 21;

    /// <summary>Less than that is found, won or bought once.</summary>
    const int Few = 10;

    /// <summary>They change places, give something back, or draw again for ever.</summary>
    static readonly string[] s_noSteps =
    [
        "Wear",
        "Place",
        "Reset",
        "Decompose",
        "TiLian",
        "Resolve",
        "Reforge",
        "Xilian",
        "MingKe",
        "Collect",
        "Wish",
        "Compose",
        "TakeCard",
    ];

    /// <summary>They take what only events and top-ups pay.</summary>
    static readonly int[] s_eventShops = [5, 7, 9, 10];

    static readonly ILookup<string, long> s_ids = Ids();
    static readonly long[] s_small = [0, 1, 2, 3, 4, 5, 6, 7];

    [Fact]
    public async Task Honest_days_lead_to_the_end_of_everything()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        var comes = await Day(world);
        var quick = world
            .Server.Authored.List<CSQuickBuyConfigEntry>("QuickBuys")
            .Where(offer => offer.CurrencyType == (int)CurrencyType.CURRENCY_DIAMOND)
            .ToDictionary(offer => offer.ItemID, offer => Math.Min(offer.limitCnt, Spends / offer.CurrencyNum));
        var markets = new Authored(english: true)
            .List<JsonElement>("Exchanges")
            .Where(offer => !s_eventShops.Contains(offer.GetProperty("Shop").GetInt32()))
            .Select(offer => offer.GetProperty("Item"))
            .Where(item => item.GetProperty("BuyLimitType").GetInt32() == (int)ExchangeLimitType.Day)
            .ToLookup(item => item.GetProperty("ItemID").GetUInt32(), item => item.GetProperty("ItemCnt").GetDouble());
        var costs = await Costs(world);
        List<string> endless = [];
        foreach (var ((feature, item), cost) in costs.OrderBy(cost => cost.Key))
        {
            if (cost.Sum < Few || item is Copper or Diamonds)
                continue;
            double free = comes.GetValueOrDefault(item) + Sold(item),
                all = free + quick.GetValueOrDefault(item),
                days = cost.Sum / all,
                longest = cost.Step / all;
            string line = string.Create(
                CultureInfo.InvariantCulture,
                $"{feature, -14} {tables.Find<GoodsConfig>(item)?.Name ?? $"{item}", -24} {cost.Sum, 7}, a day {free, 6:0.0}: {days, 5:0} days, one step {longest:0.0}"
            );
            output.WriteLine(line);
            if (days > (free > 0 ? MostDays : MostSpent) || longest > MostStill)
                endless.Add(line);
        }
        Assert.Empty(endless);
        Assert.InRange(costs.Sum(cost => cost.Key.Item == Copper ? cost.Value.Sum : 0) / Earns, 1, MostDays);

        // better ones become of them, three by three
        Assert.Contains(tables.Rows<BianShenStoneAttrConfig>(), stamp => IsFree(stamp.StoneID));
        Assert.Contains(tables.Rows<PetSkillConfig>(), book => IsFree(book.ItemID));
        // those for gear have places of their own
        Assert.All(tables.Rows<StoneConfig>().GroupBy(stone => stone.Type), kind => Assert.Contains(kind, stone => IsFree(stone.ItemID)));
        Assert.Contains(tables.Rows<GalaxyStoneAttrConfig>(), stone => IsFree(stone.GalaxyStoneID));
        Assert.Contains(tables.Rows<SacredStoneConfig>(), stone => IsFree(stone.StoneID));

        bool IsFree(uint item) => comes.ContainsKey(item) || markets.Contains(item) || markets.Any(offer => IsIn(offer.Key, item));

        bool IsIn(uint box, uint item) =>
            tables.Find<GoodsConfig>(box) is { Func.FuncValue: (byte)GoodsFuncType.GOODS_FUNCTYPE_BOOTY } row
            && Rewards.Of(row.Func.ArrFuncParam[0]).Any(one => one.AwardItemID == item);

        // a better one does instead of several
        double Sold(uint item) =>
            markets[item].Sum()
            + tables
                .Rows<ItemComposeConfig>()
                .Where(row => row.SrcItemID == item)
                .Sum(row => row.SrcItemCount * markets[(uint)row.DstItemID].Sum());
    }

    /// <summary>All steps together, and the dearest.</summary>
    readonly record struct Cost(long Sum, long Step);

    static async Task<Dictionary<(string Feature, uint Item), Cost>> Costs(World world)
    {
        var tables = world.Server.Tables;
        var player = await Leave(world, "climber", role =>
        {
            role.Level = Top;
            role.OpenChapter = 13;
            foreach (var chapter in tables.Rows<ChapterConfig>())
                role.RecordOf(chapter.ChapterID, chapter.Difficult).BestStage = chapter.StageCount;
            role.AddPet(1, 4);
            LongHun.Add(role, tables, 111);
            SacredEquip.Add(role, tables, tables.Rows<SacredEquipBootyConfig>()[^1].BootyID);
            TianFu.Add(role, tables, tables.Rows<QiYuanConfig>()[^1].QiYuanID, soul: false);
            FaBaoGhosts.Add(role, tables, tables.Rows<FaBaoSpiritConfig>()[^1].ID);
            foreach (var skill in tables.Rows<SpiritSkillLvUpConfig>().Where(row => row.NeedItemID != 0))
                role.SpiritSkills.TryAdd(skill.SkillID, 1);
        });
        var role = player.Role!;
        // one of them calls an elf; others promote it in place of keys, but only those that are left over
        uint[] spare = [.. tables.Rows<ElfPromotionConfig>().Select(row => row.BreakItemID).Where(item => item != 0).Distinct()],
            goods = [.. tables.Rows<GoodsConfig>().Select(row => row.ItemID).Except(spare)];
        var money = tables.Rows<CurrencyTypeConfig>().Where(row => row.ItemId != 0).ToDictionary(row => (CurrencyType)row.CurrencyType);
        Dictionary<(string, uint), Cost> costs = [];
        lock (player.Lock)
            using (Outbox.Open(player)) // he is written once, not after each step
            {
                Fill();
                var features = Steps(world)
                    .Select(step => (step.Feature, step.Answer, All: With(step.Request).ToList()))
                    .GroupBy(step => step.Feature)
                    .ToList();
                // some wait for another feature: who is to build well must know the arts
                while (features.Count(Climbs) > 0) { }
            }
        return costs;

        void Fill()
        {
            foreach (uint item in goods)
                role.Items[item] = Plenty;
            foreach (uint item in spare)
                role.Items[item] = 1;
            foreach (var type in money.Keys)
                role.Purse[type] = Plenty;
            role.Gold = role.Diamond = role.Stamina = Plenty;
        }

        bool Climbs(IGrouping<string, (string Feature, Game.Handler Answer, List<IMessage> All)> feature)
        {
            int steps = 0;
            for (int before = -1; before < steps; )
            {
                before = steps;
                foreach (var (_, answer, all) in feature)
                foreach (var asked in all)
                    while (Pays(feature.Key, answer, asked))
                        Assert.True(++steps < MostSteps, $"{asked.GetType().Name} never ends: is it a step?");
            }
            return steps > 0;
        }

        bool Pays(string feature, Game.Handler answer, IMessage asked)
        {
            if (!Grants(player, answer, asked))
                return false;
            bool pays = false;
            foreach (uint item in goods)
                Add(item, role.Items.GetValueOrDefault(item));
            foreach (var (type, row) in money)
                Add(row.ItemId, role.Held(type));
            Fill();
            return pays;

            void Add(uint item, long left)
            {
                if (left >= Plenty)
                    return;
                pays = true;
                // elixirs are made of herbs
                foreach (
                    var (part, count) in tables
                        .Find<DanYaoConfig>(item)
                        ?.DanYaoComposeItemList.Where(herb => herb.ItemID != 0)
                        .Select(herb => (herb.ItemID, herb.ItemCnt))
                        ?? [(item, 1)]
                )
                {
                    var before = costs.GetValueOrDefault((feature, part));
                    long price = (Plenty - left) * count;
                    costs[(feature, part)] = new(before.Sum + price, Math.Max(before.Step, price));
                }
            }
        }
    }

    /// <summary>What a day brings to who has played for a month, boxes opened: tasks, and what comes by itself.</summary>
    static async Task<Dictionary<uint, double>> Day(World world)
    {
        var tables = world.Server.Tables;
        var player = await Leave(world, "earner", role => Features.Plan.Bring(role, tables, Month));
        Take();
        player.Role!.Items.Clear(); // some of it comes only once
        player.Role!.Purse.Clear();
        Clock.Ahead += Clock.DaySeconds;
        player = await Leave(world, "earner", _ => { });
        Take();
        Dictionary<uint, double> sums = [];
        foreach (var (item, count) in player.Role!.Items)
            Add(item, count);
        foreach (var (type, count) in player.Role!.Purse)
            if (tables.Find<CurrencyTypeConfig>((uint)type) is { } row)
                Add(row.ItemId, count);
        return sums;

        void Take()
        {
            lock (player.Lock)
            {
                var role = player.Role!;
                role.Gold = role.Diamond = 0;
                foreach (var deed in Enum.GetValues<Deed>())
                    role.Did(deed, Plenty / 100);
                Grants(player, world.Server.Game.Handlers[typeof(CSGetAllTaskAwardReq)], new CSGetAllTaskAwardReq { TaskType = 6 });
                foreach (var (_, request, answer) in Steps(world).Where(step => step.Request.Name.Contains("Task")))
                foreach (var asked in With(request))
                    Grants(player, answer, asked);
            }
        }

        void Add(uint item, double count)
        {
            sums[item] = sums.GetValueOrDefault(item) + count;
            if (tables.Find<GoodsConfig>(item) is not { Func.FuncValue: (byte)GoodsFuncType.GOODS_FUNCTYPE_BOOTY } box)
                return;
            var holds = Rewards.Of(box.Func.ArrFuncParam[0]);
            foreach (var one in holds)
                Add(
                    tables.Rows<CurrencyTypeConfig>().FirstOrDefault(row => row.BootyType == (uint)one.AwardItemType)?.ItemId
                        ?? (uint)one.AwardItemID,
                    count * one.AwardItemCnt / holds.Count
                );
        }
    }

    /// <summary>An old hand who is away: nobody has to be told anything.</summary>
    static async Task<Player> Leave(World world, string name, Action<Role> change)
    {
        Player player;
        using (var client = await world.Enter(name))
        {
            change(world.OldHand(client));
            player = world.Server.Sessions.Of(client.Uin);
        }
        SpinWait.SpinUntil(() => player.IsAway);
        return player;
    }

    static bool Grants(Player player, Game.Handler answer, IMessage request)
    {
        bool grants = false;
        answer(player, request, reply => grants = reply is IResult { Result.Ret: 0 });
        return grants;
    }

    /// <summary>All that can be asked of features that make the hero stronger.</summary>
    static IEnumerable<(string Feature, Type Request, Game.Handler Answer)> Steps(World world)
    {
        HashSet<Type> strong =
        [
            typeof(Equipment),
            typeof(SummonFurnace),
            .. Feature.Bonuses.Select(gives => gives.Method.DeclaringType!),
            .. Feature.BattleSkills.Select(lends => lends.Method.DeclaringType!),
        ];
        foreach (var register in Feature.All.Where(register => strong.Contains(register.Method.DeclaringType!)))
        {
            var game = new Game();
            register(game);
            foreach (var request in game.Handlers.Keys)
                if (!s_noSteps.Any(request.Name.Contains))
                    yield return (register.Method.DeclaringType!.Name, request, world.Server.Game.Handlers[request]);
        }
    }

    /// <summary>The request with every number that it could name: what stands in columns of its name, else small ones.</summary>
    static IEnumerable<IMessage> With(Type request)
    {
        FieldInfo[] numbers = [.. request.GetFields().Where(field => field.FieldType.IsPrimitive && !field.IsLiteral)];
        IEnumerable<long[]> ways =
        [
            [],
        ];
        foreach (var number in numbers)
        {
            string column = number.Name.EndsWith("ItemID", StringComparison.Ordinal) ? "ItemID" : number.Name;
            var values = s_ids.Contains(column) ? s_ids[column] : s_small;
            ways = [.. ways.SelectMany(way => values.Select(value => (long[])[.. way, value]))];
        }
        foreach (long[] way in ways)
        {
            var message = (IMessage)Activator.CreateInstance(request)!;
            foreach (var (i, number) in numbers.Index())
                number.SetValue(message, Convert.ChangeType(way[i], number.FieldType, CultureInfo.InvariantCulture));
            yield return message;
        }
    }

    /// <summary>By the column that they stand in.</summary>
    static ILookup<string, long> Ids()
    {
        var tables = new Tables(new ContentFiles(World.Content, "", ""), english: true);
        var rows = typeof(Tables).GetMethod(nameof(Tables.Rows))!;
        return typeof(GoodsConfig)
            .Assembly.GetTypes()
            .Where(type =>
                type is { IsClass: true, IsAbstract: false }
                && (type.IsAssignableTo(typeof(IKeyedRow)) || type.IsAssignableTo(typeof(IGroupedRow)))
            )
            .SelectMany(type =>
                type.GetFields()
                    .Where(field => field.FieldType.IsPrimitive && field.Name.EndsWith("ID", StringComparison.Ordinal))
                    .SelectMany(field =>
                        ((IEnumerable)rows.MakeGenericMethod(type).Invoke(tables, [])!)
                            .Cast<object>()
                            .Select(row => (field.Name, Id: Convert.ToInt64(field.GetValue(row), CultureInfo.InvariantCulture)))
                    )
            )
            .Distinct()
            .ToLookup(one => one.Name, one => one.Id);
    }
}
