using GameLogic;
using net;
using Xunit;

public class TimeLuckTests : RoleTest
{
    static TimeLuckDataMgr Rack => TimeLuckDataMgr.Instance;

    [Theory]
    [InlineData(4599, false)]
    [InlineData(4600, true)]
    public void The_free_one_comes_back_on_time(uint now, bool free)
    {
        TimeUtil.SetServerTime(now, 0);
        Rack.Update(new CSNotifyTimeLuckActCfg { FreeTimeInerval = 3600 });
        Rack.Update(new CSNotifyTimeLuckActData { IsTotal = 1, LastFreeTime = 1000 });
        Assert.Equal(free, Rack.CheckIsFreeTime());
    }

    [Fact]
    public void News_of_some_bags_leave_the_others_as_they_are()
    {
        Rack.Update(
            new CSNotifyTimeLuckActData
            {
                IsTotal = 1,
                BaseDataCnt = 2,
                BaseDataList = [new() { GridID = 1, BootyID = 11 }, new() { GridID = 2, BootyID = 12 }],
            }
        );
        Rack.Update(new CSNotifyTimeLuckActData { BaseDataCnt = 1, BaseDataList = [new() { GridID = 2, BootyID = 13 }] });
        Assert.Equal((11u, 13u), (Rack.Filled[1], Rack.Filled[2]));
        Rack.Update(new CSNotifyTimeLuckActData { IsTotal = 1 });
        Assert.Empty(Rack.Filled);
    }
}
