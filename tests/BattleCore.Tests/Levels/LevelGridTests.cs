using BattleCore.Tests.Base;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Levels;

public class LevelGridTests
{
    private readonly TestHost m_host = TestHost.Register();
    private readonly LevelLogicInfo m_info = new();

    public LevelGridTests()
    {
        TestTables.ForgetAll();
        m_host.SetRows(
            new MapItemCfg
            {
                ItemID = 1,
                Type = (byte)MapItemType.MapItemObstacle,
                Width = 2,
                Height = 3,
            },
            new MapItemCfg
            {
                ItemID = 2,
                Type = (byte)MapItemType.Grass,
                Width = 9,
                Height = 1,
            }
        );
        m_info.Init(
            new MapConfig { Width = 9, Height = 30 },
            new LevelData
            {
                m_Obstacles =
                [
                    new ObstacleData { m_Id = 1, m_Position = new TSVector2(4, 10) },
                    new ObstacleData { m_Id = 2, m_Position = new TSVector2(1, 20) },
                ],
            }
        );
    }

    [Fact]
    public void CellsAndPlacesConvertBothWays()
    {
        Assert.Equal(TSVector.zero, m_info.ConvGridPosToMapPos(new TSVector2(5, 16), true));
        Assert.Equal(new TSVector(0, 0, -MoveUtil.ActorPosScale), m_info.ConvGridPosToMapPos(new TSVector2(5, 15), true));
        for (int x = 1; x <= 9; x++)
        {
            for (int y = 1; y <= 30; y++)
                Assert.Equal(new TSVector2(x, y), m_info.ConvMapPosToGridPos(m_info.ConvGridPosToMapPos(new TSVector2(x, y), true)));
        }
    }

    [Theory]
    [InlineData(4, 10, false)]
    [InlineData(5, 12, false)]
    [InlineData(6, 12, true)]
    [InlineData(5, 13, true)]
    [InlineData(3, 20, true)]
    [InlineData(9, 5, false)]
    [InlineData(5, 30, false)]
    [InlineData(0, 5, false)]
    public void OnlyFreeCellsInsideAreValid(int x, int y, bool valid) => Assert.Equal(valid, m_info.CheckPosIsValid(x, y, true));

    [Fact]
    public void WaysLeadRoundObstacles()
    {
        List<TSVector2> Way(int x1, int y1, int x2, int y2)
        {
            var way = new List<TSVector>();
            m_info.FindPath(
                m_info.ConvGridPosToMapPos(new TSVector2(x1, y1), true),
                m_info.ConvGridPosToMapPos(new TSVector2(x2, y2), true),
                way
            );
            return way.ConvertAll(m_info.ConvMapPosToGridPos);
        }

        Assert.Equal([new(2, 5), new(3, 5), new(4, 5)], Way(1, 5, 4, 5));
        Assert.Empty(Way(2, 2, 2, 2));
        Assert.Empty(Way(2, 2, 4, 11));
        List<TSVector2> round = Way(4, 8, 4, 14);
        Assert.Equal(new TSVector2(4, 14), round[^1]);
        Assert.All(round, cell => Assert.True(m_info.CheckPosIsValid(cell.x, cell.y, true)));
    }
}
