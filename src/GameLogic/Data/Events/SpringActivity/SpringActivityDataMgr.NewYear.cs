namespace GameLogic;

// The new year: a gift for each day, lanes of small games, a shop that gets cheaper, and red packets.
public sealed partial class SpringActivityDataMgr
{
    /// <summary>In tenths.</summary>
    public const int FullPrice = 10;

    sealed class NewYear
    {
        public CSNotifyNewYearActCfg Cfg = new();
        public int Day;
        public readonly KeyedList<int, CSNYALoginEntry> Visits = new(visit => visit.LoginDay);
        public CSNYAShopData Shop = new() { Discount = FullPrice };
        public readonly KeyedList<uint, CSNYAShopEntry> Bought = new(bought => bought.ShopID);
        public bool IsCheaper;
        public readonly KeyedList<int, CSNYAChapterBattleEntry> Chapters = new(chapter => chapter.ChapterID);
        public uint PacketsHeld;
        public readonly KeyedList<uint, CSNewYearActRedBagEntry> Packets = new(packet => packet.RedBagID);
        public readonly KeyedList<uint, CSNYARedBagAwardEntry> PacketsTaken = new(taken => taken.RedBagID);
    }

    static NewYear Y => PerRole<NewYear>.Now;

    // ---- news
    public void UpdateNewYearCfg(CSNotifyNewYearActCfg push) => Y.Cfg = push;

    public void UpdateNewYearData(CSNotifyNewYearActData push)
    {
        bool whole = push.bIsAll == 1,
            known = Y.Day != 0;
        Y.Day = push.Day;
        if (whole || push.HaveLoginData == 1)
            Y.Visits.Update(whole, push.LoginData.LoginSignList.Take(push.LoginData.LoginSignCnt));
        if (whole || push.HaveShopData == 1)
        {
            Y.IsCheaper |= known && push.ShopData.Discount != Y.Shop.Discount;
            Y.Shop = push.ShopData;
            Y.Bought.Update(whole, push.ShopData.ShopList.Take(push.ShopData.ShowNum));
        }
        if (whole || push.HaveBattleData == 1)
            Y.Chapters.Update(whole, push.BattleData.ChapterList.Take((int)push.BattleData.ChapterCnt));
        if (whole || push.HaveRedBagData == 1)
        {
            Y.PacketsHeld = push.RedBagData.Cnt;
            Y.PacketsTaken.Update(whole, push.RedBagData.AwardList.Take(push.RedBagData.AwardNum));
        }
        Windows.SpringSignDataUpdate();
        Windows.SpringDiscountDataUpdate();
        Windows.SpringChallengeDataUpdate();
        Windows.SpringRedPackageDataUpdate();
        Windows.SpringActivityDataUpdate();
    }

    public void UpdateNewYearRedBagData(CSNewYearActRedBagNotify push)
    {
        var packets = push.List.Take((int)push.Cnt).ToList();
        var gone = packets.FindAll(packet => packet.State == 1).ConvertAll(packet => packet.RedBagID);
        Y.Packets.Update(false, packets.Where(packet => packet.State != 1));
        Y.Packets.Remove(gone);
        Y.PacketsTaken.Remove(gone);
        Windows.SpringRedPackageDataUpdate();
    }

    public int CurrentActivityDay => Y.Day;

    public int GetNewYearFuncParam(uint id) =>
        Y.Cfg.ParamCfg.ParamList.Take(Y.Cfg.ParamCfg.ParamCnt).FirstOrDefault(param => param.FuncID == id)?.FuncValue ?? 0;

    // ---- a gift for each day
    public IEnumerable<CSNYALoginCfgEntry> Visits => Y.Cfg.LoginCfg.LoginDayList.Take(Y.Cfg.LoginCfg.LoginDayCnt);

    public NewYearActSignStatus GetSignState(int day)
    {
        if (day > Y.Day)
            return NewYearActSignStatus.NEW_YEAR_ACT_UN_RECV_STATUS;
        if (Y.Visits[day] is { } visit)
            return (NewYearActSignStatus)visit.Status;
        if (day == Y.Day)
            return NewYearActSignStatus.NEW_YEAR_ACT_CAN_RECV_STATUS;
        return NewYearActSignStatus.NEW_YEAR_ACT_SUPP_SIGNIN_STATUS;
    }

    public bool IsHaveSignRedPoint() =>
        Visits.Any(visit => GetSignState(visit.LoginDays) == NewYearActSignStatus.NEW_YEAR_ACT_CAN_RECV_STATUS);

    /// <summary>It can still be made up for.</summary>
    internal static readonly News MissedDay = News.Daily(FuncType.FUNC_TYPE_NEW_YEAR_ACT, () =>
        Instance.Visits.Any(visit => Instance.GetSignState(visit.LoginDays) == NewYearActSignStatus.NEW_YEAR_ACT_SUPP_SIGNIN_STATUS)
    );

