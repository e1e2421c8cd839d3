using net;
using ResDef;

namespace Game.Tests;

/// <summary>What a player does with what he carries, between the real game and its world.</summary>
[Collection("game")]
public class EquipmentTests
{
    const uint Blade = 110001,
        RedStone = 210101;

    static PlayerEquipData Bag => Me!.EquipData;
    static GoodsInfo Weapon => Bag.GetEquippedEquipDataByPos(EquipPosDefine.EquipWeapon);

    static CSItemData Goods(uint id, uint count) =>
        new()
        {
            ItemGID = id,
            ItemID = id,
            StackCnt = count,
            ItemType = (byte)ItemType.ITEM_GOODS,
            Detail = new() { GoodsDetail = new() },
        };

    static void Take(params CSItemData[] items) => Bag.UpdateBagItemData(new() { ItemCnt = items.Length, ItemData = items });

    [Fact]
    public void A_blade_is_enhanced_taken_off_and_worn_again()
    {
        GameRun.Enter("smith");
        var (gold, fight, gid) = (Me!.Gold, Me.FightVal, Weapon.ItemGID);
        Assert.True(Bag.CheckCanStronger());
        (uint Piece, bool Done)? result = null;
        using (GameRun.Listen(IEquipUI_Event.OnEquipLevelUpResult, (piece, done) => result = (piece, done)))
        {
            EquipNetMgr.Instance.RequestLevelUp(gid, false);
            GameRun.Until(() => result != null, "the new level");
            Assert.Equal(((gid, true), 2u), (result!.Value, Weapon.Level));
            Assert.True(Me.Gold < gold && Me.FightVal > fight);
            result = null;
            EquipNetMgr.Instance.RequestLevelUp(999, false);
            GameRun.Until(() => result != null, "the refusal");
            Assert.Equal((0u, false), result!.Value);
        }

        EquipNetMgr.Instance.UnWearEquipReq(gid);
        GameRun.Until(() => GoodsInfo.IsNull(Weapon), "an empty hand");
        Assert.Equal(
            (1u, true, true),
            (Bag.GetItemNum(Blade), Bag.CheckCanEquip(), Bag.CheckCanChangeEquippingEquip(Bag.GetItemDataByGID(gid, false)))
        );
        EquipNetMgr.Instance.WearEquipReq(gid);
        GameRun.Until(() => GoodsInfo.IsEquip(Weapon), "a blade");
        Assert.Equal((gid, 2u, 0), (Weapon.ItemGID, Weapon.Level, Bag.GetAllBagItemCnt()));
        GameRun.Leave();
    }

    [Fact]
    public void The_forge_calls_for_a_frame_once_frames_are_open()
    {
        const uint cape = 120001,
            frameStuff = 214001;
        GameRun.Enter("framer");
        var piece = Goods(cape, 1);
        piece.ItemType = (byte)ItemType.ITEM_EQUIP;
        piece.Detail = new()
        {
            EquipDetail = new() { Level = 1, Quality = 1 },
        };
        Take(piece, Goods(frameStuff, 5));
        Assert.False(EquipForgeUI.Calls(Bag.GetItemDataByGID(cape, false)));
        GameRun.Push(new CSGuideFuncOpenedRes { FuncOpenedCnt = 1, FuncOpenedList = [(uint)FuncType.FUNC_TYPE_EQUIP_FARAME_FASHION] });
        Assert.True(EquipForgeUI.Calls(Bag.GetItemDataByGID(cape, false)));
        GameRun.Leave();
    }

    [Fact]
    public void Holes_and_heaps_ask_for_stones()
    {
        GameRun.Enter("jeweller");
        Assert.False(Bag.CheckCanInlay());
        Take(Goods(RedStone, 2));
        Assert.Equal(
            (true, false, false),
            (
                Bag.CheckCanInlayByDataAndHoleID(Weapon, 1),
                Bag.CheckCanInlayByDataAndHoleID(Weapon, 2),
                Bag.CheckCanInlayByDataAndHoleID(Weapon, 7)
            )
        );
        Assert.False(Bag.CheckCanCompoundByType(ComposeType.StoneCompose));
        Take(Goods(RedStone, 3));
        Assert.Equal(
            (true, false),
            (Bag.CheckCanCompoundByType(ComposeType.StoneCompose), Bag.CheckCanCompoundByType(ComposeType.StarStoneCompose))
        );
        float speed = 0.625f,
            health = 1.25f; // a weapon strikes every half second; he is a quarter faster
        Bag.SetAttackStepVal(16, ref speed);
        Bag.SetAttackStepVal(1, ref health);
        Assert.Equal((0.25f, 1.25f), (speed, health));
        GameRun.Leave();
    }
}
