namespace GameLogic;

public sealed class SevenDayHappyDataMgr : BaseLogicSys<SevenDayHappyDataMgr>
{
    public bool CheckActivityIsOpen() => false;
    public long EndTime => 0;
    public bool ShowRed => false;
}
