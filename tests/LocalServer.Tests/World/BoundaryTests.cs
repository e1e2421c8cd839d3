using System.Text.RegularExpressions;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>
/// Whatever happens around midnight, everybody has the same in the end. Nothing here knows a feature by name: whatever answers with awards
/// is asked for all that was told, bought when it has a price and taken when it has none. What the counts remember of it is compared.
/// </summary>
public partial class BoundaryTests
{
    const uint Voucher = 200301,
        Much = 1_000_000;
    const int Hour = 3600,
        Month = 28,
        MostRefused = 50;

    /// <summary>Not compared: counts of luck, of what it brings, and times.</summary>
    [GeneratedRegex(
        "since|before|seconds|spent|Spend|won |ended at|target|for diamonds|old wine|box 1$|cell|drawn|drum|offerings|beats|rain"
    )]
    private static partial Regex Luck();

    /// <summary>Not owed to who stays away: what is free on a day for who comes and asks for it, and tickets that are good for this day only.</summary>
    [GeneratedRegex("free|pack|visit|day|come|came|liked|turns|opened|SignIn|goods|task (3|6|13)[.]|gift|nights")]
    private static partial Regex Lapses();

    /// <summary>One who plays in his own way.</summary>
    sealed class Life(World world, string name)
    {
        readonly List<(int Activity, RunTally Counts)> m_runs = [];
        Client m_client = null!;

        public Role Role => world.RoleOf(m_client);

        public async Task Enter() => m_client = await world.Enter(name);

        public void Leave()
        {
            m_client.Dispose();
            Assert.True(SpinWait.SpinUntil(() => world.Server.Sessions.Present(Role.Uin) == null, 10000));
        }

        /// <summary>Those that end are replaced, and what they have paid at last is written into them.</summary>
        /// <param name="isReadAnew">The world was started again.</param>
        public void KeepRuns(bool isReadAnew = false)
        {
            var role = world.Server.Accounts.Roles().Single(one => one.Name == name);
            if (isReadAnew)
                m_runs.RemoveAll(one =>
                    role.Runs.TryGetValue(one.Activity, out var now)
                    && (now.Since == one.Counts.Since || now.Last?.Since == one.Counts.Since)
                );
            foreach (var (activity, run) in role.Runs)
            foreach (var one in (RunTally?[])[run, run.Last])
                if (one != null && !m_runs.Exists(known => known.Counts == one))
                    m_runs.Add((activity, one));
        }

        public bool Ask(IMessage request)
        {
            m_client.Talk.Clear();
            return m_client.Ask<IMessage>(request) is IResult { Result.Ret: 0 };
        }

        public void Work()
        {
            foreach (var deed in Enum.GetValues<Deed>())
                Role.Did(deed, 1000);
        }

        /// <summary>A day on which he has done and bought whatever there was.</summary>
        public void Live()
        {
            var role = Role;
            Features.Plan.Bring(role, world.Server.Tables, 60);
            role.HasEverything = true;
            world.EnterAgain(role);
            Work();
            foreach (string score in (string[])["island", "totems", "watch"])
                role.Counts.Add(score, 1000);
            if (role.Runs.TryGetValue((int)ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS, out var champion))
                champion.Add("champion", 20);
            foreach (var goods in world.Server.Authored.List<CSGoodsInfoEntry>("Goods").Where(goods => goods.Coupon > 0))
            {
                role.Items[Voucher] = (int)Much;
                Ask(new CSUseCouponBuyGoodsReq { GoodsID = goods.GoodsID });
            }
            KeepRuns();
        }

        public void Fill(bool isRich)
        {
            var role = Role;
            (role.Diamond, role.Gold, role.Stamina) = isRich ? (Much, Much, 100u) : (0u, 0u, 0u);
            if (isRich)
                return;
            role.Purse.Clear();
            role.Items.Clear();
        }

        public bool HasPaid => Role is { Diamond: < Much } or { Gold: < Much } or { Stamina: < 100 };

        public void Buy(IEnumerable<IMessage> all)
        {
            foreach (var one in all)
            {
                Fill(isRich: true);
                Ask(one);
            }
            KeepRuns();
        }

        public void Take(IEnumerable<IMessage> all)
        {
            Look();
            foreach (var one in all)
            {
                Fill(isRich: false);
                Ask(one);
            }
            KeepRuns();
        }

        public void Look()
        {
            KeepRuns();
            Ask(new CSHeatBeatReq());
            KeepRuns();
        }

        public Dictionary<string, long> Sum()
        {
            Dictionary<string, long> all = [];
            foreach (var (activity, counts) in m_runs.Select(run => (run.Activity, (Tally)run.Counts)).Append((0, Role.Counts)))
            foreach (var (what, count) in counts.Of.Where(one => !Luck().IsMatch(one.Key)))
                all[$"{activity} {what}"] = all.GetValueOrDefault($"{activity} {what}") + count;
            return all;
        }

