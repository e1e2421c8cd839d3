namespace GameLogic;

public sealed class TerritoryDataMgr : BaseLogicSys<TerritoryDataMgr>
{
    public CSTerritoryDailyTaskEntry? GetCsTerritoryDailyTaskEntry(uint taskId) => null;
    public bool CheckTerrTaskFinish(uint taskId) => GetCsTerritoryDailyTaskEntry(taskId) is { IsGetAward: 1 };
}
