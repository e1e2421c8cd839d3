using GameLogic;
using net;
using ResDef;
using Xunit;

public class BagTests
{
    const uint Bell = 200101, Dew = 200004, Blade = 110001, Cape = 120001;

    public BagTests()
    {
        if (GameEvent.Get<IEquipUI>() == null) GameEvent.Init();
    }

    static CSItemData Goods(uint gid, uint id, uint count) => new() { ItemGID = gid, ItemID = id, StackCnt = count, ItemType = (byte)ItemType.ITEM_GOODS };

    static CSItemData Equip(uint gid, uint id, int quality = 1, uint count = 1) => new()
    {
        ItemGID = gid, ItemID = id, StackCnt = count, ItemType = (byte)ItemType.ITEM_EQUIP, Detail = new() { EquipDetail = new() { Quality = quality, Level = 3 } },
    };

    static void Take(PlayerEquipData bag, params CSItemData[] changes) => bag.UpdateBagItemData(new() { ItemCnt = changes.Length, ItemData = changes });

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
}
