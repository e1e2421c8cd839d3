namespace GameLogic;

public sealed class TerritoryDataMgr : BaseLogicSys<TerritoryDataMgr>
{
    public bool CheckTaskRed() => false;
    public bool CheckTerrLogRed() => false;
    public bool CheckResRewardRed() => false;
    public bool CheckIsFirstOpen() => false;
    public CSTerritoryDailyTaskEntry? GetCsTerritoryDailyTaskEntry(uint taskId) => null;
    public bool CheckTerrTaskFinish(uint taskId) => GetCsTerritoryDailyTaskEntry(taskId) is { IsGetAward: 1 };
}
