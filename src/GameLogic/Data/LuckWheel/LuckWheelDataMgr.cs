namespace GameLogic;

public sealed class LuckWheelDataMgr : BaseLogicSys<LuckWheelDataMgr>
{
    public CSTurnTableParamCfgEntry? GetCurTurnTableParamCfg(int type) => null;
}
