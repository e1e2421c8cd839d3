namespace GameLogic;

public sealed class FiveElementCellarDataMgr : BaseLogicSys<FiveElementCellarDataMgr>
{
    public FiveElementCellarInfo? GetFiveElemInfo() => null;
    public bool GetIsRecFinalReward() => false;
}
