namespace GameLogic;

public sealed class XianYuanDataMgr : BaseLogicSys<XianYuanDataMgr>
{
    public CSNotifyXianYuanData? XianYuanData => null;
}
