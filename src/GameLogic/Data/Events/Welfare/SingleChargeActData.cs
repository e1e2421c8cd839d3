namespace GameLogic;

/// <summary>Each purchase of certain goods brings something on top, so many times.</summary>
public sealed class SingleChargeActData
{
    sealed class State
    {
        public CSNotifySingleChargeConfig Cfg = new();
        public CSNotifySingleChargeData Data = new();
    }

    static State S => PerRole<State>.Now;

    public void UpdateActCfg(CSNotifySingleChargeConfig cfg)
    {
        S.Cfg = cfg;
        GameEvent.Get<IWelfareUI>().OnSingleChargeDataChange();
    }

    public void UpdateActData(CSNotifySingleChargeData data)
    {
        S.Data = data;
        GameEvent.Get<IWelfareUI>().OnSingleChargeDataChange();
    }

    public IReadOnlyList<CSSingleChargeConfigEntry> GetAllCfg() => S.Cfg.CfgList;

    public int GetReceiveAwardNum(int goods)
    {
        for (int i = 0; i < S.Data.AwardList.Count; i++)
            if (S.Data.AwardList[i].GoodID == goods)
                return S.Data.AwardList[i].Times;
        return 0;
    }

    public int GetChargeNum(int goods)
    {
        for (int i = 0; i < S.Data.GoodsList.Count; i++)
            if (S.Data.GoodsList[i].GoodID == goods)
                return S.Data.GoodsList[i].ChargeTimes;
        return 0;
    }

    /// <summary>Nothing is left to take, now or after another purchase.</summary>
    public bool CheckIsFinish(CSSingleChargeConfigEntry extra) => GetReceiveAwardNum(extra.GoodID) >= extra.AvailableTimes;

    public bool CheckCanGetAward(CSSingleChargeConfigEntry extra) =>
        !CheckIsFinish(extra) && GetReceiveAwardNum(extra.GoodID) < GetChargeNum(extra.GoodID);

    /// <summary>Its entrance asks every second.</summary>
    public bool CheckHasRedNode()
    {
        for (int i = 0; i < S.Cfg.CfgList.Count; i++)
            if (CheckCanGetAward(S.Cfg.CfgList[i]))
                return true;
        return false;
    }
}
