namespace GameLogic;

/// <summary>The heroes' road of stars, round by round.</summary>
public sealed class XiaKeXingDataMgr : DataCenterModule<XiaKeXingDataMgr>, IPass
{
    sealed class State
    {
        public readonly PassData Pass = new();
        public CSNotifyXiaKeXingData? Round;
    }

    static State Current => PerRole<State>.Now;

    public override void Init()
    {
        Net.On<CSNotifyXiaKeXingCfg>(m =>
        {
            Current.Pass.SetRoad(
                m.XiaKeCfgList.Take((int)m.XiaKeCfgCnt)
                    .Select(row => new PassLevel(row.XiaKeLevel, row.UpNeedStma, row.NormalBootyList, row.LingPaiBootyList))
            );
            GameEvent.Get<IXiaKeXingLogic>().OnXiaKeXingDataChange();
        });
        Net.On<CSNotifyXiaKeXingData>(m =>
        {
            Current.Round = m;
            var taken = m
                .XiaKeAwardList.Take((int)m.XiaKeAwardCnt)
                .Where(award => award.AwardTime != 0)
                .Select(award => (award.XiaKeLevel, More: award.XiaKeAwardType == (byte)XiaKeXingAwardType.XIAKEXING_AWARD_LINGPAI));
            Current.Pass.Set(
                m.XiaKeLevel,
                m.XiaKeStma,
                m.IsCurrRoundBought,
                taken.Select(award => (award.XiaKeLevel, !award.More, award.More))
            );
            GameEvent.Get<IXiaKeXingLogic>().OnXiaKeXingDataChange();
        });
    }

    public bool IsXiaKeXingOpen() => Current.Round is { IsSysOpen: 1 };

    public bool HaveBuyXiaKeLing() => IsXiaKeXingOpen() && Current.Pass.IsBuy;

    public long GetEndTime() => Current.Round?.CurrRoundEndTime ?? 0;

    /// <summary>Its place on the road; -1: none.</summary>
    public int GetFristCanGet() => IsXiaKeXingOpen() ? (int)Current.Pass.FirstToTake - 1 : -1;

    public PassData Data => Current.Pass;
    public uint Goods => ShopDataMgr.Instance.GetXiaKeLingGoodsInfo()?.GoodsID ?? 0;
    public int Gift => 0;

    /// <summary>Stars cannot be bought.</summary>
    public (int Exp, CurrencyType Money, int Price) Portion => default;

    public void BuyExp(int portions) { }

    public void Take(uint level, bool more) =>
        Ask(
            new()
            {
                XiaKeLevel = level,
                AwardType = (byte)(more ? XiaKeXingAwardType.XIAKEXING_AWARD_LINGPAI : XiaKeXingAwardType.XIAKEXING_AWARD_NORMAL),
            }
        );

    public void TakeAll() => Ask(new() { GetAllAward = 1 });

    static void Ask(CSXiaKeXingAwardReq request) => Net.Request(request);
}
