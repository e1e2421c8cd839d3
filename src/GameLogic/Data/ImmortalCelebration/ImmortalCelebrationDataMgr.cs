namespace GameLogic;

public sealed class ImmortalCelebrationDataMgr : DataCenterModule<ImmortalCelebrationDataMgr>
{
    public long ActEndTime => 0;
    public bool CheckGiftRedPoint() => false;
    public bool CheckSevenSignRedPoint() => false;
    public bool CheckShotArrowRedPoint() => false;
    public bool CheckTaskRedPoint() => false;
    public bool IsImmortalCelebrationOpen() => false;
}
