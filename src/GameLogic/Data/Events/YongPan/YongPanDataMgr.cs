namespace GameLogic;

/// <summary>
/// The drums on the summit as the server tells them: what turns on
/// each, how high the player has come, and what his last draw brought.
/// </summary>
public sealed class YongPanDataMgr : Singleton<YongPanDataMgr>
{
    /// <summary>Goes before money; the server knows it by the same rule of numbers.</summary>
    public const uint Ticket = 240691;

    sealed class State
    {
        public CSNotifyPeakActCfg Table = new();
        public CSNotifyPeakActRoundsCfg Boxes = new();
        public CSNotifyPeakActData? Data;
        public CSBootyAwardList Won = new();
        public uint Hit,
            Draws;
        public long FreeAt;
    }

    static State Current => PerRole<State>.Now;

    public CSNotifyPeakActCfg YongPanCfg => Current.Table;
    public CSNotifyPeakActRoundsCfg YongPanRoundsAwardCfg => Current.Boxes;
    public CSNotifyPeakActData? YongPanData => Current.Data;

    /// <summary>Of the last draw: what it won, where its first turn ended, and how many turns it was.</summary>
    public CSBootyAwardList AwardList => Current.Won;
    public uint FinalRewardOrder => Current.Hit;
    public uint LastDraws => Current.Draws;

    /// <summary>By the server's clock. The message only says how long it takes from then on.</summary>
    public long FreeAt => Current.FreeAt;

    // ---- news
    public void UpdateYongPanCfgs(CSNotifyPeakActCfg push) => Current.Table = push;

    public void UpdateYongPangRoundsCfg(CSNotifyPeakActRoundsCfg push) => Current.Boxes = push;

    public void UpdateYongPanDatas(CSNotifyPeakActData push)
    {
        (Current.Data, Current.FreeAt) = (push, TimeUtil.GetServerSeconds() + push.FreeResetTime);
        GameEvent.Get<IWelfareUI>().UpdateYongPanData();
    }

    public void UpdateBootyAward(CSPeakActDrawRes reply, uint draws) =>
        (Current.Won, Current.Hit, Current.Draws) = (reply.BootyAwardList, (uint)reply.AwardNO, draws);

    // ---- what there is
    static IEnumerable<CSPeakRewardCfgEntry> All => Current.Table.CfgList.Take((int)Current.Table.CfgCnt);

    public List<CSPeakRewardCfgEntry> GetOneLayerCfg(uint layerIdx) => [.. All.Where(entry => entry.DangWei == layerIdx)];

    public CSBootyAwardList? GetRewardIDByOrderID(uint orderID) => All.FirstOrDefault(entry => entry.AwardNO == orderID)?.BootyAwardList;

    public uint GetLayerByOrderID(uint orderID) => All.FirstOrDefault(entry => entry.AwardNO == orderID)?.DangWei ?? 0;

    public CSBootyAwardItem? PrizeLeadingUp(uint layer) =>
        All.FirstOrDefault(entry => entry.DangWei == layer && entry.IsEnterNext != 0)?.BootyAwardList.AwardItem.FirstOrDefault();

    public uint Layers => All.Select(entry => entry.DangWei).DefaultIfEmpty().Max();

    public IEnumerable<CSPeakSuperAwardCfgEntry> Boxes => Current.Boxes.CfgList.Take(Current.Boxes.CfgCnt).Where(box => box.Rounds > 0);

    // ---- the hub asks every second
    public bool CheckRoundsAwardIsTaken(int round)
    {
        for (int i = 0; i < Current.Data?.RoundAwardCnt; i++)
            if (Current.Data.RoundAwardList[i] == round)
                return true;
        return false;
    }

    public bool IsRoundsAwardCanGet(int round) => round > 0 && Current.Data?.Rounds >= round;

    public bool CheckHaveCanGetRoundsAward()
    {
        for (int i = 0; i < Current.Boxes.CfgCnt; i++)
        {
            var round = Current.Boxes.CfgList[i].Rounds;
            if (IsRoundsAwardCanGet(round) && !CheckRoundsAwardIsTaken(round))
                return true;
        }
        return false;
    }

    public bool IsShowRed() =>
        Current.Data != null && Game.IsOpen(ActivityType.ACTIVITY_TYPE_PEAK_ACT) && TimeUtil.GetServerSeconds() >= Current.FreeAt;
}
