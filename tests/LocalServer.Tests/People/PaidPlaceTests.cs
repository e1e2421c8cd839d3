using LocalServer.Players;
using static net.CSRankIDCommonList;

namespace LocalServer.Tests;

/// <summary>Every ranking that pays: the place in the list is the one that is paid, and of equals each has his own.</summary>
public class PaidPlaceTests
{
    const int Much = 100_000;

    /// <param name="Day">Of the calendar's four weeks, on which it runs.</param>
    /// <param name="Days">Until it is paid.</param>
    /// <param name="Prizes">Letters, and what lies in them, for the first and for the second place.</param>
    /// <param name="Do">The same for both, with the time at which they did it.</param>
    /// <param name="IsFirstAbove">Who did it first stands above, or founded his league first; else it is the older role.</param>
    sealed record Ranking(int Day, int Days, string[] Prizes, Action<World, Role, uint> Do, bool IsFirstAbove = false);

    static readonly Ranking s_tower = new(
        0,
        1,
        ["5243.124321", "5243.124322"],
        (world, role, time) =>
        {
            var tower = Today(world);
            role.RecordOf(tower.ChapterID, 1).BestStage = 30;
            role.Counts.Of[$"tower {tower.TowerID} won at"] = time;
            role.Counts.Of["tower day"] = Clock.Day;
        },
        IsFirstAbove: true
    );

    static readonly Dictionary<CSRankIDCommonList, Ranking> s_all = new()
    {
        [RANKID_PLAYER_MIJING] = new(
            0,
            1,
            ["5601.0", "5602.0"],
            (_, role, time) => (role.RealmScores, role.RealmScoredAt) = (new() { [Clock.Day] = Much }, new() { [Clock.Day] = time }),
            IsFirstAbove: true
        ),
        [RANKID_PLAYER_XY] = new(
            0,
            1,
            ["5102.110251", "5102.110252"],
            (_, role, time) => (role.ValeStages, role.ValeWonAt) = (new() { [Clock.Day] = Much }, new() { [Clock.Day] = time }),
            IsFirstAbove: true
        ),
        [RANKID_PLAYER_SKY_TOWER] = s_tower,
        [RANKID_PLAYER_CHAOS_TOWER] = s_tower,
        [RANKID_PLAYER_LAND_TOWER] = s_tower,
        [RANKID_PLAYER_OCEAN_TOWER] = s_tower,
        [RANKID_PVP_SCORE] = new(
            0,
            28,
            ["5709.0", "5708.0"],
            (_, role, time) => (role.Ladder.Score, role.Ladder.Fights, role.Ladder.ScoredAt) = (Much, 5, time),
            IsFirstAbove: true
        ),
        [RANKID_WORLD_BOSS] = new(0, 1, ["5103.110311", "5103.110312"], (world, role, _) =>
            world.Server.Boss.Now.Harm[role.Id] = long.MaxValue / 8
        ),
        [RANKID_PLAYER_CONSUME_ACT] = new(25, 3, ["5001.0", "5002.0"], (_, role, _) => role.Did(Deed.SpendDiamonds, Much)),
        [RANKID_PLAYER_CROSS_SVR_CONSUME_ACT] = new(11, 3, ["5001.0", "5002.0"], (_, role, _) => role.Did(Deed.SpendDiamonds, Much)),
        [RANKID_LEAGUE_BOSS_RANK] = new(
            0,
            7,
            ["5259.125911", "5259.125912"],
            (world, role, _) =>
            {
                var book = world.Server.Leagues;
                var league = book.Of(role.Id) ?? book.Add(role.Name, role.Id);
                league.Members.TryAdd(role.Id, new());
                league.Trial.Since = Clock.ThisWeek;
                league.Trial.Strike(role.Id, role.Name, ulong.MaxValue / 8);
            },
            IsFirstAbove: true
        ),
    };

    static ResDef.ElementTeamBaseConfig Today(World world)
    {
        var all = world.Server.Tables.Rows<ResDef.ElementTeamBaseConfig>();
        return all[Clock.Day % all.Count];
    }

    public static TheoryData<CSRankIDCommonList> Kinds => [.. s_all.Keys];

