namespace GameLogic;

public sealed class MiJingDataMgr : BaseLogicSys<MiJingDataMgr>
{
    public bool ShowRedPoint { get; set; }
    public bool CanOperate() => false;
}
