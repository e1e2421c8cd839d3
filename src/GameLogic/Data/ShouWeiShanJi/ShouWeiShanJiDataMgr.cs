namespace GameLogic;

public sealed class ShouWeiShanJiDataMgr : BaseLogicSys<ShouWeiShanJiDataMgr>
{
    public bool IsShouWeiBaoKuAwardRed() => false;
    public bool IsShouWeiScoreAwardRed() => false;
    /// <summary>True when it was opened today.</summary>
    public bool IsTodayFirstClick() => false;
}
