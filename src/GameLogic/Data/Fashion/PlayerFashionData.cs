namespace GameLogic;

public sealed class PlayerFashionData
{
    public void UpdateFashionData(CSFashionData data) { }
    public void UpdateFashionYuanFen(CSFashionYuanfenData data) { }
}
