using GameLogic;
using net;
using ResDef;
using Xunit;

public class BagTests
{
    const uint Bell = 200101,
        Dew = 200004,
        Blade = 110001,
        Cape = 120001;

    public BagTests() => Senders.Ready();

    static CSItemData Goods(uint gid, uint id, uint count) =>
        new()
        {
            ItemGID = gid,
            ItemID = id,
            StackCnt = count,
            ItemType = (byte)ItemType.ITEM_GOODS,
        };

    static CSItemData Equip(uint gid, uint id, int quality = 1, uint count = 1) =>
        new()
        {
            ItemGID = gid,
            ItemID = id,
            StackCnt = count,
            ItemType = (byte)ItemType.ITEM_EQUIP,
            Detail = new()
            {
                EquipDetail = new() { Quality = quality, Level = 3 },
            },
        };

    static void Take(PlayerEquipData bag, params CSItemData[] changes) =>
        bag.UpdateBagItemData(new() { ItemCnt = changes.Length, ItemData = changes });

    [Fact]
    public void Goods_count_over_all_stacks_and_an_empty_stack_is_gone()
    {
        var bag = new PlayerEquipData();
        Take(bag, Goods(1, Bell, 5), Goods(2, Bell, 7), Goods(3, Dew, 1), Goods(4, 77, 9));
        Assert.Equal((12u, 1u, 0u, 3), (bag.GetItemNum(Bell), bag.GetItemNum(Dew), bag.GetItemNum(77), bag.GetAllBagItemCnt()));
        var kept = bag.GetItemDataByGID(1, false);
        Take(bag, Goods(2, Bell, 0), Goods(1, Bell, 6), Goods(99, Bell, 0));
        Assert.Equal(6u, bag.GetItemNum(Bell));
        Assert.Same(kept, bag.GetItemDataByGID(1, false));
        Take(bag, Goods(1, Bell, 0));
        Assert.Null(bag.GetBagItemByItemID(Bell));
    }

    [Fact]
    public void Equipment_counts_in_the_bag_and_on_the_body()
    {
        var bag = new PlayerEquipData();
        Take(bag, Equip(10, Blade));
        bag.UpdateEquipData(new() { EquipCnt = 2, EquipList = [Equip(11, Blade, 5), Equip(12, Cape)] }, false);
        Assert.Equal(2u, bag.GetItemNum(Blade));
        var blade = bag.GetEquippedEquipDataByPos(EquipPosDefine.EquipWeapon);
        Assert.Equal((11u, 5, 3u), (blade.ItemGID, blade.EquipQuality, blade.Level));
        Assert.Null(bag.GetItemDataByGID(11, false));
        Assert.Same(blade, bag.GetItemDataByGID(11, true));

        bag.UpdateEquipData(new() { EquipCnt = 1, EquipList = [Equip(12, Cape)] }, false);
        Assert.True(GoodsInfo.IsNull(blade));
        Assert.False(GoodsInfo.IsEquip(blade));
        Assert.Equal([12u], bag.GetEquippedData().Select(item => item.ItemGID));
    }

    [Fact]
    public void A_message_may_change_after_it_was_taken()
    {
        var message = Equip(10, Blade, 4);
        message.Detail!.EquipDetail!.ExtraAttrData = new() { ExtraAttrCount = 1, ExtraAttrList = [new() { AttrID = 1, AttrValue = 2 }] };
        var item = new GoodsInfo();
        item.UpdateData(message);
        message.Detail.EquipDetail.ExtraAttrData.ExtraAttrList[0].AttrValue = 99;
        Assert.Equal(2, item.ExtraAttrData!.ExtraAttrList[0].AttrValue);
    }

    [Fact]
    public void A_login_tells_the_whole_bag_again()
    {
        var bag = new PlayerEquipData();
        Take(bag, Goods(1, Bell, 5), Goods(2, Dew, 7), Equip(3, Blade));
        var bell = bag.GetItemDataByGID(1, false);
        bag.UpdateBagItemData(new() { ItemCnt = 2, ItemData = [Goods(1, Bell, 6), Goods(4, Bell, 1)] }, isWhole: true);
        Assert.Equal((7u, 0u, 0u, 2), (bag.GetItemNum(Bell), bag.GetItemNum(Dew), bag.GetItemNum(Blade), bag.GetAllBagItemCnt()));
        Assert.Same(bell, bag.GetItemDataByGID(1, false));
    }

