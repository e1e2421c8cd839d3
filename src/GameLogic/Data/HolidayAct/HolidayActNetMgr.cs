namespace GameLogic;

public sealed class HolidayActNetMgr : NetModule<HolidayActNetMgr>
{
    public void SendGetCumuChargeConfReq() => Net.Send(new CSGetFestCumuChargeConfReq());
    public void SendGetCumuChargeDataReq() => Net.Send(new CSGetFestCumuChargeDataReq());
}
