namespace BattleCore;

/// <summary>Kinds of revival.</summary>
public enum CmdReliveType : byte
{
    PVE_NORMAL_TYPE = 0,
    PVP_FREE_TYPE = 1, // at another place
    PVP_DIAMOND_TYPE = 2, // on the spot
}
