/*
 * Sends a new LeagueDataMgr three boss updates: the count of 2 that precedes the full message
 * (IsAll = 1) does no harm, and the partial 4 afterwards replaces 3 while RecordCnt stays 1.
 */
using GameLogic;
using Xunit;

public class LeagueTests : RoleTest
{
    [Fact]
    public void Trials_are_counted_from_the_first_message_on()
    {
        var leagues = new LeagueDataMgr();
        leagues.UpdateBoss(new() { DailyChanllengeCnt = 2 });
        leagues.UpdateBoss(
            new()
            {
                IsAll = 1,
                DailyChanllengeCnt = 3,
                RecordCnt = 1,
            }
        );
        leagues.UpdateBoss(new() { DailyChanllengeCnt = 4 });
        Assert.Equal((4, 1u), (leagues.Boss!.DailyChanllengeCnt, leagues.Boss.RecordCnt));
    }
}