    /// <summary>All do the same, one after the other.</summary>
    static Role[] Compete(World world, CSRankIDCommonList kind, params Client[] clients)
    {
        var ranking = s_all[kind];
        Role[] roles = [.. clients.Select(client => world.OldHand(client))];
        while (ranking == s_tower && Today(world).RankID != (int)kind)
            Clock.Ahead += Clock.DaySeconds; // each has its day
        foreach (var (i, role) in roles.Index())
        {
            ranking.Do(world, role, Clock.Now + (uint)i);
            world.EnterAgain(role);
            role.Letters.Clear();
        }
        return roles;
    }

    static IEnumerable<string> Paid(Role role, Ranking ranking) =>
        role.Letters.Select(letter => $"{letter.Key}.{letter.Value.Booty}").Where(letter => ranking.Prizes.Contains(letter));

    [Theory, MemberData(nameof(Kinds))]
    public async Task Of_equals_each_is_paid_for_his_own_place_in_the_list(CSRankIDCommonList kind)
    {
        var ranking = s_all[kind];
        CycleDay.Begin(ranking.Day);
        using var world = new World();
        using var one = await world.Enter("one");
        using var other = await world.Enter("other");
        Client[] clients = [other, one]; // the older role is the later one
        var roles = Compete(world, kind, clients);
        int[] places = [.. clients.Select(client => Place(client, kind))];
        Assert.Equal(ranking.IsFirstAbove ? [1, 2] : [2, 1], places);

        Clock.Ahead += ranking.Days * Clock.DaySeconds;
        foreach (var role in roles)
            world.EnterAgain(role);
        Assert.Equal(places.Select(place => ranking.Prizes[place - 1]), roles.Select(role => Paid(role, ranking).Single()));
    }

    /// <summary>The first goes on meanwhile: what he does later belongs to later lists.</summary>
    [Theory, MemberData(nameof(Kinds))]
    public async Task Who_stays_away_for_long_is_paid_for_the_place_that_he_had(CSRankIDCommonList kind)
    {
        var ranking = s_all[kind];
        CycleDay.Begin(ranking.Day);
        using var world = new World();
        world.Server.Sessions.Patience = 100 * Clock.DaySeconds;
        using var one = await world.Enter("one");
        using var other = await world.Enter("other");
        var roles = Compete(world, kind, one, other);
        for (int lists = 0; lists < 2; lists++)
        {
            Clock.Ahead += ranking.Days * Clock.DaySeconds;
            world.EnterAgain(roles[0]);
            ranking.Do(world, roles[0], Clock.Now);
        }
        world.EnterAgain(roles[1]);
        Assert.Equal([ranking.Prizes[1]], Paid(roles[1], ranking));
    }

    /// <summary>The first has gone on before the other has heard where he stood.</summary>
    [Theory, MemberData(nameof(Kinds))]
    public async Task Two_who_come_at_once_after_the_end_are_paid_for_the_places_that_they_had(CSRankIDCommonList kind)
    {
        var ranking = s_all[kind];
        CycleDay.Begin(ranking.Day);
        using var world = new World();
        using var one = await world.Enter("one");
        using var other = await world.Enter("other");
        var roles = Compete(world, kind, one, other);
        Clock.Ahead += ranking.Days * Clock.DaySeconds;
        world.WhileBusy(
            roles[1],
            () =>
            {
                world.EnterAgain(roles[0]);
                ranking.Do(world, roles[0], Clock.Now);
                world.EnterAgain(roles[0]);
            },
            own: () => world.EnterAgain(roles[1])
        );
        Assert.Equal([ranking.Prizes[1]], Paid(roles[1], ranking));
    }

    [Fact]
    public async Task A_list_that_a_wrong_clock_has_closed_goes_on()
    {
        const int wrong = 30 * Clock.DaySeconds;
        using var world = new World();
        using var one = await world.Enter("one");
        using var other = await world.Enter("other");
        var (first, later) = (world.OldHand(one), world.OldHand(other));
        first.KeepValeStage(Much);
        later.KeepValeStage(Much - 1);
        world.EnterAgain(later);
        Clock.Ahead += wrong;
        world.EnterAgain(first);
        Clock.Ahead -= wrong;
        other.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        later.KeepValeStage(Much + 1);
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(later);
        Assert.Contains(later.Letters.Values, letter => letter.Booty == 110251);
    }

    static int Place(Client client, CSRankIDCommonList kind) =>
        kind == RANKID_LEAGUE_BOSS_RANK
            ? client.Ask<CSGetLeagueRankRes>(new CSGetLeagueRankReq { RankTypeID = (int)kind, TopCnt = 5 }).SelfRank
            : client.Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)kind, TopCnt = 5 }).SelfData.Ranking;
}
