namespace GameLogic;

public sealed class MHZBDataMgr : BaseLogicSys<MHZBDataMgr>
{
    public bool CheckHaveNewUnit() => false;
    public bool CheckHaveCanFightUnit() => false;
    public bool CheckCanReceiveHangBooty() => false;
}
