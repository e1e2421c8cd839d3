namespace GameLogic;

public sealed class YongPanDataMgr : Singleton<YongPanDataMgr>
{
    public CSNotifyPeakActData? YongPanData => null;
    public bool CheckHaveCanGetRoundsAward() => false;
}
