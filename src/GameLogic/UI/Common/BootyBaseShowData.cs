namespace GameLogic;

/// <summary>A reward as every window shows it.</summary>
public sealed class BootyBaseShowData
{
    public int ItemId, Num;
    public string Icon = "", ItemName = "", Des = "";
    public ColorQuality Quality;
    public BootyItemType type;
}
