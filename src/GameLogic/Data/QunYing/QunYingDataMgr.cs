namespace GameLogic;

public sealed class QunYingDataMgr : DataCenterModule<QunYingDataMgr>
{
    public bool IsCanFreeTakeCard() => false;
    public bool IsCanUseItemTakeCard() => false;
    public bool IsCanActiveYFUnlockChapter() => false;
    public int CardChipNum => 0;
}