    [Fact]
    public void A_slot_remembers_nothing_of_the_piece_before()
    {
        var refined = Equip(11, Blade);
        (refined.Detail!.EquipDetail!.HaveXiLianTmpData, refined.Detail.EquipDetail.XiLianTmpExtraAttrData) = (
            1,
            new() { ExtraAttrCount = 1, ExtraAttrList = [new() { AttrID = 2, AttrValue = 9 }] }
        );
        var bag = new PlayerEquipData();
        bag.UpdateEquipData(new() { EquipCnt = 1, EquipList = [refined] }, false);
        var slot = bag.GetEquippedEquipDataByPos(EquipPosDefine.EquipWeapon);
        Assert.NotNull(slot.ExtraXiLianAttrData);
        bag.UpdateEquipData(new() { EquipCnt = 1, EquipList = [Equip(12, Blade)] }, false);
        Assert.Null(slot.ExtraXiLianAttrData);
        bag.UpdateEquipData(new(), false);
        Assert.Equal(
            (0, ColorQuality.COLOR_NONE, 0u),
            (bag.GetFightByGoodsInfo(slot, 0, true), bag.GetEquippedMinQuality(), bag.GetEquippedMinPinJie())
        );
    }

    /// <summary>
    /// Own value 10, better by 12 % at the second quality; 4 for
    /// each of the next levels; a star adds 2 % and 4; its stone 15.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, false, 10)]
    [InlineData(1, 3, 0, false, 18)]
    [InlineData(2, 3, 0, false, 19.2)]
    [InlineData(2, 3, 1, false, 23.424)]
    [InlineData(2, 3, 1, true, 38.424)]
    [InlineData(1, 99, 0, false, 86)] // no more than the grade allows
    public void What_a_blade_is_worth(int quality, int level, int star, bool withStone, float worth)
    {
        var entry = Equip(10, Blade, quality);
        var detail = entry.Detail!.EquipDetail!;
        detail.Prefix = 1;
        detail.Level = (uint)level;
        detail.StarLv = (uint)star;
        detail.StoneCnt = 1;
        detail.EquipHoleStone = [new() { HoleID = 1, StoneID = 210102 }];
        var bag = new PlayerEquipData();
        Take(bag, entry);
        Assert.Equal(worth, bag.GetFightByGoodsInfo(bag.GetItemDataByGID(10, false), 0, withStone), 0.001f);
        Assert.Equal(worth, bag.GetFightByGoodsInfo(bag.GetItemDataByGID(10, false), 0, withStone), 0.001f);
    }

    [Fact]
    public void Stars_wake_a_piece_at_every_fifth()
    {
        var item = new GoodsInfo();
        (uint, uint, uint) At(uint star)
        {
            var entry = Equip(10, Blade);
            entry.Detail!.EquipDetail!.StarLv = star;
            item.UpdateData(entry);
            return (item.EquipLastWakeUpStarLv, item.EquipWakeUpStarLv, item.EquipNextWakeUpStarLv);
        }
        Assert.Equal([(0, 0, 5), (5, 10, 15), (10, 10, 15), (10, 15, 15)], ((uint[])[0, 10, 12, 15]).Select(At).ToArray());
        Assert.Equal((true, 15), (item.IsMaxEquipStar, item.EquipMaxStarNum));
    }

    [Fact]
    public void Every_order_is_the_same_whatever_came_first()
    {
        uint[] kinds = [Blade, Cape, 110002, 115003, Bell, Dew, 210103, 210501, 210601];
        var bag = new PlayerEquipData();
        Take(
            bag,
            [
                .. Enumerable
                    .Range(1, 300)
                    .Select(i => kinds[i % kinds.Length] is var id && id < 200000 ? Equip((uint)i, id, 1 + i % 7) : Goods((uint)i, id, 1)),
            ]
        );
        var random = new Random(3);
        foreach (
            var sort in (Action<List<GoodsInfo>>[])[bag.UltimateSort, bag.SortByAll, bag.SortByQuality, bag.SortByID, bag.SortByCanCombound]
        )
        {
            string Once()
            {
                var list = bag.GetItemListByTapType(EquipPageTapType.All);
                random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list));
                sort(list);
                return string.Join(" ", list.Select(item => item.ItemGID));
            }
            string first = Once();
            for (int i = 0; i < 20; i++)
                Assert.Equal(first, Once());
        }
        var tidy = bag.GetItemListByTapType(EquipPageTapType.All);
        bag.UltimateSort(tidy);
        Assert.Equal([115003u, 110002, Blade, Cape], tidy.Take(134).Select(item => item.ItemID).Distinct());
        Assert.Equal([210601u], bag.GetItemListByTapType(EquipPageTapType.Consumable).Select(item => item.ItemID).Distinct());
        Assert.Equal(
            tidy.Count,
            bag.GetItemListByTapType(EquipPageTapType.Equip).Count
                + bag.GetItemListByTapType(EquipPageTapType.Material).Count
                + bag.GetItemListByTapType(EquipPageTapType.Consumable).Count
        );
    }
}
