namespace GameLogic;

public sealed class PlayerWuXueData
{
    public void UpdateWuXueData(CSNotifyWuXueData data) { }
}