        public Dictionary<string, SortedSet<long>> Names()
        {
            world.EnterAgain(Role);
            return Asked.Names(m_client);
        }
    }

    /// <summary>What can be asked for this evening: with a price, and without.</summary>
    static async Task<(List<IMessage> Priced, List<IMessage> Free)> Learn()
    {
        using var world = new World();
        var scout = new Life(world, "scout");
        await scout.Enter();
        scout.Live();
        Type[] requests =
        [
            .. Asked
                .Answered(world.Server.Game)
                .Where(type => Activator.CreateInstance(type) is IRequest request && request.NewReply() is IAwards and IResult)
                .Where(type => type != typeof(CSFetchGuaJiAwardReq) && type != typeof(CSMHZBRecvHangBootyReq)), // paid by the hour
        ];
        List<IMessage> priced = [],
            free = [];
        foreach (bool isRich in (bool[])[true, false])
        {
            var names = scout.Names();
            foreach (var request in requests)
            {
                int refused = 0;
                foreach (var one in Asked.With(request, names).TakeWhile(_ => refused < MostRefused))
                {
                    scout.Fill(isRich);
                    if (!scout.Ask(one))
                    {
                        refused++;
                        continue;
                    }
                    refused = 0;
                    (isRich && scout.HasPaid ? priced : free).Add(one);
                }
            }
        }
        return (priced, free);
    }

    [Theory, InlineData(1), InlineData(6), InlineData(13), InlineData(20), InlineData(27)]
    public async Task No_way_over_midnight_pays_twice_or_not_at_all(int day)
    {
        CycleDay.Begin(day);
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day + 1) - Hour / 2 - Clock.Now);
        int evening = Clock.Ahead;
        var (priced, free) = await Learn();
        var (plain, rough) = (await Cross(isRough: false), await Cross(isRough: true));
        Assert.Multiple(
            () => Assert.Empty(Differences(plain.Early, rough.Early)),
            () => Assert.Empty(Differences(plain.Late, rough.Late)),
            () => Assert.Empty(Differences(Joined(plain.Early), Joined(plain.Late)))
        );

        async Task<(Dictionary<string, long> Early, Dictionary<string, long> Late)> Cross(bool isRough)
        {
            Clock.Ahead = evening;
            Clock.GoOn(Clock.DayOf(Clock.Now));
            using var world = new World();
            Life early = new(world, "early"),
                late = new(world, "late");
            Life[] both = [early, late];
            foreach (var one in both)
            {
                await one.Enter();
                one.Live();
                one.Buy(priced);
            }
            early.Take(free);
            early.Take(free);
            if (isRough)
                await Restart();
            Clock.Ahead += Hour;
            Meet();
            if (isRough)
            {
                Clock.Ahead -= Hour;
                Meet();
                await Restart();
                Meet();
                Clock.Ahead += Hour;
                Meet();
                var home = Clock.Zone;
                Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("west", TimeSpan.FromSeconds(Clock.Offset - 3 * Hour), "west", "west");
                await Restart();
                Meet();
                Clock.Zone = home;
                await Restart();
                Meet();
            }
            foreach (int days in (int[])[1, 1, Month])
            {
                Clock.Ahead += days * Clock.DaySeconds;
                foreach (var one in both)
                    one.Look();
            }
            foreach (var one in both)
            {
                one.Work(); // or only one of them would do today's tasks by what he fetches
                one.Take(free);
            }
            return (early.Sum(), late.Sum());

            void Meet()
            {
                late.Look();
                early.Take(free);
            }

            async Task Restart()
            {
                foreach (var one in both)
                    one.Leave();
                world.Restart(_ => Clock.GoOn(0)); // a new program knows nothing
                foreach (var one in both)
                {
                    one.KeepRuns(isReadAnew: true);
                    await one.Enter();
                }
            }
        }
    }

    static Dictionary<string, long> Joined(Dictionary<string, long> sum) =>
        sum.Where(one => !Lapses().IsMatch(one.Key))
            .GroupBy(one => one.Key[(one.Key.IndexOf(' ') + 1)..])
            .ToDictionary(same => same.Key, same => same.Sum(one => one.Value));

    static IEnumerable<string> Differences(Dictionary<string, long> one, Dictionary<string, long> other) =>
        one
            .Keys.Union(other.Keys)
            .Where(key => one.GetValueOrDefault(key) != other.GetValueOrDefault(key))
            .Select(key => $"{key}: {one.GetValueOrDefault(key)} or {other.GetValueOrDefault(key)}");
}
