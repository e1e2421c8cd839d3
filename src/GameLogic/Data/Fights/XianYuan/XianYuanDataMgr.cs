namespace GameLogic;

/// <summary>The fated seats: the role's own, who sits in the others, and the gifts while they last.</summary>
public sealed class XianYuanDataMgr : BaseLogicSys<XianYuanDataMgr>
{
    sealed class State
    {
        public CSNotifyXianYuanData? Own;
        public CSNotifyXianYuanGiftCfg Gifts = new();
        public CSNotifyXianYuanGiftData Taken = new();
        public List<CSXianYuanGlobalDataEntry> Holders = [];
        public uint Challenged;
    }

    static State Current => PerRole<State>.Now;

    public CSNotifyXianYuanData? XianYuanData => Current.Own;

    /// <summary>Where he fights for a seat: he comes back there.</summary>
    public uint ChallangeXianYuanID => Current.Challenged;

    public void UpdateChallangeXianYuanID(uint id) => Current.Challenged = id;

    public IEnumerable<CSXianYuanGiftCfgEntry> Gifts => Current.Gifts.CfgList.Take((int)Current.Gifts.CfgCnt);

    public void UpdateXianYuanData(CSNotifyXianYuanData data)
    {
        Current.Own = data;
        GameEvent.Get<IXianYuanMainUI>().UpdateXianYuanData();
    }

    public void UpdateXianYuanGiftCfg(CSNotifyXianYuanGiftCfg data)
    {
        Current.Gifts = data;
        GameEvent.Get<IXianYuanMainUI>().UpdateXianYuanGiftCfg();
    }

    public void UpdateXianYuanGiftData(CSNotifyXianYuanGiftData data)
    {
        Current.Taken = data;
        GameEvent.Get<IXianYuanMainUI>().UpdateXianYuanGiftData();
    }

    public void UpdateGlobalXianYuanData(CSNotifyGlobalXianYuanData data)
    {
        Current.Holders = [.. data.DataList.Take((int)data.DataCnt)];
        GameEvent.Get<IXianYuanMainUI>().UpdateGlobalXianYuanData();
    }

    public CSXianYuanGlobalDataEntry? GetXianYuanGlobalDataEntry(uint rank) => Current.Holders.Find(holder => holder.XianYuanRank == rank);

    public bool IsTaken(uint gift) => Current.Taken.BuyGiftList.Take((int)Current.Taken.BuyGiftCnt).Contains(gift);

    // ---- red dots
    public bool CheckCollectReward() => NextCollect is { } next && next < TimeUtil.GetServerSeconds();

    /// <summary>After a day on seats, whichever they were, and though he has none any more; null: not before he wins one.</summary>
    public long? NextCollect =>
        Current.Own switch
        {
            null or { XianYuanRank: 0, BoxCumuStorageTime: < 1440 } => null,
            { XianYuanRank: 0 } => 0,
            var own => 86400 + (own.LastAwardBoxTime != 0 ? own.LastAwardBoxTime : own.BoxStartStorageTime - own.BoxCumuStorageTime * 60L),
        };

    public bool CheckResetTip() => Current.Own?.WeekResetRedNode == 1;

    public bool CheckChallangeRecord() => Current.Own?.RecordRedNode == 1;

    public bool CheckChallangeGift() =>
        Current.Taken.GiftEndTime >= TimeUtil.GetServerSeconds() && Gifts.Any(gift => gift.MoneyCnt == 0 && !IsTaken(gift.GiftID));
}
