namespace GameLogic;

/// <summary>What the player asks for at the rack of bags. New state arrives by itself.</summary>
public sealed class TimeLuckNetMgr : NetModule<TimeLuckNetMgr>
{
    static TimeLuckDataMgr Data => TimeLuckDataMgr.Instance;

    public override void Init()
    {
        On<CSNotifyTimeLuckActCfg>(Data.Update);
        On<CSNotifyTimeLuckActData>(Data.Update);
        On<CSNotifyGlobalTimeLuckActData>(Data.Update);
    }

    /// <param name="filled">What the player wants in each bag.</param>
    public void TimeLuckChooseAwardReq(IReadOnlyDictionary<uint, uint> filled) =>
        Request(
            new CSTimeLuckActChooseAwardReq
            {
                ChooseDataCnt = (uint)filled.Count,
                ChooseDataList = [.. filled.Select(bag => new CSTimeLuckActChooseGridDataList { GridID = bag.Key, BootyID = bag.Value })],
            }
        );

    /// <summary>What it won is shown when the bags are open.</summary>
    public void TimeLuckActLotteryReq(uint count, Action<CSTimeLuckActLotteryRes> opened) =>
        Request(new CSTimeLuckActLotteryReq { LotteryCnt = count }, opened, awards: false);

    public void TimeLuckActRecvAwardReq(uint count) => Request(new CSTimeLuckActRecvAwardReq { LotteryCnt = count });

    public void TimeLuckActClickReq() => Request(new CSTimeLuckActClickReq { Reserve = 1 });
}
