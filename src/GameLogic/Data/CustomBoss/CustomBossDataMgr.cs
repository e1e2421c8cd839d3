namespace GameLogic;

public sealed class CustomBossDataMgr : BaseLogicSys<CustomBossDataMgr>
{
    public int BestHardPointToday { get; set; }
    public bool IsGetAwarded(uint hardPoint) => false;
}
