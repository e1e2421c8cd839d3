namespace GameLogic;

/// <summary>A bundle to choose.</summary>
public sealed class PropSelectData
{
    public uint BootyID;
    public CSBootyAwardList BootyList = new();
}
