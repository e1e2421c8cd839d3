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

    /// <summary>What a day leaves for shops, in diamonds.</summary>
    const double Spends = 30;

    /// <summary>For all of a kind: whoever raises six forms at once has time.</summary>
    const int MostDays = 3 * 365;

    /// <summary>For what only diamonds bring.</summary>
    const int MostSpent = 60;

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
            .ToLookup(item => item.GetProperty("ItemID").GetUInt32(), item => item.GetProperty("ItemCnt").GetDouble());
        List<string> endless = [];
        foreach (var ((feature, item), count) in (await Costs(world)).OrderBy(cost => cost.Key))
        {
            if (count < Few || item is Copper or Diamonds)
                continue;
            double free = comes.GetValueOrDefault(item) + Sold(item),
                days = count / (free + quick.GetValueOrDefault(item));
            string line = string.Create(
                CultureInfo.InvariantCulture,
                $"{feature, -14} {tables.Find<GoodsConfig>(item)?.Name ?? $"{item}", -24} {count, 7}, a day {free, 6:0.0}: {days, 5:0} days"
            );
            output.WriteLine(line);
            if (days > (free > 0 ? MostDays : MostSpent))
                endless.Add(line);
        }
        Assert.Empty(endless);

        // better ones become of them, three by three
        Assert.Contains(tables.Rows<BianShenStoneAttrConfig>(), stamp => IsFree(stamp.StoneID));
        Assert.Contains(tables.Rows<PetSkillConfig>(), book => IsFree(book.ItemID));
        Assert.Contains(tables.Rows<StoneConfig>(), stone => IsFree(stone.ItemID));
        Assert.Contains(tables.Rows<GalaxyStoneAttrConfig>(), stone => IsFree(stone.GalaxyStoneID));
        Assert.Contains(tables.Rows<SacredStoneConfig>(), stone => IsFree(stone.StoneID));

        bool IsFree(uint item) => comes.ContainsKey(item) || markets.Contains(item);

        // a better one does instead of several
        double Sold(uint item) =>
            markets[item].Sum()
            + tables
                .Rows<ItemComposeConfig>()
                .Where(row => row.SrcItemID == item)
                .Sum(row => row.SrcItemCount * markets[(uint)row.DstItemID].Sum());
    }

    /// <summary>By feature and item.</summary>
    static async Task<Dictionary<(string Feature, uint Item), long>> Costs(World world)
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
        uint[] goods = [.. tables.Rows<GoodsConfig>().Select(row => row.ItemID)];
        var money = tables.Rows<CurrencyTypeConfig>().Where(row => row.ItemId != 0).ToDictionary(row => (CurrencyType)row.CurrencyType);
        Dictionary<(string, uint), long> sums = [];
        lock (player.Lock)
        {
            Fill();
            foreach (var feature in Steps(world).GroupBy(step => step.Feature))
            {
                var all = feature.SelectMany(step => With(step.Request, tables).Select(asked => (step.Answer, Asked: asked))).ToList();
                int steps = 0;
                for (bool hasMoved = true; hasMoved; )
                {
                    hasMoved = false;
                    foreach (var (answer, asked) in all)
                        while (Pays(feature.Key, answer, asked))
                        {
                            hasMoved = true;
                            Assert.True(++steps < MostSteps, $"{asked.GetType().Name} never ends: is it a step?");
                        }
                }
            }
        }
        return sums;

        void Fill()
        {
            foreach (uint item in goods)
                role.Items[item] = Plenty;
            foreach (var type in money.Keys)
                role.Purse[type] = Plenty;
            role.Gold = role.Diamond = role.Stamina = Plenty;
        }

        bool Pays(string feature, Answer answer, IMessage asked)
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
                    var (part, count) in tables.Find<DanYaoConfig>(item)?.DanYaoComposeItemList.Select(herb => (herb.ItemID, herb.ItemCnt))
                        ?? [(item, 1)]
                )
                    sums[(feature, part)] = sums.GetValueOrDefault((feature, part)) + (Plenty - left) * count;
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
                Grants(player, AnswerTo(world, typeof(CSGetAllTaskAwardReq)), new CSGetAllTaskAwardReq { TaskType = 6 });
                foreach (var (_, request, answer) in Steps(world).Where(step => step.Request.Name.Contains("Task")))
                foreach (var asked in With(request, tables))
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
            player = world.Server.Router.PlayerOf(world.Server, client.Uin);
        }
        SpinWait.SpinUntil(() => player.IsAway);
        return player;
    }

    delegate void Answer(Player player, IMessage request, Action<IMessage> reply);

    static bool Grants(Player player, Answer answer, IMessage request)
    {
        bool grants = false;
        answer(player, request, reply => grants = reply is IResult { Result.Ret: 0 });
        return grants;
    }

    static IDictionary Handlers(Router router) =>
        (IDictionary)typeof(Router).GetField("m_handlers", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(router)!;

    static Answer AnswerTo(World world, Type request)
    {
        var handler = (Delegate)Handlers(world.Server.Router)[request]!;
        return handler.Method.CreateDelegate<Answer>(handler.Target);
    }

    /// <summary>All that can be asked of features that make the hero stronger.</summary>
    static IEnumerable<(string Feature, Type Request, Answer Answer)> Steps(World world)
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
            var router = new Router();
            register(router);
            foreach (Type request in Handlers(router).Keys)
                if (!s_noSteps.Any(request.Name.Contains))
                    yield return (register.Method.DeclaringType!.Name, request, AnswerTo(world, request));
        }
    }

    /// <summary>The request with every number that it could name: small ones, and what stands in a column of its name.</summary>
    static IEnumerable<IMessage> With(Type request, Tables tables)
    {
        const int small = 8,
            most = 6000;
        FieldInfo[] numbers = [.. request.GetFields().Where(field => field.FieldType.IsPrimitive && !field.IsLiteral)];
        IEnumerable<long[]> ways =
        [
            [],
        ];
        foreach (var number in numbers)
        {
            IEnumerable<long> values = Enumerable.Range(0, small).Select(i => (long)i);
            if (number.Name.EndsWith("ID", StringComparison.Ordinal))
                values = values.Union(tables.Once(Ids)[number.Name.EndsWith("ItemID", StringComparison.Ordinal) ? "ItemID" : number.Name]);
            ways = [.. ways.SelectMany(way => values.Select(value => (long[])[.. way, value]))];
        }
        foreach (long[] way in ways.Take(most))
        {
            var message = (IMessage)Activator.CreateInstance(request)!;
            foreach (var (i, number) in numbers.Index())
                number.SetValue(message, Convert.ChangeType(way[i], number.FieldType, CultureInfo.InvariantCulture));
            yield return message;
        }
    }

    static ILookup<string, long> Ids(Tables tables)
    {
        var read = (IDictionary)typeof(Tables).GetField("m_rows", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(tables)!;
        return read
            .Keys.Cast<Type>()
            .SelectMany(type =>
                type.GetFields()
                    .Where(field => field.FieldType.IsPrimitive && field.Name.EndsWith("ID", StringComparison.Ordinal))
                    .SelectMany(field =>
                        ((IEnumerable)read[type]!)
                            .Cast<object>()
                            .Select(row => (field.Name, Id: Convert.ToInt64(field.GetValue(row), CultureInfo.InvariantCulture)))
                    )
            )
            .Distinct()
            .ToLookup(one => one.Name, one => one.Id);
    }
}
