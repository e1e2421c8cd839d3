using System.Numerics;
using GameLogic;
using Xunit;

/// <summary>From the finger on the stick to the command that a battle understands.</summary>
public class SteeringTests
{
    [Theory]
    [InlineData(3, 40, 0, 40)] // almost straight up is straight up
    [InlineData(40, 3, 40, 0)]
    [InlineData(30, -20, 30, -20)]
    [InlineData(80, 60, 40, 30)] // the knob stays in its ring
    [InlineData(30, 5, 30, 0)]
    [InlineData(0, 80, 0, 50)]
    [InlineData(5, 5, 0, 0)]
    public void The_stick_aims(float dragX, float dragY, float x, float y)
    {
        var dir = new ZylVector2();
        var knob = TouchMove.Aim(dir, new Vector2(dragX, dragY));
        Assert.Equal((x, y), (dir.x, dir.y));
        Assert.InRange(knob.Length(), 0, 50);
    }

    [Theory]
    [InlineData(0, -1, 27000)]
    [InlineData(1, 0, 0)]
    [InlineData(-1, 0, 18000)]
    [InlineData(0, 1, 9000)]
    public void Directions_travel_as_hundredths_of_a_degree(float x, float y, int expected)
    {
        var dir = new ZylVector2();
        dir.Set(x, y);
        Assert.Equal(expected, BattleCoreSys.GetDegree100(dir));
    }

    [Fact]
    public void Up_on_the_screen_is_away_from_the_camera()
    {
        var dir = new ZylVector2();
        InPutSys.Turn(dir, 0, 7, sin: 1, cos: 0);
        Assert.Equal((1f, 0f), (dir.x, dir.y));
        InPutSys.Turn(dir, 0, 7, sin: 0, cos: 1);
        Assert.Equal((0f, 1f), (dir.x, dir.y));
    }
}
