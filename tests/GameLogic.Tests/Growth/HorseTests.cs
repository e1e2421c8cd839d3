using GameLogic;
using Xunit;

public class HorseTests : RoleTest
{
    [Fact]
    public void Rows_add_up_by_kind_and_stay_as_they_are()
    {
        var level = AttrHelper.Data(1, 1, 180);
        var sum = AttrSum.Of([level, new()], null, [AttrHelper.Data(1, 2, 0.5f), AttrHelper.Data(1, 1, 150)]);
        Assert.Equal([(1, 330f), (2, 0.5f)], sum.Select(attr => ((int)attr.AddType, attr.Value)));
        Assert.Equal(180, level.Value);
    }
}
