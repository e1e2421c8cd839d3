using GameBase;
using GameLogic;
using GameNative;
using Xunit;

public class DirectoryTests
{
    readonly WorldDirMgr m_directory = new();

    public DirectoryTests() => DJson.RegistImp(new JsonImp());

    static string World(int id, string state) =>
        $$"""{"world_id":{{id}},"world_name":"w{{id}}","state":"{{state}}","conn_ip":"host","conn_port":9}""";

    [Fact]
    public void Worlds_are_sorted_grouped_and_know_their_best_role()
    {
        Assert.True(
            m_directory.ParseDirJson(
                $$"""
                {"world_list":[{{World(11, "open")}},{{World(10, "open|run|new")}},{{World(2, "open|run")}}],
                 "last_vist_worlds":["5","10"],
                 "role_world_ids":[{"world_id":"10","level":"30","role_name":"a"},{"world_id":"10","level":"45","role_name":"b"},{"world_id":"10","level":"12","role_name":"c"}]}
                """
            )
        );
        Assert.Equal([(10, 14), (2, 6), (11, 2)], m_directory.worldList.Select(w => (w.world_id, w.state)));
        Assert.Equal([(1, 2), (2, 1)], m_directory.GetServerAreaList().Select(area => (area.AreaIdx, area.ListServer.Count)));
        Assert.Equal(
            (45, "b"),
            (m_directory.GetAccoundSvrLoginInfo(10)!.m_playerLevel, m_directory.GetAccoundSvrLoginInfo(10)!.m_playerName)
        );
        Assert.Equal((10, 10), (m_directory.GetLastVisitWorldId(), m_directory.GetFirstNewWorldId()));
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("[]")]
    [InlineData("""{"world_list":[]}""")]
    [InlineData("""{"world_list":7}""")]
    [InlineData("""{"world_list":[{"world_id":"x"}]}""")]
    [InlineData("""{"world_list":[{"world_id":4,"state":"open"}],"role_world_ids":[{"world_id":"4","level":"many","role_name":"a"}]}""")]
    [InlineData("""{"world_list":[{"world_id":4,"state":"open"}],"last_vist_worlds":["?"]}""")]
    [InlineData("""{"world_list":[{"world_id":4,"state":"open"}],"gray_update":3}""")]
    public void A_broken_reply_leaves_the_list_as_it_was(string reply)
    {
        Assert.True(
            m_directory.ParseDirJson(
                $$"""{"world_list":[{{World(1, "open|run")}}],"role_world_ids":[{"world_id":"1","level":"3","role_name":"a"}]}"""
            )
        );
        Assert.False(m_directory.ParseDirJson(reply));
        Assert.Equal([1], m_directory.worldList.Select(w => w.world_id));
        Assert.Equal(3, m_directory.GetAccoundSvrLoginInfo(1)?.m_playerLevel);
    }

    [Theory]
    [InlineData("a b", "a+b")]
    [InlineData("/", "%2f")]
    [InlineData("中", "%e4%b8%ad")]
    [InlineData("x&y=z", "x%26y%3dz")]
    public void Parameters_cannot_change_the_address(string value, string written)
    {
        var url = new HttpRequestUrl("http://host/dir");
        url.AddParam("n", value);
        url.AddParam("m", "1");
        Assert.Equal($"http://host/dir?n={written}&m=1", url.UrlFullPath);
    }

    [Theory]
    [InlineData(86399, 86400, 0, 1)]
    [InlineData(86400, 86400 + 86399, 0, 0)]
    [InlineData(86400 + 17999, 86400 + 18000, 18000, 1)]
    [InlineData(86400, 86400 + 17999, 18000, 0)]
    public void Days_are_counted_from_their_own_start_both_ways_round(uint one, uint other, uint start, uint days) =>
        Assert.Equal((days, days), (TimeUtil.CalcDiffDay(one, other, start), TimeUtil.CalcDiffDay(other, one, start)));

    /// <summary>In Shanghai it is seven in the morning, and the same day in Greenwich as the evening before.</summary>
    [Theory]
    [InlineData(-8, false)]
    [InlineData(-7, true)]
    [InlineData(16, true)]
    [InlineData(17, false)]
    public void What_was_done_today_was_done_since_the_midnight_of_the_world(int hours, bool isToday)
    {
        const int greenwich = 20000 * TimeUtil.DaySeconds + 23 * 3600;
        TimeUtil.SetServerTime(greenwich, 8 * 3600);
        Assert.Equal(isToday, TimeUtil.IsToday(greenwich + hours * 3600));
    }

    /// <summary>On the eve of summer, and of its end: a day of 23 and one of 25 hours come before it.</summary>
    [Theory]
    [InlineData("Europe/Berlin", "2027-03-27", 1, 35)]
    [InlineData("Europe/Berlin", "2027-10-30", 2, 37)]
    [InlineData("Atlantic/Azores", "2027-10-30", 0, 37)] // midnight comes twice
    public void Midnight_is_told_to_the_hour_also_when_the_clocks_are_changed(string zone, string eve, int offset, int hours)
    {
        var home = TimeUtil.Zone;
        try
        {
            TimeUtil.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
            long noon = new DateTimeOffset(DateTime.Parse(eve).AddHours(12), TimeSpan.FromHours(offset)).ToUnixTimeSeconds();
            TimeUtil.SetServerTime((ulong)noon, offset * 3600);
            Assert.Equal(
                (noon + 12 * 3600, noon + hours * 3600),
                (TimeUtil.NextMidnight, TimeUtil.Ahead(TimeUtil.GetCurWeekSevenTime(DayOfWeek.Monday, 0)))
            );
        }
        finally
        {
            TimeUtil.Zone = home;
        }
    }
}
