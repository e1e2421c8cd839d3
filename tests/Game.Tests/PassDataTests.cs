using net;
using ResDef;

namespace Game.Tests;

[Collection("game")]
public class PassDataTests
{
    [Fact]
    public void A_level_pays_once_and_twice_with_the_pass()
    {
        var pass = new PassData();
        Assert.Equal((0u, 0), (pass.FirstToTake, pass.Most(50)));
        pass.SetRoad([Level(3, 0), Level(1, 100), Level(2, 100)]);
        pass.Set(2, 30, 0, [(1, true, false)]);
        Assert.Equal((2u, 2, false), (pass.FirstToTake, pass.Most(50), pass.CanTake(2, more: true)));
        pass.Set(2, 30, (uint)TimeUtil.GetServerSeconds() + 3600, [(1, true, false)]);
        Assert.False(pass.IsBuy);
        pass.Set(2, 30, 1, [(1, true, false)]);
        Assert.Equal((1u, true, false), (pass.FirstToTake, pass.CanTake(1, more: true), pass.CanTake(3, more: false)));

        // gold and diamonds share the number 0, and are two things all the same
        Assert.Equal([(3, 15), (4, 6)], pass.Awards(3, left: false).Select(award => (award.AwardItemType, award.AwardItemCnt)).Order());
        Assert.Equal([(3, 10), (4, 2)], pass.Awards(2, left: true).Select(award => (award.AwardItemType, award.AwardItemCnt)).Order());
    }

    static PassLevel Level(uint at, uint exp) => new(at, exp, Of(4, 2), Of(3, 5));

    static CSBootyAwardList Of(int type, int count) =>
        new() { AwardItemCnt = 1, AwardItem = [new() { AwardItemType = type, AwardItemCnt = count }] };
}
