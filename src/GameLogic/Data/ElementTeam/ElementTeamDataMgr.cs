namespace GameLogic;

public sealed class ElementTeamDataMgr : BaseLogicSys<ElementTeamDataMgr>
{
    /// <summary>Battles left today.</summary>
    public int CheckCanBattle() => 0;
    /// <summary>0: none.</summary>
    public int GetTodayToewrLevelId() => 0;
}
