namespace GameLogic;

public sealed class WuXingLingData
{
    public void UpdateData(CSNotifyFiveElemTokenData data) { }
}
