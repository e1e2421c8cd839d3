namespace GameLogic;

public sealed class PlayerLevelData
{
    public void InitData(CSLevelData data) { }
}
