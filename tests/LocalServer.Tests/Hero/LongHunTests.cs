namespace LocalServer.Tests;

public class LongHunTests
{
    const uint Drool = 228102,
        Graver = 228103,
        Book = 228201,
        Chest = 228301,
        MetalStone = 228111,
        WoodStone = 228112,
        FineHorn = 115;
    const CurrencyType Stones = CurrencyType.CURRENCY_LONGSHI;

    [Fact]
    public async Task A_dragon_is_fed_dressed_and_taught()
    {
        using var world = new World();
        using var client = await world.Enter("nestling");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (28, 100000000);
        Assert.Equal(Locked, Feed());
        role.Level = 34;
        Assert.Equal(NotEnough, Feed());
        role.Earn(Stones, 100000);
        for (int level = 2; level <= 34; level++)
            Assert.Equal(0, Feed());
        Assert.Equal((NotAllowed, 34u), (Feed(), role.Dragon.Level)); // never above the hero

        // a chest holds one piece; what is put on takes over the level of what was there
        role.Items[Chest] = 1;
        Assert.Equal(
            (0, 1),
            (
                client.Try(
                    new CSItemUseReq
                    {
                        ItemGID = Chest,
                        ItemID = Chest,
                        ItemNum = 1,
                    }
                ),
                role.Dragon.Pieces.Count
            )
        );
        role.Dragon.Pieces.Clear();
        Features.LongHun.Add(role, world.Server.Tables, 111);
        Features.LongHun.Add(role, world.Server.Tables, FineHorn);
        var (plain, fine) = (role.Dragon.Pieces[0], role.Dragon.Pieces[1]);
        Assert.Equal((0, 0, 0), (Wear(plain.Gid), Strengthen(plain.Gid), Strengthen(plain.Gid)));
        plain.Stones[2] = WoodStone;
        Assert.Equal((0, false, 1u, 21u), (Wear(fine.Gid), plain.IsWorn, plain.Level, fine.Level));
        Assert.Equal((0, WoodStone), (plain.Stones.Count, fine.Stones[2]));

        double before = Power();
        foreach (uint item in (uint[])[Drool, Graver, MetalStone])
            role.Items[item] = 500;
        Assert.Equal(
            (0, 0, 2),
            (
                client.Try(new CSLongHunEquipReforgeReq { ItemGID = fine.Gid }),
                client.Try(
                    new CSLongHunEquipUpStarLvReq
                    {
                        ItemGID = fine.Gid,
                        UseItemID = Drool,
                        IsAuto = 1,
                    }
                ),
                fine.Prefix
            )
        );
        Assert.Equal(
            (1u, 0, 499),
            (
                fine.Star,
                client.Try(
                    new CSLongHunEquipInlayReq
                    {
                        ItemGID = fine.Gid,
                        StoneGID = MetalStone,
                        HoleID = 1,
                    }
                ),
                role.Items[MetalStone]
            )
        );
        // the second hole is for wood
        Assert.Equal(
            (NotAllowed, 0),
            (
                client.Try(
                    new CSLongHunEquipInlayReq
                    {
                        ItemGID = fine.Gid,
                        StoneGID = MetalStone,
                        HoleID = 2,
                    }
                ),
                client.Try(new CSLongHunEquipMingKeReq { ItemGID = fine.Gid })
            )
        );
        Assert.True(Power() > before && fine.Engraving > 0);

        var old = fine.Extras;
        Assert.Equal(
            (0, 0),
            (
                client.Try(new CSLongHunEquipXilianReq { ItemGID = fine.Gid }),
                client.Try(new CSDealLongHunXilianResultReq { ItemGID = fine.Gid })
            )
        );
        Assert.Same(old, fine.Extras);
        Assert.Equal((1, NotAllowed), (plain.Quality, client.Try(new CSLongHunEquipXilianReq { ItemGID = plain.Gid }))); // too plain for it

        // what is worn or locked is never taken apart
        Assert.Equal(
            (WrongState, 0, WrongState),
            (Scrap(fine.Gid), client.Try(new CSLongHunEquipLockReq { ItemGID = plain.Gid }), Scrap(plain.Gid))
        );
        Assert.Equal(
            (0, 0, 1),
            (client.Try(new CSLongHunEquipUnLockReq { ItemGID = plain.Gid }), Scrap(plain.Gid), role.Dragon.Pieces.Count)
        );

        // old gear gives so many stones a day; what reforging has cost, and half of the gravers, come back beyond that
        Features.LongHun.Add(role, world.Server.Tables, FineHorn);
        Features.LongHun.Add(role, world.Server.Tables, FineHorn);
        var (first, second) = (role.Dragon.Pieces[^2], role.Dragon.Pieces[^1]);
        second.Engraving = 1;
        uint held = role.Held(Stones);
        Assert.Equal((0, 10u), (Scrap(first.Gid), role.Held(Stones) - held));
        role.Counts.Add("DragonStones", 100000);
        second.Souls = 100;
        (held, int gravers) = (role.Held(Stones), role.Items[Graver]);
        uint back = (uint)(100 * world.Server.Tables.Param(FuncIdDef.LongHunEquipReforgeQiHunBackRate));
        Assert.Equal((0, back, gravers + 1), (Scrap(second.Gid), role.Held(Stones) - held, role.Items[Graver]));

        role.Items[Book] = 3; // the second level takes two
        Assert.Equal((0, 0, NotEnough), (Teach(1), Teach(2), Teach(1)));
        Assert.Equal((0, 2), (client.Try(new CSEquipLongHunSkillReq { SkillID = 2, SkillIndex = 0 }), role.Dragon.Carried[0]));

        Assert.Equal((0, TakenAlready, NotAllowed), (Claim(101), Claim(101), Claim(202)));

        world.Restart();
        using var again = await world.Enter("nestling");
        Assert.Equal(1u, again.Until<CSNotifyLongHunEquipData>().LongHunEquipCnt);

        int Feed() => client.Try(new CSUpLongHunLevelReq());
        int Wear(uint gid) => client.Try(new CSWearLongHunEquipReq { ItemGID = gid });
        int Strengthen(uint gid) => client.Try(new CSUpLongHunEquipLevelReq { ItemGID = gid, IsTen = 1 });
        int Scrap(uint gid) => client.Try(new CSLongHunEquipDecomposeReq { EquipCnt = 1, EquipList = [gid] });
        int Teach(int skill) => client.Try(new CSUpLongHunSkillReq { SkillID = skill });
        int Claim(uint task) => client.Try(new CSDrawnLongHunTaskAwardReq { TaskID = task });
        double Power() =>
            Features.LongHun.Bonuses(role, world.Server.Tables).Sum(attr => attr.DataType == 2 ? attr.Value : attr.Value / 10);
    }
}
