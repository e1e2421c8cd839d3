namespace GameLogic;

public sealed class FrostTreasureDataMgr : BaseLogicSys<FrostTreasureDataMgr>
{
    public bool IsHaveChessRedPoint() => false;
    public bool IsHaveGiftRedPoint() => false;
    public bool IsHaveShopRedPoint() => false;
    public bool IsHaveTaskRedPoint() => false;
}
