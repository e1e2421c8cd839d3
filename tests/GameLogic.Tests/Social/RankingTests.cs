/*
 * Checks how the rank manager places players and keeps its lists. Tell sends a score list as the
 * server would, Awards sets the tiers of places with their least spending, and the tests read the
 * result back. The manager is one shared instance, so each test clears all ranks before it sends
 * anything.
 */
using GameLogic;
using net;
using Xunit;
using static net.CSRankIDCommonList;

public class RankingTests : RoleTest
{
    static PlayerRankDataMgr Ranks => PlayerRankDataMgr.Instance;

    /// <summary>
    /// Scores must come in the order of their ranks: the first gets RoleID 1, the second 2, and the
    /// score is the only special parameter.
    /// </summary>
    static void Tell(CSRankIDCommonList kind, params long[] scores) =>
        Ranks.UpdateRankInfo(
            new()
            {
                RankTypeID = (int)kind,
                RankCnt = (byte)scores.Length,
                SelfData = new() { Ranking = 7 },
                RankList =
                [
                    .. scores.Select(
                        (score, i) =>
                            new CSPlayerRankData
                            {
                                BaseData = new() { RoleID = (ulong)i + 1 },
                                SpecParamCnt = 1,
                                SpecParam = [score],
                            }
                    ),
                ],
            }
        );

    static void Awards(CSRankIDCommonList kind, params (int First, int Last, int Least)[] tiers)
    {
        CSConsumeRankActBootyEntry[] awards =
        [
            .. tiers.Select(tier => new CSConsumeRankActBootyEntry
            {
                Ranklow = tier.First,
                RankHigh = tier.Last,
                MinConsume = tier.Least,
            }),
        ];
        if (kind == RANKID_PLAYER_CONSUME_ACT)
            Ranks.HandConsumeRankActCfg(awards);
        else
            Ranks.HandCrossSvrConsumeRankActCfg(awards);
    }

    [Fact]
    public void Whoever_has_not_spent_enough_for_a_place_takes_a_later_one()
    {
        Ranks.ClearALLRank();
        Awards(RANKID_PLAYER_CONSUME_ACT, (1, 1, 1000), (2, 3, 500), (4, 100_000, 100));
        Tell(RANKID_PLAYER_CONSUME_ACT, 800, 600, 50);
        var places = Ranks.GetPlayerCostRankList(RANKID_PLAYER_CONSUME_ACT);
        // Place 1 asks for 1000, so 800 slides to place 2 and 600 to place 3, which both ask for
        // 500. The 50 is below even the 100 of place 4 and gets no place.
        Assert.Equal([null, 800L, 600L, null], places.Take(4).Select(place => place.playerData?.SpecParam[0]));
        Assert.Equal(50, places.Count); // not all the places that have awards
        Assert.Null(Ranks.GetPlayerCostRankDataByRank(RANKID_PLAYER_CONSUME_ACT, 60));
        Awards(RANKID_PLAYER_CROSS_SVR_CONSUME_ACT, (1, 2, 900), (3, 20, 100));
        Assert.Equal(900, Ranks.GetPlayerCostRankDataByRank(RANKID_PLAYER_CROSS_SVR_CONSUME_ACT, 4)!.lowCost);
    }

    [Fact]
    public void A_look_at_the_first_does_not_shorten_the_list()
    {
        Ranks.ClearALLRank();
        Tell(RANKID_PLAYER_FIGHT, 30, 20, 10);
        // A message with a single row is a look at the leader, so the three rows already held must
        // survive it. The full list after it does replace them.
        Tell(RANKID_PLAYER_FIGHT, 40);
        Assert.Equal(3, Ranks.GetCurTypeRankList(RANKID_PLAYER_FIGHT).Count);
        Tell(RANKID_PLAYER_FIGHT, 40, 30, 20);
        Assert.Equal(40, Ranks.GetCurTypeRankList(RANKID_PLAYER_FIGHT)[0].SpecParam[0]);
        // Of 80 rows only 50 are kept.
        Tell(RANKID_PLAYER_LEVEL, [.. Enumerable.Range(0, 80).Select(i => 80L - i)]);
        Assert.Equal(50, Ranks.GetCurTypeRankList(RANKID_PLAYER_LEVEL).Count);
    }
}
