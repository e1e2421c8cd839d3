namespace GameLogic;

public sealed class OnlineTimeGiftDataMgr : BaseLogicSys<OnlineTimeGiftDataMgr>
{
    public bool IsGetAllAward() => false;
    public bool IsHaveAward() => false;
}
