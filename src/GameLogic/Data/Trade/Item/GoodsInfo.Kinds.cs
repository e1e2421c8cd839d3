using System.Diagnostics.CodeAnalysis;

namespace GameLogic;

public sealed partial class GoodsInfo
{
    GoodsConfig? Goods => ConfigData?.GoodsConfig;

    /// <summary>No item, or an empty slot.</summary>
    public static bool IsNull([NotNullWhen(false)] GoodsInfo? info) =>
        info == null || info.ConfigData != null && info.ConfigData == ItemConfigDataMgr.Instance.DefaultEmptyCfgData;

    public static bool IsEquip([NotNullWhen(true)] GoodsInfo? info) => !IsNull(info) && info.ItemType == ItemType.ITEM_EQUIP;

    /// <summary>Its owner does.</summary>
    public static bool IsWearing(GoodsInfo? info) =>
        IsEquip(info)
        && (info.Owner?.EquipData ?? Game.Me?.EquipData)?.GetEquippedEquipDataByPos(info.EquipPos) is { } worn
        && IsEquip(worn)
        && worn.ItemGID == info.ItemGID;

    public static bool IsStone(GoodsInfo? info) => info != null && Tables.GetStoneCfg(info.ItemID) != null;

    public static bool IsSacredEquipStone(GoodsInfo? info) =>
        info != null && SacredEquipCfgMgr.Instance.GetSacredStoneCfg(info.ItemID) != null;

    public static bool IsStarStone(GoodsInfo? info) => info != null && GalaxyConfigMgr.Instance.IsStarSton(info.ItemID);

    public static bool IsBianShenStamp(GoodsInfo? info) => info != null && BianShenConfigMgr.Instance.IsBianShenStamp(info.ItemID);

    public static bool IsLongHunStone(GoodsInfo? info) => info != null && LongHunConfigMgr.Instance.GetLongHunStoneCfg(info.ItemID) != null;

    public static bool IsFashionDebris(GoodsInfo? info) =>
        info?.Goods?.Func.FuncValue == (int)GoodsFuncType.GOODS_FUNCTYPE_FASHION_CLIP_COMPOUND;

    public static bool IsHasGetWay(GoodsInfo? info) => info?.Goods?.GetWayList.Any(way => way != 0) == true;

    public static bool IsFashionRangeItem(GoodsInfo? info) =>
        info?.Goods is { } goods && Tables.GetFashionRangeCfg(goods.ActiveFashionID) != null;

    public static bool IsWuXingLingStoneChip(GoodsInfo? info, out bool isWuXingLingGoods)
    {
        isWuXingLingGoods = info?.Goods?.Func.FuncValue == (int)GoodsFuncType.GOODS_FUNCTYPE_FIVE_ELEM_TOKEN;
        return isWuXingLingGoods && info!.ConfigData!.CanCompose;
    }

    /// <summary>How many fashions the pieces make.</summary>
    public static uint MaxFashionDebrisNum(GoodsInfo info) =>
        info.Goods?.Func.ArrFuncParam is [> 0 and var each, ..] ? info.ItemNum / (uint)each : 0;

    /// <summary>Frames lie around a piece of equipment, one kind for each position.</summary>
    public static FashionType GetEquipRangeFashionType(EquipPosDefine pos) =>
        pos is >= EquipPosDefine.EquipRing and <= EquipPosDefine.EquipShoe
            ? FashionType.WeaponFrameFashionType + (int)pos - 1
            : FashionType.WeaponFrameFashionType;

    /// <summary>Where the piece is worn that such a frame lies around.</summary>
    public static EquipPosDefine PlaceOf(FashionType frame) => (EquipPosDefine)(frame - FashionType.WeaponFrameFashionType + 1);
}
