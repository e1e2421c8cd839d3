using GameLogic;
using Xunit;

public class SacredEquipTests : RoleTest
{
    [Fact]
    public void A_piece_that_goes_and_comes_back_in_one_message_stays()
    {
        var gear = new SacredEquipDataMgr();
        gear.DisposeSacredBagData(
            new()
            {
                IsAll = 1,
                ItemCnt = 2,
                ItemList = [new() { ItemGID = 1 }, new() { ItemGID = 2 }],
            }
        );
        gear.DisposeSacredBagData(
            new()
            {
                ItemCnt = 1,
                ItemList = [new() { ItemGID = 2, Level = 7 }],
                DelItemCnt = 2,
                DelItemList = [1, 2],
            }
        );
        Assert.Equal((2u, 7), Assert.Single(gear.GetBag().Select(piece => (piece.ItemGId, piece.Level))));
    }
}
