namespace LocalServer.Tests;

public class EquipmentTests
{
    const uint Blade = 110001,
        Wick = 110002,
        RedStone = 210101,
        BetterRedStone = 210102,
        Filings = 210503,
        Box = 210602;

    /// <summary>What the client knows, built only from what it was told.</summary>
    sealed class Bag(Client client)
    {
        readonly Dictionary<uint, CSItemData> m_items = client
            .Role.BagData.ItemData.Take(client.Role.BagData.ItemCnt)
            .ToDictionary(item => item.ItemGID);
        CSItemData[] m_worn = [.. client.Role.EquipData.EquipList.Take(client.Role.EquipData.EquipCnt)];

        public CSRoleBaseData Me { get; private set; } = client.Role.BaseData;

        public long Of(uint item) => m_items.Values.Where(one => one.ItemID == item).Sum(one => one.StackCnt);

        public CSItemData Piece(uint item) => m_worn.Concat(m_items.Values).Last(one => one.ItemID == item);

        public CSEquipDetail Detail(uint item) => Piece(item).Detail!.EquipDetail!;

        public bool Wears(uint item) => m_worn.Any(one => one.ItemID == item);

        void Hear(CSRoleData data)
        {
            if (data.HaveBaseData != 0)
                Me = data.BaseData;
            if (data.HaveEquipData != 0)
                m_worn = [.. data.EquipData.EquipList.Take(data.EquipData.EquipCnt)];
            if (data.HaveBagData == 0)
                return;
            foreach (var item in data.BagData.ItemData.Take(data.BagData.ItemCnt))
                if (item.StackCnt == 0)
                    m_items.Remove(item.ItemGID);
                else
                    m_items[item.ItemGID] = item;
        }

        /// <summary>The changes must have come before the answer.</summary>
        public int Ask(IRequest request)
        {
            uint echo = client.Send(request);
            while (true)
            {
                var packet = client.Next() ?? throw new EndOfStreamException();
                if (packet.Body.Message is CSNotifyRoleDataDirty push)
                    Hear(push.RoleData);
                if (packet.Head.Echo == echo)
                    return ((IResult)packet.Body.Message!).Result.Ret;
            }
        }

        public string Command(string line)
        {
            client.Send(new CSGMReq { input = line });
            while (true)
                switch (client.Next()!.Body.Message)
                {
                    case CSNotifyRoleDataDirty push:
                        Hear(push.RoleData);
                        break;
                    case CSGMRes answer:
                        return answer.msg;
                }
        }
    }

    [Fact]
    public async Task Only_developers_command()
    {
        using var world = new World(developer: true);
        using var developer = await world.Enter("dev");
        using var player = await world.Enter("player");
        var (mine, theirs) = (new Bag(developer), new Bag(player));
        Assert.Equal("done: additem 210101 3", mine.Command("additem 210101 3"));
        theirs.Command("additem 210101 3");
        Assert.Equal((3, 0), (mine.Of(RedStone), theirs.Of(RedStone)));
        foreach (
            string odd in (string[])["", "additem", "additem 99999999999999999999 1", "additem 7 -4", "addmoney 999 1", "drop table role"]
        )
            Assert.StartsWith("unknown", mine.Command(odd));
    }

    [Fact]
    public async Task Worn_pieces_change_places_and_strength()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var bag = new Bag(client);
        bag.Command($"additem {Wick} 1 3 1");
        uint gid = bag.Piece(Wick).ItemGID;
        Assert.Equal(NotAllowed, bag.Ask(new CSWearEquipReq { ItemGID = gid })); // for higher levels
        bag.Command("addexp 300");
        ulong before = bag.Me.FightVal;
        Assert.Equal(0, bag.Ask(new CSWearEquipReq { ItemGID = gid }));
        Assert.True(bag.Wears(Wick) && !bag.Wears(Blade) && bag.Of(Blade) == 1 && bag.Of(Wick) == 0);
        Assert.True(bag.Me.FightVal > before);
        Assert.Equal(0, bag.Ask(new CSUnWearEquipReq { ItemGID = gid }));
        Assert.Equal(WrongState, bag.Ask(new CSUnWearEquipReq { ItemGID = gid }));
        Assert.Equal(WrongState, bag.Ask(new CSWearEquipReq { ItemGID = 999 }));

