namespace GameLogic;

public sealed class IslandAdventureDataMgr : BaseLogicSys<IslandAdventureDataMgr>
{
    /// <summary>The role has opened the game today.</summary>
    public bool IsClick() => false;
    public bool CheckScoreAwardCanGet() => false;
}