    // ---- the shop
    public CSNYAShopData Shop => Y.Shop;
    public IEnumerable<CSNYADiscountCfgEntry> Discounts => Y.Cfg.DiscountCfg.DiscountList.Take(Y.Cfg.DiscountCfg.DiscountCnt);

    public int Left(CSNYAShopCfgEntry goods) => Math.Max(0, goods.limitCnt - (Y.Bought[(uint)goods.ShopID]?.BuyItemCount ?? 0));

    public int PriceOf(CSNYAShopCfgEntry goods) => goods.CurrencyNum * Y.Shop.Discount / FullPrice;

    /// <summary>What is sold out comes last.</summary>
    public IEnumerable<CSNYAShopCfgEntry> Goods =>
        Y.Cfg.ShopCfg.ShopList.Take(Y.Cfg.ShopCfg.ShopCnt).OrderBy(goods => (Left(goods) == 0, goods.ShopID));

    static bool IsCalled => RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeDailyNewYearActShop);

    public bool IsHaveDiscountRedPoint() => IsCalled || Y.IsCheaper;

    internal static readonly News Offers = new(() => Instance.IsHaveDiscountRedPoint(), () => Instance.SeeDiscount());

    /// <summary>The player has looked.</summary>
    public void SeeDiscount()
    {
        Y.IsCheaper = false;
        if (IsCalled)
            RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeDailyNewYearActShop, 0, true);
        Windows.SpringDiscountDataUpdate();
    }

    // ---- lanes of small games
    IEnumerable<CSNYABattleCfgEntry> Stages => Y.Cfg.BattleCfg.BattleList.Take(Y.Cfg.BattleCfg.BattleCnt);
    public IEnumerable<uint> ChallengeChapters => Stages.Select(stage => stage.ChapterID).Distinct();

    public IEnumerable<CSNYABattleCfgEntry> StagesOf(uint chapter) => Stages.Where(stage => stage.ChapterID == chapter);

    public uint GetOpenDayByChapterId(uint chapter) => StagesOf(chapter).FirstOrDefault()?.UnlockDay ?? 0;

    public IEnumerable<CSNYABattleAwardCfgEntry> GetAwardCfgByChapter(uint chapter) =>
        Y.Cfg.BattleAwardCfg.AwardList.Take(Y.Cfg.BattleAwardCfg.AwardCnt).Where(award => award.ChapterID == chapter);

    public int GetChapterPassState(uint chapter) => Y.Chapters[(int)chapter]?.PassStage ?? 0;

    public bool IsChallengeAwardRewarded(uint chapter, uint stage) =>
        Y.Chapters[(int)chapter] is { } played
        && played.ProgressAwardList.Take(played.ProgressAwardCnt).Any(award => award.Stage == stage && award.AwardTime != 0);

    public bool IsAwardCanReceive(uint chapter, uint stage) =>
        GetChapterPassState(chapter) is > 0 and var passed && passed >= stage && !IsChallengeAwardRewarded(chapter, stage);

    public bool IsHaveChapterChallengeRedPoint(uint chapter) =>
        GetAwardCfgByChapter(chapter).Any(award => IsAwardCanReceive(chapter, award.Stage));

    public bool IsHaveChallengeRedPoint() => ChallengeChapters.Any(IsHaveChapterChallengeRedPoint);

    /// <summary>The server has set which game it is.</summary>
    public void OnStartMiniGame(uint chapter, uint stage)
    {
        var type = (ChannelMiniGameType)GetNewYearFuncParam((uint)NewYearActParam.MiniGame);
        if (!Enum.IsDefined(type))
            DLogger.Warning("New Year MiniGameType is not define in miniGameType.please check, newYear miniGameType is {0}", type);
        else if (StagesOf(chapter).FirstOrDefault(row => row.Stage == stage) is { } row)
            ChannelMiniGameSys.Instance.StartNewYearMiniGame(type, row.Param);
        else
            DLogger.Warning("NewYear MiniGameCfg is null, chapterId is {0}, stage is {1}", chapter, stage);
    }

    // ---- red packets
    /// <summary>That the player may still give.</summary>
    public uint RedPacketCount => Y.PacketsHeld;

    public IEnumerable<CSNewYearActRedBagEntry> GetRedBagLst() =>
        Y.Packets.OrderByDescending(packet => packet.Time).ThenByDescending(packet => packet.RedBagID);

    public bool RedBagIsGet(uint packet) => Y.PacketsTaken[packet] != null;

    public bool HaveRedBagCanGet() => Y.Packets.Any(packet => !RedBagIsGet(packet.RedBagID));

    public bool IsHaveRedPackageRedPoint() => RedPacketCount != 0 || HaveRedBagCanGet();

    public bool IsHaveRedPoint() => IsHaveChallengeRedPoint() || IsHaveRedPackageRedPoint() || IsHaveSignRedPoint();
}
