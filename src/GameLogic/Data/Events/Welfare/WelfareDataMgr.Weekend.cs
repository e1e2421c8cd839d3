namespace GameLogic;

// Packs whose boxes the player fills himself: those of the weekend, those for money and those for diamonds.
public sealed partial class WelfareDataMgr
{
    sealed class OwnPacks
    {
        public CSNotifyWeekendCommodityConfig Weekend = new();
        public CSNotifyWeekendGiftData WeekendState = new();
        public CSNotifyCustomBagConfig Bags = new();
        public CSCustomBagDataRes BagsState = new();
        public CSNotifyDiamondDiyConfig Gems = new();
        public CSDiamondDiyDataRes GemsState = new();
        public IReadOnlyList<PersonalGiftData> WeekendPacks = [],
            Personal = [],
            Diamond = [];
    }

    static OwnPacks W => PerRole<OwnPacks>.Now;

    /// <summary>What is in a box: the one thing that it holds, or what the server knows as chosen.</summary>
    static ChoiceBox Box(uint id, IEnumerable<(uint, CSBootyAwardList)> options, uint chosen) =>
        options.ToArray() is var all && all is [(var only, _)] ? new(id, all, only) : new(id, all, chosen);

    public void Update(CSNotifyWeekendCommodityConfig m)
    {
        W.Weekend = m;
        ReadWeekend();
    }

    public void Update(CSNotifyWeekendGiftData m)
    {
        W.WeekendState = m;
        ReadWeekend();
    }

    static void ReadWeekend()
    {
        W.WeekendPacks =
        [
            .. W.Weekend.CommodityData.Select(pack =>
            {
                var state = W.WeekendState.BuyData.FirstOrDefault(one => one.CommodityID == pack.CommodityID);
                return new PersonalGiftData(
                    pack.CommodityID,
                    pack.CommodityName,
                    pack.CommodityType == (uint)WeekendCommodityType.Free ? 0 : pack.Price,
                    (int)pack.LimitBuyCnt,
                    state?.BuyCnt ?? 0,
                    [
                        .. pack.ItemBoxList.Select(box =>
                            Box(
                                box.ItemBoxID,
                                box.BootyData.Select(content => (content.BootyID, content.BootyList)),
                                state?.OptBoxData.FirstOrDefault(one => one.ItemBoxID == box.ItemBoxID)?.ItemID ?? 0
                            )
                        ),
                    ]
                );
            }),
        ];
        Windows.OnWeekendShopDataChange();
    }

    public void Update(CSNotifyCustomBagConfig m)
    {
        W.Bags = m;
        ReadBags();
    }

    public void Update(CSCustomBagDataRes m)
    {
        W.BagsState = m;
        ReadBags();
    }

    static void ReadBags()
    {
        W.Personal =
        [
            .. W.Bags.BagData.Select(bag =>
            {
                var state = W.BagsState.BuyBagData.FirstOrDefault(one => one.BagID == bag.BagID);
                return new PersonalGiftData(
                    bag.BagID,
                    bag.GoodName,
                    bag.Price,
                    bag.LimitBuyCnt,
                    state?.BuyCnt ?? 0,
                    [
                        .. bag.ItemBoxList.Select(box =>
                            Box(
                                box.ItemBoxID,
                                box.BootyData.Select(content => (content.BootyID, content.BootyList)),
                                state?.OptBoxData.FirstOrDefault(one => one.ItemBoxID == box.ItemBoxID)?.ItemID ?? 0
                            )
                        ),
                    ]
                );
            }),
        ];
        Windows.UpdatePeraonalGift();
    }

    public void Update(CSNotifyDiamondDiyConfig m)
    {
        W.Gems = m;
        ReadGems();
    }

    public void Update(CSDiamondDiyDataRes m)
    {
        W.GemsState = m;
        ReadGems();
    }

    static void ReadGems()
    {
        W.Diamond =
        [
            .. W.Gems.BagData.Select(bag =>
            {
                var state = W.GemsState.BuyBagData.FirstOrDefault(one => one.BagID == bag.BagID);
                return new PersonalGiftData(
                    bag.BagID,
                    bag.GoodName,
                    bag.CurrencyCnt,
                    bag.LimitBuyCnt,
                    state?.BuyCnt ?? 0,
                    [
                        .. bag.ItemBoxList.Select(box =>
                            Box(
                                box.ItemBoxID,
                                box.BootyData.Select(content => (content.BootyID, content.BootyList)),
                                state?.OptBoxData.FirstOrDefault(one => one.ItemBoxID == box.ItemBoxID)?.ItemID ?? 0
                            )
                        ),
                    ]
                );
            }),
        ];
        Windows.UpdateDiamondGift();
    }

    public IReadOnlyList<PersonalGiftData> WeekendPacks => W.WeekendPacks;

    public IReadOnlyList<PersonalGiftData> GetPersonalGiftList() => W.Personal;

    public IReadOnlyList<PersonalGiftData> GetDiamondGiftList() => W.Diamond;

    public bool PerosonalGiftOpen() => W.Personal.Count > 0;

    public bool DiamondGiftOpen() => W.Diamond.Count > 0;

    /// <summary>Entrances ask every second.</summary>
    static bool HasFree(IReadOnlyList<PersonalGiftData> packs)
    {
        for (int i = 0; i < packs.Count; i++)
            if (packs[i] is { IsFree: true, Left: > 0 })
                return true;
        return false;
    }

    public bool WeekendShopIsHaveRed() =>
        Game.IsOpen(FuncType.FUNC_TYPE_WEEKEND_GIFT)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT)
        && HasFree(W.WeekendPacks);

    public bool IsNeedPersonalGiftRed() => HasFree(W.Personal);

    public bool IsNeedDiamondGiftRed() => HasFree(W.Diamond);
}
