namespace GameLogic;

/// <summary>How far the player has come in the cellar of the five elements.</summary>
public sealed class FiveElementCellarInfo
{
    public int HeZuiChuCount { get; set; }
    public int CurLayer { get; set; }
    public int BossState { get; set; }
}
