using static ResDef.GalaWarTokenParam;

namespace GameLogic;

/// <summary>The pass of the gala.</summary>
public sealed class GalaWarTokenDataMgr : BaseLogicSys<GalaWarTokenDataMgr>, IPass
{
    sealed class State
    {
        public readonly PassData Pass = new();
        public CSNotifyGalaWarTokenParamCfg Settings = new();
    }

    static State Current => PerRole<State>.Now;

    public PassData Data => Current.Pass;
    public uint Goods => (uint)GetParam(GALA_WAR_TOKEN_PARAM_BUY_TOKEN_GOODID);
    public int Gift => GetParam(GALA_WAR_TOKEN_PARAM_BUY_TOKEN_UP_LEVEL);
    public (int Exp, CurrencyType Money, int Price) Portion =>
        (
            GetParam(GALA_WAR_TOKEN_PARAM_BUY_EXP_ADD_VALUE),
            (CurrencyType)GetParam(GALA_WAR_TOKEN_PARAM_BUY_EXP_MONEY_TYPE),
            GetParam(GALA_WAR_TOKEN_PARAM_BUY_EXP_MONEY_NUM)
        );

    public void Take(uint level, bool more) =>
        GalaWarTokenNetMgr.Instance.GalaWarTokenAwardReq(
            (int)level,
            more ? GalaWarTokenAwardType.GALA_WAR_TOKEN_AWARD_TYPE_ADVANCE : GalaWarTokenAwardType.GALA_WAR_TOKEN_AWARD_TYPE_NORMAL
        );

    public void BuyExp(int portions) => GalaWarTokenNetMgr.Instance.GalaWarTokenBuyReq(portions);

    // ---- news
    public void UpdateLevelCfg(CSNotifyGalaWarTokenLevelCfg cfg) =>
        Current.Pass.SetRoad(
            cfg.CfgList.Take((int)cfg.CfgCnt).Select(row => new PassLevel((uint)row.TokenLevel, row.Exp, row.NormalAward, row.AdvanceAward))
        );

    public void UpdateParamCfg(CSNotifyGalaWarTokenParamCfg cfg) => Current.Settings = cfg;

    public void UpdateData(CSNotifyGalaWarTokenData data)
    {
        Current.Pass.Set(
            data.Level,
            data.Exp,
            data.TokenBuyTime,
            data.AwardDrawList.Take(data.AwardDrawCnt).Select(row => (row.Level, row.NormalAward == 1, row.AdvanceAward == 1))
        );
        GameEvent.Get<IGalaWarTokenUI>().OnGalaWarTokenDataChange();
    }

    /// <summary>0 when there is no such setting.</summary>
    public int GetParam(GalaWarTokenParam param) =>
        Current.Settings.CfgList.Take((int)Current.Settings.CfgCnt).FirstOrDefault(row => row.FuncID == (int)param)?.FuncVal ?? 0;

    public bool CheckHaveRedNode() =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_GALA_WAR_TOKEN)
        && Game.IsOpen(FuncType.FUNC_TYPE_GALA_WAR_TOKEN)
        && Current.Pass.FirstToTake != 0;
}
