namespace GameLogic;

/// <summary>The shops as the role finds them: goods for money, boxes, items, quick purchases, and what was bought.</summary>
public sealed partial class ShopDataMgr : DataCenterModule<ShopDataMgr>
{
    const int MostPackages = 4;

    sealed class State
    {
        public CSQueryGoodsInfoRes Goods = new();
        public CSChargeDataRes Charges = new();
        public CSBuyBoxData Boxes = new();
        public readonly KeyedList<byte, CSGetShopItemRes> Shops = new(shop => shop.ShopType);
        public readonly KeyedList<byte, CSShopRefreshItemNumNotify> Refreshes = new(shop => shop.ShopType);

        /// <summary>Target gifts stay on offer when the goods list leaves them out.</summary>
        public readonly Dictionary<uint, GiftBagData> TargetGifts = [];
        public readonly Dictionary<uint, QuickBuyItemData> QuickBuys = [];
        public CSQuickBuyConfigNotify QuickBuyConfig = new();
        public readonly List<int> BossGoodsBought = [];
        public readonly HashSet<int> QuickBoxes = [];
    }

    static State Current => PerRole<State>.Now;
    static IShopLogicEvent Event => GameEvent.Get<IShopLogicEvent>();

    int m_lastClickTime;
    bool m_isPreLoadProduct;

    /// <summary>Types of boxes that the player wants to open at once.</summary>
    public HashSet<int> QuickBoxes => Current.QuickBoxes;

    public override void Init()
    {
        ShopNetMsgMgr.Instance.Init();
        Net.On<CSQueryGoodsInfoRes>(OnQueryGoodsInfoRes);
        GameEvent.AddListener(IFuncOpenLogic_Event.OnFuncOpenDataChange, opened =>
        {
            if (opened.Data.Contains((uint)FuncType.FUNC_TYPE_JIANGHU))
                GetShopItemReq();
        });
    }

    public void OnLoginData()
    {
        GetShopItemReq();
        if (PlatformConfigMgr.Instance.PreloadsGoods)
            UpdateDataFromSrv();
    }

    /// <summary>Asks for the items of every open shop.</summary>
    public void GetShopItemReq()
    {
        if (!Game.IsOpen(FuncType.FUNC_TYPE_JIANGHU))
            return;
        foreach (var shop in ShopConfigMgr.Instance.GetShopAllType())
            if (Game.IsOpen((FuncType)shop.FuncID))
                ShopNetMsgMgr.Instance.GetShopItemReq((byte)shop.ShopType);
    }

    public void UpdateDataFromSrv() => ShopNetMsgMgr.Instance.QueryGoodsInfoReq();

    // ---- goods for money

    void OnQueryGoodsInfoRes(CSQueryGoodsInfoRes reply)
    {
        if (reply.Result.Ret == 0)
            UpdateData(reply); // a refusal is told to whoever asked
    }

    public void UpdateData(CSQueryGoodsInfoRes reply)
    {
        Current.Goods = reply;
        foreach (var entry in OfKind(GoodsKind.TargetGift))
            Current.TargetGifts[entry.GoodsID] = new(entry);
        PreloadProducts(reply);
        Event.OnShopDataChange();
    }

    /// <summary>Once in a program's life.</summary>
    void PreloadProducts(CSQueryGoodsInfoRes reply)
    {
        if (m_isPreLoadProduct || !PlatformConfigMgr.Instance.PreloadsGoods)
            return;
        m_isPreLoadProduct = true;
        int package = DZylLib.GetPackageID();
        string products =
            package <= MostPackages ? string.Join('-', reply.GoodsList.Select(entry => entry.PlatformID.ElementAtOrDefault(package))) : "";
        DZylLib.DealCustomData("IOSPreLoad", "IOSPreLoad", products);
    }

    static IEnumerable<CSGoodsInfoEntry> OfKind(GoodsKind kind) => Current.Goods.GoodsList.Where(entry => entry.GoodType == (byte)kind);

    static GiftBagData? Gift(CSGoodsInfoEntry? entry) => entry == null ? null : new(entry);

    public CSGoodsInfoEntry? GetGoodInfo(uint goodsId) => Current.Goods.GoodsList.FirstOrDefault(entry => entry.GoodsID == goodsId);

