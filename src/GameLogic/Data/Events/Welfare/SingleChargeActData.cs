namespace GameLogic;

/// <summary>Each purchase of certain goods brings something on top, so many times.</summary>
public sealed class SingleChargeActData
{
    sealed class State
    {
        public CSNotifySingleChargeConfig Cfg = new();
        public CSNotifySingleChargeData Data = new();
    }

    static State Current => PerRole<State>.Now;

    public void UpdateActCfg(CSNotifySingleChargeConfig cfg)
    {
        Current.Cfg = cfg;
        GameEvent.Get<IWelfareUI>().OnSingleChargeDataChange();
    }

    public void UpdateActData(CSNotifySingleChargeData data)
    {
        Current.Data = data;
        GameEvent.Get<IWelfareUI>().OnSingleChargeDataChange();
    }

    public IReadOnlyList<CSSingleChargeConfigEntry> GetAllCfg() => Current.Cfg.CfgList;

    public int GetReceiveAwardNum(int goods)
    {
        for (int i = 0; i < Current.Data.AwardList.Count; i++)
            if (Current.Data.AwardList[i].GoodID == goods)
                return Current.Data.AwardList[i].Times;
        return 0;
    }

    public int GetChargeNum(int goods)
    {
        for (int i = 0; i < Current.Data.GoodsList.Count; i++)
            if (Current.Data.GoodsList[i].GoodID == goods)
                return Current.Data.GoodsList[i].ChargeTimes;
        return 0;
    }

    /// <summary>Nothing is left to take, now or after another purchase.</summary>
    public bool CheckIsFinish(CSSingleChargeConfigEntry extra) => GetReceiveAwardNum(extra.GoodID) >= extra.AvailableTimes;

    public bool CheckCanGetAward(CSSingleChargeConfigEntry extra) =>
        !CheckIsFinish(extra) && GetReceiveAwardNum(extra.GoodID) < GetChargeNum(extra.GoodID);

    /// <summary>Its entrance asks every second.</summary>
    public bool CheckHasRedNode()
    {
        for (int i = 0; i < Current.Cfg.CfgList.Count; i++)
            if (CheckCanGetAward(Current.Cfg.CfgList[i]))
                return true;
        return false;
    }
}
