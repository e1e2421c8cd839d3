using GameLogic;
using Xunit;

public class BoxChanceTests
{
    [Fact]
    public void Chances_count_everything_that_a_box_holds()
    {
        double[] weights = [60, 30, 10];
        Assert.Equal([0.6, 0.3, 0.1], ShopChanceUI.Chances(weights, 1));
        var two = ShopChanceUI.Chances(weights, 2);
        Assert.Equal(2, two.Sum(), 9);
        Assert.Equal(0.6 + 0.3 * 60 / 70 + 0.1 * 60 / 90, two[0], 9);
        Assert.All(ShopChanceUI.Chances(weights, 3), chance => Assert.Equal(1, chance, 9));
    }
}
