using GameLogic;
using net;
using ResDef;
using Xunit;
using static ResDef.BootyItemType;

public class RewardTests
{
    static CSBootyAwardItem Award(BootyItemType type, int id, int quality = 0, int param = 0) =>
        new()
        {
            AwardItemType = (int)type,
            AwardItemID = id,
            AwardItemCnt = 3,
            AwardItemParam = [param, 0, 0],
            AwardItemRunParam = [quality, 0],
        };

    [Fact]
    public void Money_without_an_id_is_shown_as_the_item_that_stands_for_it()
    {
        var gold = BootyHelper.GetBaseShowData(Award(BOOTY_ITEM_TYPE_GOLD, 0));
        Assert.Equal((200002, 3, "item_gold"), (gold.ItemId, gold.Num, gold.Icon));
        Assert.NotEqual("", gold.ItemName);
        Assert.Equal(200002, BootyHelper.GetBaseShowData(new BootyConfig { ItemType = (int)BOOTY_ITEM_TYPE_GOLD, ItemCnt = 3 }).ItemId);
    }

    [Theory]
    [InlineData(BOOTY_ITEM_TYPE_GOODS, 200101, 5, 0, 5)] // a better bell than usual
    [InlineData(BOOTY_ITEM_TYPE_GOODS, 200101, 0, 0, 1)]
    [InlineData(BOOTY_ITEM_TYPE_EQUIP, 120001, 5, 4, 4)] // the piece's own quality comes first
    [InlineData(BOOTY_ITEM_TYPE_EQUIP, 120001, 5, 0, 5)]
    [InlineData(BOOTY_ITEM_TYPE_EQUIP, 120001, 0, 0, 0)]
    public void The_frame_shows_the_quality_of_this_very_thing(BootyItemType type, int id, int given, int param, int shown)
    {
        var data = BootyHelper.GetBaseShowData(Award(type, id, given, param));
        Assert.Equal((ColorQuality)shown, data.Quality);
        Assert.Equal(UICommonCfg.GetItemQualityImgName((ColorQuality)shown), data.QualityIconName);
        if (type == BOOTY_ITEM_TYPE_EQUIP)
            Assert.Equal(((uint)id, (byte)shown, (byte)1), (data.EqBtyCfg!.EquipID, data.EqBtyCfg.EquipQuality, data.EqBtyCfg.EquipPrefix));
    }

    [Fact]
    public void Experience_is_left_out_unless_asked_for_and_what_does_not_count_always()
    {
        var awards = new CSBootyAwardList
        {
            AwardItemCnt = 3,
            AwardItem =
            [
                Award(BOOTY_ITEM_TYPE_GOODS, 200101),
                Award(BOOTY_ITEM_TYPE_EXP, 0),
                Award(BOOTY_ITEM_TYPE_GOLD, 0),
                Award(BOOTY_ITEM_TYPE_DIAMOND, 0),
            ],
        };
        Assert.Equal([200101, 200002], BootyHelper.GetBootyBaseShowDataList(awards, false).List.Select(shown => shown.ItemId));
        Assert.Equal([200101, 200003, 200002], BootyHelper.GetBootyBaseShowDataList(awards, true).List.Select(shown => shown.ItemId));
        Assert.Null(BootyHelper.GetBootyBaseShowDataList(null, true));
    }

    [Fact]
    public void What_no_table_knows_has_no_name_and_harms_nobody()
    {
        var unknown = BootyHelper.GetBaseShowData(77, 2, BOOTY_ITEM_TYPE_GOODS);
        Assert.Equal((77, 2, "", ""), (unknown.ItemId, unknown.Num, unknown.Icon, unknown.ItemName));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(8, 5)]
    public void A_wheel_passes_every_prize_in_order_and_stops_at_the_right_one(int count, int hit)
    {
        var seen = new List<int>();
        var waits = Wheel.Turn(count, 3, hit, seen.Add).ToArray();
        Assert.Equal(Enumerable.Range(0, 3 * count + hit + 1).Select(i => i % count), seen);
        Assert.Equal(waits.Order(), waits);
        Assert.InRange(waits.Sum(), 0, 6);
    }

    [Theory]
    [InlineData(1, 123.7f, "123")]
    [InlineData(2, 0.05f, "5%")]
    [InlineData(2, 0.1234f, "12.34%")]
    [InlineData(2, 123.7f, "12370%")]
    public void Attributes_are_whole_numbers_or_shares(byte addType, float value, string shown)
    {
        int attack = AttrDataConfigMgr.Instance.GetShowAttrCfg().First(row => row.IsShowPercent != 1).AttrID;
        Assert.Equal(shown, AttrHelper.GetAttrDisplayInfo(attack, addType, value)!.strVal);
        Assert.Null(AttrHelper.GetAttrDisplayInfo(-1, addType, value));
    }
}
