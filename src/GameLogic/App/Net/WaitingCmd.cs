namespace GameLogic;

public static class WaitingCmd
{
    /// <summary>Whether the player sees that this reply is awaited. A heartbeat passes unseen.</summary>
    public static bool IsWaittingCmd(int resCmd) => resCmd != Net.Id<CSHeatBeatRes>();
}
