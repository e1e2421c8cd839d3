namespace GameLogic;

/// <summary>Whom a guest of honour can turn to. Others never hear of it.</summary>
public sealed class SuperVipDataMgr : BaseLogicSys<SuperVipDataMgr>
{
    public CSNotifyVipServiceCfg? CurVipCfg { get; private set; }

    public void HandSurperVipData(CSNotifyVipServiceCfg res)
    {
        CurVipCfg = res;
        GameEvent.Get<IFuncOpenLogic>().OnFuncOpen(FuncType.FUNC_TYPE_SUPER_VIP);
    }

    public override void OnRoleLogout() => CurVipCfg = null;
}