        world.Restart();
        using var again = await world.Enter("dev");
        var kept = new Bag(again);
        Assert.Equal((1, 1, gid), (kept.Of(Wick), kept.Of(Blade), kept.Piece(Wick).ItemGID));
        Assert.Equal(3, kept.Detail(Wick).Quality);
    }

    /// <summary>A better piece is better at once: what was paid for the old one moves on with its place.</summary>
    [Fact]
    public async Task Levels_and_stones_move_on_to_the_next_piece()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var bag = new Bag(client);
        foreach (string line in (string[])["addexp 300", "addg 100000", $"additem {RedStone} 1", $"additem {Wick} 1 1 1"])
            bag.Command(line);
        uint blade = bag.Piece(Blade).ItemGID,
            wick = bag.Piece(Wick).ItemGID;
        for (int i = 0; i < 2; i++)
            Assert.Equal(0, bag.Ask(new CSUpEquipLevelReq { ItemGID = blade, IsTen = 1 }));
        Assert.Equal(
            0,
            bag.Ask(
                new CSEquipInlayReq
                {
                    ItemGID = blade,
                    StoneGID = RedStone,
                    HoleID = 1,
                }
            )
        );
        ulong before = bag.Me.FightVal;
        Assert.Equal(0, bag.Ask(new CSWearEquipReq { ItemGID = wick }));
        Assert.Equal(
            (20u, 1u, 1, 0, 0L),
            (bag.Detail(Wick).Level, bag.Detail(Blade).Level, bag.Detail(Wick).StoneCnt, bag.Detail(Blade).StoneCnt, bag.Of(RedStone))
        );
        Assert.True(bag.Me.FightVal > before);

        // a full hole sends the other stone home
        Assert.Equal(0, bag.Ask(new CSWearEquipReq { ItemGID = blade }));
        bag.Command($"additem {RedStone} 1");
        Assert.Equal(
            0,
            bag.Ask(
                new CSEquipInlayReq
                {
                    ItemGID = wick,
                    StoneGID = RedStone,
                    HoleID = 1,
                }
            )
        );
        Assert.Equal(0, bag.Ask(new CSWearEquipReq { ItemGID = wick }));
        Assert.Equal((20u, 1, 1L), (bag.Detail(Wick).Level, bag.Detail(Wick).StoneCnt, bag.Of(RedStone)));
    }

    [Fact]
    public async Task Everything_has_its_price_and_its_limit()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var bag = new Bag(client);
        uint blade = bag.Piece(Blade).ItemGID;

        // 500 coins are enough for some levels
        Assert.Equal(0, bag.Ask(new CSUpEquipLevelReq { ItemGID = blade, IsTen = 1 }));
        Assert.Equal(NotEnough, bag.Ask(new CSUpEquipLevelReq { ItemGID = blade }));
        uint reached = bag.Detail(Blade).Level;
        Assert.InRange(reached, 2u, 10u);
        Assert.InRange(bag.Me.Gold, 0u, 499u);
        bag.Command("addg 1000000");
        for (int i = 0; i < 3; i++)
            bag.Ask(new CSUpEquipLevelReq { ItemGID = blade, IsTen = 1 });
        Assert.Equal(20u, bag.Detail(Blade).Level);
        Assert.Equal(NotAllowed, bag.Ask(new CSUpEquipLevelReq { ItemGID = blade }));

        // four prefixes, then the next quality
        Assert.Equal(NotEnough, bag.Ask(new CSEquipReforgeReq { ItemGID = blade }));
        bag.Command("addmoney 8 1000");
        for (int i = 0; i < 5; i++)
            Assert.Equal(0, bag.Ask(new CSEquipReforgeReq { ItemGID = blade }));
        Assert.Equal((2, 2), (bag.Detail(Blade).Quality, bag.Detail(Blade).Prefix));

        // a refinement waits until it is taken or refused
        Assert.Equal(0, bag.Ask(new CSEquipXilianReq { ItemGID = blade }));
        float offered = bag.Detail(Blade).XiLianTmpExtraAttrData.ExtraAttrList[0].AttrValue;
        Assert.Equal(0, bag.Ask(new CSDealXilianResultReq { ItemGID = blade, Agree = 1 }));
        Assert.Equal((0, offered), (bag.Detail(Blade).HaveXiLianTmpData, bag.Detail(Blade).ExtraAttrData.ExtraAttrList[0].AttrValue));
        Assert.Equal(WrongState, bag.Ask(new CSDealXilianResultReq { ItemGID = blade }));

        // this material never fails
        Assert.Equal(NotEnough, bag.Ask(new CSEquipUpStarLvReq { ItemGID = blade, UseItemID = Filings }));
        bag.Command($"additem {Filings} 1");
        Assert.Equal(0, bag.Ask(new CSEquipUpStarLvReq { ItemGID = blade, UseItemID = Filings }));
        Assert.Equal((1u, 0), (bag.Detail(Blade).StarLv, bag.Of(Filings)));
    }

    [Fact]
    public async Task Stones_are_joined_set_and_given_back()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var bag = new Bag(client);
        uint blade = bag.Piece(Blade).ItemGID;
        bag.Command($"additem {RedStone} 7");
        Assert.Equal(NotEnough, bag.Ask(new CSItemComposeReq { ItemID = RedStone, ItemCnt = 3 }));
        Assert.Equal(NotAllowed, bag.Ask(new CSItemComposeReq { ItemID = RedStone, ItemCnt = -1 }));
        Assert.Equal(0, bag.Ask(new CSItemComposeReq { ItemID = RedStone, ItemCnt = 2 }));
        Assert.Equal((1, 2), (bag.Of(RedStone), bag.Of(BetterRedStone)));

        Assert.Equal(
            0,
            bag.Ask(
                new CSEquipInlayReq
                {
                    ItemGID = blade,
                    StoneGID = RedStone,
                    HoleID = 1,
                }
            )
        );
        Assert.Equal(
            0,
            bag.Ask(
                new CSEquipInlayReq
                {
                    ItemGID = blade,
                    StoneGID = BetterRedStone,
                    HoleID = 1,
                }
            )
        );
        Assert.Equal((1, 1, BetterRedStone), (bag.Of(RedStone), bag.Of(BetterRedStone), bag.Detail(Blade).EquipHoleStone[0].StoneID));
        Assert.Equal(
            NotAllowed,
            bag.Ask(
                new CSEquipInlayReq
                {
                    ItemGID = blade,
                    StoneGID = RedStone,
                    HoleID = 2,
                }
            )
        ); // another kind, and not open yet
        Assert.Equal(0, bag.Ask(new CSEquipRemoveStoneReq { ItemGID = blade, EquipHoleID = 1 }));
        Assert.Equal((2, 0), (bag.Of(BetterRedStone), bag.Detail(Blade).StoneCnt));

        bag.Command($"additem {Box} 2");
        Assert.Equal(
            NotAllowed,
            bag.Ask(
                new CSItemUseReq
                {
                    ItemGID = Box,
                    ItemID = Box,
                    ItemNum = 2,
                }
            )
        ); // nothing is chosen
        Assert.Equal(
            NotAllowed,
            bag.Ask(
                new CSItemUseReq
                {
                    ItemGID = Box,
                    ItemID = Box,
                    ItemNum = 2,
                    ParamCnt = 1,
                    Param = [(int)Blade],
                }
            )
        );
        Assert.Equal(
            0,
            bag.Ask(
                new CSItemUseReq
                {
                    ItemGID = Box,
                    ItemID = Box,
                    ItemNum = 2,
                    ParamCnt = 1,
                    Param = [210501],
                }
            )
        );
        Assert.Equal((0, 10), (bag.Of(Box), bag.Of(210501)));
    }

    [Fact]
    public async Task Who_never_throws_anything_away_can_still_enter()
    {
        using var world = new World(developer: true);
        using (var client = await world.Enter("dev"))
            for (int i = 0; i < 1000; i++)
                Players.Rewards.AddPiece(world.RoleOf(client), world.Server.Tables, Wick, 4, 4);
        using var again = await world.Enter("dev");
        var bag = new Bag(again);
        bag.Command("seetime");
        Assert.Equal(1000, bag.Of(Wick));
    }

    [Fact]
    public async Task What_is_worn_or_locked_is_not_taken_apart()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var bag = new Bag(client);
        for (int i = 0; i < 2; i++)
            bag.Command("additem 115001");
        uint worn = bag.Piece(Blade).ItemGID,
            locked = bag.Piece(115001).ItemGID;
        Assert.Equal(0, bag.Ask(new CSEquipLockReq { ItemGID = locked }));
        Assert.Equal(0, bag.Ask(new CSEquipDecomposeReq { EquipCnt = 4, EquipList = [worn, locked, locked - 1, 999] }));
        Assert.Equal((true, 1, locked), (bag.Wears(Blade), bag.Of(115001), bag.Piece(115001).ItemGID));
        Assert.Equal(WrongState, bag.Ask(new CSEquipDecomposeReq { EquipCnt = 1, EquipList = [locked] }));
    }
}
