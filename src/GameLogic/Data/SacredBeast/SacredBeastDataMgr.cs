namespace GameLogic;

public sealed class SacredBeastDataMgr : BaseLogicSys<SacredBeastDataMgr>
{
    public bool HaveRedPoint() => false;
}
