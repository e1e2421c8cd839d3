using Piece = LocalServer.Players.Piece;

namespace LocalServer.Tests;

public class SacredEquipTests
{
    const uint Bundle = 232301,
        Fury = 232111,
        Undying = 232112,
        PlainHelm = 111,
        FineHelm = 113,
        PlainBelt = 141;
    const CurrencyType Silver = CurrencyType.CURRENCY_OTHERWORLDLY_ORE;

    [Fact]
    public async Task Sacred_gear_is_worn_raised_reforged_and_taken_apart()
    {
        using var world = new World();
        using var client = await world.Enter("heir");
        var role = world.RoleOf(client);
        var mine = role.Sacred;
        foreach (uint booty in (uint[])[PlainHelm, FineHelm, PlainBelt])
            Features.SacredEquip.Add(role, world.Server.Tables, booty);
        var (plain, fine, belt) = (mine.Pieces[0], mine.Pieces[1], mine.Pieces[2]);
        (role.Level, role.Gold, role.CreateTime) = (35, 100000000, Clock.Now - 30 * (uint)Clock.DaySeconds);
        Assert.Equal(Locked, Wear(plain));
        role.Level = 38;

        Assert.Equal((0, NotEnough), (Wear(plain), Raise(plain, 1)));
        role.Earn(Silver, 5000);
        double before = Power();
        Assert.Equal((0, 11u), (Raise(plain, 10), plain.Level));
        Assert.Equal((0, 15u, NotAllowed), (Raise(plain, 10), plain.Level, Raise(plain, 1))); // its quality is the limit
        for (int prefix = 2; prefix <= 5; prefix++)
            Assert.Equal(0, Reforge(plain));
        Assert.Equal((2, 1, NotEnough), (plain.Quality, plain.Prefix, Raise(plain, 1))); // from here on it wants its own pattern
        role.Earn(CurrencyType.CURRENCY_HELMET_ENHANCE_SCROLL, 2);
        Assert.Equal(0, Raise(plain, 1));
        Assert.True(Power() > before);

        // a better piece takes over the level
        Assert.Equal((0, false, 16u, 1u), (Wear(fine), plain.IsWorn, fine.Level, plain.Level));

        (role.Items[Fury], role.Items[Undying]) = (2, 1);
        Assert.Equal((0, 1, NotAllowed), (Inlay(fine, Fury, 1), role.Items[Fury], Inlay(fine, Fury, 2)));
        Assert.Equal((0, 2, WrongState), (TakeOut(fine), role.Items[Fury], TakeOut(fine)));

        // what is worn or locked is never taken apart; most of what reforging cost comes back
        Assert.Equal((WrongState, 0, WrongState), (Scrap(fine), Lock(plain, 1), Scrap(plain)));
        uint silver = role.Held(Silver);
        Assert.Equal((0, 0), (Lock(plain, 0), Scrap(plain, belt)));
        Assert.True(role.Held(Silver) - silver >= plain.Souls * 0.7 && mine.Pieces.Count == 1);

        role.Items[Bundle] = 1;
        Assert.Equal(
            (0, 2),
            (
                client.Try(
                    new CSItemUseReq
                    {
                        ItemGID = Bundle,
                        ItemID = Bundle,
                        ItemNum = 1,
                    }
                ),
                mine.Pieces.Count
            )
        );

        // a full bag turns nothing away, and all of it is there after a new login
        const int many = 900;
        for (int i = 0; i < many; i++)
            Features.SacredEquip.Add(role, world.Server.Tables, FineHelm);
        world.Restart();
        using var again = await world.Enter("heir");
        Assert.Equal(16, Assert.Single(again.Until<CSNotifySacredEquipData>().EquipList).Level);
        Assert.True(world.RoleOf(again).Sacred.Pieces.Count > many);

        int Wear(Piece piece) => client.Try(new CSWearSacredEquipReq { ItemGID = piece.Gid });
        int Raise(Piece piece, int times) => client.Try(new CSUpSacredEquipLevelReq { ItemGID = piece.Gid, Times = times });
        int Reforge(Piece piece) => client.Try(new CSSacredEquipReforgeReq { ItemGID = piece.Gid });
        int Inlay(Piece piece, uint stone, uint hole) =>
            client.Try(
                new CSSacredEquipInlayReq
                {
                    ItemGID = piece.Gid,
                    StoneGID = stone,
                    HoleID = hole,
                }
            );
        int TakeOut(Piece piece) => client.Try(new CSSacredEquipRemoveStoneReq { ItemGID = piece.Gid, EquipHoleID = 1 });
        int Lock(Piece piece, byte on) => client.Try(new CSSacredEquipLockOperateReq { ItemGID = piece.Gid, Operate = on });
        int Scrap(params Piece[] pieces) =>
            client.Try(new CSSacredEquipDecomposeReq { EquipCnt = pieces.Length, EquipList = [.. pieces.Select(piece => piece.Gid)] });
        double Power() =>
            Features.SacredEquip.Bonuses(role, world.Server.Tables).Sum(attr => attr.DataType == 2 ? attr.Value : attr.Value / 10);
    }
}
