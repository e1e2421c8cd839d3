namespace GameLogic;

/// <summary>The star readers' offer.</summary>
public sealed class AstrologyActData
{
    public uint OwnMoneyCnt => 0;

    public bool CheckHasCanGetAwardRechargeDangci() => false;
    public bool CheckHasCanGetAwardConsumeDangci() => false;
    public bool CheckHasCanGetAwardTask() => false;
    public bool CheckCanExchange() => false;
}
