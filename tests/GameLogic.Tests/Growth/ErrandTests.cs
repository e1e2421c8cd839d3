using GameLogic;
using Xunit;

public class ErrandTests : RoleTest
{
    [Fact]
    public void News_of_all_places_only_counts_who_works_there()
    {
        var errands = new SummonDispatchDataMgr();
        var all = new net.SummonDsphPointShowData { PointCnt = 1, PointList = [new() { PointID = 1, OccupyCnt = 1 }] };
        errands.UpdateData(all);
        errands.UpdateSingleData(
            new()
            {
                PointID = 1,
                OccupyCnt = 1,
                OccupyList = [new() { PointID = 1, SummonID = 4 }],
            }
        );
        errands.UpdateData(all);
        Assert.Equal(4, Assert.Single(errands.GetSumDisInfoByPointId(1)!.Occupants).SummonID);
    }
}
