namespace GameLogic;

public sealed class XiaKeXingDataMgr : DataCenterModule<XiaKeXingDataMgr>
{
    public bool HaveBuyXiaKeLing() => false;

    /// <summary>-1: none.</summary>
    public int GetFristCanGet() => -1;
    public bool IsXiaKeXingOpen() => false;
}
