namespace LocalServer.Tests;

public class HeadTests
{
    const uint Lantern = 1002,
        RedFrame = 2002,
        Title = 4001,
        Bell = 200101;

    [Fact]
    public async Task Portraits_are_bought_once_worn_and_seen_by_others()
    {
        using var world = new World();
        using var client = await world.Enter("vain");
        var role = world.RoleOf(client);

        role.Diamond = 60;
        Assert.Equal(Locked, client.Try(new CSSetHeadReq { HeadID = Lantern, Sex = 1 }));
        Assert.Equal(
            (0, TakenAlready, NotEnough),
            (
                client.Try(new CSUnlockHeadReq { HeadID = Lantern }),
                client.Try(new CSUnlockHeadReq { HeadID = Lantern }),
                client.Try(new CSUnlockHeadFrameReq { HeadFrameID = RedFrame })
            )
        );
        Assert.Equal((0u, 0), (role.Diamond, client.Try(new CSSetHeadReq { HeadID = Lantern, Sex = 1 })));
        Assert.Equal(Lantern, client.Ask<CSGetHeadInfoRes>(new CSGetHeadInfoReq()).HeadID);

        role.Items[Bell] = 5;
        Assert.Equal((0, 0), (client.Try(new CSTitleActivateReq { TitleID = Title }), client.Try(new CSTitleWearReq { TitleID = Title })));
        using var other = await world.Enter("admirer");
        Assert.Equal(Lantern, other.Ask<CSFriendSearchRes>(new CSFriendSearchReq { Name = "vain" }).SearchList[0].RoleBaseData.Head);
        CSItemDetailRes Look(uint piece) =>
            other.Ask<CSItemDetailRes>(new CSItemDetailReq { RoleID = client.Role.BaseData.RoleID, ItemGID = piece });
        Assert.Equal((110001u, Gone), (Look(1).ItemDetail.ItemID, Look(99).Result.Ret));
        world.Restart();
        using var again = await world.Enter("vain");
        Assert.Equal((Lantern, Title), ((uint)again.Role.BaseData.Head, again.Role.BaseData.TitleID));
    }

    [Fact]
    public async Task Who_owns_a_robe_may_be_drawn_in_it_and_hears_at_each_login_what_he_has()
    {
        const uint drawn = 1011,
            robe = 5101;
        using var world = new World();
        using (var client = await world.Enter("dandy"))
        {
            Assert.Equal(NotEnough, client.Try(new CSUnlockHeadReq { HeadID = (int)drawn }));
            world.RoleOf(client).Wardrobe[robe] = new() { Star = 1 };
            Assert.Equal(
                (0, 0),
                (client.Try(new CSUnlockHeadReq { HeadID = (int)drawn }), client.Try(new CSSetHeadReq { HeadID = drawn, Sex = 1 }))
            );
        }
        using var again = await world.Enter("dandy");
        var known = again.Until<CSGetHeadInfoRes>();
        Assert.Equal((drawn, 1u), (known.HeadID, known.HeadList.First(head => head.HeadID == drawn).IsActive));
    }

    [Fact]
    public async Task A_face_for_every_body_is_told_as_such()
    {
        const uint face = 1004;
        using var world = new World();
        using var client = await world.Enter("anybody");
        world.RoleOf(client).Looks.Add(face);
        Assert.Equal(0, client.Try(new CSSetHeadReq { HeadID = face }));
        Assert.Equal(
            (face, (byte)0),
            client.Ask<CSGetHeadInfoRes>(new CSGetHeadInfoReq()) is var known ? (known.HeadID, (byte)known.Sex) : default
        );
    }

    [Fact]
    public async Task A_bubble_is_bought_for_honour_and_unlocked_with_what_was_bought()
    {
        const int shop = 6,
            price = 60,
            bubble = 3005;
        using var world = new World();
        using var client = await world.Enter("speaker");
        world.RoleOf(client).Earn(CurrencyType.CURRENCY_XIAKE_VALUE, 2 * price);
        Assert.Equal(NotEnough, client.Try(new CSUnlockChatFrameReq { ChatFrameID = bubble }));
        var buy = new CSExchangeShopBuyReq
        {
            Type = shop,
            ExchangeShopItemNO = 606,
            BuyCnt = 1,
        };
        Assert.Equal(
            (0, NoneLeft, 0, 0),
            (
                client.Try(buy),
                client.Try(buy),
                client.Try(new CSUnlockChatFrameReq { ChatFrameID = bubble }),
                client.Try(new CSSetChatFrameReq { ChatFrameID = bubble })
            )
        );
    }

    [Fact]
    public async Task An_earned_title_is_marked_until_it_was_looked_at()
    {
        const int spender = 4006;
        using var world = new World(developer: true);
        using (var client = await world.Enter("dev"))
        {
            world.RoleOf(client).Did(LocalServer.Players.Deed.SpendGold, 100_000);
            client.Send(new CSGMReq { input = "addg 1" });
            client.Until<CSNotifyRedNodeData>(told =>
                told.RedNodeList.Any(node => (node.RedNodeType, node.RedNodeParam) == ((int)RedNodeType.RedNodeTypeTitle, spender))
            );
            Assert.Equal(0, client.Try(new CSClearRedNodeReq { RedNodeType = (int)RedNodeType.RedNodeTypeTitle, RedNodeParam = spender }));
            Assert.DoesNotContain(new((int)RedNodeType.RedNodeTypeTitle, spender), world.RoleOf(client).Marks);
        }
    }

    [Fact]
    public async Task Only_lost_chapters_make_somebody_who_tries_once_more()
    {
        const int tryer = 4008,
            losses = 50,
            realm = (int)ChapterType.CHAPTER_TYPE_MIJING * 1000 + 1;
        using var world = new World();
        using var client = await world.Enter("sisyphus");
        var role = world.RoleOf(client);
        Assert.DoesNotContain(tryer, After(realm));
        Assert.Contains(tryer, After(1));

        IEnumerable<int> After(int chapter)
        {
            role.RecordOf(chapter, 1).Battles += losses;
            role.Did(Players.Deed.Battle, losses);
            world.EnterAgain(role);
            return role.Titles.Select(title => (int)title);
        }
    }

    [Fact]
    public async Task Who_stands_first_in_the_ladder_for_a_day_keeps_its_gate()
    {
        const uint gatekeeper = 4009;
        using var world = new World();
        using var client = await world.Enter("first");
        var role = world.OldHand(client);
        bool Has(int score)
        {
            Clock.Ahead += Clock.DaySeconds;
            (role.Ladder.Score, role.Ladder.Fights) = (score, 1);
            client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
            return role.Titles.Contains(gatekeeper);
        }
        Assert.Equal([false, false, false, true, true], new[] { 90000, 0, 90000, 90000, 0 }.Select(Has));
    }
}