    public CSGoodsInfoEntry? GetGoodOfPrice(int price) =>
        Current.Goods.GoodsList.FirstOrDefault(entry => entry.Price == price && entry.Coupon > 0);

    /// <summary>In money; 0: nothing is sold for them.</summary>
    public int VoucherWorth => Current.Goods.GoodsList.FirstOrDefault(entry => entry.Coupon == 1)?.Price ?? 0;

    public CSGoodsInfoEntry? GetXiaKeLingGoodsInfo() => OfKind(GoodsKind.HeroPass).FirstOrDefault();

    public CSGoodsInfoEntry? GetShouWeiShanJiGoodsInfo() => OfKind(GoodsKind.GuardTreasury).FirstOrDefault();

    public CSGoodsInfoEntry? GetLuxurySignGoodsInfo() => OfKind(GoodsKind.LuxurySignIn).FirstOrDefault();

    public List<CSGoodsInfoEntry> GetDJQInfoList() => [.. OfKind(GoodsKind.Voucher)];

    public GiftBagData? GetChaoZhiGiftBagDatas(uint id) => Gift(OfKind(GoodsKind.ValueGift).LastOrDefault(entry => entry.GoodsID == id));

    public IEnumerable<GiftBagData> GetSpringGifts() => OfKind(GoodsKind.SpringGift).Select(entry => new GiftBagData(entry));

    public GiftBagData? GetTargetGiftBagDatas(uint id) => Current.TargetGifts.GetValueOrDefault(id);

    /// <summary>Those that the role may still buy.</summary>
    public List<GiftBagData> GetCurGiftBagDatas()
    {
        int chapter = ActorHelper.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        return
        [
            .. OfKind(GoodsKind.GiftBag)
                .Where(entry =>
                    !IsDailyLimit((int)entry.GoodsID, entry.DailyLimitNum)
                    && !IsHisLimit((int)entry.GoodsID, entry.HisLimitNum)
                    && entry.ChapterLimit <= chapter
                )
                .OrderBy(entry => entry.SortID)
                .Select(entry => new GiftBagData(entry)),
        ];
    }

    public List<DiamondGoodsData> GetCurDiamondGoodsDatas() =>
        [.. OfKind(GoodsKind.Diamonds).OrderBy(entry => entry.SortID).Select(entry => new DiamondGoodsData(entry))];

    /// <summary>The dearest pack that was never bought, else the dearest; the last one of equals. -1: there is none.</summary>
    public int GetRecommendIndex(List<DiamondGoodsData> list)
    {
        int best = -1;
        (bool, int) bestRank = default;
        for (int i = 0; i < list.Count; i++)
        {
            var rank = (IsFirstBuy((int)list[i].GoodsID), list[i].Price);
            if (best < 0 || rank.CompareTo(bestRank) >= 0)
                (best, bestRank) = (i, rank);
        }
        return best;
    }

    // ---- what was bought for money

    public void UpdateChargeData(CSChargeDataRes m)
    {
        Current.Charges = m;
        Event.OnChargeDataChange();
    }

    public CSChargeDataEntry? GetChargeDataEntry(int goodId) => Current.Charges.ChargeData.FirstOrDefault(entry => entry.GoodID == goodId);

    /// <param name="limitNum">0: no limit.</param>
    public bool IsDailyLimit(int goodId, int limitNum) => limitNum != 0 && GetChargeDataEntry(goodId)?.TodayBuyNum >= limitNum;

    /// <inheritdoc cref="IsDailyLimit"/>
    public bool IsHisLimit(int goodId, int limitNum) => limitNum != 0 && GetChargeDataEntry(goodId)?.BuyNum >= limitNum;

    public bool IsFirstBuy(int goodId) => GetChargeDataEntry(goodId) is null or { BuyNum: 0 };

    /// <summary>In all.</summary>
    public int Paid => Current.Charges.Rmb;

    public bool CheckIsYHaveCharge() => Paid > 0;

    /// <summary>False while the last accepted click on a charge button is too fresh.</summary>
    public bool CheckCanClick()
    {
        int now = TimeUtil.GetServerSeconds();
        if (now - m_lastClickTime <= ParamConfigMgr.Instance.GetIntParam(FuncIdDef.IOSClickChargeBtnCD))
            return false;
        m_lastClickTime = now;
        return true;
    }
}
