using static ResDef.BootyItemType;

namespace GameLogic;

public sealed partial class BootyBaseShowData
{
    /// <summary>From the server, which may give a quality that is not the usual one.</summary>
    public void GenData(CSBootyAwardItem award)
    {
        int id = award.AwardItemID,
            over = At(award.AwardItemRunParam, 0),
            prefix = Math.Max(1, At(award.AwardItemRunParam, 1));
        int first = At(award.AwardItemParam, 0),
            second = At(award.AwardItemParam, 1);
        (type, Num, Quality) = ((BootyItemType)award.AwardItemType, award.AwardItemCnt, (ColorQuality)over);
        ItemId = id != 0 ? id : BootyHelper.GetItemIdByBootyItemType(type);
        if (type == BOOTY_ITEM_TYPE_QIHUN)
            ItemId = (int)(TianFuConfigMgr.Instance.GetQiHunConfig((uint)ItemId)?.QiHunItemID ?? (uint)ItemId);
        if (type == BOOTY_ITEM_TYPE_QIYUAN)
            ItemId = (int)(TianFuConfigMgr.Instance.GetQiYuanConfig((uint)ItemId)?.QiYuanItemID ?? (uint)ItemId);
        LookItem(ItemId, over);
        switch (type)
        {
            case BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP when ItemConfigMgr.Instance.GetEquipBootyCfg((uint)id) is { } booty:
                EqBtyCfg = booty;
                LookEquip(booty.EquipID);
                ItemId = (int)booty.EquipID;
                Rate(over != 0 ? over : booty.EquipQuality);
                break;
            case BOOTY_ITEM_TYPE_EQUIP:
                if (LookEquip((uint)id))
                {
                    ItemId = id;
                    Rate(
                        first != 0 ? first
                        : over != 0 ? over
                        : ItemQuality(id)
                    );
                }
                SetEquipCfgData((uint)id, (uint)id, 0, (int)Quality, prefix);
                break;
            case BOOTY_ITEM_TYPE_CARD:
                LookCard(id, over);
                break;
            case BOOTY_ITEM_TYPE_PET when PetConfigMgr.Instance.GetPetBaseConfig((uint)id) is { } pet:
                Look(second == 1 ? pet.VariationIcon : pet.Icon, pet.PetName, pet.Description);
                Rate(
                    over != 0 ? over
                    : first != 0 ? first
                    : (int)pet.Order
                ); // as it hatches
                break;
            case BOOTY_ITEM_TYPE_SPIRIT_SKILL:
                LookSpiritSkill(id, over);
                break;
            case BOOTY_ITEM_TYPE_LONGHUN_EQUIP:
                if (LongHunConfigMgr.Instance.GetLongHunEquipBootyCfg((uint)id) is { } dragon)
                {
                    ItemId = first != 0 ? first : (int)dragon.EquipID;
                    Rate(over != 0 ? over : dragon.EquipQuality);
                }
                LookLongHun(ItemId);
                break;
            case BOOTY_ITEM_TYPE_SACRED_EQUIP or BOOTY_ITEM_TYPE_SACRED_EQUIP_FIX:
                if (!TakeSacredBooty(id))
                {
                    var plan = SacredEquipCfgMgr.Instance.GetSacredQualityPlan((uint)first);
                    Rate(
                        plan?.Quality
                            ?? (
                                first != 0 ? first
                                : over != 0 ? over
                                : ItemQuality(id)
                            )
                    );
                    SetSacredEquipCfgData((uint)id, (uint)id, 0, (int)Quality, plan?.Prefix ?? 1);
                }
                LookSacred(ItemId);
                break;
            case BOOTY_ITEM_TYPE_FABAO_SPIRIT
                when FaBaoConfigMgr.Instance.GetFaBaoHunLingConfig(id) is { } spirit
                    && ItemConfigDataMgr.Instance.GetItemConfig(spirit.ItemID) is { } item:
                Look(item.IconName, item.ItemName, item.Desc);
                Rate(item.Quality, over);
                break;
        }
    }

    /// <summary>From a table of rewards.</summary>
    public void GenData(BootyConfig row)
    {
        int id = row.ItemID,
            first = At(row.ItemParam, 0),
            second = At(row.ItemParam, 1);
        (type, Num) = ((BootyItemType)row.ItemType, row.ItemCnt);
        ItemId = id != 0 ? id : BootyHelper.GetItemIdByBootyItemType(type);
        LookItem(ItemId);
        switch (type)
        {
            case BOOTY_ITEM_TYPE_EQUIP when LookEquip((uint)id):
                ItemId = id;
                Rate(first != 0 ? first : (int)row.BootyQuality);
                SetEquipCfgData((uint)row.BootyID, (uint)id, 0, (int)Quality, second != 0 ? second : 1);
                break;
            case BOOTY_ITEM_TYPE_CARD:
                LookCard(id);
                break;
            case BOOTY_ITEM_TYPE_SPIRIT_SKILL:
                LookSpiritSkill(id);
                break;
            case BOOTY_ITEM_TYPE_LONGHUN_EQUIP:
                TakeLongHunBooty(id);
                break;
            case BOOTY_ITEM_TYPE_SACRED_EQUIP:
                if (!TakeSacredBooty(id))
                {
                    var plan = SacredEquipCfgMgr.Instance.GetSacredQualityPlan((uint)first);
                    if (plan != null)
                        Rate(plan.Quality);
                    SetSacredEquipCfgData((uint)row.BootyID, (uint)id, 0, (int)Quality, plan?.Prefix ?? 1);
                }
                LookSacred(ItemId);
                break;
        }
    }

    /// <summary>From an id alone; what is no item may be a card.</summary>
    public void GenData(uint itemId, int num, BootyItemType bType)
    {
        int id = (int)itemId;
        (type, Num) = (bType, num);
        if (bType != BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP)
            ItemId = id;
        else if (ItemConfigMgr.Instance.GetEquipBootyCfg(itemId) is { } booty)
            (EqBtyCfg, ItemId) = (booty, (int)booty.EquipID);
        if (!LookItem(id) && LookCard(id))
            type = BOOTY_ITEM_TYPE_CARD;
        if (bType == BOOTY_ITEM_TYPE_SACRED_EQUIP)
        {
            TakeSacredBooty(id);
            SetSacredEquipCfgData((uint)ItemId, (uint)ItemId, 0, (int)Quality, 1);
            LookSacred(ItemId);
        }
        if (bType == BOOTY_ITEM_TYPE_LONGHUN_EQUIP)
            TakeLongHunBooty(id);
    }

    void TakeLongHunBooty(int id)
    {
        if (LongHunConfigMgr.Instance.GetLongHunEquipBootyCfg((uint)id) is { } booty)
        {
            ItemId = (int)booty.EquipID;
            Rate(booty.EquipQuality);
        }
        LookLongHun(ItemId);
    }

    static int ItemQuality(int id) => ItemConfigDataMgr.Instance.GetItemConfig((uint)id)?.Quality ?? 0;

    static int At(int[] numbers, int i) => i < numbers.Length ? numbers[i] : 0;
}
