namespace GameLogic;

public sealed class CustomBossDataMgr : BaseLogicSys<CustomBossDataMgr>
{
    public bool ShowRedNote { get; set; } = true;
    public bool IsCanGetAll() => false;
    public bool IsCustomBossEnd() => true;
    public int BestHardPointToday { get; set; }
    public bool IsGetAwarded(uint hardPoint) => false;
}
