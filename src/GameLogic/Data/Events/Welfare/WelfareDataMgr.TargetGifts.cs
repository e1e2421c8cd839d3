using static ResDef.TargetGiftType;

namespace GameLogic;

// Gifts that are offered for a while to whoever has reached a goal, or failed at one.
public sealed partial class WelfareDataMgr
{
    sealed class TargetGifts
    {
        public CSNotifyTargetGiftData Offers = new();
        public uint LastReached;
        public TargetGiftType News;

        /// <summary>Each kind comes by itself once between login and logout.</summary>
        public readonly HashSet<TargetGiftType> Told = [];
    }

    static TargetGifts Reached => PerRole<TargetGifts>.Now;

    public void UpdateTargetGiftData(CSNotifyTargetGiftData m)
    {
        uint before = Reached.LastReached;
        foreach (var gift in m.TargetGiftList)
        {
            if (m.IsLogIn == 0 && gift.ReachTime > before && gift.BuyTime == 0 && Reached.Told.Add((TargetGiftType)gift.Type))
                Reached.News = (TargetGiftType)gift.Type;
            Reached.LastReached = Math.Max(Reached.LastReached, gift.ReachTime);
        }
        Reached.Offers = m;
        Windows.TargetGiftDataChange();
    }

    /// <summary>What has just been reached; it is told once.</summary>
    public TargetGiftType GetToBeShowTargetGiftType()
    {
        var news = Reached.News;
        Reached.News = TARGET_GIFT_TYPE_NONE;
        return news;
    }

    /// <summary>null: nothing of that kind is on sale.</summary>
    public CSTargetGiftEntry? GetTargetGiftEntry(TargetGiftType type)
    {
        if (!Game.IsOpen(FuncOf(type)))
            return null;
        for (int i = 0; i < Reached.Offers.TargetGiftList.Count; i++) // its entrance asks every second
            if (
                Reached.Offers.TargetGiftList[i] is { ReachTime: not 0, BuyTime: 0 } gift
                && gift.Type == (uint)type
                && (long)gift.ReachTime + gift.DelayTime > TimeUtil.GetServerSeconds()
            )
                return gift;
        return null;
    }

    public bool CheckTargetGiftOpen(TargetGiftType type) => GetTargetGiftEntry(type) != null;

    static FuncType FuncOf(TargetGiftType type) =>
        type switch
        {
            TARGET_GIFT_TYPE_ROLE_LEVEL => FuncType.FUNC_TYPE_TARGETGIFT_LEVEL,
            TARGET_GIFT_TYPE_CHAPTER => FuncType.FUNC_TYPE_TARGETGIFT_CHAPTER,
            TARGET_GIFT_TYPE_LOSE_CHAPTER => FuncType.FUNC_TYPE_TARGETGIFT_LOSE_CHAPTER,
            TARGET_GIFT_TYPE_NEWBIE_FASHION => FuncType.FUNC_TYPE_TARGETGIFT_FASHION,
            TARGET_GIFT_TYPE_GROWTH => FuncType.FUNC_TYPE_TARGETGIFT_GROWTH,
            _ => FuncType.FUNC_TYPE_TARGETGIFT_RANK,
        };
}
