using static ResDef.WarTokenParam;

namespace GameLogic;

/// <summary>The pass of the month, and what it grants.</summary>
public sealed class WarTokenDataMgr : BaseLogicSys<WarTokenDataMgr>, IPass
{
    sealed class State
    {
        public readonly PassData Pass = new();
        public CSNotifyWarTokenPrivilegeCfg Privileges = new();
        public CSNotifyWarTokenParamCfg Settings = new();
    }

    static State Current => PerRole<State>.Now;

    public PassData Data => Current.Pass;
    public bool IsBuy => Current.Pass.IsBuy;
    public uint Goods => (uint)GetParam(WAR_TOKEN_PARAM_BUY_TOKEN_GOODID);
    public int Gift => GetParam(WAR_TOKEN_PARAM_BUY_TOKEN_UP_LEVEL);
    public (int Exp, CurrencyType Money, int Price) Portion =>
        (
            GetParam(WAR_TOKEN_PARAM_BUY_EXP_ADD_VALUE),
            (CurrencyType)GetParam(WAR_TOKEN_PARAM_BUY_EXP_MONEY_TYPE),
            GetParam(WAR_TOKEN_PARAM_BUY_EXP_MONEY_NUM)
        );

    public void Take(uint level, bool more) =>
        WarTokenNetMgr.Instance.WarTokenAwardReq(
            (int)level,
            more ? WarTokenAwardType.WAR_TOKEN_AWARD_TYPE_ADVANCE : WarTokenAwardType.WAR_TOKEN_AWARD_TYPE_NORMAL
        );

    public void BuyExp(int portions) => WarTokenNetMgr.Instance.WarTokenBuyReq(portions);

    // ---- news
    public void UpdateLevelCfg(CSNotifyWarTokenLevelCfg cfg) =>
        Current.Pass.SetRoad(
            cfg.CfgList.Take((int)cfg.CfgCnt).Select(row => new PassLevel((uint)row.TokenLevel, row.Exp, row.NormalAward, row.AdvanceAward))
        );

    public void UpdatePrivilegeCfg(CSNotifyWarTokenPrivilegeCfg cfg) => Current.Privileges = cfg;

    public void UpdateParamCfg(CSNotifyWarTokenParamCfg cfg) => Current.Settings = cfg;

    public void UpdateData(CSNotifyWarTokenData data)
    {
        Current.Pass.Set(
            data.Level,
            data.Exp,
            data.TokenBuyTime,
            data.AwardDrawList.Take(data.AwardDrawCnt).Select(row => (row.Level, row.NormalAward == 1, row.AdvanceAward == 1))
        );
        GameEvent.Get<IWarTokenUI>().OnWarTokenDataChange();
    }

    /// <summary>0 when there is no such setting.</summary>
    public int GetParam(WarTokenParam param) =>
        Current.Settings.CfgList.Take((int)Current.Settings.CfgCnt).FirstOrDefault(row => row.FuncID == (int)param)?.FuncVal ?? 0;

    public IEnumerable<CSWarTokenPrivilegeConfig> GetPrivilegeCfgList() =>
        Current.Privileges.CfgList.Take((int)Current.Privileges.CfgCnt).OrderBy(row => row.sortId);

    public bool CheckHaveRedNode() =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_WAR_TOKEN) && Game.IsOpen(FuncType.FUNC_TYPE_WAR_TOKEN) && Current.Pass.FirstToTake != 0;
}
