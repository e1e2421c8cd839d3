namespace GameLogic;

public sealed class LuckWheelDataMgr : BaseLogicSys<LuckWheelDataMgr>
{
    public CSTurnTableParamCfgEntry? GetCurTurnTableParamCfg(int type) => null;

    public bool CheckBoxCanGet() => false;
    public bool IsFreeTurnWheel() => false;
}
