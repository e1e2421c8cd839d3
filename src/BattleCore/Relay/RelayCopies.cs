/*
 * Copies relay records by value into objects that already exist. A frame copies its players'
 * entries, and each of these its commands, only as far as the counts go. The target's arrays must
 * already hold objects for that many entries; what lies beyond the count keeps its old content.
 */
namespace BattleCore;

public sealed partial class CSRelayRoomPlayerInfo
{
    public void CopyTo(CSRelayRoomPlayerInfo other)
    {
        other.RoleID = RoleID;
        other.PlayId = PlayId;
        other.Status = Status;
    }
}

public sealed partial class CSRelayOnePlayerFrameCmd
{
    public void CopyTo(CSRelayOnePlayerFrameCmd other)
    {
        other.PlayerID = PlayerID;
        other.FrameCmdCount = FrameCmdCount;
        for (int i = 0; i < FrameCmdCount; i++)
            FrameCmdData[i].CopyTo(other.FrameCmdData[i]);
    }
}

public sealed partial class CSRelaySyncOneFrameData
{
    public void CopyTo(CSRelaySyncOneFrameData other)
    {
        other.FrameID = FrameID;
        other.PlayerCount = PlayerCount;
        for (int i = 0; i < PlayerCount; i++)
            PlayerFrameData[i].CopyTo(other.PlayerFrameData[i]);
    }
}
