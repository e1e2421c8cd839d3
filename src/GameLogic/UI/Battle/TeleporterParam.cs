namespace GameLogic;

/// <summary>A teleport that the player has begun.</summary>
public sealed class TeleporterParam
{
    public uint ItemID;
    public Vector3 Pos;
    public float BeginTime,
        MaxTime;
}
