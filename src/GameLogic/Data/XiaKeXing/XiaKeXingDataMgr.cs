namespace GameLogic;

public sealed class XiaKeXingDataMgr : DataCenterModule<XiaKeXingDataMgr>
{
    public bool HaveBuyXiaKeLing() => false;
}
