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

    static State S => PerRole<State>.Now;

    public CSNotifyXianYuanData? XianYuanData => S.Own;

    /// <summary>Where he fights for a seat: he comes back there.</summary>
    public uint ChallangeXianYuanID => S.Challenged;

    public void UpdateChallangeXianYuanID(uint id) => S.Challenged = id;

    public IEnumerable<CSXianYuanGiftCfgEntry> Gifts => S.Gifts.CfgList.Take((int)S.Gifts.CfgCnt);

    public void UpdateXianYuanData(CSNotifyXianYuanData data)
    {
        S.Own = data;
        GameEvent.Get<IXianYuanMainUI>().UpdateXianYuanData();
    }

    public void UpdateXianYuanGiftCfg(CSNotifyXianYuanGiftCfg data)
    {
        S.Gifts = data;
        GameEvent.Get<IXianYuanMainUI>().UpdateXianYuanGiftCfg();
    }

    public void UpdateXianYuanGiftData(CSNotifyXianYuanGiftData data)
    {
        S.Taken = data;
        GameEvent.Get<IXianYuanMainUI>().UpdateXianYuanGiftData();
    }

    public void UpdateGlobalXianYuanData(CSNotifyGlobalXianYuanData data)
    {
        S.Holders = [.. data.DataList.Take((int)data.DataCnt)];
        GameEvent.Get<IXianYuanMainUI>().UpdateGlobalXianYuanData();
    }

    public CSXianYuanGlobalDataEntry? GetXianYuanGlobalDataEntry(uint rank) => S.Holders.Find(holder => holder.XianYuanRank == rank);

    public bool IsTaken(uint gift) => S.Taken.BuyGiftList.Take((int)S.Taken.BuyGiftCnt).Contains(gift);

    // ---- red dots
    public bool CheckCollectReward() => NextCollect is { } next && next < TimeUtil.GetServerSeconds();

    /// <summary>After a day on seats, whichever they were; none while he has no seat.</summary>
    public long? NextCollect =>
        S.Own is not { XianYuanRank: not 0 } own
            ? null
            : 86400 + (own.LastAwardBoxTime != 0 ? own.LastAwardBoxTime : own.BoxStartStorageTime - own.BoxCumuStorageTime * 60L);

    public bool CheckResetTip() => S.Own?.WeekResetRedNode == 1;

    public bool CheckChallangeRecord() => S.Own?.RecordRedNode == 1;

    public bool CheckChallangeGift() =>
        S.Taken.GiftEndTime >= TimeUtil.GetServerSeconds() && Gifts.Any(gift => gift.MoneyCnt == 0 && !IsTaken(gift.GiftID));
}
