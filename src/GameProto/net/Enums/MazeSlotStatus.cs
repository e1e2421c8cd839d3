namespace net;

/// <summary>What is known of a stone of the maze.</summary>
public enum MazeSlotStatus : byte
{
    Fog = 0,

    /// <summary>It can be seen.</summary>
    Active = 1,
    Walked = 2,
}
