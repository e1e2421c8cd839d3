namespace GameLogic;

public sealed class FiveElementCellarDataMgr : BaseLogicSys<FiveElementCellarDataMgr>
{
    public FiveElemInfo? GetFiveElemInfo() => null;
    public bool GetIsRecFinalReward() => false;
}
