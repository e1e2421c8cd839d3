using GameLogic;
using net;
using ResDef;
using Xunit;

public class FashionTests : RoleTest
{
    const int Edge = 5001,
        Hem = 5002;

    static CSFashionData List(params (int id, bool worn, byte star)[] all) =>
        new()
        {
            FashionCount = all.Length,
            FashionList =
            [
                .. all.Select(one => new CSFashionEntry
                {
                    FashionID = one.id,
                    IsWear = (byte)(one.worn ? 1 : 0),
                    StarLevel = one.star,
                }),
            ],
        };

    [Fact]
    public void Every_fashion_is_known_and_what_a_list_leaves_out_stays()
    {
        var wardrobe = new PlayerFashionData();
        wardrobe.UpdateFashionData(List((Edge, true, 2)));
        var edge = wardrobe.GetFashionInfoByFashionId(Edge)!;
        Assert.Equal(
            (true, 0u, false),
            (edge.IsWearing, wardrobe.GetFashionInfoByFashionId(Hem)!.FashionStar, wardrobe.GetFashionInfoByFashionId(Hem)!.IsActive)
        );
        wardrobe.UpdateFashionData(List((Hem, false, 3)));
        Assert.True(
            edge.IsActive && wardrobe.GetFashionInfoByFashionId(Hem) is { IsActive: true } hem && hem.IsMaxStar() && !edge.IsMaxStar()
        );
        Assert.Equal(
            ((uint)Edge, true, false),
            (
                wardrobe.GetWearingWeaponFashion(FashionType.WeaponFrameFashionType),
                wardrobe.CheckIsWearingFashionByFashionType(FashionType.WeaponFrameFashionType),
                wardrobe.CheckIsWearingFashionByFashionType(FashionType.ClothFashionType)
            )
        );
    }

    [Fact]
    public void Fates_add_their_worth_once_however_often_they_are_told()
    {
        var wardrobe = new PlayerFashionData();
        wardrobe.UpdateFashionData(List((Edge, false, 1), (Hem, false, 1)));
        Assert.Equal((0u, true), (wardrobe.GetYuanFenFightVal(), wardrobe.CheckYuanFenElemRed(1)));
        for (int i = 0; i < 2; i++)
            wardrobe.UpdateFashionYuanFen(new() { YuanfenCount = 1, YuanfenList = [new() { YuanfenID = 1, Level = 1 }] });
        Assert.Equal(
            (10u, (byte)1, false),
            (wardrobe.GetYuanFenFightVal(), wardrobe.GetFashionYuanFenLv(1), wardrobe.CheckYuanFenElemRed(1))
        );
    }
}
